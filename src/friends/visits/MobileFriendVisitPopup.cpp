#include "friends/visits/MobileFriendVisitPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/MobileFriendAvatar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int confirmText = 235;
constexpr int greetingText = 236;
constexpr int titleText = 2028;

Value awardsOf(bool isFirstVisit) {
    return G::cnt->getData(Tables::FRIEND_SETTLEMENT_ACTIONS, isFirstVisit ? "first_visit" : "visit")["visitor_awards"];
}

}  // namespace

Ref<MobilePopupWindow> MobileFriendVisitPopup::create(const Value& arguments) {
    return make<MobileFriendVisitPopup>(arguments[0].toText(), awardsOf(arguments[1].isTrue()));
}

Ref<MobilePopupWindow> MobileFriendVisitPopup::createForFirstVisit(const Value& arguments) {
    return make<MobileFriendVisitPopup>(arguments[0].toText(), awardsOf(true));
}

Ref<MobilePopupWindow> MobileFriendVisitPopup::createForExtraAwards(const Value& arguments) {
    return make<MobileFriendVisitPopup>(arguments[0].toText(), Value(),
                                        bind(G::visitMgr, &VisitManager::getExtraVisitAwards));
}

MobileFriendVisitPopup::MobileFriendVisitPopup(const std::string& friendId, const Value& awards,
                                               const Callback<>& confirmed)
    : friendData_(G::partnerMgr->getFriendData(friendId)) {
    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown"});
    addImage("visit_greeting", {0, -130});
    addImage("visit_portrait_frame", {-290, -130});
    add(make<MobileFriendAvatar>(friendId, 87, 87), {-290, -130});
    showGreeting();
    friendData_->callWhenNameAndAvatarFilled(bind(this, &MobileFriendVisitPopup::showGreeting));
    addAwards(awards);
    addButton("ok", "button_mobile_green_ipad", {0, 280}, G::cnt->getLockit(confirmText),
              bind(this, [this, confirmed] { answer(confirmed); }));
    center();
}

MobileFriendVisitPopup::~MobileFriendVisitPopup() = default;

// Anew each time, since a name may need another font.
void MobileFriendVisitPopup::showGreeting() {
    if (isDisposed()) return;
    disposeChild(greeting_);
    greeting_ =
        addForeignText("hint_3", {-210, -186, 560, 112}, G::cnt->getLockit(greetingText),
                       {.parameters = {friendData_->firstName()}, .hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void MobileFriendVisitPopup::addAwards(const Value& awards) {
    constexpr double pitch = 210;
    double x = -pitch * (double(awards.size()) - 1) / 2;
    for (const Value& award : awards.items()) {
        addImage("visit_slot", {x, 90});
        add(make<RewardPicture>(award, RewardLook{.size = 110, .amountStyle = "amount_2", .amountPrefix = "x"}),
            {x, 66});
        x += pitch;
    }
}

}  // namespace fern
