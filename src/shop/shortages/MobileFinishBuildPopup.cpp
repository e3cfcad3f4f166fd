#include "shop/shortages/MobileFinishBuildPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/shortages/MobileRequiredResourceSlot.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int titleText = 2010;
constexpr int explanationText = 188;
constexpr int completeNowText = 71;

constexpr double cardsAtFullSize = 4;

}  // namespace

Ref<MobilePopupWindow> MobileFinishBuildPopup::create(const Value& arguments) {
    return make<MobileFinishBuildPopup>(arguments[0], callbackOf<>(arguments[1]));
}

MobileFinishBuildPopup::MobileFinishBuildPopup(Value buildingData, Callback<> completeNow)
    : MobilePopupWindow({.openSound = "show_popup"}), data_(std::move(buildingData)),
      completeNow_(std::move(completeNow)), allResourcesPacket_(make<Multipacket>()) {
    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown"});
    ResourceParts::addPicture(*this, "thumbnails/" + data_["img"].toText(), {-250, -168}, 112);
    addText("hint_black", {-170, -212, 500, 90}, G::cnt->getLockit(explanationText),
            {.parameters = {G::cnt->getLockit(data_["name_text_id"])}, .hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    addCards();
    updateCart();
    showHeartsHud();
    center();
}

MobileFinishBuildPopup::~MobileFinishBuildPopup() = default;

void MobileFinishBuildPopup::addCards() {
    const Value cost = CostUtil::merged(data_["completition_cost"]);
    const double count = double(cost.size());
    const Ref<GUIContainer> row = addGroup({0, 80, cardsAtFullSize / std::max(cardsAtFullSize, count)});
    double x = -MobileRequiredResourceSlot::PITCH * (count - 1) / 2;
    for (const Value& entry : cost.items()) {
        const auto card = row->add(make<MobileRequiredResourceSlot>(entry[0].text(), entry[1].toInt()), {x, 0});
        listeners.on(card->updated, bind(this, &MobileFinishBuildPopup::updateCart));
        resourceSlots_.push_back(card);
        x += MobileRequiredResourceSlot::PITCH;
    }
}

void MobileFinishBuildPopup::updateCart() {
    allResourcesPacket_->clear();
    for (const auto& card : resourceSlots_)
        if (const ResourceModel& need = card->model(); need.missing() > 0 && need.hasPrice())
            allResourcesPacket_->addPacket(need.resourceData["code"].text(), need.missing());

    const bool costsPremium = allResourcesPacket_->getPriceInCurrency("premium") > 0;
    disposeChild(completeNowButton_);
    completeNowButton_ =
        addButton("buy", costsPremium ? "button_gold_ipad" : "button_mobile_green_ipad", {0, 312, 1.1, 0.88},
                  G::cnt->getLockit(completeNowText) + allResourcesPacket_->getPriceLabel(),
                  bind(this, &MobileFinishBuildPopup::onCompleteNow));
}

void MobileFinishBuildPopup::onCompleteNow() {
    if (!payOnce([&] { return buyWhatIsMissing(); })) return;
    guarded(completeNow_);
    closeWhenStanding();
}

bool MobileFinishBuildPopup::buyWhatIsMissing() {
    for (const auto& card : resourceSlots_) {
        const ResourceModel& need = card->model();
        if (need.meetsRequirements() || need.hasPrice()) continue;
        G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_RESOURCE, {need.resourceId, need.requiredAmount});
        return false;
    }
    if (allResourcesPacket_->packets.empty()) return true;

    bool isPaid = false;
    allResourcesPacket_->chargeStat = "finish_building_popup";
    allResourcesPacket_->orboChargeStat = "spent_build";
    allResourcesPacket_->orboSourceId = data_["id"].toText();
    allResourcesPacket_->buy(unowned([&] { isPaid = true; }));
    if (!isPaid) return false;
    for (const auto& card : resourceSlots_) card->addAllResources();
    return true;
}

void MobileFinishBuildPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

}  // namespace fern
