/*
 * Asks whether a neighbour should really go and tells what is known of them: how long ago they
 * last did something and where they work. create unpacks the record and the removal from the
 * arguments, and setup joins the sentences and adds the buttons. The window removes nobody itself:
 * the green button passes the caller's callback to answer, while the red one just closes.
 */
#include "friends/card/MobileRemoveFriendPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "platform/base/Numbers.h"
#include "platform/base/Utf.h"
#include "social/neighbours/FriendData.h"

namespace fern {

namespace {

constexpr int headerText = 3562;
constexpr int leavesText = 5996;
constexpr int lastActionText = 5997;
constexpr int noActionText = 5998;
constexpr int workPlaceText = 5999;
constexpr int removeText = 3906;
constexpr int cancelText = 3907;

// Without the blank that ends it, since it stands within a sentence.
std::string timeSince(std::int64_t time) {
    // A time ahead of the game's clock, say by 5 seconds, counts as 0 and not as -5.
    const std::int64_t seconds = std::max<std::int64_t>(0, G::timeMgr->getCurrentTime() - time);
    return std::string(trimmed(LockitUtil::getFormattedTimeText(cutToInt(seconds))));
}

}  // namespace

Ref<MobilePopupWindow> MobileRemoveFriendPopup::create(const Value& arguments) {
    const auto neighbour = arguments[0].as<FriendData>();
    // An empty record stands in when the argument yields none, because setup and whereabouts read
    // neighbour_ without a check.
    return make<MobileRemoveFriendPopup>(neighbour ? neighbour : make<FriendData>(), callbackOf<>(arguments[1]));
}

MobileRemoveFriendPopup::MobileRemoveFriendPopup(const Ref<FriendData>& neighbour, Callback<> removal)
    : neighbour_(neighbour), removal_(std::move(removal)) {}

MobileRemoveFriendPopup::~MobileRemoveFriendPopup() = default;

// A sentence a line: a name in the system's font takes the whole text with it, and that font does not wrap.
void MobileRemoveFriendPopup::setup() {
    const auto cancel =
        make<GUIButton>("cancel", "button_mobile_red_ipad", G::cnt->getLockit(cancelText),
                        bind(this, &MobilePopupWindow::handleClose), ButtonOptions{.closesCurrentPopup = true});
    const auto ok = make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(removeText),
                                    bind(this, [this] { answer(removal_); }));
    setupGraphics(G::cnt->getLockit(headerText), G::cnt->getLockit(leavesText) + "\n" + whereabouts(), {cancel, ok},
                  {neighbour_->name()}, TutorMood::sad);
}

std::string MobileRemoveFriendPopup::whereabouts() const {
    const std::int64_t lastAction = neighbour_->lastActionTime;
    // A time of 0 or below means that no action is known.
    std::string text =
        lastAction > 0 ? LockitUtil::getText(lastActionText, {timeSince(lastAction)}) : G::cnt->getLockit(noActionText);
    // A neighbour without a work place gets no line for it, so the whole text has two lines or
    // three.
    if (const std::string workPlace = neighbour_->getWorkPlace(); !workPlace.empty())
        text += "\n" + LockitUtil::getText(workPlaceText, {GameTextUtil::getName(Tables::BUILDINGS, workPlace)});
    return text;
}

}  // namespace fern
