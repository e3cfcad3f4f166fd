/*
 * Shows a locked cage or chest in a clearing, with the key it needs, a button to use the key and a
 * button to show where to find one. The two buttons pass the opener's callbacks to answer; nothing
 * here takes the key from the player. updateButtons lays the buttons out by what the player holds,
 * once at the start and again at each change of the player's status.
 */
#include "workshop/critters/MobileUseKeyPopup.h"

#include "buildings/Look.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"

namespace fern {

namespace {

constexpr int useText = 1972;
constexpr int showMeText = 4057;

constexpr int cageTitleText = 1970;

constexpr double buttonsApart = 175, buttonsY = 318;

// What grows around the chest.
constexpr struct {
    const char* picture;
    Point foot;
    double scale;
} undergrowth[] = {{"fern", {-292, 246}, 0.95},
                   {"stone_mossy", {286, 244}, 1},
                   {"mushrooms", {-392, 296}, 0.8},
                   {"fern", {398, 300}, 0.8}};

}  // namespace

// Reads by position: the callbacks for using and for showing, the text ids of title and
// description, then the amount and the id of the key resource.
Ref<MobilePopupWindow> MobileUseKeyPopup::create(const Value& arguments) {
    return make<MobileUseKeyPopup>(callbackOf<>(arguments[0]), callbackOf<>(arguments[1]), arguments[2].toInt(),
                                   arguments[3].toInt(), arguments[4].toInt(), arguments[5].toText());
}

MobileUseKeyPopup::MobileUseKeyPopup(const Callback<>& usedClicked, const Callback<>& showMeClicked, int titleLockit,
                                     int descriptionLockit, int releaseRsrcAmount, std::string releaseRsrcName)
    : releaseRsrcAmount_(releaseRsrcAmount), releaseRsrcName_(std::move(releaseRsrcName)) {
    const Value key = G::cnt->getData(Tables::RESOURCES, releaseRsrcName_);
    addClearing();
    addTitleBar(*this, {.title = titleLockit});
    addStretched(*this, "card", {-300, -216, 600, 84});
    addText("ink", {-284, -208, 568, 68}, G::cnt->getLockit(descriptionLockit), {.vAlign = IText::MIDDLE});
    // The title's text id is all that tells a cage from a chest. Under another title than this one
    // the window shows the chest.
    titleLockit == cageTitleText ? addCage() : addChest();
    addImage("glow", {270, 24, 0.7});
    // Drawn after the glow at the same place, so the key lies on top of it.
    GUIAssets::drawImage(*add(make<GUIImage>(), {270, 24, 1.1}), "quests/" + key["img"].toText(), true);
    addImage("light_way", {196, 70});
    useKey_ = addButton("ok", "button_mobile_green_ipad", {0, buttonsY, 1, 0.9}, G::cnt->getLockit(useText),
                        bind(this, &MobileUseKeyPopup::answer, usedClicked));
    showMe_ = addButton("show", "button_mobile_green_ipad", {buttonsApart, buttonsY, 1, 0.9},
                        G::cnt->getLockit(showMeText), bind(this, &MobileUseKeyPopup::answer, showMeClicked));
    center();

    // Sets the first layout, as the signal below reports later changes only. Both buttons must
    // exist by now.
    updateButtons();
    listeners.on(G::player->statusChanged, bind(this, &MobileUseKeyPopup::updateButtons));
}

MobileUseKeyPopup::~MobileUseKeyPopup() = default;

void MobileUseKeyPopup::addClearing() {
    const Rectangle valley = getValley(*this);
    addLandscape(*this, valley, {.picture = "page_day"});
    addImage("clearing_ground", {0, 232});
    // The trees stand 56 inside the edges of the valley, so they move outwards on a wider screen:
    // for a valley from -500 to 500 they are at -444 and 444. The undergrowth has fixed places.
    addThing(*this, "oak", {valley.x + 56, 178}, 2.2);
    addThing(*this, "maple", {valley.right() - 56, 190}, 2.2);
    for (const auto& [picture, foot, scale] : undergrowth) addThing(*this, picture, foot, scale);
}

void MobileUseKeyPopup::addChest() {
    addImage("grass_shadow_ipad", {0, 244, 1.7, 1});
    addImage("old_chest", {0, 112});
    addImage("padlock1_ipad", {-8, 120, 0.72});
}

void MobileUseKeyPopup::addCage() {
    const Ref<GUIContainer> cage = addGroup({0, 196, 2.4});
    cage->setMouseEnabled(false);
    cage->node->addRenderable(Look{"dog_cage", "in"}.clip());
}

void MobileUseKeyPopup::updateButtons() {
    const bool hasKeys = G::player->hasEnough(releaseRsrcName_, releaseRsrcAmount_);
    useKey_->setEnabled(hasKeys);
    // With enough keys the use button stands alone in the middle. Without them it is disabled and
    // moves to -175, which makes room for the other button at 175.
    useKey_->setX(hasKeys ? 0 : -buttonsApart);
    showMe_->setVisible(!hasKeys);
}

}  // namespace fern
