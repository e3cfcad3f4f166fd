/*
 * Lays out a card centred on its own origin and keeps it in step with a resource model. The
 * constructor places the widgets once, subscribes to the model and calls refresh itself, so the
 * first state shows without waiting for a signal. Later refreshes only change visibility, fading
 * and text.
 */
#include "workshop/market/MobileResourceMarketView.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
constexpr int askText = 70;
constexpr double missingAlpha = 0.44;
}  // namespace

MobileResourceMarketView::MobileResourceMarketView(const Ref<ResourceModel>& model, double width) : model_(model) {
    const bool canAsk = model->resourceData["can_be_asked"].isSet();
    // A second button costs the picture height: the inset ends at -105 + 86 = -19 with the ask
    // button, and at 37 without it.
    const double pictureHeight = canAsk ? 86 : 142;
    addStretched(*this, "card", {-width / 2, -116, width, 232});
    addStretched(*this, "inset", {11 - width / 2, -105, width - 22, pictureHeight});
    picture_ = ResourceParts::addPicture(*this, model->imageUrl, {0, pictureHeight / 2 - 99}, canAsk ? 60 : 88);
    ResourceParts::addHelpButton(*this, model->resourceId, {width / 2 - 34, -82});
    amount_ = addText("condition_done", {-80, 52, 160, 46}, {}, {.vAlign = IText::MIDDLE});
    buyButton_ = addButton("buy", "button_gold_ipad", {0, canAsk ? 18 : 76, (width - 22) / 310, 0.67}, {},
                           bind(this, &MobileResourceMarketView::buyMissing));
    if (canAsk)
        askButton_ = addButton("ask", "button_mobile_blue_ipad", {0, 78, (width - 22) / 310, 0.67},
                               G::cnt->getLockit(askText), bind(this, &MobileResourceMarketView::ask));

    model->updated.add(bind(this, &MobileResourceMarketView::refresh));
    refresh();
}

MobileResourceMarketView::~MobileResourceMarketView() = default;

void MobileResourceMarketView::refresh() {
    const bool isMet = meetsRequirement();
    picture_->setAlpha(isMet ? 1 : missingAlpha);
    // The amount shows only when the requirement is met and the buttons only when it is not, which
    // lets them share the lower part of the card.
    amount_->setVisible(isMet);
    amount_->setText(model_->getAmountRequiredText());
    buyButton_->setVisible(!isMet && model_->hasPrice());
    buyButton_->setText(model_->resourcesPacket->getPriceLabel());
    // The ask button was made only if the resource can be asked for, so it may be null here.
    if (askButton_) askButton_->setVisible(!isMet);
}

void MobileResourceMarketView::buyMissing() {
    model_->buyMissing(true, "market_popup", "spent_buy_resource_collection");
}

void MobileResourceMarketView::dispose() {
    model_->destroy();
    GUIContainer::dispose();
}

}  // namespace fern
