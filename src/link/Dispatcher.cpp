#include "link/Dispatcher.h"

#include "core/G.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "hud/MobileGUI.h"
#include "link/MessageHandlers.h"
#include "platform/io/Formats.h"
#include "quests/Tutorial.h"
#include "startup/Main.h"
#include "startup/StartTutorialCommand.h"

namespace fern {

Dispatcher::Dispatcher() {
    for (const auto* handlers : {&sessionHandlers, &stateHandlers, &villageHandlers, &playerHandlers})
        for (const MessageHandler& handler : *handlers) handlers_.emplace(handler.message, handler.handle);
}

void Dispatcher::dispatchEvent(std::string_view functionName, const Value& args) {
    const Value data = args.isText() ? readJson(args.text()) : args;
    const auto handler = handlers_.find(functionName);
    const bool isAwaited = dispatchMgr->isAnyRegistered(functionName);
    if (handler != handlers_.end()) guarded([&] { handler->second(data); });
    if (isAwaited)
        dispatchMgr->dispatch(functionName, data);
    else if (handler == handlers_.end())
        G::handleContentError("badFunctionCallFromServer", {{"functionName", functionName}});
}

void Dispatcher::initializer() {
    G::player->setCharacteristics(G::playerState["characteristics"]);
    G::xpUtil->initXpCheck();
    G::gui->reinitAfterReload();
    G::main->init();
    if (!Tutorial::isCompleted() && G::playerState["avatar"].isTrue()) StartTutorialCommand::execute();
}

void Dispatcher::updateTransactions(const Value& transactions) {
    for (const Value& transaction : transactions.items()) queuedTransactions_.push_back(transaction);
    if (canApplyTransactions_ && G::isGameInitialized()) applyQueuedTransactions();
}

void Dispatcher::applyQueuedTransactions() {
    canApplyTransactions_ = true;
    for (const Value& transaction : std::exchange(queuedTransactions_, {}))
        guarded([&] { applyTransaction(transaction); });
}

void Dispatcher::forgetTransactions() { queuedTransactions_.clear(); }

}  // namespace fern
