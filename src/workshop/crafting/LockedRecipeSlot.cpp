/*
 * Draws the page of a locked recipe: its potion card, what would unlock it, and a purchase button
 * if the lock has a packet. The constructor finds the lock and its price, setupGraphics() builds
 * the page from them, and unlock() starts the purchase.
 */
#include "workshop/crafting/LockedRecipeSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "workshop/crafting/RecipeParts.h"

namespace fern {

namespace {

constexpr int unlockText = 158;
constexpr int levelLockText = 353;

// The level has a text of its own; for other types the requirement's param is passed on under the
// name value.
std::string describe(const Value& requirement) {
    if (requirement["type"] != "level")
        return LockitUtil::getLockText({{"type", requirement["type"]}, {"value", requirement["param"]}});
    return LockitUtil::getText(levelLockText, {requirement["param"]});
}

}  // namespace

// lock_ is looked up through recipe_, so recipe_ must stay declared before it: members are
// initialised in order of declaration.
LockedRecipeSlot::LockedRecipeSlot(Value recipe, double width)
    : recipe_(std::move(recipe)), width_(width), lock_(G::cnt->getData(Tables::LOCKS, recipe_["lock"][0], {"packet"})) {
    containerId = recipe_["id"].toText();
    if (!lock_["packet"].isMissing()) price_ = G::pcktUtil->getPacket(lock_["id"].text(), lock_["packet"].text());
}

LockedRecipeSlot::~LockedRecipeSlot() = default;

void LockedRecipeSlot::setupGraphics() {
    RecipeParts::addPotionCard(*this, recipe_, width_);
    addStretched(*this, "inset", {24 - width_ / 2, -94, width_ - 48, 276});
    addImage("padlock1_ipad", {0, 14});
    addText("ink", {36 - width_ / 2, 112, width_ - 72, 64}, describe(lock_["unlock_requirements"][0]),
            {.vAlign = IText::MIDDLE});
    if (!price_) return;
    unlockButton_ =
        addButton("lock", "button_violet_ipad", {0, 240, 1, 0.86}, {}, bind(this, &LockedRecipeSlot::unlock));
    showPriceOn(unlockButton_, G::cnt->getLockit(unlockText), *price_);
}

// The store may answer when this page is gone.
void LockedRecipeSlot::unlock() {
    // Disabled at once so that a second tap cannot buy twice; the last argument of buy() is what
    // enables it again.
    unlockButton_->disable();
    price_->orboChargeStat = "spent_unlock_potion";
    // The callback carries a copy of the id and hangs on unlockMgr, so it needs nothing of this
    // slot.
    price_->buy(bind(G::unlockMgr, [id = containerId] { G::unlockMgr->premiumUnlocked(id); }), true,
                bind(unlockButton_, &GUIButton::enable));
}

void LockedRecipeSlot::destroySlot() {
    GridSlot::destroySlot();
    unlockButton_ = nullptr;
}

}  // namespace fern
