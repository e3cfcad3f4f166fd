/*
 * Draws a ring of ten fading dots and turns it a step of 12 on every frame. Reaching the stage
 * hooks up the turning and leaving it unhooks it.
 */
#include "gui/display/Throbber.h"

#include <cmath>
#include <numbers>

#include "core/G.h"

namespace fern {

Throbber::Throbber(platform::Container* parent) {
    drawThrobber(graphics);
    addEventListener("addedToStage", bind(this, &Throbber::play));
    addEventListener("removedFromStage", bind(this, &Throbber::stop));
    if (parent) parent->addChild(this);
}

void Throbber::drawThrobber(platform::Graphics& graphics, double firstAlpha) {
    constexpr int dots = 10;
    for (int dot = 0; dot < dots; ++dot) {
        // From 0.5 the alpha falls by 0.05 a dot, down to 0.05 for the tenth.
        const double angle = 2 * std::numbers::pi * dot / dots, alpha = firstAlpha - dot * 0.05;
        graphics.lineStyle(1, 0x555555, alpha);
        graphics.beginFill(0xffffff, alpha);
        // The 3 is half a dot's size, so that its centre lies on the circle of radius 10.
        graphics.drawEllipse(10 * std::sin(angle) - 3, 10 * std::cos(angle) - 3, 6, 6);
    }
}

void Throbber::play() { G::enterFrame.add(bind(this, &Throbber::turn)); }
void Throbber::stop() { G::enterFrame.remove(bind(this, &Throbber::turn)); }

void Throbber::destroy() {
    // play() can also be called off the stage, where no event would stop the turning.
    stop();
    removeFromParent();
}

void Throbber::turn() { setRotation(rotation() + 12); }

}  // namespace fern
