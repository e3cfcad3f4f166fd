#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// One gift or request. Other players have written it: what this game cannot read asks for an update instead.
class InboxSlot : public BaseSlot {
public:
    static constexpr double height = 196;

    explicit InboxSlot(const Value& inboxEntry, double width = 960);

    const Value entry;
    Signal<InboxSlot&> closed;  // it was accepted or deleted

private:
    void build() override;
    void addSender(const std::string& name);
    void addBody(const std::string& picture, int text, const TextParameters& parameters);
    Ref<GUIButton> addAction(std::string_view id, std::string_view colour, const std::string& label,
                             const Callback<>& action);
    double textLeft() const;
    double textWidth() const;
    bool isInvitation() const;
    bool isGift() const { return entry["type"] == "gift"; }
    std::optional<TextParameters> readParameters(const std::string& senderName) const;
    void accept();
    void discard();

    const double width_;
};

}  // namespace fern
