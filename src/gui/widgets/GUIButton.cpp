/*
 * Shows a picture with a fitted label and reacts to touches with a pressed look, a sound, a
 * statistic and the caller's handler. Building waits for two events in either order, the picture's
 * arrival and the placing of the node; text set earlier is stored until the label exists.
 * Listeners sit on the pictures and not on the button's node. Pressed, enabled and grey-loaded
 * flags are shared state, from which `showGraphics` derives what is visible.
 */
#include "gui/widgets/GUIButton.h"

#include <cmath>

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/GUITextField.h"
#include "media/SoundEffectManager.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {

constexpr double labelShare = 0.8;  // of the picture's sides
constexpr int pressedShift = 2;
constexpr const char* greyStyle = "button_mobile_grayed_out_ipad";

// The grey lettering needs both a disabled button and a text style of that name; otherwise the
// button's own style serves.
std::string letteringOf(const GUIButton& button) {
    return !button.enabled() && TextUtil::hasStyle(greyStyle) ? greyStyle : button.style;
}

}  // namespace

GUIButton::GUIButton(std::string_view name, std::string_view styleName, std::string_view text, Callback<> handler,
                     ButtonOptions options)
    : buttonName(name), style(styleName), options_(std::move(options)), handler_(std::move(handler)),
      pressedGraphic_(options_.isDoubleGraphicStyle ? make<GUIImage>() : nullptr), text_(text) {
    containerId = buttonName;
    greyGraphic_->setVisible(false);
    addChild(greyGraphic_);

    addListener("touchBegin", bind(this, [this] { setPressed(true); }));
    addListener("touchEnd", bind(this, [this] { setPressed(false); }));
    // Added before the handler's listener, so that sound and statistic come first; the statistic
    // names the current window, which the handler might close.
    addListener("touchTap", bind(this, &GUIButton::handlePushAction));
    addListener("touchTap", bind(this, [this] { handler_(); }));
    // Goes to the node itself, because `addListener` of this class would put it on the pictures.
    node->addListener(ADDED, bind(this, &GUIButton::onAdded));
    if (options_.closesCurrentPopup && G::inputMgr) G::inputMgr->backSignal.add(bind(this, &GUIButton::onBackKey));

    if (pressedGraphic_) GUIAssets::loadAssetToRenderer(*pressedGraphic_, style + "_off");
    // Only this picture is waited for. With two pictures, the button may show before its "_off"
    // one has come.
    GUIAssets::loadAssetToRenderer(*graphic_, pressedGraphic_ ? style + "_on" : style,
                                   bind(this, &GUIButton::onGraphicLoaded));
}

void GUIButton::onGraphicLoaded() {
    isGraphicLoaded_ = true;
    initialize();
}

void GUIButton::onAdded() {
    isPlaced_ = true;
    initialize();
}

void GUIButton::initialize() {
    // Both events lead here, and only the later one gets past this line. An existing label marks
    // the work as done, so placing the button again builds nothing twice.
    if (!isGraphicLoaded_ || !isPlaced_ || label || isDisposed()) return;
    // A picture that carries no text needs no text style.
    label = createTextField(TextUtil::hasStyle(style) ? style : TextUtil::DEFAULT_STYLE, 0, 0);
    label->setMultiline(false);
    label->setVAlign(IText::MIDDLE);
    fitLabel();
    // Hands over the text stored before the label existed; `setText` now finds a label and passes
    // the text on.
    setText(std::exchange(text_, {}), std::exchange(parameters_, {}));

    // The order sets the layers: the grey picture, added in the constructor, lies lowest, then the
    // pressed one, the normal one and the label. Hiding the normal picture thus uncovers the
    // pressed one.
    if (pressedGraphic_) addChild(pressedGraphic_);
    addChild(graphic_);
    addChild(label);
}

// --- The label

Ref<IText> GUIButton::createTextField(std::string_view textStyle, double width, double height) {
    return make<GUITextField>(textStyle, width, height);
}

void GUIButton::setText(std::string_view text, const TextParameters& parameters) {
    if (label) {
        if (!text.empty()) label->setStyle(letteringOf(*this));
        return label->setText(text, parameters);
    }
    text_ = text;
    parameters_ = parameters;
}

void GUIButton::fitLabel() {
    if (!label) return;
    // A picture 100 wide and 50 high leaves a box of 80 by 40 for the label.
    label->updateDimensions(labelShare * graphic_->localWidth(), labelShare * graphic_->localHeight());
    placeLabel();
}

