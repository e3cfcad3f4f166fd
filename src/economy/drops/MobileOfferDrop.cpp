/*
 * Shows a special offer as a sparkling icon and starts or extends it on arrival. setIcon stacks
 * sparkles, picture and percentage, in that order. The constructor notes when the offer was given,
 * and apply takes the time lost since then off a new offer. The type holds the offer's id first
 * and its factor third.
 */
#include "economy/drops/MobileOfferDrop.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/base/Numbers.h"
#include "platform/stage/Stage.h"
#include "publisher/offers/SpecialOffersManager.h"

namespace fern {

// heldFor_ is in milliseconds and the clock in seconds: an offer held for 5000 counts from 5
// seconds ago.
MobileOfferDrop::MobileOfferDrop(const Origin& origin)
    : MobileDrop(origin), since_(G::timeMgr->getCurrentTime() - heldFor_ / 1000) {}

void MobileOfferDrop::setIcon() {
    // Added before the picture, so that they lie beneath it.
    addSparkles();
    MobileDrop::setIcon();

    const Value offer = G::cnt->getData(Tables::SPECIAL_OFFERS, type_[0]);
    Value layout = Value::object();
    for (const Value& pair : offer["icon_text_params"].items()) layout.set(pair[0].text(), pair[1]);
    // An offer without parameters for the text shows just its picture.
    if (layout.size() > 0) addPercentage(layout);
}

void MobileOfferDrop::addSparkles() {
    const auto spawner = make<lumencore::ParticleSpawnerNova>();
    spawner->startColor = {{1, 1, 1, 1}, {1, 1, 1, 1}};
    // The same white with alpha 0, so the sparkles fade out.
    spawner->endColor = {{1, 1, 1, 0}, {1, 1, 1, 0}};
    spawner->startSize = {32, 96};
    spawner->endSize = {64, 128};
    spawner->angle = spawner->rotation = {0, 2 * std::numbers::pi};
    spawner->omega = {0.5, 1.5};
    spawner->velocity = {5, 50};
    spawner->life = {1, 3};
    spawner->radius = {30, 60};

    const auto sparkles =
        make<lumencore::Particles>(G::device->materialMgr->materialLinearParticlesDefault, *G::device);
    sparkles->textureResource = G::device->textureMgr->loadTexture("sparkle_particle");
    sparkles->spawner = spawner;
    sparkles->destBlendFactor = platform::BlendFactor::oneMinusSourceAlpha;
    sparkles->spawnRate = 30;
    sparkles->setQuota(200);
    renderer_->addGroup()->node->addRenderable(sparkles);
}

void MobileOfferDrop::addPercentage(const Value& layout) {
    const double value = type_[2].toReal();
    // 1.25 gives 25 and 0.8 gives 20; the sign is put in front separately. Rounding comes before
    // the cut because 1.15 * 100 is slightly below 115 and would lose a whole percent.
    const int percentage = cutToInt(std::abs(std::round(value * 100) - 100));
    const std::string text = layout["lockit"].isTrue() ? G::cnt->getLockit(layout["lockit"])
                                                       : (value > 1 ? "+" : "-") + std::to_string(percentage) + "%";
    renderer_->addText(
        layout["style"].text(),
        {layout["x"].toReal(), layout["y"].toReal(), layout["width"].toReal(), layout["height"].toReal()}, text,
        {.parameters = {percentage}, .vAlign = IText::MIDDLE});
}

Point MobileOfferDrop::getDestinationPoint() const {
    return {G::stage->fullScreenWidth() / 2.0, G::stage->fullScreenHeight() / 2.0};
}

// An offer that runs grows by the whole time. A new one runs since it was given, however late its drop arrives. A
// category has room for so many: the one that ends first makes way, as at the server, even for one that is over by now.
void MobileOfferDrop::apply() {
    const std::string id = type_[0].toText();
    const Value offer = G::cnt->getData(Tables::SPECIAL_OFFERS, id);
    const Value category = G::cnt->getData(Tables::SPECIAL_OFFERS_CATEGORIES, offer["category"]);
    const auto running = [&] { return G::offersMgr->getAllActiveOffersFromCategory(category["id"].text()); };
    const auto runs = [&] {
        return std::ranges::any_of(running(), [&](const auto& known) { return known->getId() == id; });
    };

    // With a limit of 1 and this very offer running, nothing is removed unless the category
    // replaces at overflow.
    if (std::ssize(running()) >= category["limit"].toInt() && (!runs() || category["replace_at_overflow"].isTrue()))
        G::offersMgr->removeShortestOfferFromCategory(category["id"].text());
    // Asks again whether the offer runs, because the removal above may have ended this very one. A
    // new offer of 3600 seconds that was given 10 seconds ago gets 3590.
    const std::int64_t seconds = runs() ? amount_ : since_ + amount_ - G::timeMgr->getCurrentTime();
    // Nothing is left of a new offer whose time ran out on the way, so it is not started.
    if (seconds > 0) G::offersMgr->triggerNewOffer(id, type_[2].toReal(), seconds);
}

}  // namespace fern
