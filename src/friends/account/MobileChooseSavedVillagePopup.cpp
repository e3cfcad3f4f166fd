/*
 * Sets two villages side by side, this device's on the left and the saved one on the right, and
 * sends the server the request that belongs to the chosen one. Both halves are drawn by addSide
 * from a static Side record, which also names the warning and the request. A button leads to
 * choose, which normally asks in a native dialog; onAnswer passes a confirmed choice to keep, and
 * keep sends the request. Closing the window logs the player out instead.
 */
#include "friends/account/MobileChooseSavedVillagePopup.h"

#include <array>
#include <cstdio>
#include <ctime>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/NativeDialogManager.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "platform/run/Clock.h"
#include "social/Facebook.h"

namespace fern {

namespace {
constexpr int cancelText = 82;
constexpr int confirmText = 159;
constexpr int explanationText = 3743;
constexpr int titleText = 4282;
constexpr int savedWarningText = 4320;
constexpr int deviceWarningText = 4321;
constexpr int warningTitleText = 4322;
constexpr int deviceText = 4323;
constexpr int savedText = 4324;

constexpr double gap = 14;
}  // namespace

// All in which the two halves differ. The two records are static, so the pointers to them in
// button and dialog callbacks stay valid for as long as those may run.
struct MobileChooseSavedVillagePopup::Side {
    int side;                              // of the middle
    std::array<const char*, 3> buildings;  // in its picture
    const char* buttonId;
    const char* button;
    int labelText;
    int warningText;
    void (Requests::*request)(std::string_view partnerId);
};

const MobileChooseSavedVillagePopup::Side MobileChooseSavedVillagePopup::thisDevice = {
    -1,
    {"oak", "cottage_red", "windmill"},
    "cancel",
    "button_mobile_blue_ipad",
    deviceText,
    deviceWarningText,
    &Requests::overwriteConfirmed};
const MobileChooseSavedVillagePopup::Side MobileChooseSavedVillagePopup::savedVillage = {
    1,
    {"bakery", "cottage_blue", "apple_tree"},
    "ok",
    "button_mobile_green_ipad",
    savedText,
    savedWarningText,
    &Requests::bindConfirmed};

// Expects level, premium, device name and time of last play, in the order of Village's fields.
Ref<MobilePopupWindow> MobileChooseSavedVillagePopup::create(const Value& arguments) {
    return make<MobileChooseSavedVillagePopup>(
        Village{arguments[0].toInt(), arguments[1].toInt(), arguments[2].toText(), arguments[3].toInt64()});
}

MobileChooseSavedVillagePopup::MobileChooseSavedVillagePopup(const Village& saved) {
    addBoardFrame(*this, {.title = titleText});
    addMeadow(*this, 216);
    addText("ink", {getPage(*this).x, getPage(*this).y - 6, getPage(*this).width, 50},
            G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    // The village on this device counts as played right now, so its date line shows the current
    // time.
    addSide(thisDevice, {G::player->getCharacteristic("level"), G::player->getCharacteristic("premium"),
                         Config::getDeviceName(), platform::Clock::secondsSince1970()});
    addSide(savedVillage, saved);
    center();
    // Bound to remove and not to handleClose, which would call for another log-out.
    listeners.on(G::facebook->onLoggedOutSignal, bind(this, &MobilePopupWindow::remove));
}

void MobileChooseSavedVillagePopup::addSide(const Side& side, const Village& village) {
    const Rectangle page = getPage(*this);
    // On a page 814 wide each card gets (814 - 14) / 2 = 400, and the middles lie at -207 and 207,
    // which leaves the gap from -7 to 7.
    const double width = (page.width - gap) / 2, middle = side.side * (width + gap) / 2;
    const Rectangle card{middle - width / 2, page.y + 50, width, 422};
    const Rectangle view{card.x + 16, card.y + 16, width - 32, 270};
    addStretched(*this, "card", card);
    addLandscape(*this, view, {.variety = side.labelText});
    // i - 1 runs through -1, 0 and 1, so the pictures stand left, in the middle and right; the
    // middle one is 36 lower.
    for (int i = 0; i < 3; ++i)
        add(GUIAssets::getImage(side.buildings[i], "thumbnails/"),
            {middle + (i - 1) * view.width / 3.4, view.y + (i == 1 ? 186 : 150), 1.25});

    const double y = view.bottom() + 40;
    addImage("rune_upper_bar", {middle - 140, y});
    addText("heading", {middle - 106, y - 26, 130, 52}, std::to_string(village.premium),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    addImage("upper_bar_xp", {middle + 70, y});
    addText("heading", {middle + 106, y - 26, 90, 52}, std::to_string(village.level),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    addForeignText("ink_small", {card.x + 16, y + 34, width - 32, 40}, dateLine(village),
                   {.vAlign = IText::MIDDLE, .multiline = false});
    addButton(side.buttonId, side.button, buttonPlace({middle - 150, 268, 300, 80}), G::cnt->getLockit(side.labelText),
              bind(this, &MobileChooseSavedVillagePopup::choose, &side));
}

std::string MobileChooseSavedVillagePopup::dateLine(const Village& village) {
    const std::time_t time = village.lastPlayed;
    std::tm local{};
    localtime_r(&time, &local);
    char text[64];
    // tm counts months from 0 and years from 1900: tm_mon 2 and tm_year 121 are printed as 3 and
    // 2021. The long long in 1900LL makes the sum match %lld.
    std::snprintf(text, sizeof text, "%02d:%02d  %d.%d.%lld", local.tm_hour, local.tm_min, local.tm_mday,
                  local.tm_mon + 1, local.tm_year + 1900LL);
    return text + (" (" + village.device + ")");
}

// The choice cannot be undone, so there is one question at a time, and it knows which side it was asked for.
void MobileChooseSavedVillagePopup::choose(const Side* side) {
    // Here the choice takes effect at once, with no question.
    if (!platform::Device::instance().facts.present) return keep(side);
    if (isAsking_) return;
    const NativeDialogManager::Answer answered = bind(this, &MobileChooseSavedVillagePopup::onAnswer, side);
    // When addDialog reports false, the flag stays down and the next tap can ask again.
    isAsking_ = G::dialogMgr->addDialog(false, G::cnt->getLockit(warningTitleText),
                                        G::cnt->getLockit(side->warningText), {G::cnt->getLockit(confirmText)},
                                        G::cnt->getLockit(cancelText), listeners.whileOpen(answered), true);
}

void MobileChooseSavedVillagePopup::onAnswer(const std::string& label, const Side* side) {
    // Lowered for a refusal as well, or the buttons would stay dead after "Cancel".
    isAsking_ = false;
    // The answer arrives as the text of the pressed button, so it is compared with the same text
    // that was handed to addDialog. With another label the window stays open.
    if (label == G::cnt->getLockit(confirmText)) keep(side);
}

void MobileChooseSavedVillagePopup::keep(const Side* side) {
    // Captures the static record and not the window, so it does not depend on the window's life.
    // partnerId is read when the request is sent, not at the tap.
    answer(unowned([side] { (*G::c2s.*side->request)(G::facebook->partnerId); }));
}

void MobileChooseSavedVillagePopup::handleClose() {
    // Does nothing until animationCompleted is set. After that, closing counts as declining.
    if (animationCompleted) answer(bind(G::facebook, &Facebook::logout));
}

}  // namespace fern
