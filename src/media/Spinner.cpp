/*
 * Keeps a list of waiting categories and draws the indicator from it. Showing or hiding changes
 * the list, then one update places or removes the picture and replaces the text below it. Picture
 * and text are held weakly here, so the update has to cope with either being gone.
 */
#include "media/Spinner.h"

#include <algorithm>
#include <vector>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "gui/display/VekTextFieldNew.h"
#include "media/AssetManager.h"
#include "platform/stage/Stage.h"

namespace fern {

namespace {

constexpr int loadingText = 4617;

std::vector<int>& categories = perGame<std::vector<int>>();  // the latest one last

// The stage keeps them.
WeakRef<platform::TimelineClip> shownClip;
WeakRef<VekTextFieldNew> shownText;

std::string textOf(int category) {
    if (category == Spinner::CONTENT_CATEGORY) return "Downloading content...";
    if (category == Spinner::ASSETS_CATEGORY) return G::cnt->getLockit(loadingText);
    return {};
}

std::string currentText() {
    // Goes from the latest to the oldest, and the test before the decrement ends the loop after
    // index 0. With categories {2, 1}, 1 has no text, so 2 gives "Downloading content...".
    for (std::size_t i = categories.size(); i-- > 0;)
        if (const std::string text = textOf(categories[i]); !text.empty()) return text;
    return {};
}

void showText(const std::string& text, double top) {
    // The old field goes before the empty check, so an empty text is enough to clear the screen.
    if (const auto shown = shownText.lock()) shown->removeFromParent();
    if (text.empty()) return;
    constexpr double width = 800, height = 64;
    const auto field = make<VekTextFieldNew>("floating_text", width, height);
    field->setTextBehaviour(platform::TextAlign::center);
    field->setText(text);
    field->setPosition((G::stage->fullScreenWidth() - width) / 2, top);
    G::stage->addChild(field);
    shownText = field;
}

void update() {
    Ref<platform::TimelineClip> clip = shownClip.lock();
    if (categories.empty()) {
        if (clip) clip->removeFromParent();
        return showText("", 0);
    }
    // A clip that still lives is used again. The local reference holds a new one until the stage
    // has it.
    if (!clip) clip = G::assetMgr->getAsset(Spinner::PICTURE);
    clip->setPosition(G::stage->fullScreenWidth() / 2, G::stage->fullScreenHeight() / 2);
    G::stage->addChild(clip);
    shownClip = clip;
    // On a stage 600 high with a clip 100 high, the text starts at 300 + 60 = 360.
    showText(currentText(), G::stage->fullScreenHeight() / 2 + 0.6 * clip->height());
}

}  // namespace

void Spinner::showCategory(int category) {
    if (category == ANY_CATEGORY) return;
    // Keeps a category in the list once and moves a repeated one to the end, so a single `hide`
    // undoes several shows.
    std::erase(categories, category);
    categories.push_back(category);
    update();
}

void Spinner::hide(int category) {
    // On an empty list the category stays ANY_CATEGORY, which is never stored, so nothing is
    // erased and no update runs.
    if (category == ANY_CATEGORY && !categories.empty()) category = categories.back();
    if (std::erase(categories, category) > 0) update();
}

}  // namespace fern
