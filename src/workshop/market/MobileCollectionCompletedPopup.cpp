#include "workshop/market/MobileCollectionCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/collections/CollectionsManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/RewardPicture.h"
#include "platform/base/Utf.h"
#include "social/Facebook.h"
#include "workshop/market/MarketFrame.h"

namespace fern {

namespace {

constexpr int okText = 159;
constexpr int shareText = 163;
constexpr int titleText = 288;
constexpr int headlineText = 318;

constexpr int cardPitch = 250;
constexpr double cardsInFullSize = 2;

std::string asSentence(std::string_view text) { return utf16Slice(text, 0, 1) + toLower(utf16Slice(text, 1)); }

}  // namespace

Ref<MobilePopupWindow> MobileCollectionCompletedPopup::create(const Value& arguments) {
    return make<MobileCollectionCompletedPopup>(arguments[0].text());
}

MobileCollectionCompletedPopup::MobileCollectionCompletedPopup(std::string_view collectionId)
    : collection_(G::cnt->getData(Tables::COLLECTION, collectionId)) {
    MarketFrame::addBackdrop(*this, titleText);
    MarketFrame::addBoard(*this);
    addImage("balloon1_ipad", {-345, -20});
    addImage("squirrel1_ipad", {345, 70, -1, 1});
    addText("amount_4", {-366, -206, 733, 70}, asSentence(G::cnt->getLockit(headlineText)), {.vAlign = IText::MIDDLE});
    addRewards();
    addButton("share", "button_mobile_blue_ipad", {-175, 232}, G::cnt->getLockit(shareText),
              bind(this, &MobileCollectionCompletedPopup::share));
    addButton("ok", "button_mobile_green_ipad", {175, 232}, G::cnt->getLockit(okText),
              bind(this, &MobileCollectionCompletedPopup::handleClose));
    center();
}

void MobileCollectionCompletedPopup::addRewards() {
    const double count = double(collection_["rewards"].size());
    const Ref<GUIContainer> row = addGroup({0, 20, cardsInFullSize / std::max(count, cardsInFullSize)});
    double x = -cardPitch * (count - 1) / 2;
    for (const Value& reward : collection_["rewards"].items()) {
        row->addImage("paper_vertical_ipad", {x, 0, 1.46, 1.21});
        row->add(make<RewardPicture>(reward, RewardLook{.size = 130, .amountStyle = {}}), {x, -40});
        row->addText("amount", {x - 107, 36, 215, 82}, "x" + reward["amount"].toText());
        x += cardPitch;
    }
}

void MobileCollectionCompletedPopup::share() {
    const Value statistics = G::collectionsManager->getPlayersSetStatistics(collection_["id"].text());
    G::facebook->feed("collection_completed",
                      {G::cnt->getLockit(collection_["name_text_id"]), statistics["count"].toText()});
}

}  // namespace fern
