/*
 * Shows two figures and lets the player tap one, then confirm the choice or take it back. The
 * state hangs on picked_: pick() stores the id and redraws the figures, the question and both
 * answer buttons from it, and confirm() writes it to the player state and sends it to the server.
 * While the player state holds no avatar, neither the cancel button nor the back key closes the
 * window, and the first confirmed choice also starts the tutorial.
 */
#include "progress/identity/MobileChooseAvatarPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "startup/StartTutorialCommand.h"
#include "world/GameManager.h"

namespace fern {

namespace {

using Self = MobileChooseAvatarPopup;

constexpr int chooseText = 2025;
constexpr int sureText = 3562;
constexpr int groundY = 110;
constexpr double touchMargin = 50;

bool hasAvatar() { return G::playerState["avatar"].isTrue(); }

}  // namespace

Ref<MobilePopupWindow> MobileChooseAvatarPopup::create(const Value&) { return make<Self>(); }

MobileChooseAvatarPopup::MobileChooseAvatarPopup() : MobilePopupWindow({.overTopPanel = true}) {
    center();
    addLandscape(*addScreenGroup(), getScreenArea().grown(2), {.picture = "page_day"});
    addAvatar("she", -190, 1);
    addAvatar("he", 190, -1);
    addImage("avatar_plate", {0, 275});
    text_ = addText("heading", {-260, 0, 520, 50}, {}, {.vAlign = IText::MIDDLE});
    cancelButton_ = addAnswer("cancel", "ChooseAvatar_close_ipad", {-110, 308, 0.72}, bind(this, &Self::onBackKey));
    confirmButton_ = addAnswer("ok", "thick_green_ipad", {110, 308, 1.15}, bind(this, &Self::confirm));
    // Comes after the avatars, the text and both buttons, because pick() dereferences them all. It
    // puts the window into its state of nobody chosen.
    pick("");

    listeners.onBackKey(bind(this, &Self::onBackKey));
    // A session that was asked for during the comic brings no new village, and nothing would ask again.
    listeners.on(G::sessionReceived, bind(this, [this] {
                     if (!G::playerStateInit) destroy();
                 }));
}

MobileChooseAvatarPopup::~MobileChooseAvatarPopup() = default;

void MobileChooseAvatarPopup::addAvatar(const std::string& id, int x, int facing) {
    const Ref<GUIImage> shadow = addImage("grass_shadow_ipad", {x, groundY});
    const Ref<GUIImage> figure = addImage("avatar_" + id, {x, groundY});
    figure->containerId = id;
    figure->addListener("touchTap", bind(this, &Self::pick, id));
    avatars_.push_back({id, facing, shadow, figure});
}

Ref<GUIImage> MobileChooseAvatarPopup::addAnswer(const char* id, const char* picture, const Place& place,
                                                 const Callback<>& tapped) {
    const Ref<GUIImage> button = addImage(picture, place);
    button->containerId = id;
    button->extendHitmask(touchMargin);
    // The callback is captured by copy, since the listener outlives the reference passed in.
    button->addListener("touchTap", bind(this, [tapped] { tapped(); }));
    return button;
}

void MobileChooseAvatarPopup::pick(const std::string& id) {
    picked_ = id;
    for (const Avatar& avatar : avatars_) {
        // The picked figure grows and the other shrinks. The facing sign goes into the x scale
        // alone, so a picked "he" gets -1.05 by 1.05 and an unpicked one -0.9 by 0.9.
        const double scale = avatar.id == id ? 1.05 : 0.9;
        avatar.figure->setScaleX(avatar.facing * scale);
        avatar.figure->setScaleY(scale);
        avatar.shadow->setScale(scale);
        avatar.shadow->setY(groundY + (avatar.id == id ? 8 : 0));
    }
    text_->setText(G::cnt->getLockit(id.empty() ? chooseText : sureText));
    text_->setY(id.empty() ? 250 : 212);
    confirmButton_->setVisible(!id.empty());
    cancelButton_->setVisible(!id.empty() || hasAvatar());
    // It closes the window at the plate's corner, and beside the tick it takes the choice back.
    id.empty() ? cancelButton_->setPosition(278, 206) : cancelButton_->setPosition(-110, 308);
}

void MobileChooseAvatarPopup::confirm() {
    answer(bind(this, [this] {
        // This has to be asked before the avatar is set below. Afterwards it would be true for a
        // new player too, and the tutorial would not start.
        if (!hasAvatar()) {
            guarded(StartTutorialCommand::execute);
            G::orboIntegration->report("ce_game_start_20_hero_choosed", {picked_ == "she" ? "female" : "male"});
        }
        G::playerState.set("avatar", picked_);
        G::c2s->setAvatar(picked_);
        G::player->recreateHero();
        G::gameMgr->addPlayersHero();
    }));
}

void MobileChooseAvatarPopup::onBackKey() {
    // Back goes one step at a time: the first press drops the choice, and the next one closes the
    // window if there is an avatar to keep.
    if (!picked_.empty()) return pick("");
    if (hasAvatar()) handleClose();
}

}  // namespace fern
