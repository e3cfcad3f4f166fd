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
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "progress/heroes/HeroParts.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

constexpr int payText = 138;
constexpr int startText = 139;
constexpr int buildingLockText = 140;
constexpr int levelLockText = 353;

std::optional<std::string> findLockText(const Value& job) {
    if (const Value& building = job["required_building"]; !building.isMissing() && !building.text().empty()) {
        if (G::bldgsUtil->hasThisWorldObject(building.text())) return {};
        return LockitUtil::getText(buildingLockText, {GameTextUtil::getName(Tables::BUILDINGS, building)});
    }
    const std::string_view id = job["id"].text();
    if (!G::unlockMgr->checkIfVisiblyLocked(id)) return {};
    const Value first = G::unlockMgr->getVisibleLockForId(id)["unlock_requirements"][0];
    if (first["type"] == "level")
        return LockitUtil::getText(levelLockText, {G::unlockMgr->getRequiredStatValue("level", id)});
    return LockitUtil::getLockText({{"type", first["type"]}, {"value", first["param"]}});
}

}  // namespace

HeroJobSlot::HeroJobSlot(Value job, Callback<std::string> start)
    : job_(std::move(job)), start_(std::move(start)), lockText_(findLockText(job_)) {
    containerId = job_["id"].toText();
}

void HeroJobSlot::setupGraphics() {
    addImage("paper_job");
    addText("hint_2", {-135, -242, 270, 60}, toUpper(G::cnt->getLockit(job_["name_text_id"])),
            {.vAlign = IText::MIDDLE});
    HeroParts::addJobPicture(*this, job_, {0, -112});
    addText("hint", {-130, -38, 260, 30}, G::cnt->getLockit(payText));
    HeroParts::addPay(*this, job_, {0, 24});
    HeroParts::addTimeAndCost(*this, job_, 72);
    if (lockText_) addLock();
    addButton("start", "button_mobile_green_ipad", {0, 202, 0.84, 0.84}, G::cnt->getLockit(startText),
              bind(this, &HeroJobSlot::start))
        ->setEnabled(!lockText_);
}

void HeroJobSlot::addLock() {
    addImage("job_veil", {0, -112});
    addImage("padlock1_ipad", {0, -136, 0.44});
    addText("lock_card", {-130, -98, 260, 52}, toUpper(*lockText_), {.vAlign = IText::MIDDLE});
}

// Two windows may have waited for one hut: the second only closes.
void HeroJobSlot::start() {
    const Ref<HeroProduction> production = HeroProduction::ofHero(job_["hero"].text());
    const Ref<MobilePopupWindow> window = G::popwMgr->currentPopup();
    if (production && production->isIdle()) {
        if (!G::player->checkAndCharge(job_["cost"], WorldObjectCommandEnum::HERO_PRODUCTION,
                                       "spent_restock_" + BuildingsUtil::hutOfHero(job_["hero"].text())))
            return;
        start_(job_["id"].toText());
    }
    window->remove();
}

}  // namespace fern