void GUIButton::placeLabel() {
    if (!label) return;
    const int shift = isPressed_ ? pressedShift : 0;
    // A text 51 wide starts at -25, as the cast cuts off the half, and at -23 while pressed.
    label->setPosition(int(-label->getTextWidth() / 2) + shift, int(-label->getTextHeight() / 2) + shift);
}

// Scales the pictures and not the node, so the lettering is fitted to the new size instead of
// being stretched.
void GUIButton::setScaleX(double scale) {
    for (const Ref<GUIImage>& image : {graphic_, greyGraphic_, pressedGraphic_})
        if (image) image->setScaleX(scale);
    fitLabel();
}

void GUIButton::setScaleY(double scale) {
    for (const Ref<GUIImage>& image : {graphic_, greyGraphic_, pressedGraphic_})
        if (image) image->setScaleY(scale);
    fitLabel();
}

// --- Touches

void GUIButton::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    graphic_->addListener(type, listener);
    if (pressedGraphic_) pressedGraphic_->addListener(type, listener);
}

void GUIButton::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    graphic_->removeListener(type, listener);
    if (pressedGraphic_) pressedGraphic_->removeListener(type, listener);
}

void GUIButton::setPressed(bool pressed) {
    // A repeated state ends here, so the stage gets one move listener per press and loses it on
    // release.
    if (std::exchange(isPressed_, pressed) == pressed) return;
    if (pressed)
        G::stage->addEventListener("mouseMove", bind(this, &GUIButton::onMouseMove));
    else
        G::stage->removeEventListener("mouseMove", bind(this, &GUIButton::onMouseMove));

    placeLabel();
    if (pressedGraphic_) return showGraphics();
    // Turned half a circle, a raised picture looks sunken.
    const double sign = pressed ? -1 : 1;
    // Taking the size without its sign makes this work from either state: a scale of 0.5 becomes
    // -0.5 when pressed and 0.5 when released. The grey picture takes its size from the normal
    // one.
    for (const Ref<GUIImage>& image : {graphic_, greyGraphic_}) {
        image->setScaleX(sign * std::abs(graphic_->scaleX()));
        image->setScaleY(sign * std::abs(graphic_->scaleY()));
    }
}

void GUIButton::onMouseMove(platform::MouseEvent& mouse) {
    // A finger that slides off the picture ends the pressed look. Sliding back does not restore
    // it, since the move listener is gone by then.
    if (!node->getHitNode(mouse.stageX, mouse.stageY)) setPressed(false);
}

void GUIButton::handlePushAction() {
    if (G::sndEffectMgr) G::sndEffectMgr->playEffect(options_.sfxId);
    ButtonUtil::sendClickStatistic(buttonName);
}

// The tap is dispatched on the picture's node, where the button's own tap listeners sit, so sound,
// statistic and handler follow as for a finger.
void GUIButton::onBackKey() { ButtonUtil::tapForBackKey(*this, *graphic_); }

// --- Switching off

void GUIButton::disable() {
    setMouseEnabled(false);
    enabled_ = false;
    // The grey picture is fetched when first needed. Until it comes the usual picture stays,
    // already deaf to touches.
    if (isGreyLoaded_) return showGraphics();
    GUIAssets::loadAssetToRenderer(*greyGraphic_, greyStyle, bind(this, &GUIButton::onGreyLoaded));
}

void GUIButton::enable() {
    setMouseEnabled(true);
    enabled_ = true;
    showGraphics();
}

void GUIButton::onGreyLoaded() {
    isGreyLoaded_ = true;
    // The button may have been enabled again in the meantime; `showGraphics` checks that, and
    // keeps a late grey picture hidden.
    showGraphics();
}

void GUIButton::showGraphics() {
    const bool isGrey = !enabled_ && isGreyLoaded_;
    greyGraphic_->setVisible(isGrey);
    graphic_->setVisible(!isGrey && !(pressedGraphic_ && isPressed_));
    if (pressedGraphic_) pressedGraphic_->setVisible(!isGrey);
    if (label && !label->text().empty()) label->setStyle(letteringOf(*this));
}

void GUIButton::dispose() {
    // Takes the move listener off the stage, which would otherwise keep it after a press cut
    // short.
    setPressed(false);
    if (G::inputMgr) G::inputMgr->backSignal.remove(bind(this, &GUIButton::onBackKey));
    // Until the button shows, these are not among its children.
    graphic_->dispose();
    if (pressedGraphic_) pressedGraphic_->dispose();
    GUIContainer::dispose();
}

}  // namespace fern
