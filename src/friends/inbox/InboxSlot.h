#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// One gift or request. Other players have written it: what this game cannot read asks for an update instead.
class InboxSlot : public BaseSlot {
public:
    explicit InboxSlot(const Value& inboxEntry);

    const Value entry;
    Signal<InboxSlot&> closed;  // it was accepted or deleted

private:
    void build() override;
    void addSender(const std::string& name);
    void addBody(const std::string& picture, int text, const TextParameters& parameters);
    Ref<GUIButton> addAction(std::string_view id, const std::string& label, const Callback<>& action);
    bool isInvitation() const;
    bool isGift() const { return entry["type"] == "gift"; }
    std::optional<TextParameters> readParameters(const std::string& senderName) const;
    void accept();
    void discard();
};

}  // namespace fern
