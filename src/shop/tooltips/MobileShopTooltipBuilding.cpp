/*
 * Lays out a window about one building from its row: picture, name, facts, completion cost and buy
 * area. The subclass lists its facts first, because the choice between the wide and the split
 * layout depends on whether there are any. Each part is then given a rectangle measured from the
 * board. Buying and unlocking go back to the opener through the two callbacks that came with the
 * arguments.
 */
#include "shop/tooltips/MobileShopTooltipBuilding.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "platform/stage/Stage.h"
#include "shop/BuyArea.h"
#include "shop/cards/MobileBuildingShopSlot.h"
#include "shop/MapPicture.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int upkeepText = 2016;
constexpr int chancesText = 6240;
constexpr int completionText = 6241;
constexpr int rewardsText = 6242;
constexpr int nothingNeededText = 6697;
constexpr int housePlaceText = 7294;

// The board reaches from -308 to 332. Less the edge on both sides, 576 of its height remain for
// what lies on it.
constexpr double boardTop = -308, boardHeight = 640;
constexpr double edge = 32;  // from the board's rim to what lies on it
constexpr double gap = 14;
constexpr double largestGood = 190;
constexpr double amountGap = 8;  // from a picture to its amount

}  // namespace

// The arguments are the building's id, what to do on buying and what to do on unlocking. The price
// is read from `objectData_`, which is declared before `price_` and so is ready by then.
MobileShopTooltipBuilding::MobileShopTooltipBuilding(const Value& arguments)
    : objectData_(G::cnt->getData(Tables::BUILDINGS, arguments[0])), buyCallback_(callbackOf<>(arguments[1])),
      unlockCallback_(callbackOf<>(arguments[2])),
      price_(G::pcktUtil->getPacket(objectData_["id"].toText(), objectData_["cost"].toText())) {}

MobileShopTooltipBuilding::~MobileShopTooltipBuilding() = default;

void MobileShopTooltipBuilding::created() {
    MobilePopupWindow::created();
    center();
    // A virtual call made in the base's constructor would not reach the subclass, so the facts are
    // listed here. They must be complete before `arrange` looks at them.
    listFacts();
    arrange();
    addCloseHint(*this, boardTop + boardHeight + 6);

    listeners.onScreenTap(bind(this, &MobileShopTooltipBuilding::handleTap));
    listeners.onBackKey(bind(this, &MobileShopTooltipBuilding::handleClose));
}

void MobileShopTooltipBuilding::arrange() {
    const Rectangle page = getPage(*this);
    addStretched(*this, "board", {page.x, boardTop, page.width, boardHeight});
    const Rectangle inside{page.x + edge, boardTop + edge, page.width - 2 * edge, boardHeight - 2 * edge};
    const bool isWide = facts_.empty();

    // Of the 576 inside the board, the wide view leaves 224 below it for name, completion and buy
    // area. The split view leaves 90, which is for the buy area alone.
    const Rectangle view{inside.x, inside.y, isWide ? inside.width : 400, isWide ? 352.0 : 486};
    addLandscape(*this, view, {.variety = 1});
    // This is the share of the view left free on either side of the building. In the split layout
    // 0.06 of 400 is 24, so the picture is 352 wide.
    const double side = isWide ? 0.24 : 0.06;
    add(make<MapPicture>(Tables::BUILDINGS, objectData_,
                         Rectangle{view.x + view.width * side, view.y + view.height * 0.31, view.width * (1 - 2 * side),
                                   view.height * 0.63},
                         true));
    if (isWide) {
        // The space below the view is split into two columns: name and buy area on the left,
        // completion on the right.
        const double y = view.bottom() + gap, rest = inside.bottom() - y, column = (inside.width - gap) / 2;
        addName({inside.x, y, column, rest});
        addBuyArea({inside.x + column / 2, inside.bottom() - 38}, column);
        addCompletion({inside.right() - column, y, column, rest});
        return;
    }
    const double left = view.right() + 26;
    // The facts begin where the words end, so longer words leave them less height. With a name
    // alone they start 52 + 14 = 66 below the inner top and get 334.
    const double factsTop = addName({left, inside.y, inside.right() - left, 164}) + gap;
    addFacts({left, factsTop, inside.right() - left, inside.y + 400 - factsTop});
    // The facts end at 400. One gap further, at 414, this field begins, and its 162 reach exactly
    // to the inner bottom at 576.
    addCompletion({left, inside.y + 414, inside.right() - left, 162});
    addBuyArea({view.x + view.width / 2, inside.bottom() - 38}, view.width);
}

