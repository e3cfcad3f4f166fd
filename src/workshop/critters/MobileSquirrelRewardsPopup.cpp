#include "workshop/critters/MobileSquirrelRewardsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/GameUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"

namespace fern {

namespace {

constexpr int titleText = 1964;
constexpr int savedText = 1965;
constexpr int chooseText = 1966;

constexpr std::size_t offers = 3;
constexpr double cardPitch = 260;

// For as long as the window is open: the shop must not come over it.
struct PurchaseBan : Object {
    PurchaseBan() { G::gui->topPanel->setPacketPurchasePosibility(false); }
    void destroy() {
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
    addBoardFrame(*this, {.title = titleText, .closeButton = false});
    addScenery();
    addText("information", {-440, -225, 880, 70}, G::cnt->getLockit(savedText),
            {.parameters = {G::playerState["squirrels_saved"]}, .vAlign = IText::MIDDLE});
    for (std::size_t i = 0; i < resources.size(); ++i)
        addCard(resources[i], cardPitch * (double(i) - double(resources.size() - 1) / 2));
    center();

    showed.addOnce(bind(this, [this] { listeners.own(make<PurchaseBan>()); }));
    if (resources.empty()) closeWhenStanding();
}

void MobileSquirrelRewardsPopup::addScenery() {
    addBand(*this, "grass_big", 240, getScreenArea().bottom() + 2);
    addImage("trees_2_ipad", {-490, 110});
    addImage("trees_ipad", {490, 110});
    double x = -cardPitch;
    for (const char* squirrel : {"squirrel_basket_ipad", "squirrel_line_ipad", "squirrel_potion_ipad"}) {
        addImage("grass_stand", {x, 330, 0.8});
        addImage(squirrel, {x, 265});
        x += cardPitch;
    }
}

void MobileSquirrelRewardsPopup::addCard(const std::string& resourceId, double x) {
    const Ref<GUIContainer> card = addGroup({x, 10});
    addStretched(*card, "paper_vertical_ipad", {-118, -155, 236, 310});
    GUIAssets::drawImage(*card->add(make<GUIImage>(), {0, -68}),
                         "resources/" + G::cnt->getData(Tables::RESOURCES, resourceId)["img"].toText(), true);
    card->addText("amount_2", {-90, 0, 180, 50}, "x1", {.vAlign = IText::MIDDLE});
    card->addButton("ok", "button_mobile_green_ipad", {0, 98, 0.64, 0.72}, G::cnt->getLockit(chooseText),
                    bind(this, &MobileSquirrelRewardsPopup::choose, resourceId));
}

void MobileSquirrelRewardsPopup::choose(const std::string& resourceId) {
    answer(bind(this, [this, resourceId] { resourceChosen_(resourceId); }));
}

}  // namespace fern
