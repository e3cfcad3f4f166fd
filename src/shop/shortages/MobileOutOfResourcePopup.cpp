/*
 * Tells the player that one resource is short and, if an amount was asked for, keeps the missing
 * quantity current. The shortage is worked out from the player's stock on demand, while its value
 * at opening is kept apart for the opened event. Pressing the button sets a flag that the closed
 * event reports.
 */
#include "shop/shortages/MobileOutOfResourcePopup.h"

#include "core/content/Content.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/dialogs/MobileTutorInfoPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/CraftingUtil.h"
#include "shop/OutOfResourceUtil.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int headingText = 4533;
constexpr int craftText = 4661;
constexpr int buyText = 41;
constexpr int okText = 164;

// The order decides the label: a craftable resource outside the bank reads "craft" even if the
// shop has it, while one in the bank goes straight to the shop test. Only the label is chosen
// here; getMore makes the same call in each case.
int labelOfWayTo(std::string_view resource) {
    if (!OutOfResourceUtil::isInBank(resource) && CraftingUtil::isCraftable(resource)) return craftText;
    return OutOfResourceUtil::isInShop(resource) ? buyText : okText;
}

}  // namespace

Ref<MobilePopupWindow> MobileOutOfResourcePopup::create(const Value& arguments) {
    // A negative amount becomes 0, which turns the quantity display off.
    return make<MobileOutOfResourcePopup>(arguments[0].toText(), std::max(0, arguments[1].toInt()));
}

MobileOutOfResourcePopup::MobileOutOfResourcePopup(std::string resourceName, int neededAmount)
    : MobilePopupWindow({.fullscreen = false}), resourceName_(std::move(resourceName)), neededAmount_(neededAmount),
      missingAtFirst_(missing()) {
    const Value resource = G::cnt->getData(Tables::RESOURCES, resourceName_);
    const bool showAmount = neededAmount > 0;

    addTutor(*this, TutorMood::sad);
    addText("heading", {-74, -74, 500, 48}, G::cnt->getLockit(headingText), {.vAlign = IText::MIDDLE});
    addText("ink", {-68, -30, 488, 72}, G::cnt->getLockit(resource["missing_text_id"]), {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", {52, 46, 250, 110});
    // Alone, the picture sits in the middle of the inset, 52 + 250 / 2 = 177. With a quantity it
    // moves left to 128, clear of the number that starts at 200.
    ResourceParts::addPicture(*this, "resources/" + resource["img"].toText(), {showAmount ? 128.0 : 177.0, 101}, 92);
    if (showAmount) {
        amount_ = addText("ink_large", {200, 76, 96, 50}, {},
                          {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
        // Subscribed only in this branch, because showMissing needs amount_, which stays null
        // otherwise.
        listeners.on(G::player->statusChanged, bind(this, &MobileOutOfResourcePopup::showMissing));
        showMissing();
    }
    MobileTutorInfoPopup::addButtons(
        *this, {make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(labelOfWayTo(resourceName_)),
                                bind(this, &MobileOutOfResourcePopup::getMore))});
    add(make<GUIXButton>("mobile", bind(this, &MobilePopupWindow::handleClose)), {430, -74});
    setOffset(-16, -38);
    center();
}

// Goes below zero when the player holds more than is needed: 5 needed and 8 held give -3. The
// display therefore clamps it.
int MobileOutOfResourcePopup::missing() const { return neededAmount_ - G::player->getCharacteristic(resourceName_); }

void MobileOutOfResourcePopup::showMissing() { amount_->setText(std::to_string(std::max(0, missing()))); }

void MobileOutOfResourcePopup::getMore() {
    // Set before the call, so that a close during it already reports the request.
    requestedMore_ = true;
    OutOfResourceUtil::getMoreResource(resourceName_);
}

Ref<PopupOpenedEvent> MobileOutOfResourcePopup::getOpenedEvent() const {
    return make<PopupOpenedEvent>(windowTypeName, Value{{"resourceId", resourceName_}, {"amount", missingAtFirst_}});
}

Ref<PopupClosedEvent> MobileOutOfResourcePopup::getClosedEvent() const {
    return make<PopupClosedEvent>(windowTypeName,
                                  Value{{"requestedMore", requestedMore_}, {"resourceId", resourceName_}});
}

}  // namespace fern
