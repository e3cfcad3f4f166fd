/*
 * Builds the doghouse window and keeps it in one of two states: resting, with a countdown and a
 * paid way to wake the dog, or ready, with a paid meal. The constructor makes what both states
 * share and then calls showResting or showReady. After that the window can go from resting to
 * ready, either in updateCountdown when the rest ends or in skipCooldown when the player pays.
 * sleepContainer_ is set while the dog rests, and both of those paths check it first, so the
 * change is made once.
 */
#include "workshop/critters/MobileDoghousePopup.h"

#include "buildings/Look.h"
#include "buildings/special/Doghouse.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "gui/controls/EditableTextField.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {

constexpr int wakeText = 164;
constexpr int backInText = 2175;
constexpr int feedText = 3729;
constexpr int readyTitleText = 4581;
constexpr int readyHintText = 4582;
constexpr int readyLabelText = 4583;
constexpr int restingTitleText = 4584;
constexpr int restingHintText = 4585;

constexpr int longestName = 7;

}  // namespace

// Reads its arguments by position: the dog's name, the callback for a new name, the callback for a
// given bone, and whether the dog is resting.
Ref<MobilePopupWindow> MobileDoghousePopup::create(const Value& arguments) {
    return make<MobileDoghousePopup>(arguments[0].toText(), callbackOf<std::string>(arguments[1]),
                                     callbackOf<>(arguments[2]), arguments[3].isTrue());
}

