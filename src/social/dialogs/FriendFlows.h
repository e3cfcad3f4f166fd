#pragma once

#include <string>
#include <vector>

#include "social/context/SocialService.h"
#include "social/dialogs/IFriendPicker.h"

namespace fern {

class FacebookDialogService;
class FacebookLoginService;
class FriendQueries;

// The ways to other players, each from the facade's event through queries, picker and dialog to where it is sent. What
// a flow has gathered travels in its callbacks, so flows never hear of each other and leave nothing behind.
class FriendFlows : public SocialService {
public:
    using Picker = Ref<IFriendPicker>;

    FriendFlows(const SocialParts& parts, const Ref<FacebookLoginService>& session, const Ref<FriendQueries>& queries,
                const Ref<FacebookDialogService>& dialogs);
    ~FriendFlows() override;

    void setSendFunction(const SendFunction& function) { sendAsk_ = function; }

    // Without dialog data only the neighbours are offered.
    void ask(const Value& neighbours, const Picker& picker, Value variables, const Value& dialogData);
    void invitePlayer(Value variables, const SendFunction& function);
    void inviteFriends(const Value& dialogData, const Picker& picker);
    void feed(const Value& dialogData);

private:
    struct Ask {
        Value neighbours;
        Value variables;
        Value dialogData;
    };

    void offerAsk(const Value& friends, const Ask& ask, const Picker& picker);
    void onAskPicked(const Ask& ask, const WeakRef<IFriendPicker>& picker);
    void onAskDialogSent(const Value& result, const Ask& ask, std::vector<std::string> receivers);
    void sendAsk(const Ask& ask, const std::vector<std::string>& receivers);
    void offerInvitation(const Value& friends, const Value& dialogData, const Picker& picker);
    void openRequestDialog(Value dialogData, const std::string& friendIds, const Callback<const Value&>& sent = {});
    void abandon(const Picker& picker);
    void sign(Value variables) const;
    void send(const Value& variables, const SendFunction& function);

    const Ref<FacebookLoginService> session_;
    const Ref<FriendQueries> queries_;
    const Ref<FacebookDialogService> dialogs_;
    SendFunction sendAsk_;
    bool isGatheringAsk_ = false;
};

}  // namespace fern
