/*
 * Draws a quest's label in one of two looks and hops it in from the right: it fades in, then
 * bounces to its target. A progress label then fades out and hides itself.
 */
#include "hud/quests/MobileNotificationTip.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "platform/base/Utf.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int ANIMATION_OFFSET = 60;

// Indexed by Style, so the rows must keep the order of the enum.
constexpr struct {
    const char* board;
    const char* textStyle;
    int text;
    int textWidth;
} looks[] = {{"quest_pink_board", "quest_new", 156, 68}, {"quest_yellow_board", "story_1", 151, 96}};

}  // namespace

MobileNotificationTip::MobileNotificationTip(int targetX) : targetX_(targetX), tipBackground_(add(make<GUIImage>())) {
    setVisible(false);
}

MobileNotificationTip::~MobileNotificationTip() = default;

void MobileNotificationTip::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    tipBackground_->addListener(type, listener);
}

void MobileNotificationTip::takeLook(Style style) {
    const auto& look = looks[style];
    GUIAssets::loadAssetToRenderer(*tipBackground_, look.board);
    disposeChild(text_);
    // The text is centred on zero: a width of 68 starts at -34.
    text_ = addText(look.textStyle, {-look.textWidth / 2, -12, look.textWidth, 23},
                    toUpper(G::cnt->getLockit(look.text)), {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileNotificationTip::showTip(Style style) {
    if (isDisposed()) return;
    // An empty style_ differs from both styles, so the first call builds the look; a repeat of the
    // same style reuses it.
    if (std::exchange(style_, style) != style) takeLook(style);
    Tween::killOf(this);
    setVisible(true);
    setAlpha(0);
    setX(targetX_ + ANIMATION_OFFSET);

    const auto hop = platform::Timeline::create();
    hop->append(Tween::to(this, 0.2, {{"alpha", 1}}));
    hop->append(Tween::to(this, 1, {{"x", double(targetX_)}}, {.ease = platform::Ease::bounceOut}));
    // Without this last step the label stays; with it, the label is gone after 0.2 + 1 + 0.2 = 1.4
    // seconds.
    if (style == TIP_PROGRESS)
        hop->append(Tween::to(this, 0.2, {{"alpha", 0}}, {.onComplete = bind(this, [this] { setVisible(false); })}));
}

}  // namespace fern
