/*
 * Turns the description of a button into a widget, and a tap on it into actions. The style picks a
 * row of `looks`, the optional price is put behind its label, and the access decides what becomes
 * of the button in a friend's village. A tap runs the actions at once, or, for a button meant for
 * friends, after a visit chosen from the friends list.
 */
#include "quests/pages/QuestRequirementComponent.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/PopupEnum.h"
#include "gui/PriceLabel.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/VisitManager.h"
#include "world/GameState.h"

namespace fern {

namespace {

// The rows are indexed by the number of the style, so their order must follow the enum.
struct Look {
    const char* statName;
    int labelText;
    const char* picture;
    const char* elementId;  // by which the tutorial finds it
};

// By `Style`.
constexpr Look looks[] = {
    {"show", 4057, "button_mobile_green_ipad", "show_me"},
    {"open_shop", 60, "button_mobile_green_ipad", "show_me"},
    {"open_stash", 87, "button_mobile_green_ipad", "show_me"},
    {"spend", 2119, "button_mobile_green_ipad", "spend"},
    {"ask", 70, "button_mobile_blue_ipad", "ask"},
    {"open_quest_url", 4537, "button_mobile_blue_ipad", "show_me"},
    {"craft", 4661, "button_mobile_green_ipad", "show_me"},
    {"buy_premium", 1889, "button_violet_ipad", "skip"},
    {"buy_for_hearts", 1889, "button_mobile_green_ipad", "skip"},
    {"sell", 143, "button_mobile_green_ipad", "show_me"},
};

}  // namespace

Ref<GUIButton> QuestRequirementComponent::makeButton(const Button& button) {
    // At home `atFriend` has no effect.
    const Access access = G::stateMgr->isInFriendMode() ? button.atFriend : FRIEND_BTN_ACTIVE;
    if (!button.style || access == FRIEND_BTN_REMOVED) return nullptr;

    const Look& look = looks[*button.style];
    // The tap gets the address of `first` or `second`, and so finds the actions held there when it
    // happens.
    const auto widget = make<GUIButton>(look.statName, look.picture, labelOf(button),
                                        bind(this, &QuestRequirementComponent::onTap, &button));
    widget->containerId = look.elementId;
    if (access == FRIEND_BTN_DISABLED) widget->disable();
    return widget;
}

std::string QuestRequirementComponent::labelOf(const Button& button) {
    // The style must be set: `makeButton` checks it first, and the slot asks again just for a
    // button that was made.
    const std::string words = G::cnt->getLockit(looks[*button.style].labelText);
    if (!button.price) return words;
    Value cost;
    button.price(cost);
    return words + priceLabel(cost);
}

void QuestRequirementComponent::onTap(const Button* button) const {
    // It holds the actions, so they outlive the window for as long as a visit is pending, and no longer.
    const Callback<> run = unowned([actions = button->actions, type = requirementType_] {
        QuestRequirementAction::runFirstPossible(actions, type);
    });
    // In a friend's village the visit has already been made, so the actions run directly.
    if (!button->friendOnly || G::stateMgr->isInFriendMode()) return run();
    G::popwMgr->removeCurrentPopup();
    // Not before the host's greeting has been read. Who has gone home meanwhile is shown nothing there.
    const Callback<> runThere = unowned([run] {
        if (G::stateMgr->isInFriendMode()) run();
    });
    G::visitMgr->friendVisitedCallback =
        unowned([runThere] { G::popwMgr->showsWindow() ? G::popwMgr->noMorePopups.addOnce(runThere) : runThere(); });
    G::popwMgr->addPopup(PopupEnum::FRIENDS_LIST_POPUP);
}

}  // namespace fern
