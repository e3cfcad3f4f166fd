/*
 * Builds the whole popup in its constructor from one row of the collection table. The scenery goes
 * in before the reward cards so that they lie over it, and the buttons follow. Closing is left to
 * the base class, while share() looks up the player's statistics when it is tapped.
 */
#include "workshop/market/MobileCollectionCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "platform/base/Utf.h"
#include "progress/CelebrationPopup.h"
#include "social/Facebook.h"
#include "workshop/market/MarketFrame.h"

namespace fern {

namespace {

constexpr int okText = 159;
constexpr int shareText = 163;
constexpr int titleText = 288;
constexpr int headlineText = 318;

constexpr double widestCard = 232, cardGap = 14;
constexpr double roomForCards = 478;  // between the balloon and the squirrel

// Keeps the first character and lowers the rest, so "WELL DONE" becomes "Well done". The slices
// count in UTF-16 units, not bytes, so an accented first letter isn't cut in half.
std::string asSentence(std::string_view text) { return utf16Slice(text, 0, 1) + toLower(utf16Slice(text, 1)); }

}  // namespace

Ref<MobilePopupWindow> MobileCollectionCompletedPopup::create(const Value& arguments) {
    // The first argument is the collection's id.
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
    // There is one gap fewer than there are cards, hence the gap added to the room before
    // dividing. Three rewards give 492 / 3 - 14 = 150 each, while a single one would get 478 and
    // is held to 232.
    const double width = std::min(widestCard, (roomForCards + cardGap) / count - cardGap);
    // Centres the row on 0: three cards of 150 with two gaps take 478 and start at -239, and a
    // single card of 232 starts at -116.
    double x = -(count * (width + cardGap) - cardGap) / 2;
    for (const Value& reward : collection_["rewards"].items()) {
        CelebrationPopup::addRewardCard(*this, {x, -62, width, 272}, RewardUtil::getRewardImageName(reward),
                                        RewardUtil::getRewardName(reward), "x" + reward["amount"].toText());
        x += width + cardGap;
    }
}

void MobileCollectionCompletedPopup::share() {
    const Value statistics = G::collectionsManager->getPlayersSetStatistics(collection_["id"].text());
    // The post gets the collection's localized name and the count from the statistics.
    G::facebook->feed("collection_completed",
                      {G::cnt->getLockit(collection_["name_text_id"]), statistics["count"].toText()});
}

}  // namespace fern
