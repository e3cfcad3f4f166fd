/*
 * Builds the options as five rows, for music, sound, notifications, nickname and friends, above a
 * line of buttons. addRow() draws the strip and returns its group, and the callers put their
 * control into it or over it. Volumes go to the options as whole numbers, and the nickname field
 * hands its text to Player::changePlayerNick. Language and support replace this window with
 * another through goOnTo().
 */
#include "progress/settings/MobileOptionsPopup.h"

#include <cmath>

#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/CheatManager.h"
#include "gui/controls/EditableTextField.h"
#include "gui/controls/MobileOptionsSlider.h"
#include "gui/controls/MobileOptionsSwitch.h"
#include "gui/Options.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "media/MusicManager.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Utf.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 3683;
constexpr int musicText = 3696;
constexpr int soundText = 3697;
constexpr int notificationsText = 3698;
constexpr int friendsText = 7131;
constexpr int logInText = 7132;
constexpr int nicknameText = 4645;
constexpr int supportText = 4073;

constexpr int longestNickname = 12;
constexpr double rowWidth = 860, rowHeight = 82, rowGap = 12;
constexpr double controlsMiddle = 200;
constexpr Point sliderPlace{controlsMiddle - 189, -12};

// Rows are 94 apart: row 0 has its middle 41 below contentTop, and row 4 has it 417 below.
double rowMiddle(int index) { return contentTop + rowHeight / 2 + (rowHeight + rowGap) * index; }

void goOnTo(const char* popup) { G::popwMgr->removeCurrentPopupAndShowNew(popup); }

}  // namespace

Ref<MobilePopupWindow> MobileOptionsPopup::create(const Value&) { return make<MobileOptionsPopup>(); }

MobileOptionsPopup::MobileOptionsPopup() {
    addBoardFrame(*this, {.title = titleText});
    addMeadow(*this, 226);
    addRow(0, musicText)
        ->add(
            make<MobileOptionsSlider>(bind(this, &MobileOptionsPopup::onMusicVolume), true, G::options->musicVolume()),
            sliderPlace);
    addRow(1, soundText)
        ->add(make<MobileOptionsSlider>(bind(this, &MobileOptionsPopup::onSoundVolume), false, G::options->sfxVolume()),
              sliderPlace);
    addRow(2, notificationsText)->add(make<MobileOptionsSwitch>(), {controlsMiddle - 78, 0});
    addNickname(3);
    addLogIn(4);
    addButtons(310);
    keepCentered();
}

// A strip with its label at the left; the control goes to the right.
Ref<GUIContainer> MobileOptionsPopup::addRow(int index, int labelText) {
    // The group's origin is the middle of the strip, so controls are placed around y = 0 whatever
    // the row.
    const Ref<GUIContainer> row = addGroup({0, rowMiddle(index)});
    addStretched(*row, "card", {-rowWidth / 2, -rowHeight / 2, rowWidth, rowHeight});
    row->addText("ink", {30 - rowWidth / 2, -24, 330, 48}, G::cnt->getLockit(labelText),
                 {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    return row;
}

void MobileOptionsPopup::addLogIn(int index) {
    const Ref<GUIContainer> row = addRow(index, friendsText);
    row->addButton("ok", "button_mobile_blue_ipad", buttonPlace({controlsMiddle - 150, -30, 300, 60}),
                   "%i{icon_social_network} " + G::cnt->getLockit(logInText),
                   bind(G::facebook, &Facebook::attempLogin));
    // The signals report only later changes, so the present state is set by hand. The row shows
    // only while the player is logged out.
    row->setVisible(!G::facebook->isLoggedIn());
    listeners.on(G::facebook->onLoggedInSignal, bind(row, &GUIContainer::setVisible, false));
    listeners.on(G::facebook->onLoggedOutSignal, bind(row, &GUIContainer::setVisible, true));
}

void MobileOptionsPopup::addNickname(int index) {
    const double y = rowMiddle(index);
    // The inset is a child of the row and uses its coordinates, while the field below lies over
    // the whole window and needs the row's middle added to its y.
    addStretched(*addRow(index, nicknameText), "inset", {controlsMiddle - 190, -29, 380, 58});
    const Ref<EditableTextField> field = listeners.own(EditableTextField::over(
        *this, "dog_name", {controlsMiddle - 150, y - 23, 300, 46}, bind(G::player, &Player::changePlayerNick)));
    field->setMaxChars(longestNickname);
    field->setText(G::player->getPlayerNick());
}

void MobileOptionsPopup::addButtons(double y) {
    constexpr double pitch = 290;
    const bool isTester = G::cheatMgr->cheater();
    // Two buttons stand at -145 and 145. A tester has three, at -290, 0 and 290, which is why the
    // reset button can use pitch itself.
    const double left = isTester ? -pitch : -pitch / 2;

    addButton("language", "button_mobile_green_ipad", {left, y, 0.87, 0.86}, {},
              unowned(goOnTo, PopupEnum::LANGUAGE_CHOOSE));
    // The language button has no text, and the flag of the current language is laid over it
    // instead. If no entry matches, the button stays blank.
    for (const Value& language : G::languageMgr->languageData.items()) {
        if (language["id"] != toUpper(G::languageMgr->currentLanguage)) continue;
        const Ref<GUIImage> flag = add(make<GUIImage>(), {left, y - 3});
        GUIAssets::drawImage(*flag, "flags/" + language["flag_img"].toText(), true);
        flag->setMaxHeight(42);
        // The flag covers part of the button, and without this it could take the taps meant for
        // it.
        flag->setMouseEnabled(false);
    }
    addButton("support", "button_mobile_blue_ipad", {left + pitch, y, 0.87, 0.86}, G::cnt->getLockit(supportText),
              unowned(goOnTo, PopupEnum::SUPPORT_POPUP));
    if (isTester)
        addButton("reset", "button_mobile_red_ipad", {pitch, y, 0.87, 0.86}, "Reset State",
                  unowned([] { G::c2s->cheat("Erase"); }));
}

// The music follows the knob; the file is written once a drag.
void MobileOptionsPopup::onMusicVolume(double percent, bool isDragging) {
    // Rounds to the nearest whole number, where a plain cast would cut 49.6 down to 49.
    const int volume = int(std::lround(percent));
    G::musicMgr->changeMusicAndAmbientVolume(volume);
    if (!isDragging) G::options->setMusicVolume(volume);
}

void MobileOptionsPopup::onSoundVolume(double percent) {
    // The volume is stored first, and the effect then plays as a sample for the player.
    G::options->setSfxVolume(int(std::lround(percent)));
    G::sndEffectMgr->playEffect("item_drop");
}

}  // namespace fern
