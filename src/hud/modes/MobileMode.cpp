/*
 * Slides the elements of a mode between their resting places and places off the screen, and
 * withholds touches until the movement is over. Elements are registered with
 * addContainerToAnimate. A slide then sets the mode's bit in a mask shared by all modes, and its
 * end clears that bit. From there checkTouch polls every frame until the whole mask is empty, so
 * one mode may wait for another.
 */
#include "hud/modes/MobileMode.h"

#include <algorithm>
#include <cmath>

#include "core/G.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using platform::Tween;

namespace {
constexpr double MODE_MOVE_TIME = 0.5;
}

MobileMode::MobileMode(Id id, double scale)
    : scale_(scale), screen_{double(G::stage->fullScreenWidth()), double(G::stage->fullScreenHeight())}, id_(id) {}

MobileMode::~MobileMode() = default;

bool MobileMode::takesPart(const GUIAnimateParams& params) { return params.showInTutorial || Tutorial::isCompleted(); }

void MobileMode::init() {
    // Building comes first, because overrides of deactivated touch what setupGraphics makes.
    setupGraphics();
    deactivated();
}

void MobileMode::addContainerToAnimate(const Ref<GUIContainer>& container, const GUIAnimateParams& params) {
    const Point offset = params.startOffset.value_or(params.outOffset);
    Tween::killOf(container.get());
    add(container, {params.position.x + offset.x * scale_, params.position.y + offset.y * scale_, scale_});
    // Adding a container again replaces its record, so a slide does not move it twice.
    std::erase_if(elements_, [&](const Element& element) { return element.target == container; });
    elements_.push_back({container, params});
}

void MobileMode::animateIn() { animateMode(true, bind(this, &MobileMode::showTexts)); }

void MobileMode::animateOut(const Callback<>& onComplete) { animateMode(false, onComplete); }

void MobileMode::animateMode(bool comesIn, const Callback<>& onComplete) {
    setMouseEnabled(false);
    animatingModes_ |= 1U << id_;
    // The clock of an interrupted slide has to go, or its callback would report rest in the middle
    // of the new one.
    if (move_) move_->kill();

    bool movesAny = false;
    for (const auto& [target, params] : elements_) {
        if (!takesPart(params)) continue;
        // nextMode must already hold the new mode here: an element that the new mode shares goes
        // to its resting place, not out.
        const Point offset = comesIn || params.alsoShownIn == nextMode ? Point() : params.outOffset;
        Tween::to(target, MODE_MOVE_TIME,
                  {{"x", params.position.x + offset.x * scale_}, {"y", params.position.y + offset.y * scale_}});
        movesAny = true;
    }
    if (!movesAny) return onComplete();
    move_ = Tween::empty(MODE_MOVE_TIME, {.onComplete = onComplete});
}

bool MobileMode::expectsElementAt(Point onScreen) const {
    return std::ranges::any_of(elements_, [&](const Element& element) {
        const auto& [target, params] = element;
        // The touch is shifted back by the way still to go: an element at x 300 bound for 100 has
        // a way of -200, so a touch at 120 is tested at 320.
        const Point way{params.position.x - target->x(), params.position.y - target->y()};
        const bool hasCome = std::abs(way.x) < 1 && std::abs(way.y) < 1 && !isAnyAnimating();
        if ((hasCome && mouseEnabled()) || !takesPart(params)) return false;
        const std::optional<Rectangle> bounds = target->getBounds();
        return bounds && bounds->contains(onScreen.x - way.x, onScreen.y - way.y);
    });
}

void MobileMode::showTexts() { comeToRest(); }

void MobileMode::deactivated() { comeToRest(); }

void MobileMode::comeToRest() {
    animatingModes_ &= ~(1U << id_);
    G::enterFrame.add(bind(this, &MobileMode::checkTouch));
}

void MobileMode::checkTouch() {
    if (isAnyAnimating()) return;
    setMouseEnabled(true);
    G::enterFrame.remove(bind(this, &MobileMode::checkTouch));
}

}  // namespace fern
