#include "workshop/market/MobileCollectionCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/collections/CollectionsManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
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

constexpr int cardPitch = 246;
constexpr double cardsInFullSize = 2;

std::string asSentence(std::string_view text) { return utf16Slice(text, 0, 1) + toLower(utf16Slice(text, 1)); }

}  // namespace

Ref<MobilePopupWindow> MobileCollectionCompletedPopup::create(const Value& arguments) {
    return make<MobileCollectionCompletedPopup>(arguments[0].text());
}

MobileCollectionCompletedPopup::MobileCollectionCompletedPopup(std::string_view collectionId)
    : collection_(G::cnt->getData(Tables::COLLECTION, collectionId)) {
    MarketFrame::addBackdrop(*this, titleText);
    const Rectangle page = getPage(*this);
    addText("heading", {page.x, -186, page.width, 58}, asSentence(G::cnt->getLockit(headlineText)),
            {.vAlign = IText::MIDDLE});
    addLandscape(*this, {page.x, -122, page.width, 388}, {.variety = 1});
    addImage("balloon1_ipad", {page.x + 130, 46});
    addImage("squirrel1_ipad", {page.right() - 130, 150, -1, 1});
    addRewards();
    addButton("share", "button_mobile_blue_ipad", {-175, 316, 1, 0.88}, G::cnt->getLockit(shareText),
              bind(this, &MobileCollectionCompletedPopup::share));
    addButton("ok", "button_mobile_green_ipad", {175, 316, 1, 0.88}, G::cnt->getLockit(okText),
              bind(this, &MobileCollectionCompletedPopup::handleClose));
    center();
}

void MobileCollectionCompletedPopup::addRewards() {
    const double count = double(collection_["rewards"].size());
    const Ref<GUIContainer> row = addGroup({0, 74, cardsInFullSize / std::max(count, cardsInFullSize)});
    double x = -cardPitch * (count - 1) / 2;
    for (const Value& reward : collection_["rewards"].items()) {
        addStretched(*row, "card", {x - 116, -136, 232, 272});
        addStretched(*row, "inset", {x - 102, -122, 204, 176});
        row->add(make<RewardPicture>(reward, RewardLook{.size = 130, .amountStyle = {}}), {x, -34});
        row->addText("ink_large", {x - 107, 62, 215, 62}, "x" + reward["amount"].toText(), {.vAlign = IText::MIDDLE});
        x += cardPitch;
    }
}

void MobileCollectionCompletedPopup::share() {
    const Value statistics = G::collectionsManager->getPlayersSetStatistics(collection_["id"].text());
    G::facebook->feed("collection_completed",
                      {G::cnt->getLockit(collection_["name_text_id"]), statistics["count"].toText()});
}

}  // namespace fern
