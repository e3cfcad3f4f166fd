/*
 * Draws a page with a heading, a text and a button for each choice, and imitates the loading of a
 * web page. load() only stores the content and sends the loading events by timer, leaving the
 * showing to showOn() and setViewport(); showAtOnce() does all of it without those events.
 * Pressing a button takes the page down and then calls what belongs to the choice.
 */
#include "sandbox/outside/social/GrapevinePage.h"

#include "platform/run/Tween.h"
#include "platform/stage/KeepTouches.h"
#include "platform/stage/Stage.h"

namespace fern::sandbox {

using namespace platform;

namespace {

constexpr double loadingSeconds = 0.6;
constexpr double designHeight = 708;
constexpr double cardWidth = 700;
constexpr std::uint32_t grape = 0x6a44a8;
constexpr std::uint32_t ink = 0x33294a;

// Gives where it ends.
double addText(Container& parent, const std::string& text, TextFormat format, const Rectangle& place) {
    const auto field = make<TextField>();
    format.align = TextAlign::center;
    field->mouseEnabled = false;
    field->setMultiline(true);
    field->setWordWrap(true);
    field->setFormat(format);
    field->setText(text);
    // The width has to be set before the height is measured, because the wrapping depends on it.
    // The height of 10 is only provisional.
    field->setSize(place.width, 10);
    field->setSize(place.width, field->textHeight() + 2 * TextField::gutter);
    // Text lower than its place is centred in it: a box of 30 in a place of 60 starts 15 down.
    // Higher text starts at the top and runs on below, which is why a place of height 0 serves for
    // text that flows.
    field->setPosition(place.x, place.y + std::max(0.0, place.height - field->boxHeight()) / 2);
    parent.addChild(field);
    return field->y() + field->boxHeight();
}

}  // namespace

void GrapevinePage::load(Content content, bool fails) {
    content_ = std::move(content);
    isLoading_ = true;
    Tween::delayedCall(loadingSeconds / 3, bind(this, [this] {
                           if (isLoading_) locationChanged.dispatch();
                       }));
    Tween::delayedCall(loadingSeconds, bind(this, [this, fails] {
                           // Clearing the flag here makes the end of loading count once. If it is
                           // already clear, neither event is sent.
                           if (!std::exchange(isLoading_, false)) return;
                           fails ? failed.dispatch(404, "The page is not there.") : completed.dispatch();
                       }));
}

void GrapevinePage::showAtOnce(Content content, Stage& stage) {
    // The content has to be in place first, because setViewport() draws it.
    content_ = std::move(content);
    showOn(stage);
    setViewport({0, 0, double(stage.stageWidth()), double(stage.stageHeight())});
}

void GrapevinePage::showOn(Stage& stage) {
    sheet_->name = "web page";
    platform::keepTouches(*sheet_);
    stage.addChild(sheet_);
}

void GrapevinePage::setViewport(const Rectangle& viewport) {
    // The layout is 708 units high whatever the viewport, and only its width varies. A viewport of
    // 2000 by 1416 gives a scale of 2 and a layout 1000 wide.
    const double scale = viewport.height / designHeight;
    sheet_->setPosition(viewport.x, viewport.y);
    sheet_->setScale(scale);
    draw({viewport.width / scale, designHeight});
}

void GrapevinePage::dispose() {
    stop();
    sheet_->removeFromParent();
}

void GrapevinePage::draw(Point size) {
    // In a layout 1000 wide the card starts at 150, and its contents at 190 with a width of 620.
    const double left = (size.x - cardWidth) / 2, inner = left + 40, innerWidth = cardWidth - 80;
    addText(*sheet_, "Grapevine", {.font = "Lobster Two", .size = 54, .color = grape, .bold = true},
            {0, 24, size.x, 90});
    double y =
        addText(*sheet_, content_.heading, {.size = 28, .color = ink, .bold = true}, {inner, 166, innerWidth, 0});
    y = addText(*sheet_, content_.text, {.size = 20, .color = ink, .leading = 6}, {inner, y + 16, innerWidth, 0}) + 28;
    for (const Choice& choice : content_.choices) {
        addButton(choice, {inner, y, innerWidth, 60});
        y += 74;
    }

    // The card comes last because its height depends on where the buttons end, yet it lies behind
    // them, as a sprite's own graphics are below its children. With y at 500 it is 390 high and
    // reaches from 134 to 524, which is 38 below the last button.
    Graphics& paper = sheet_->graphics;
    paper.beginFill(0xf1ecfa);
    paper.drawRect(0, 0, size.x, size.y);
    paper.lineStyle(2, 0xd5c8ec);
    paper.beginFill(0xffffff);
    paper.drawRoundRect(left, 134, cardWidth, y - 110, 32, 32);
}

void GrapevinePage::addButton(const Choice& choice, const Rectangle& place) {
    const auto button = make<Sprite>();
    button->name = choice.label;
    button->buttonMode = true;
    button->setPosition(place.x, place.y);
    button->graphics.beginFill(choice.isMain ? grape : 0xe6e0f2);
    button->graphics.drawRoundRect(0, 0, place.width, place.height, 20, 20);
    addText(*button, choice.label, {.size = 22, .color = choice.isMain ? 0xffffff : ink, .bold = true},
            {0, 0, place.width, place.height});
    button->addEventListener("click", bind(this, [this, chosen = choice.chosen] {
                                 // The page goes first, so whatever the callback shows next does
                                 // not share the stage with it. The callback is a copy, so it does
                                 // not depend on the stored content.
                                 dispose();
                                 chosen();
                             }));
    sheet_->addChild(button);
}

}  // namespace fern::sandbox
