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
constexpr double controlsMiddle = 170;
constexpr Point sliderPlace{controlsMiddle - 189, -12};

void goOnTo(const char* popup) { G::popwMgr->removeCurrentPopupAndShowNew(popup); }

}  // namespace

Ref<MobilePopupWindow> MobileOptionsPopup::create(const Value&) { return make<MobileOptionsPopup>(); }

MobileOptionsPopup::MobileOptionsPopup() : MobilePopupWindow({.fullscreen = false, .overTopPanel = true}) {
    addStretched(*this, "wood_board_ipad", {-460, -290, 920, 650});
    addTitleBar(*this, {.title = toUpper(G::cnt->getLockit(titleText))});

    addRow(-185, musicText)
        ->add(
            make<MobileOptionsSlider>(bind(this, &MobileOptionsPopup::onMusicVolume), true, G::options->musicVolume()),
            sliderPlace);
    addRow(-100, soundText)
        ->add(make<MobileOptionsSlider>(bind(this, &MobileOptionsPopup::onSoundVolume), false, G::options->sfxVolume()),
              sliderPlace);
    addRow(-15, notificationsText)->add(make<MobileOptionsSwitch>(), {controlsMiddle - 78, 0});
    addLogIn(70);
    addNickname(155);
    addButtons(270);
    center();
}

Ref<GUIContainer> MobileOptionsPopup::addRow(double y, int labelText) {
    const Ref<GUIContainer> row = addGroup({0, y});
    row->addText("choose_language", {-400, -24, 330, 48}, toUpper(G::cnt->getLockit(labelText)),
                 {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    return row;
}

void MobileOptionsPopup::addLogIn(double y) {
    const Ref<GUIContainer> row = addRow(y, friendsText);
    row->addButton("ok", "button_mobile_blue_ipad", {controlsMiddle, 0, 0.9, 0.72},
                   "%i{icon_social_network} " + G::cnt->getLockit(logInText),
                   bind(G::facebook, &Facebook::attempLogin));
    row->setVisible(!G::facebook->isLoggedIn());
    listeners.on(G::facebook->onLoggedInSignal, bind(row, &GUIContainer::setVisible, false));
    listeners.on(G::facebook->onLoggedOutSignal, bind(row, &GUIContainer::setVisible, true));
}

void MobileOptionsPopup::addNickname(double y) {
    addRow(y, nicknameText)->addImage("options_field", {controlsMiddle, 0});
    const Ref<EditableTextField> field = listeners.own(EditableTextField::over(
        *this, "dog_name", {controlsMiddle - 150, y - 23, 300, 46}, bind(G::player, &Player::changePlayerNick)));
    field->setMaxChars(longestNickname);
    field->setText(G::player->getPlayerNick());
}

void MobileOptionsPopup::addButtons(double y) {
    constexpr double pitch = 270;
    const bool isTester = G::cheatMgr->cheater();
    const double left = isTester ? -pitch : -pitch / 2;

    addButton("language", "button_mobile_green_ipad", {left, y, 0.8}, {}, unowned(goOnTo, PopupEnum::LANGUAGE_CHOOSE));
    for (const Value& language : G::languageMgr->languageData.items()) {
        if (language["id"] != toUpper(G::languageMgr->currentLanguage)) continue;
        const Ref<GUIImage> flag = add(make<GUIImage>(), {left, y - 3});
        GUIAssets::drawImage(*flag, "flags/" + language["flag_img"].toText(), true);
        flag->setMaxHeight(42);
        flag->setMouseEnabled(false);
    }
    addButton("support", "button_mobile_green_ipad", {left + pitch, y, 0.8}, G::cnt->getLockit(supportText),
              unowned(goOnTo, PopupEnum::SUPPORT_POPUP));
    if (isTester)
        addButton("reset", "button_mobile_red_ipad", {pitch, y, 0.8}, "Reset State",
                  unowned([] { G::c2s->cheat("Erase"); }));
}

// The music follows the knob; the file is written once a drag.
void MobileOptionsPopup::onMusicVolume(double percent, bool isDragging) {
    const int volume = int(std::lround(percent));
    G::musicMgr->changeMusicAndAmbientVolume(volume);
    if (!isDragging) G::options->setMusicVolume(volume);
}

void MobileOptionsPopup::onSoundVolume(double percent) {
    G::options->setSfxVolume(int(std::lround(percent)));
    G::sndEffectMgr->playEffect("item_drop");
}

}  // namespace fern
