/*
 * Lays out up to three resources the player lacks as cards side by side, each with a button that
 * chooses it. A choice goes through answer to the opener's callback, which gets the id of the
 * resource. While the window shows, a small owned object keeps pack purchases switched off in the
 * top panel.
 */
#include "workshop/critters/MobileSquirrelRewardsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/GameUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int titleText = 1964;
constexpr int savedText = 1965;
constexpr int chooseText = 1966;

constexpr std::size_t offers = 3;
constexpr double gap = 24;

// For as long as the window is open: the shop must not come over it.
struct PurchaseBan : Object {
    // The ban starts with the object and ends in destroy, so whoever owns the object decides how
    // long it lasts.
    PurchaseBan() { G::gui->topPanel->setPacketPurchasePosibility(false); }
    void destroy() {
        // The interface may already be gone when the window is taken down, and then there is
        // nothing to switch back.
        if (G::gui) G::gui->topPanel->setPacketPurchasePosibility(true);
    }
};

}  // namespace

Ref<MobilePopupWindow> MobileSquirrelRewardsPopup::create(const Value& arguments) {
    return make<MobileSquirrelRewardsPopup>(callbackOf<std::string>(arguments[0]));
}

MobileSquirrelRewardsPopup::MobileSquirrelRewardsPopup(Callback<std::string> resourceChosen)
    : resourceChosen_(std::move(resourceChosen)) {
    const std::vector<std::string> resources = GameUtil::getMissingResources(offers);
    addLandscape(*this, getValley(*this), {.picture = "page_day", .treesAside = 0});
    addTitleBar(*this, {.title = titleText, .closeButton = false});
    addStretched(*this, "card", {-340, -220, 680, 66});
    addText("ink", {-326, -214, 652, 54}, G::cnt->getLockit(savedText),
            {.parameters = {G::playerState["squirrels_saved"]}, .vAlign = IText::MIDDLE, .multiline = false});
    // One gap is added because three cards have only two gaps between them: a page 696 wide gives
    // a pitch of 240 and cards of 216, and 3 * 216 + 2 * 24 is 696 again.
    const double pitch = (getPage(*this).width + gap) / offers;
    // Centres the row for however many resources came: three stand at -1, 0 and 1 pitch, two at
    // -0.5 and 0.5. The cards keep their width either way.
    for (std::size_t i = 0; i < resources.size(); ++i)
        addCard(resources[i], pitch * (double(i) - double(resources.size() - 1) / 2), pitch - gap);
    center();

    // Waits for the window to show, so that one which is built but never shown bans nothing.
    showed.addOnce(bind(this, [this] { listeners.own(make<PurchaseBan>()); }));
    // With no cards and no close button the player could not get out, so an empty window closes
    // itself.
    if (resources.empty()) closeWhenStanding();
}

// Each squirrel says what it has.
void MobileSquirrelRewardsPopup::addCard(const std::string& resourceId, double x, double width) {
    const Ref<GUIContainer> card = addGroup({x, 0});
    addStretched(*card, "squirrel_bubble", {-width / 2, -140, width, 256});
    addStretched(*card, "inset", {18 - width / 2, -122, width - 36, 174});
    ResourceParts::addPicture(*card, "resources/" + G::cnt->getData(Tables::RESOURCES, resourceId)["img"].toText(),
                              {-44, -35}, 112);
    card->addText("ink_large", {30, -60, 90, 50}, "x1", {.vAlign = IText::MIDDLE});
    card->addImage("grass_shadow_ipad", {0, 262, 0.7});
    // A squirrel right of the middle is mirrored; one in the middle or on the left is not.
    card->addImage("squirrel2_ipad", {0, 196, x > 0 ? -1.05 : 1.05, 1.05});
    card->addButton("ok", "button_mobile_green_ipad", {0, 320, (width - 36) / 310, 0.86}, G::cnt->getLockit(chooseText),
                    bind(this, &MobileSquirrelRewardsPopup::choose, resourceId));
}

void MobileSquirrelRewardsPopup::choose(const std::string& resourceId) {
    // The id is copied into the lambda, which may run after the reference has ended.
    answer(bind(this, [this, resourceId] { resourceChosen_(resourceId); }));
}

}  // namespace fern
