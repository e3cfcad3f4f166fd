#pragma once

#include <optional>

#include "gui/dialogs/PriceQuestion.h"
#include "gui/widgets/GUIButton.h"
#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// The two buttons beside a requirement: the first leads to where it can be worked on, the second skips it. It draws
// nothing itself, and makes new buttons whenever it is asked.
class QuestRequirementComponent : public Object {
public:
    enum Style {
        BTN_SHOW_ME,
        BTN_SHOP,
        BTN_STASH,
        BTN_SPEND,
        BTN_ASK,
        BTN_OPEN_URL,
        BTN_CRAFT,
        BTN_SKIP_PREMIUM,
        BTN_SKIP_HEARTS,
        BTN_SELL
    };
    enum Access { FRIEND_BTN_ACTIVE = 101, FRIEND_BTN_DISABLED, FRIEND_BTN_REMOVED };  // in a friend's village

    struct Button {
        QuestRequirementAction::List actions;  // a tap runs the first that is possible
        std::optional<Style> style;            // without one there is no button
        PriceTag price;                        // behind the label of the style
        Access atFriend = FRIEND_BTN_ACTIVE;
        bool friendOnly = false;  // at home a tap offers a visit, and the actions run on arrival
    };

    explicit QuestRequirementComponent(std::string_view reqType) : requirementType_(reqType) {}

    Button first;
    Button second;

    Ref<GUIButton> getFirstButton() { return makeButton(first); }
    Ref<GUIButton> getSecondButton() { return makeButton(second); }
    static std::string labelOf(const Button& button);  // its price changes with progress and offers

private:
    Ref<GUIButton> makeButton(const Button& button);
    void onTap(const Button* button) const;

    const std::string requirementType_;
};

}  // namespace fern
