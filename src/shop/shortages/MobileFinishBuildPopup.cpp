#include "shop/shortages/MobileFinishBuildPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/BuildingPicture.h"
#include "shop/shortages/MobileRequiredResourceSlot.h"

namespace fern {

namespace {

constexpr int titleText = 2010;
constexpr int explanationText = 188;
constexpr int completeNowText = 71;

constexpr double viewHeight = 344, cardHeight = 180;
constexpr double buttonWidth = 286, gap = 15;

}  // namespace

Ref<MobilePopupWindow> MobileFinishBuildPopup::create(const Value& arguments) {
    return make<MobileFinishBuildPopup>(arguments[0], callbackOf<>(arguments[1]));
}

MobileFinishBuildPopup::MobileFinishBuildPopup(Value buildingData, Callback<> completeNow)
    : MobilePopupWindow({.openSound = "show_popup"}), data_(std::move(buildingData)),
      completeNow_(std::move(completeNow)), allResourcesPacket_(make<Multipacket>()) {
    addBoardFrame(*this, {.title = titleText});
    addSite();
    addCards();
    updateCart();
    showHeartsHud();
    center();
}

MobileFinishBuildPopup::~MobileFinishBuildPopup() = default;

void MobileFinishBuildPopup::addSite() {
    const Rectangle page = getPage(*this), view{page.x, page.y, page.width, viewHeight};
    addLandscape(*this, view);
    const double middle = view.x + view.width / 2;
    add(make<BuildingPicture>(G::cnt->getData(Tables::BUILDINGS, data_["id"]),
                              Rectangle{middle - 170, view.y + 12, 340, viewHeight - 36}, false));
    addImage("ladder", {middle + 150, view.bottom() - 118, 0.9});
    addImage("builders_things", {middle - 230, view.bottom() - 62});
    addText("ink", {page.x, view.bottom() + 4, page.width, 42}, G::cnt->getLockit(explanationText),
            {.parameters = {G::cnt->getLockit(data_["name_text_id"])}, .vAlign = IText::MIDDLE, .multiline = false});
}

// In a row with the button, however many there are.
void MobileFinishBuildPopup::addCards() {
    const Value cost = CostUtil::merged(data_["completition_cost"]);
    const double count = double(cost.size());
    const Rectangle page = getPage(*this);
    const double room = page.width - buttonWidth - gap;
    const double fullWidth = MobileRequiredResourceSlot::PITCH * count - gap;
    const double scale = std::min(1.0, room / fullWidth);
    const Ref<GUIContainer> row = addGroup({page.x + room / 2, page.bottom() - cardHeight / 2, scale});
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
        addButton("buy", costsPremium ? "button_gold_ipad" : "button_mobile_green_ipad",
                  {getPage(*this).right() - buttonWidth / 2, getPage(*this).bottom() - cardHeight / 2, buttonWidth / 310, 1},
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
