#include "link/Dispatcher.h"

#include "core/G.h"
#include "economy/Player.h"
#include "hud/MobileGUI.h"
#include "link/ClientToServer.h"
#include "link/MessageForms.h"
#include "platform/io/Formats.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "startup/StartTutorialCommand.h"

namespace fern {

namespace {

bool always() { return true; }
bool standsVillage() { return G::main->standsVillage(); }
// The tutorial lets the player touch only what it points at, and its own windows must stay.
bool mayOpenWindows() { return standsVillage() && Tutorial::isCompleted(); }

// A text that holds no JSON stays a text.
Value decoded(const Value& args) {
    try {
        return args.isText() ? readJson(args.text()) : args;
    } catch (const Error&) {
        return args;
    }
}

}  // namespace

Dispatcher::Dispatcher() {
    addHandlers(sessionHandlers, always);
    addHandlers(stateHandlers, always);
    addHandlers(villageHandlers, standsVillage);
    addHandlers(playerHandlers, standsVillage);
    addHandlers(windowHandlers, mayOpenWindows);
}

void Dispatcher::addHandlers(const std::vector<MessageHandler>& handlers, bool (*isDue)()) {
    for (const MessageHandler& handler : handlers) handlers_.emplace(handler.message, Handler{handler.handle, isDue});
}

void Dispatcher::dispatchEvent(std::string_view functionName, const Value& args) {
    const auto handler = handlers_.find(functionName);
    if (handler != handlers_.end() && !handler->second.isDue()) {
        waitingMessages_.push_back({std::string(functionName), args});
        return;
    }

    const bool isAwaited = dispatchMgr->isAnyRegistered(functionName);
    if (!isAwaited && handler == handlers_.end())
        return G::handleContentError("badFunctionCallFromServer", {{"functionName", functionName}});

    Value data = decoded(args);
    if (const MessageForm* form = MessageForm::find(functionName); form && !form->admit(data)) return;
    if (handler != handlers_.end()) guarded([&] { handler->second.handle(data); });
    if (isAwaited) dispatchMgr->dispatch(functionName, data);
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
    if (!G::playerStateInit || G::c2s->isReconnecting()) return;  // the content came too late: another state follows
    G::player->setCharacteristics(G::playerState["characteristics"]);
    G::gui->reinitAfterReload();
    G::main->init();
    StartTutorialCommand::executeWithAvatar();
    // A new state alone, without a loading screen, shows its village at once: what waits for that may begin.
    if (G::main->isLoadingBarCompleted) G::main->loadingBarCompleted.dispatch();
}

}  // namespace fern
