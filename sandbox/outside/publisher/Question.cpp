/*
 * Puts a two-button question on the stage and gives the player's choice to one callback. The box's
 * buttons and the back key both end in answer(), which takes the box down before calling back and
 * does nothing once it is gone.
 */
#include "sandbox/outside/publisher/Question.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "platform/device/DialogBox.h"
#include "platform/stage/Stage.h"

namespace fern::sandbox {

namespace {
constexpr int cancelText = 3903;
}

Question::Question() = default;
Question::~Question() = default;

void Question::ask(const std::string& title, const std::string& text, const std::string& yesLabel,
                   Callback<bool> answered) {
    const auto box =
        make<platform::DialogBox>(*G::stage, title, text, std::vector{yesLabel, G::cnt->getLockit(cancelText)}, true);
    box->answered.add(bind(this, [this](int button) { answer(button == 0); }));
    G::stage->addChild(box);
    G::stage->addEventListener("keyDown", bind(this, &Question::onKey));
    box_ = box;
    answered_ = std::move(answered);
}

bool Question::isOpen() const { return box_.alive() && box_.peek()->stage(); }

void Question::answer(bool yes) {
    if (!isOpen()) return;
    box_.lock()->removeFromParent();
    // The callback is moved out before it runs, so it may ask another question without that one's
    // callback being wiped.
    std::exchange(answered_, {})(yes);
}

void Question::onKey(platform::KeyEvent& key) {
    if (key.keyCode != platform::KeyEvent::back || !isOpen()) return;
    key.stopImmediatePropagation();
    key.preventDefault();
    answer(false);
}

}  // namespace fern::sandbox
