#include "shop/shortages/MobileFinishBuildPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/MapPicture.h"
#include "shop/shortages/MobileRequiredResourceSlot.h"

namespace fern {

namespace {

constexpr int titleText = 2010;
constexpr int explanationText = 188;
constexpr int completeNowText = 71;

constexpr double buttonWidth = 286, buttonHeight = 84, gap = 15;

// Up to two cards share a line with the button. More of them are higher, and stand above it.
struct Layout {
    bool sharesLine;
    double viewHeight;
    Point cardSize;
};
Layout layoutFor(double count, double pageWidth) {
    if (count <= 2) return {true, 344, {322, 180}};
    return {false, 122, {std::min(322.0, (pageWidth - gap * (count - 1)) / count), 320}};
}

}  // namespace

Ref<MobilePopupWindow> MobileFinishBuildPopup::create(const Value& arguments) {
    return make<MobileFinishBuildPopup>(arguments[0], callbackOf<>(arguments[1]));
}

MobileFinishBuildPopup::MobileFinishBuildPopup(Value buildingData, Callback<> completeNow)
    : MobilePopupWindow({.openSound = "show_popup"}), data_(std::move(buildingData)),
      completeNow_(std::move(completeNow)), allResourcesPacket_(make<Multipacket>()) {
    addBoardFrame(*this, {.title = titleText});
    addCards();
    updateCart();
    showHeartsHud();
    center();
}

MobileFinishBuildPopup::~MobileFinishBuildPopup() = default;

void MobileFinishBuildPopup::addSite(const Rectangle& view) {
    addLandscape(*this, view);
    const double middle = view.x + view.width / 2, size = view.height / 344;
    add(make<MapPicture>(Tables::BUILDINGS, G::cnt->getData(Tables::BUILDINGS, data_["id"]),
                         Rectangle{middle - 170, view.y + 12 * size, 340, view.height - 36 * size}));
    addImage("ladder", {middle + 150 * size, view.bottom() - 118 * size, 0.9 * size});
    addImage("builders_things", {middle - 230 * size, view.bottom() - 62 * size, size});
    addText("ink", {view.x, view.bottom() + 4, view.width, 42}, G::cnt->getLockit(explanationText),
            {.parameters = {G::cnt->getLockit(data_["name_text_id"])}, .vAlign = IText::MIDDLE, .multiline = false});
}

void MobileFinishBuildPopup::addCards() {
    const Value cost = CostUtil::merged(data_["completition_cost"]);
    const double count = double(cost.size());
    const Rectangle page = getPage(*this);
    const auto [sharesLine, viewHeight, cardSize] = layoutFor(count, page.width);
    addSite({page.x, page.y, page.width, viewHeight});

    const double rowWidth = (cardSize.x + gap) * count - gap;
    const double room = sharesLine ? page.width - buttonWidth - gap : page.width;
    const double foot = sharesLine ? page.bottom() : page.bottom() - buttonHeight - gap;
    buttonPlace_ = sharesLine ? Point{page.right() - buttonWidth / 2, foot - cardSize.y / 2}
                              : Point{0, page.bottom() - buttonHeight / 2};
    double x = page.x + (room - rowWidth) / 2 + cardSize.x / 2;
    for (const Value& entry : cost.items()) {
        const auto card = add(make<MobileRequiredResourceSlot>(entry[0].text(), entry[1].toInt(), cardSize),
                              {x, foot - cardSize.y / 2});
        listeners.on(card->updated, bind(this, &MobileFinishBuildPopup::updateCart));
        resourceSlots_.push_back(card);
        x += cardSize.x + gap;
    }
}

void MobileFinishBuildPopup::updateCart() {
    allResourcesPacket_->clear();
    for (const auto& card : resourceSlots_)
        if (const ResourceModel& need = card->model(); need.missing() > 0 && need.hasPrice())
            allResourcesPacket_->addPacket(need.resourceData["code"].text(), need.missing());

    const bool costsPremium = allResourcesPacket_->getPriceInCurrency("premium") > 0;
    disposeChild(completeNowButton_);
    completeNowButton_ = addButton("buy", costsPremium ? "button_gold_ipad" : "button_mobile_green_ipad",
                                   {buttonPlace_.x, buttonPlace_.y, buttonWidth / 310, buttonHeight / 84},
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
