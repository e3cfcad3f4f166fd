/*
 * Shows a boost as an icon to tap, with a ring for its remaining time, a tag for the uses the
 * player can afford and a bubble that describes it. A tap goes to the boost manager, whose signals
 * come back to pulse the icon and move the ring. Changes of the player's status recount the uses.
 */
#include "characters/minigame/boosts/BoostButton.h"

#include "characters/minigame/boosts/BoostManager.h"
#include "characters/minigame/MinigameManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUICircleProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "platform/run/Tween.h"

namespace fern::minigame {

using Boost = BoostManager::Boost;

BoostButton::BoostButton(const Boost& boost, const Value& description, int bubbleSide) : boost_(boost) {
    addImage("tool_disc")->setMouseEnabled(false);
    const auto ring = add(make<GUICircleProgressBar>("circle_progressbar", 50, 40, 0, 0, boost->getDuration()));
    ring->setMouseEnabled(false);
    icon_ = add(make<GUIImage>(), {0, 0, 0.7});
    GUIAssets::drawImage(*icon_, "resources/" + G::cnt->getData(Tables::RESOURCES, boost->getId())["img"].toText(),
                         true);
    icon_->containerId = boost->getId();
    icon_->addListener("touchBegin", bind(this, &BoostButton::use));
    addImage("count_tag", {0, 45, 0.8})->setMouseEnabled(false);
    uses_ = addText("sign_small", {-30, 30, 60, 30}, {}, {.vAlign = IText::MIDDLE});
    showUses();

    // bubbleSide works as a sign: 1 puts the bubble at x = 148, -1 puts it at -148 and mirrors its
    // picture.
    description_ = addGroup({148 * bubbleSide, -6});
    description_->addImage("minigame_hint", {0, 0, double(bubbleSide), 1.0});
    description_->addText("hint_1", {-70 + 4 * bubbleSide, -36, 140, 72}, G::cnt->getLockit(description),
                          {.vAlign = IText::MIDDLE});

    BoostManager& boosts = *G::minigameMgr->boostMgr;
    G::player->statusChanged.add(bind(this, &BoostButton::showUses));
    // The manager's signals name the boost they concern, so the button has to pick out its own.
    boosts.onBoostActivated.add(bind(this, [this](const Boost& which) {
        if (which == boost_) pulse();
    }));
    boosts.onBoostUpdate.add(bind(this, [this, ring](const Boost& which, double elapsed, double total) {
        // The ring runs down: 4 seconds into 10, it stands at 6.
        if (which == boost_) ring->setValue(total - elapsed);
    }));
    boosts.onBoostDeactivated.add(bind(this, [this, ring](const Boost& which) {
        if (which == boost_) ring->setValue(0);
    }));
}

BoostButton::~BoostButton() = default;

void BoostButton::use() {
    if (G::minigameMgr->isRunning()) G::minigameMgr->boostMgr->activateBoost(boost_->getId());
}

// No number where nothing limits them.
void BoostButton::showUses() {
    std::optional<int> uses;
    const Value cost = boost_->getCost();
    for (const Value& pair : cost.items()) {
        // Energy does not limit the number shown. Skipping costs of zero or less also keeps a zero
        // out of the division below.
        if (pair[0] == "energy" || pair[1].toInt() <= 0) continue;
        const int affordable = G::player->getCharacteristic(pair[0].text()) / pair[1].toInt();
        // The scarcest resource decides: 9 owned at 2 each allow 4, 12 owned at 5 each allow 2, so
        // 2 is shown.
        uses = std::min(uses.value_or(affordable), affordable);
    }
    if (!isDisposed()) uses_->setText(uses ? std::to_string(*uses) : "");
}

void BoostButton::pulse() {
    using platform::Tween;
    Tween::to(icon_, 0.5, {{"scale", 0.2, Tween::relative}});
    // The scale to return to is read now, before the icon has grown: from 0.7 it goes to 0.9 and
    // back.
    Tween::to(icon_, 0.5, {{"scale", icon_->scaleX()}}, {.delay = 0.5});
}

}  // namespace fern::minigame
