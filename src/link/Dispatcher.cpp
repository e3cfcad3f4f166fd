#include "link/Dispatcher.h"

#include "core/G.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "hud/MobileGUI.h"
#include "platform/io/Formats.h"
#include "startup/Main.h"
#include "startup/StartTutorialCommand.h"

namespace fern {

namespace {
bool standsVillage() { return G::hasBeenInitialized && G::isGameInitialized(); }
}  // namespace

Dispatcher::Dispatcher() {
    addHandlers(sessionHandlers, false);
    addHandlers(stateHandlers, false);
    addHandlers(villageHandlers, true);
    addHandlers(playerHandlers, true);
}

void Dispatcher::addHandlers(const std::vector<MessageHandler>& handlers, bool needVillage) {
    for (const MessageHandler& handler : handlers)
        handlers_.emplace(handler.message, Handler{handler.handle, needVillage});
}

void Dispatcher::dispatchEvent(std::string_view functionName, const Value& args) {
    const auto handler = handlers_.find(functionName);
    if (handler != handlers_.end() && handler->second.needsVillage && !standsVillage()) {
        waitingMessages_.push_back({std::string(functionName), args});
        return;
    }

    const Value data = args.isText() ? readJson(args.text()) : args;
    const bool isAwaited = dispatchMgr->isAnyRegistered(functionName);
    if (handler != handlers_.end()) guarded([&] { handler->second.handle(data); });
    if (isAwaited)
        dispatchMgr->dispatch(functionName, data);
    else if (handler == handlers_.end())
        G::handleContentError("badFunctionCallFromServer", {{"functionName", functionName}});
}

void Dispatcher::handleWaitingMessages() {
    for (const Message& message : std::exchange(waitingMessages_, {}))
        guarded([&] { dispatchEvent(message.name, message.data); });
}

void Dispatcher::forgetWaitingMessages() { waitingMessages_.clear(); }

void Dispatcher::forgetWaitingDrops() {
    std::erase_if(waitingMessages_, [](const Message& message) { return message.name == "drop"; });
}

void Dispatcher::initializer() {
    G::player->setCharacteristics(G::playerState["characteristics"]);
    G::xpUtil->initXpCheck();
    G::gui->reinitAfterReload();
    G::main->init();
    StartTutorialCommand::executeWithAvatar();
}

}  // namespace fern