double MobileShopTooltipBuilding::addName(const Rectangle& area) {
    constexpr double nameHeight = 52, lineHeight = 27;
    addText("heading_large", {area.x, area.y - 4, area.width, 56}, G::cnt->getLockit(objectData_["name_text_id"]),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    std::vector<std::string> sentences;
    // A price with a label for house places adds a sentence about them, above the description or
    // introduction.
    if (!MobileBuildingShopSlot::houseSlotLabel(*price_).empty())
        sentences.push_back(G::cnt->getLockit(housePlaceText));
    // An introduction set by `listFacts` takes the place of the row's own description.
    if (const Value& description = objectData_["description_text_id"]; !introduction_ && !description.isMissing())
        sentences.push_back(G::cnt->getLockit(description));
    if (introduction_) sentences.push_back(G::cnt->getLockit(introduction_));  // to what lies below
    if (sentences.empty()) return area.y + nameHeight;
    const Ref<GUITextField> text =
        addText("ink_small", {area.x, area.y + nameHeight, area.width, area.height - nameHeight}, join(sentences, "\n"),
                {.hAlign = IText::LEFT});
    // The height comes from the lines really used, not from the area: three lines end 81 below the
    // top of the text.
    return text->y() + lineHeight * text->getNumLines();
}

// --- What it brings

void MobileShopTooltipBuilding::addFact(std::string_view heading, Goods goods) {
    // An empty list adds no field, so callers may pass whatever they found. If nothing else is
    // added either, `facts_` stays empty and the wide layout is used.
    if (!goods.empty()) facts_.push_back({.heading = std::string(heading), .goods = std::move(goods)});
}

void MobileShopTooltipBuilding::addFact(std::string_view heading, std::string_view text) {
    facts_.push_back({.heading = std::string(heading), .text = std::string(text)});
}

// An amount of zero or less gives an empty string, which `addGoods` takes as a picture standing
// alone.
MobileShopTooltipBuilding::Good MobileShopTooltipBuilding::resource(std::string_view id, int amount) {
    return {"resources/" + G::cnt->getData(Tables::RESOURCES, id)["img"].toText(),
            amount > 0 ? std::to_string(amount) : ""};
}

void MobileShopTooltipBuilding::addUpkeepAndRewards(std::string_view resourceId, int amount, const Value& rewards) {
    addFact(G::cnt->getLockit(upkeepText), Goods{resource(resourceId, amount)});

    // Rewards with neither a chance nor a frequency are sure, and the others depend on luck. Each
    // type is listed once per group, but a type that occurs in both groups is shown in both.
    Value fixed = Value::list();
    // Gold and energy are put in beforehand so that they lead the sure rewards. If the building
    // does not give them, the check with `hasCurrency` below leaves them out.
    std::vector<std::string> fixedTypes{"gold", "energy"}, chanceTypes;
    for (const Value& reward : rewards.items()) {
        const bool isFixed = reward["chance"].isMissing() && reward["frequency"].isMissing();
        if (isFixed) fixed.push(reward);
        std::vector<std::string>& types = isFixed ? fixedTypes : chanceTypes;
        if (std::ranges::find(types, reward["type"].text()) == types.end()) types.push_back(reward["type"].toText());
    }
    Goods sure, lucky;
    for (const std::string& type : fixedTypes)
        if (RewardUtil::hasCurrency(fixed, type))
            sure.push_back(resource(type, RewardUtil::getSelectedRewardAmount(type, fixed)));
    // No amount is passed for these, so only their pictures appear.
    for (const std::string& type : chanceTypes) lucky.push_back(resource(type));
    addFact(G::cnt->getLockit(rewardsText), std::move(sure));
    addFact(G::cnt->getLockit(chancesText), std::move(lucky));
}

// Side by side, and in two rows where they would be too narrow.
void MobileShopTooltipBuilding::addFacts(const Rectangle& area) {
    constexpr double leastWidth = 220;
    // Three facts need 660 to stay in one row; with 600 they take two. One or two facts stay in
    // one row however narrow it is.
    const int count = int(facts_.size()), rows = count > 2 && area.width < count * leastWidth ? 2 : 1;
    const double rowHeight = (area.height - gap * (rows - 1)) / rows;
    for (int row = 0, next = 0; row < rows; ++row) {
        // This shares out what is left over the rows that are left, rounding up. Five facts in two
        // rows give 6 / 2 = 3, then 2 / 1 = 2, and the shorter row gets wider fields. The list is
        // not empty here, since `arrange` has then already returned.
        const int inRow = (count - next + rows - row - 1) / (rows - row);
        const double width = (area.width - gap * (inRow - 1)) / inRow;
        for (int i = 0; i < inRow; ++i, ++next)
            placeFact(facts_[std::size_t(next)],
                      {area.x + (width + gap) * i, area.y + (rowHeight + gap) * row, width, rowHeight});
    }
}

void MobileShopTooltipBuilding::placeFact(const Fact& fact, const Rectangle& field) {
    addStretched(*this, "card", field);
    addText("ink_small", {field.x + 8, field.y + 8, field.width - 16, 30}, fact.heading,
            {.vAlign = IText::MIDDLE, .multiline = false});
    // The heading ends 38 below the field's top and the inset starts at 40, leaving 10 free below
    // it.
    const Rectangle inside{field.x + 10, field.y + 40, field.width - 20, field.height - 50};
    addStretched(*this, "inset", inside);
    // Goods win over a text. With neither, the inset stays empty, which `addCompletion` uses to
    // draw its own content there.
    if (fact.goods.empty())
        addText("ink", {inside.x + 6, inside.y, inside.width - 12, inside.height}, fact.text,
                {.vAlign = IText::MIDDLE, .multiline = false});
    else
        addGoods(fact.goods, inside);
}

// Each has the same room, and is in its middle together with the amount to the right of it. Many stand in two rows, if
// that leaves more room for each.
void MobileShopTooltipBuilding::addGoods(const Goods& goods, const Rectangle& area) {
    const std::size_t half = (goods.size() + 1) / 2;
    // One row gives each picture a width of area / count, two rows a height of half the area. Six
    // goods in 300 by 120 compare 60 with 50 and are split into three and three. An odd one goes
    // to the upper row. A half with more than three goods may be split again.
    if (goods.size() > 3 && area.height / 2 > area.width / double(goods.size())) {
        const Rectangle upper{area.x, area.y, area.width, area.height / 2};
        addGoods({goods.begin(), goods.begin() + std::ptrdiff_t(half)}, upper);
        return addGoods({goods.begin() + std::ptrdiff_t(half), goods.end()},
                        {area.x, upper.bottom(), area.width, area.height / 2});
    }
    const double pitch = area.width / double(goods.size());
    double middle = area.x + pitch / 2;
    for (const Good& good : goods) {
        // A picture with an amount gets less than half of the room, so that the text fits beside
        // it. With a pitch of 200 and enough height it is 92 wide, which leaves 100 for the text
        // after the gap.
        const double side = std::min({area.height - 12, pitch * (good.amount.empty() ? 0.9 : 0.46), largestGood});
        const Ref<GUIImage> picture =
            ResourceParts::addPicture(*this, good.picture, {middle, area.y + area.height / 2}, int(side));
        if (!good.amount.empty()) {
            const Ref<GUITextField> amount =
                addText("ink", {middle, area.y, pitch - side - amountGap, area.height}, good.amount,
                        {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
            // The text's width is known only once the field exists, so both are moved afterwards.
            // With a picture of 92 and a text of 32, 40 are added: the picture's centre moves 20
            // to the left and the text starts 34 right of the middle. The pair then reaches from
            // -66 to 66.
            const double added = amountGap + amount->getProperTextWidth();
            picture->setX(middle - added / 2);
            amount->setX(middle + (side - added) / 2 + amountGap);
        }
        middle += pitch;
    }
}

// --- What finishing it costs

void MobileShopTooltipBuilding::addCompletion(const Rectangle& area) {
    // The cost is empty, or a list that starts with "friend", or a list of pairs of resource id
    // and amount.
    const Value& cost = objectData_["completition_cost"];
    const std::string heading = G::cnt->getLockit(completionText);
    if (cost.size() == 0) {
        const double middle = area.x + area.width / 2;
        placeFact({.heading = heading}, area);
        // The tick is centred on the inset, not on the whole field: for a height of 162 the inset
        // spans 40 to 152, and its middle is 81 + 15 = 96.
        addImage("thick_green_ipad", {middle - 78, area.y + area.height / 2 + 15, 0.8});
        addText("condition_done", {middle - 48, area.y + 40, area.width / 2 + 30, area.height - 50},
                G::cnt->getLockit(nothingNeededText),
                {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    } else if (cost[0] == "friend") {
        // The first entry is the word "friend" itself and is not counted, so a list of four shows
        // "x3".
        placeFact({.heading = heading, .goods = {{"popups/default_friend_img", "x" + std::to_string(cost.size() - 1)}}},
                  area);
    } else {
        Goods goods;
        const Value merged = CostUtil::merged(cost);
        for (const Value& pair : merged.items()) goods.push_back(resource(pair[0].text(), pair[1].toInt()));
        placeFact({.heading = heading, .goods = goods}, area);
    }
}

// --- Buying

void MobileShopTooltipBuilding::addBuyArea(Point place, double width) {
    const std::string id = objectData_["id"].toText();
    BuyArea::Terms terms{.productId = id,
                         .price = price_,
                         .priceSuffix = MobileBuildingShopSlot::houseSlotLabel(*price_),
                         .limitReached = MobileBuildingShopSlot::isAtLimit(objectData_),
                         .buy = bind(this, &MobileShopTooltipBuilding::onBuy),
                         .unlock = bind(this, &MobileShopTooltipBuilding::onPremiumUnlock),
                         .starPlace = {width / 2 - 40, -44},
                         .width = width};
    // An object from `isLocked` counts as locked here, as it does in `refreshLock`.
    buyArea_ = add(make<BuyArea>(std::move(terms), G::unlockMgr->isLocked(objectData_).isObject()), place);
}

void MobileShopTooltipBuilding::handleTap(platform::TouchEvent& tap) {
    // A tap on the button is left to the button. Any other tap closes the window, on the board as
    // well as beside it.
    if (!buyArea_ || !buyArea_->hasButtonAt(tap.stageX, tap.stageY)) handleClose();
}

void MobileShopTooltipBuilding::onBuy() {
    // The windows are removed before the callback runs, so the shop is no longer open when the
    // purchase begins.
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->removePopup(PopupEnum::SHOP_POPUP);
    buyCallback_();
}

// The buy button comes only when the lock has really gone, which at the store takes a while.
void MobileShopTooltipBuilding::onPremiumUnlock() {
    // If the player cannot afford the unlock, the shop is closed as well. The callback runs in
    // either case.
    if (!buyArea_->unlockPacket()->canAfford()) G::popwMgr->removePopup(PopupEnum::SHOP_POPUP);
    unlockCallback_();
    // The first call notices a lock that went during the callback, the listener one that goes
    // later.
    refreshLock();
    listeners.on(G::unlockMgr->unlocksChanged, bind(this, &MobileShopTooltipBuilding::refreshLock));
}

void MobileShopTooltipBuilding::refreshLock() { buyArea_->setLocked(G::unlockMgr->isLocked(objectData_).isObject()); }

}  // namespace fern
