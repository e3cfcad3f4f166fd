/*
 * Carries asks, invitations and feed posts from the first call to the dialog or the game's
 * request. An ask collects candidates, shows them in a picker, opens a dialog for the network
 * friends among those picked and then sends one request with the receivers. An invitation logs in
 * first and ends with the dialog. Values given to bind arrive after those the caller supplies,
 * which sets the parameter order of the steps here.
 */
#include "social/dialogs/FriendFlows.h"

#include "core/Config.h"
#include "platform/io/Formats.h"
#include "social/dialogs/FacebookDialogService.h"
#include "social/dialogs/FriendQueries.h"
#include "social/login/FacebookLoginService.h"

namespace fern {

FriendFlows::FriendFlows(const SocialParts& parts, const Ref<FacebookLoginService>& session,
                         const Ref<FriendQueries>& queries, const Ref<FacebookDialogService>& dialogs)
    : SocialService(parts), session_(session), queries_(queries), dialogs_(dialogs) {}

FriendFlows::~FriendFlows() = default;

// --- Asking for an item

void FriendFlows::ask(const Value& neighbours, const Picker& picker, Value variables, const Value& dialogData) {
    // One ask gathers at a time: while an answer is awaited, a second ask just has its picker
    // disposed of. offerAsk clears the flag on success and failure alike.
    if (std::exchange(isGatheringAsk_, true)) return picker->dispose();
    sign(variables);
    const Ask gathered{neighbours, variables, dialogData};
    if (dialogData.isNothing()) return offerAsk(Value::list(), gathered, picker);
    // The bound picker keeps the window alive until show hands it to the popup manager.
    queries_->findAskable(bind(this, &FriendFlows::offerAsk, gathered, picker));
}

void FriendFlows::offerAsk(const Value& friends, const Ask& ask, const Picker& picker) {
    isGatheringAsk_ = false;
    if (!friends.isList()) return abandon(picker);

    Value users = Value::list();
    for (const Value& neighbour : ask.neighbours.items())
        if (neighbour["canSendRequest"].isTrue()) users.push(neighbour);
    for (const Value& row : friends.items()) users.push(row);
    // The picker stores this callback, so a strong reference in it would make the window keep
    // itself alive.
    picker->setOnOkCallback(bind(this, &FriendFlows::onAskPicked, ask, WeakRef<IFriendPicker>(picker)));
    picker->show(users, IFriendPicker::ASK, ask.variables["itemID"].text());
    bus_->enableInput.dispatch();
}

void FriendFlows::onAskPicked(const Ask& ask, const WeakRef<IFriendPicker>& picker) {
    const Picker window = picker.lock();
    const std::string friendIds = window->getSelectedFBIds();
    // With no network friend picked there is no dialog, and the request goes out at once.
    // Otherwise the other picks travel with the callback and wait for the dialog's result.
    if (friendIds.empty()) return sendAsk(ask, window->getSelectedAllIds());
    openRequestDialog(ask.dialogData, friendIds,
                      bind(this, &FriendFlows::onAskDialogSent, ask, window->getSelectedNonFBIds()));
}

void FriendFlows::onAskDialogSent(const Value& result, const Ask& ask, std::vector<std::string> receivers) {
    bus_->hideWaiting.dispatch();
    // The result counts here, not the selection: if 7 and 8 were picked but it names just 7, then
    // 7 alone joins the other receivers, in its converted form.
    for (const std::string& userId : FacebookDialogService::recipientsOf(result))
        receivers.push_back(Config::convertToPortalPartner(userId));
    sendAsk(ask, receivers);
}

void FriendFlows::sendAsk(const Ask& ask, const std::vector<std::string>& receivers) {
    Value variables = ask.variables;
    variables.set("receiversIDs", Value::list({receivers.begin(), receivers.end()}));
    send(variables, sendAsk_);
}

// --- Inviting

void FriendFlows::invitePlayer(Value variables, const SendFunction& function) {
    sign(variables);
    send(variables, function);
}

void FriendFlows::inviteFriends(const Value& dialogData, const Picker& picker) {
    session_->runCallback(bind(this, [this, dialogData, picker] {
        queries_->findInvitable(bind(this, &FriendFlows::offerInvitation, dialogData, picker));
    }));
}

void FriendFlows::offerInvitation(const Value& friends, const Value& dialogData, const Picker& picker) {
    // The player may have logged out while the query ran, so the login is checked again.
    if (!friends.isList() || !player_->isLoggedIn()) return abandon(picker);
    picker->setOnOkCallback(bind(this, [this, dialogData, window = WeakRef<IFriendPicker>(picker)] {
        openRequestDialog(dialogData, window.lock()->getSelectedFBIds());
    }));
    picker->show(friends, IFriendPicker::INVITE, {});
    bus_->enableInput.dispatch();
}

// --- Telling

void FriendFlows::feed(const Value& dialogData) {
    session_->runCallback(bind(this, [this, dialogData] { dialogs_->send(FacebookDialogService::FEED, dialogData); }));
}

// --- Shared steps

void FriendFlows::openRequestDialog(Value dialogData, const std::string& friendIds,
                                    const Callback<const Value&>& sent) {
    bus_->showWaiting.dispatch();
    dialogData.set("to", friendIds);
    dialogs_->send(FacebookDialogService::REQUESTS, dialogData, sent);
}

void FriendFlows::abandon(const Picker& picker) {
    picker->dispose();
    bus_->hideWaiting.dispatch();
}

void FriendFlows::sign(Value variables) const { variables.set("userName", classicEscape(player_->getPlayerName())); }

void FriendFlows::send(const Value& variables, const SendFunction& function) {
    // An empty function leaves the sending to the bus.
    function ? function(variables) : bus_->sendRequest.dispatch(variables);
}

}  // namespace fern
