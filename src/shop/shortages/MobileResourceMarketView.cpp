/*
 * Presents a resource as a picture that stays faded until the player has enough, with buttons to
 * buy or ask for it meanwhile. refresh alone decides what is visible, and runs at the end of the
 * constructor and on each signal of the model. The model is handed in, yet dispose destroys it, so
 * it must not be shared with a view that lives on.
 */
#include "shop/shortages/MobileResourceMarketView.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "gui/widgets/Widgets.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
constexpr int askText = 70;
constexpr double missingAlpha = 0.44;
}  // namespace

MobileResourceMarketView::MobileResourceMarketView(const Ref<ResourceModel>& model) : model_(model) {
    addImage("collection_slot_ipad");
    picture_ = ResourceParts::addPicture(*this, model->imageUrl, {0, 0}, 110);
    ResourceParts::addHelpButton(*this, model->resourceId, {60, -60});
    amount_ = addText("collection_amount", {-75, 84, 150, 40});
    buyButton_ = addButton("buy", "button_mobile_green_ipad", {0, 108, 0.52, 0.67}, {}, bind(this, [this] {
                               // The double-tap test sits in the button's callback, so calling
                               // buyMissing directly bypasses it.
                               if (doubleTap_.admitsTap()) buyMissing();
                           }));
    // Without this permission askButton_ stays null, which is why refresh tests it.
    if (model->resourceData["can_be_asked"].isSet())
        askButton_ = addButton("ask", "button_mobile_blue_ipad", {0, 168, 0.52, 0.67}, G::cnt->getLockit(askText),
                               bind(this, &MobileResourceMarketView::ask));

    model->updated.add(bind(this, &MobileResourceMarketView::refresh));
    refresh();
}

MobileResourceMarketView::~MobileResourceMarketView() = default;

void MobileResourceMarketView::refresh() {
    const bool isMet = meetsRequirement();
    picture_->setAlpha(isMet ? 1 : missingAlpha);
    amount_->setVisible(isMet);
    amount_->setText(model_->getAmountRequiredText());
    buyButton_->setVisible(!isMet && model_->hasPrice());
    // The packet holds one unit, so this is the price of one, however many are missing: at 2/5,
    // three purchases are needed.
    buyButton_->setText("%i{premium} " + std::to_string(model_->resourcesPacket->getPriceInCurrency("premium")));
    if (askButton_) askButton_->setVisible(!isMet);
}

void MobileResourceMarketView::buyMissing() {
    model_->buyMissing(true, "market_popup", "spent_buy_resource_collection");
}

void MobileResourceMarketView::dispose() {
    // Cuts the model's signals first, so that refresh cannot run on disposed widgets.
    model_->destroy();
    GUIContainer::dispose();
}

}  // namespace fern
