/*
 * Builds the card of one hero's job and starts that job when its button is tapped. The constructor
 * works out once whether something locks the job. setupGraphics draws the card from that result: a
 * locked job gets a padlock and the reason over its picture, and its button is disabled. A tap
 * runs start, which takes payment, passes on the job's id and then removes the window.
 */
#include "progress/heroes/HeroJobSlot.h"

#include "buildings/production/HeroProduction.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "progress/heroes/HeroParts.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

constexpr int payText = 138;
constexpr int startText = 139;
constexpr int buildingLockText = 140;
constexpr int levelLockText = 353;

constexpr double margin = 14;

// Returns the reason why the job is locked, or nothing if it can be done. A job that names a
// required building is judged by that building alone: once it stands, the unlock manager is not
// asked.
std::optional<std::string> findLockText(const Value& job) {
    if (const Value& building = job["required_building"]; !building.isMissing() && !building.text().empty()) {
        if (G::bldgsUtil->hasThisWorldObject(building.text())) return {};
        return LockitUtil::getText(buildingLockText, {GameTextUtil::getName(Tables::BUILDINGS, building)});
    }
    const std::string_view id = job["id"].text();
    if (!G::unlockMgr->checkIfVisiblyLocked(id)) return {};
    // Just the first requirement is turned into text, even if the lock lists several.
    const Value first = G::unlockMgr->getVisibleLockForId(id)["unlock_requirements"][0];
    if (first["type"] == "level")
        return LockitUtil::getText(levelLockText, {G::unlockMgr->getRequiredStatValue("level", id)});
    return LockitUtil::getLockText({{"type", first["type"]}, {"value", first["param"]}});
}

}  // namespace

// lockText_ is computed from the member job_, not from the parameter, which has been moved from by
// then. This relies on job_ being declared before lockText_.
HeroJobSlot::HeroJobSlot(Value job, Point size, Callback<std::string> start)
    : job_(std::move(job)), size_(size), start_(std::move(start)), lockText_(findLockText(job_)) {
    containerId = job_["id"].toText();
}

void HeroJobSlot::setupGraphics() {
    const Rectangle card{-size_.x / 2, -size_.y / 2, size_.x, size_.y}, inside = card.grown(-margin);
    const Rectangle view{inside.x, inside.y, inside.width, 190};
    addStretched(*this, "card", card);
    HeroParts::addJobPicture(*this, job_, view);
    addText("heading_small", {inside.x, view.bottom() + 4, inside.width, 50}, G::cnt->getLockit(job_["name_text_id"]),
            {.vAlign = IText::MIDDLE, .multiline = false});
    // The facts fill what is left between the name and the button. For a card 600 high, the
    // picture ends at -96, the facts run from -38 to 198, and the button's area starts at 212, one
    // margin lower.
    const double facts = view.bottom() + 58;
    HeroParts::addFacts(*this, job_, {inside.x, facts, inside.width, inside.bottom() - 74 - margin - facts}, payText);
    if (lockText_) addLock(view);
    addButton("start", "button_mobile_green_ipad", buttonPlace({inside.x, inside.bottom() - 74, inside.width, 72}),
              G::cnt->getLockit(startText), bind(this, &HeroJobSlot::start))
        ->setEnabled(!lockText_);
}

void HeroJobSlot::addLock(const Rectangle& view) {
    addStretched(*this, "paper_blend_ipad", view);
    addImage("padlock1_ipad", {0, view.y + 68, 0.62});
    addText("sign", {view.x + 8, view.bottom() - 68, view.width - 16, 62}, *lockText_, {.vAlign = IText::MIDDLE});
}

// Two windows may have waited for one hut: the second only closes.
void HeroJobSlot::start() {
    const Ref<HeroProduction> production = HeroProduction::ofHero(job_["hero"].text());
    // Fetched before start_ runs, so that the window removed below is the one in which the player
    // tapped, whatever the callback opens.
    const Ref<MobilePopupWindow> window = G::popwMgr->currentPopup();
    if (production && production->isIdle()) {
        // If the charge fails, the window stays open and start_ is not called.
        if (!G::player->checkAndCharge(job_["cost"], WorldObjectCommandEnum::HERO_PRODUCTION,
                                       "spent_restock_" + BuildingsUtil::hutOfHero(job_["hero"].text())))
            return;
        start_(job_["id"].toText());
    }
    window->remove();
}

}  // namespace fern
