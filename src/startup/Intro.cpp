/*
 * Plays an animated comic with captions, music and a skip label on a layer of its own, while the
 * game layers are disabled. `start` builds the page and waits for the clip's data, `loadTextures`
 * fetches the pictures, and `play` sets the clip going; from then on labels in the clip drive
 * captions and music. The last frame, a skip and a failed clip all lead to `end`, which enables
 * the game layers again, reports completion and disposes of the textures.
 */
#include "startup/Intro.h"

#include <charconv>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/widgets/GUITextField.h"
#include "hud/MobileUIScale.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/textures/TextureManager.h"
#include "media/Layers.h"
#include "media/MusicManager.h"
#include "platform/base/Utf.h"
#include "platform/stage/Stage.h"
#include "publisher/OrboIntegration.h"

namespace fern {

using lumencore::Clip;
using lumencore::Device;

namespace {

constexpr int skipText = 4598;

constexpr std::string_view MUSIC_START_LABEL = "music_start";
constexpr std::string_view MUSIC_2_START_LABEL = "music_2_start";
constexpr std::string_view TEXT_START_LABEL = "txt_start_";
constexpr std::string_view TEXT_END_LABEL = "txt_end_";

constexpr double pageHeight = 576;  // of the comic's own units on any screen
constexpr double skipMilliseconds = 3000;

// `box` is in the comic's units, measured from the middle of the screen, where `addPage` puts the
// node that holds the captions. On a screen 1152 high the scale is 1152 / 576 = 2, so an x of -299
// lies 598 to the left of the middle.
struct Caption {
    int textId;
    Rectangle box;
    const char* style = "expansion_amount";
};
// The order counts: the number N in a label `txt_start_N` picks entry N - 1, so `txt_start_5`
// shows text 4600.
constexpr Caption captions[] = {
    {4588, {-299, 171, 296, 35}},
    {4589, {-315, 176, 390, 32}},
    {4590, {-119, 161, 456, 63}},
    {4591, {-345, 182, 456, 36}},
    {4600, {-345, 168, 456, 63}},
    {4592, {-1, 199, 376, 32}},
    {4599, {-80, 203, 378, 37}},
    {4593, {-80, 176, 377, 32}},
    {4594, {-76, 165, 373, 63}},
    {4595, {-82, 178, 380, 37}},
    {4601, {-29, 198, 344, 35}},
    {4596, {-182, 215, 378, 45}},
    {4597, {-214, -35, 388, 101}, "button_green_3"},
};

}  // namespace

Intro::Intro(std::vector<std::string> textureNames) : textureNames_(std::move(textureNames)) {}
Intro::~Intro() = default;

// A comic that cannot be shown is over at once: the village does not wait for it.
void Intro::start() {
    G::layers->disableAllGameLayers();
    try {
        clip_ = make<Clip>(G::device->clipDataMgr->getClipData("intro_mw"),
                           G::device->materialMgr->materialBasicAlphaDefault);
    } catch (const Error& error) {
        Logger::error(error.what());
        return end();
    }
    addPage();
    addSkipLabel();
    clip_->clipData()->addSingleTimeListener(lumencore::ClipData::FAILED, bind(this, &Intro::end));
    clip_->callAfterLoad(bind(this, &Intro::loadTextures));
}

void Intro::addPage() {
    const double width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    node_->addRenderable(clip_);
    node_->setScale(height / pageHeight);
    node_->setPosition(width / 2, height / 2);
    G::layers->introLayer->addChild(node_);
}

void Intro::addSkipLabel() {
    constexpr double width = 560, margin = 28;
    const double scale = G::uiScale->menuScale;
    skipLabel_ = make<GUITextField>("button_green_3", width, 44);
    skipLabel_->setHAlign(IText::RIGHT);
    skipLabel_->setText(toUpper(G::cnt->getLockit(skipText)));
    skipLabel_->setScale(scale);
    // Leaves the margin at the right edge: with a scale of 1 and a width of 1024, the field spans
    // 436 to 996.
    skipLabel_->setPosition(G::stage->fullScreenWidth() - (width + margin) * scale, margin * scale);
    skipLabel_->setVisible(false);
    // Hangs on the layer and not on `node_`, so the page's scale does not touch it.
    G::layers->introLayer->addChild(skipLabel_->node);
}

// Those that cannot be read are left out of the pages.
void Intro::loadTextures() {
    for (const std::string& name : textureNames_) guarded([&] { G::device->textureMgr->loadTexture(name); });
    if (!G::device->textureMgr->isLoading()) return play();
    G::device->addSingleTimeListener(Device::ALL_TEXTURES_UPLOADED, bind(this, &Intro::play));
}

void Intro::play() {
    clip_->addListener(Clip::ANIMATION_FINISHED, bind(this, &Intro::end));
    clip_->addListener(Clip::LABEL_REACHED, bind(this, &Intro::onLabel));
    G::stage->addEventListener("touchTap", bind(this, &Intro::onTap));
    for (const char* change : {"activate", "deactivate"})
        G::stage->addEventListener(change, bind(this, &Intro::waitWhileAway));
    // The game may have gone to the background while the textures loaded, before these listeners
    // were there.
    waitWhileAway();
    // From before the first frame, until that comes again.
    clip_->playAnimation("1", -1, 2);
    started.dispatch();
}

// --- What happens on the way

void Intro::onLabel(std::string_view label) {
    const auto contains = [label](std::string_view text) { return label.find(text) != label.npos; };
    if (contains(TEXT_START_LABEL)) {
        showCaption(label.substr(label.find(TEXT_START_LABEL) + TEXT_START_LABEL.size()));
    } else if (contains(TEXT_END_LABEL)) {
        removeCaption();
    } else if (contains(MUSIC_START_LABEL)) {
        // The first part is begun once at most, even if its label is reached again.
        if (!std::exchange(hasMusic_, true)) G::musicMgr->playIntroMusicPartOne();
    } else if (contains(MUSIC_2_START_LABEL)) {
        G::musicMgr->playIntroMusicPartTwo();
    }
}

void Intro::showCaption(std::string_view number) {
    // Stays 0 when no digits follow or the number is too large, and the range check below then
    // turns it away.
    std::size_t index = 0;
    std::from_chars(number.data(), number.data() + number.size(), index);
    if (index < 1 || index > std::size(captions)) return;

    // A caption whose end label did not come gives way here.
    removeCaption();
    const Caption& caption = captions[index - 1];
    caption_ = make<GUITextField>(caption.style, caption.box.width, caption.box.height);
    caption_->setVAlign(IText::MIDDLE);
    caption_->setText(G::cnt->getLockit(caption.textId));
    caption_->setPosition(caption.box.x, caption.box.y);
    node_->addChild(caption_->node);
}

void Intro::removeCaption() {
    if (caption_) caption_->node->detachFromParent();
    caption_ = nullptr;
}

// Some devices let the game run on in the background. A clip that is not drawn stands still.
void Intro::waitWhileAway() {
    const bool isActive = G::stage->isActive();
    node_->setVisible(isActive);
    isActive ? G::musicMgr->resumeIntroMusic() : G::musicMgr->pauseIntroMusic();
}

void Intro::onTap() {
    // The timer's existence is the state: taps at 0 and 2 seconds skip, while taps at 0 and 4
    // seconds each just show the label anew.
    if (skipTimer_) return end();
    skipLabel_->setVisible(true);
    skipTimer_ = make<platform::Timer>(skipMilliseconds, 1);
    skipTimer_->ticked.add(bind(this, &Intro::disarmSkip));
    skipTimer_->start();
}

void Intro::disarmSkip() {
    skipLabel_->setVisible(false);
    skipTimer_ = nullptr;
}

void Intro::end() {
    const Ref<Clip> clip = std::exchange(clip_, nullptr);
    // Without its listeners the clip cannot call `end` a second time.
    if (clip) clip->cleanListeners();
    skipTimer_ = nullptr;
    G::stage->removeEventListener("touchTap", bind(this, &Intro::onTap));
    G::layers->enableAllGameLayers();
    G::layers->introLayer->removeChildren();

    // `Main` drops its reference to the intro while `completed` is dispatched; this one keeps
    // `textureNames_` alive for the loop below.
    const Ref<Intro> self = this;
    completed.dispatch();
    G::orboIntegration->report("ce_game_start_10_comics_end");
    for (const std::string& name : textureNames_) G::device->textureMgr->disposeTexture(name);
}

}  // namespace fern