MobileDoghousePopup::MobileDoghousePopup(const std::string& dogName, const Callback<std::string>& nameChanged,
                                         Callback<> boneGiven, bool isSleeping)
    : boneGiven_(std::move(boneGiven)), doghouse_(Doghouse::ofTheVillage()),
      goOutCost_(G::cnt->getParameter("dog_cost")), skipCooldownCost_(G::cnt->getParameter("dog_cooldown_skip_cost")) {
    valley_ = addScreenGroup();
    title_ = addTitleBar(*this, {}).title;
    addStretched(*this, "card", {-290, -216, 580, 72});
    hint_ = addText("ink", {-276, -210, 552, 60}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    addKennel(dogName, nameChanged);
    hungryDog_ = addGroup();
    hungryDog_->setMouseEnabled(false);
    hungryDog_->addImage("dog", {290, 186, -1.25, 1.25});
    hungryDog_->addImage("bowl_empty", {66, 214});
    hungryDog_->addImage("thought", {76, -26});
    hungryDog_->addImage("food_upper_bar", {66, -32, 1.5});
    addButtons();
    center();

    // Both functions use the texts, the hungry dog and the buttons made above, so the choice has
    // to come last.
    isSleeping ? showResting() : showReady();
    G::enterFrame.addOnce(unowned(&UserInputManager::clearTouchPoints));
}

MobileDoghousePopup::~MobileDoghousePopup() = default;

void MobileDoghousePopup::addKennel(const std::string& dogName, const Callback<std::string>& nameChanged) {
    addImage("grass_shadow_ipad", {-236, 296, 2.5, 1.2});
    addImage("doghouse_window_ipad", {-250, 104});
    label_ = addText("collection_time_left", {-350, 164, 200, 36}, {}, {.vAlign = IText::MIDDLE});
    // The lambda copies nameChanged, because the reference lasts only for the constructor call
    // while the player may edit the name at any time later.
    const auto name = listeners.own(
        EditableTextField::over(*this, "dog_name", {-350, 12, 200, 46},
                                bind(this, [nameChanged](const std::string& text) { nameChanged(text); })));
    name->setMaxChars(longestName);
    // A dog without a name gets a single space instead of an empty text.
    name->setText(dogName.empty() ? " " : dogName);
}

// They share one place.
void MobileDoghousePopup::addButtons() {
    const Place place{230, 318, 1.06, 0.9};
    // showResting hides this button and showReady hides the other, so the player sees one of them
    // at a time although both lie at the same place.
    feed_ =
        addButton("ok", "button_mobile_green_ipad", place, G::cnt->getLockit(feedText) + " " + priceLabel(goOutCost_),
                  bind(this, &MobileDoghousePopup::giveBone));
    wake_ =
        addButton("ok", "button_gold_ipad", place, G::cnt->getLockit(wakeText) + " " + priceLabel(skipCooldownCost_),
                  bind(this, &MobileDoghousePopup::askToWake));
}

// --- The two modes

void MobileDoghousePopup::showValley(std::string_view picture) {
    // The old landscape goes first, or the day picture would be laid over the evening one. The
    // group itself was added first in the constructor, so a new picture still lies behind the rest
    // of the window.
    valley_->removeAllChildren(true);
    addLandscape(*valley_, getValley(*this), {.picture = picture});
}

void MobileDoghousePopup::showResting() {
    showValley("page_evening");
    title_->setText(G::cnt->getLockit(restingTitleText));
    hint_->setText(G::cnt->getLockit(restingHintText));
    feed_->setVisible(false);
    hungryDog_->setVisible(false);

    // Holds what belongs to the rest alone, so that showReady can drop it in one step. The other
    // methods also read it as the sign that the dog is resting.
    sleepContainer_ = addGroup();
    sleepContainer_->setMouseEnabled(false);
    sleepContainer_->addImage("towel_ipad", {230, 222});
    sleepContainer_->addImage("dog_ipad", {230, 178});
    sleepContainer_->addImage("sleep_dog_ipad", {60, 100});
    sleepContainer_->addImage("dog_cloud", {300, -30});
    sleepContainer_->addGroup({320, -10, 1.6})->node->addRenderable(Look{"dog", "dig"}.clip());

    // Without a living doghouse or a recorded use there is no end to count towards. The resting
    // picture stays, with no time and no timer.
    if (!doghouse_.alive() || doghouse_.peek()->lastDogAbilityUsage <= 0) return;
    label_->setText(G::cnt->getLockit(backInText));
    sleepTimeLeftText_ = sleepContainer_->addText("sign", {-350, 204, 200, 40});
    // Kept in a member because showReady has to hand the same callback to the timer to remove it.
    countdown_ = listeners.whileOpen(Callback<>(bind(this, &MobileDoghousePopup::updateCountdown)));
    // Passes a copy, since the call can reach showReady, which empties countdown_ while the
    // callback is still running.
    G::timeMgr->callAndAddToTimer(Callback<>(countdown_));
}

void MobileDoghousePopup::updateCountdown() {
    // The time text lies in sleepContainer_, so a tick that comes after the change to ready must
    // stop here.
    if (!sleepContainer_ || !doghouse_.alive()) return;
    const std::int64_t end = doghouse_.peek()->getEndOfRest();
    sleepTimeLeftText_->setText(GameTextUtil::getTimeLeft(end, " : "));
    // The end itself counts as over: with an end of 1000 the dog still rests at 999 and is ready
    // at 1000.
    if (end <= G::timeMgr->getCurrentTime()) showReady();
}

void MobileDoghousePopup::showReady() {
    // Both members are emptied as their contents are handed on. When the window opens with a ready
    // dog, both are still null here.
    disposeChild(std::exchange(sleepContainer_, nullptr));
    G::timeMgr->timer.remove(std::exchange(countdown_, nullptr));
    wake_->setVisible(false);
    feed_->setVisible(true);
    hungryDog_->setVisible(true);
    showValley("page_day");
    title_->setText(G::cnt->getLockit(readyTitleText));
    hint_->setText(G::cnt->getLockit(readyHintText));
    label_->setText(G::cnt->getLockit(readyLabelText));
}

// --- Paying

void MobileDoghousePopup::giveBone() {
    // The opener hears of the bone only after the charge has gone through; a failed charge leaves
    // the window as it was.
    if (!payOnce([&] { return G::player->checkAndCharge(goOutCost_, {}, "spent_feed_dog"); })) return;
    boneGiven_();
    closeWhenStanding();
}

void MobileDoghousePopup::askToWake() {
    // Captures the price by value and nothing of the window, so the tag does not depend on the
    // window's life.
    const PriceTag tag = unowned([price = skipCooldownCost_](Value& cost) { cost = price; });
    askBeforePaying(tag, bind(this, &MobileDoghousePopup::skipCooldown));
}

void MobileDoghousePopup::skipCooldown() {
    const Ref<Doghouse> doghouse = doghouse_.lock();
    // While the question was open the rest may have ended by itself, the window may have closed or
    // the doghouse may have gone. Checking before the charge keeps the player from paying for
    // nothing.
    if (!doghouse || !sleepContainer_ || isRemoved()) return;
    if (!G::player->checkAndCharge(skipCooldownCost_, {}, "spent_wake_dog")) return;
    showReady();
    // The server finds the doghouse by the anchor of its owner; the local doghouse is then changed
    // to match.
    G::c2s->skipCooldown(doghouse->getOwner()->getAnchor());
    doghouse->skipCooldown();
}

}  // namespace fern
