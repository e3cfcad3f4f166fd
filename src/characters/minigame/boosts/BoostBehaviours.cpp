/*
 * Gives the boosts their effect on the round. The wand pauses the manager while it is active. The
 * sword listens to mouse moves on the stage and draws its picture in the popup that was current
 * when it was made. Both undo this in onDeactivated(), while the heart only reacts to lost lives.
 */
#include "characters/minigame/boosts/BoostBehaviours.h"

#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/MinigameCharacter.h"
#include "characters/minigame/MinigameManager.h"
#include "characters/minigame/Spawn.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/MobilePopupWindow.h"
#include "platform/stage/Stage.h"

namespace fern::minigame {

void MagicWandBoostBehaviour::onActivated() { G::minigameMgr->pause(false); }
void MagicWandBoostBehaviour::onDeactivated() { G::minigameMgr->resume(); }

// --- The sword

MagicSwordBoostBehaviour::MagicSwordBoostBehaviour(Value data)
    : IBoostBehaviour(std::move(data)), window_(G::popwMgr->currentPopup()) {}

MagicSwordBoostBehaviour::~MagicSwordBoostBehaviour() = default;

void MagicSwordBoostBehaviour::onActivated() {
    G::stage->addEventListener("mouseMove", bind(this, &MagicSwordBoostBehaviour::cut));
    // Without a window the sword still cuts; only its picture is left out.
    if (!window_.alive()) return;
    sword_ = window_.lock()->add(make<GUIImage>());
    GUIAssets::drawImage(*sword_, "resources/" + G::cnt->getData(Tables::RESOURCES, getId())["img"].toText(), true);
    sword_->setMouseEnabled(false);
    onUpdate();
}

void MagicSwordBoostBehaviour::onUpdate() {
    // Turns stage coordinates into the window's own: with the pointer at 500, the window at 100
    // and a scale of 2, x becomes 200.
    if (const Ref<GUIContainer> window = window_.lock(); window && sword_)
        sword_->setPosition((G::stage->mouseX() - window->derivedX()) / window->derivedScaleX(),
                            (G::stage->mouseY() - window->derivedY()) / window->derivedScaleY());
}

void MagicSwordBoostBehaviour::cut(platform::MouseEvent& move) {
    // Damage equal to the health left makes one pass enough, however much a character has.
    for (const Ref<Spawn>& point : G::minigameMgr->filledSpawns)
        if (MinigameCharacter& character = *point->enemy(); character.isHit(move.stageX, move.stageY))
            character.hit(character.currentHealth);
}

void MagicSwordBoostBehaviour::onDeactivated() {
    G::stage->removeEventListener("mouseMove", bind(this, &MagicSwordBoostBehaviour::cut));
    if (const Ref<GUIContainer> window = window_.lock()) window->disposeChild(std::exchange(sword_, nullptr));
}

// --- The heart. It ends with its round, and its listener with it.

HeartBoostBehaviour::HeartBoostBehaviour(Value data) : IBoostBehaviour(std::move(data)) {
    // The listener for lost lives is added only once the round starts.
    G::minigameMgr->onStarted.addOnce(
        bind(this, [this] { G::minigameMgr->onLifeLost.add(bind(this, &HeartBoostBehaviour::pay)); }));
}

// Goes through the same call as a tap on a boost's button.
void HeartBoostBehaviour::pay() { G::minigameMgr->boostMgr->activateBoost(getId()); }

}  // namespace fern::minigame
