#include "shop/shortages/MobileOutOfEnergyPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "link/ClientToServer.h"
#include "platform/base/Utf.h"
#include "shop/shortages/AskEnergySlot.h"
#include "shop/shortages/EnergySpecialSlot.h"

namespace fern {

namespace {

constexpr int titleText = 169;
constexpr int explanationText = 170;
constexpr int timerText = 6043;

constexpr Point firstCard{-140, 150};
constexpr int cardPitch = 252;

void reportFirstView() {
    constexpr std::string_view firstView = "energy_popup_first_view_timestamp";
    if (G::playerState[firstView].toInt64() != 0) return;
    G::c2s->energyPopupOpened();
    G::playerState.set(firstView, 1);
}

}  // namespace

Ref<MobilePopupWindow> MobileOutOfEnergyPopup::create(const Value&) { return make<MobileOutOfEnergyPopup>(); }

MobileOutOfEnergyPopup::MobileOutOfEnergyPopup() {
    reportFirstView();

    addBoardFrame(*this, {.title = toUpper(G::cnt->getLockit(titleText))});
    addMeadow();
    addText("information", {-260, -215, 744, 80}, G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    timerHeaderTextField_ = addText("information", {-260, -122, 744, 36});
    timerTextField_ = addText("information", {-260, -86, 744, 36});
    addCards();
    center();

    showTime();
    listeners.on(G::timeMgr->timer, bind(this, &MobileOutOfEnergyPopup::showTime));
    listeners.on(G::player->statusChanged, bind(this, &MobileOutOfEnergyPopup::onStatusChanged));
}

MobileOutOfEnergyPopup::~MobileOutOfEnergyPopup() = default;

void MobileOutOfEnergyPopup::addMeadow() {
    addImage("grass_ground_ipad", {-385, 270, -0.92, 1.1});
    addImage("grass_stand", {-385, 262, 0.8});
    addImage("tutor_quest_happy", {-385, 228});
}

void MobileOutOfEnergyPopup::addCards() {
    showed.add(bind(add(make<AskEnergySlot>(), firstCard), &AskEnergySlot::refresh));
    double x = firstCard.x;
    for (const std::string& slotId : {EnergyUtil::secondSlotId, EnergyUtil::thirdSlotId}) {
        x += cardPitch;
        if (!slotId.empty()) add(make<EnergySpecialSlot>(slotId), {x, firstCard.y});
    }
}

void MobileOutOfEnergyPopup::onStatusChanged(const std::string& what) {
    if (what == GameEnum::ENERGY || what == GameEnum::MAX_ENERGY) showTime();
}

void MobileOutOfEnergyPopup::showTime() {
    const bool isWaiting = !G::player->hasAny(GameEnum::ENERGY);
    const std::int64_t left = G::energyUtil->nextEnergyReplenish - G::timeMgr->getCurrentTime();
    timerHeaderTextField_->setText(isWaiting ? G::cnt->getLockit(timerText) : "");
    timerTextField_->setText(isWaiting ? LockitUtil::getFormattedTimeText(std::max(0, Value(left).toInt())) : "");
}

}  // namespace fern
