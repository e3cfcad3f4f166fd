/*
 * Shows a character that loses health with each tap and reports once when none is left. figureOf
 * turns the id into a picture and a health; a tap runs through onTouched into hit, which lowers
 * the health, lights stars and dispatches onDead. enabled_ and the pause state of the BoostManager
 * together decide whether the picture takes touches, so updateTouches has to run after either
 * changes.
 */
#include "characters/minigame/MinigameCharacter.h"

#include "characters/heroes/VillagePeopleManager.h"
#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/HitProgress.h"
#include "characters/minigame/MinigameManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "gui/widgets/Widgets.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"
#include <numbers>

namespace fern::minigame {

using platform::Ease;
using platform::Tween;

namespace {

struct Figure {
    std::string picture;
    int health;
};

Value findRow(std::string_view table, std::string_view id) {
    return ArrayUtil::find(G::cnt->getTable(table), "id", id);
}

Figure figureOf(const std::string& id) {
    if (const Value enemy = findRow(Tables::ENEMY, id); enemy.isObject())
        return {enemy["symbol_id"].toText(), enemy["max_health"].toInt()};

    // An id in neither table draws a random villager other than the dog; with nobody to draw, or
    // no row for the one drawn, the player's own avatar appears with a health of 1.
    Value hero = findRow(Tables::HERO, id);
    std::vector<std::string> crew = G::vllgrsMgr->getVillagersByArrivalTime();
    std::erase(crew, "dog");
    if (hero.isNothing() && !crew.empty()) hero = findRow(Tables::HERO, crew[Chance::below(crew.size())]);
    if (hero.isObject()) return {hero["id"].toText() + "_neutral", hero["max_health"].toInt()};
    return {G::playerState["avatar"] == "he" ? "he" : "she", 1};
}

}  // namespace

MinigameCharacter::MinigameCharacter(const std::string& id, bool friendly, double starsOffset)
    : isFriendly(friendly), offset(starsOffset) {
    const Figure figure = figureOf(id);
    totalHealth = currentHealth = figure.health;
    picture_ = addImage(figure.picture);
    picture_->addListener("touchBegin", bind(this, &MinigameCharacter::onTouched));
    if (!isFriendly) stars_ = add(make<HitProgress>(totalHealth));
}

MinigameCharacter::~MinigameCharacter() = default;

void MinigameCharacter::onTouched() {
    Tween::killOf(picture_.get());
    Tween::to(picture_, 0.1, {{"scaleX", 1.2}, {"scaleY", 0.85}}, {.ease = Ease::expoOut});
    Tween::to(picture_, 0.1, {{"scaleX", 1}, {"scaleY", 1}}, {.ease = Ease::bounceOut, .delay = 0.1});
    hit(HIT_STRENGTH);
    G::sndEffectMgr->playEffect("minigame_hit");
}

void MinigameCharacter::hit(int strength) {
    if (!enabled_) return;
    currentHealth = std::max(currentHealth - strength, 0);
    if (stars_) stars_->update(currentHealth);
    if (currentHealth > 0) return;
    // Cleared before the dispatch, so that a further hit, even from a listener, cannot report the
    // death twice.
    enabled_ = false;
    updateTouches();
    onDead.dispatch();
}

bool MinigameCharacter::isHit(double stageX, double stageY) const { return picture_->node->getHitNode(stageX, stageY); }

// updateTouches asks the BoostManager, so the boosts have to be paused before this runs if touches
// are to stop.
void MinigameCharacter::pause() {
    if (stars_) stars_->pause();
    updateTouches();
}

void MinigameCharacter::resume() {
    if (stars_) stars_->resume();
    updateTouches();
}

// A frozen character can be hit, but not one of a round that is paused.
void MinigameCharacter::updateTouches() { picture_->setMouseEnabled(enabled_ && !G::minigameMgr->boostMgr->paused()); }

// A widget turns only its own picture.
void MinigameCharacter::setRotation(double degrees) {
    GUIContainer::setRotation(degrees);
    picture_->setRotation(degrees);
    if (!stars_) return;
    const double angle = degrees * std::numbers::pi / 180;
    // Keeps the ring over the head: with an offset of 100 it sits at (0, -100) when upright and at
    // (100, 0) when turned by 90 degrees.
    stars_->setPosition(std::sin(angle) * offset, -std::cos(angle) * offset);
    stars_->setRotation(degrees);
}

void MinigameCharacter::dispose() {
    Tween::killOf(this);
    Tween::killOf(picture_.get());
    GUIContainer::dispose();
}

}  // namespace fern::minigame
