/*
 * Builds a popup of selectable cards, four to a line in a scrolling list, with one wide card above
 * them that selects all. show chooses the texts and picture by the kind of request, then adds the
 * list or a notice that there is nobody, then the buttons. A tap flips cards through toggle or
 * toggleAll, and both end in onSelectionChanged, which brings the wide card and the send button
 * into line with the count. The getters read the choice from the cards themselves, so there is no
 * second record of it to keep up to date.
 */
#include "friends/picker/MobileFriendPicker.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/picker/SingleFriendSlot.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "social/Facebook.h"
#include "social/news/RequestItemId.h"

namespace fern {

namespace {

constexpr int selectAllText = 4290;
constexpr int cancelText = 3903;
constexpr int sendText = 3729;
constexpr int inviteText = 3435;

struct Texts {
    int title, subtitle, nobody;
};
constexpr Texts itemTexts = {4288, 4289, 4298};
constexpr Texts buildingTexts = {4314, 4315, 4298};
constexpr Texts invitationTexts = {4299, 4300, 4297};

constexpr int cardsPerLine = 4;
constexpr double listWidth = 866, gap = 14;
// Three gaps lie between four cards: (866 - 42) / 4 gives a width of 206, and the lines follow
// each other at 314.
constexpr Point cardSize{(listWidth - 3 * gap) / 4, 300};
constexpr double linePitch = cardSize.y + gap;

// Its cards stay, and have content while it is shown.
class Line : public BaseSlot {
    // The cast holds because addList puts nothing but friend cards into a line; another kind of
    // child would break it.
    void build() override {
        for (const Ref<GUIContainer>& card : children()) refCast<BaseSlot>(card)->show();
    }
    void release() override {
        for (const Ref<GUIContainer>& card : children()) refCast<BaseSlot>(card)->hide();
    }
};

// Falls back to the id itself where the content names no picture.
std::string pictureName(std::string_view table, const std::string& id) {
    const Value img = G::cnt->getData(table, id, {"img"})["img"];
    return img.isSet() ? img.toText() : id;
}

}  // namespace

Ref<MobilePopupWindow> MobileFriendPicker::create(const Value&) { return make<MobileFriendPicker>(); }

MobileFriendPicker::MobileFriendPicker() : MobilePopupWindow({.fullscreen = false, .overTopPanel = true}) { center(); }

MobileFriendPicker::~MobileFriendPicker() = default;

void MobileFriendPicker::dispose() {
    // The callbacks and the drag are let go, but cards_ stays, so the getters can still tell the
    // choice after closing.
    onOk_ = onCancel_ = nullptr;
    drag_ = nullptr;
    MobilePopupWindow::dispose();
}

// --- The view

void MobileFriendPicker::show(const Value& users, std::string_view type, std::string_view itemId) {
    G::facebook->hideBlend();
    // Nothing has been built yet at this point, so a picker that is not alone goes without having
    // been shown.
    if (!asked_.isAlone()) return dispose();
    const RequestItemId asked = RequestItemId::read(itemId);
    // An id without a table is taken for a building, unless the type is INVITE, which is tested
    // first below.
    const bool isBuilding = asked.table == RequestItemId::NO_TABLE;
    const Texts& texts = type == INVITE ? invitationTexts : isBuilding ? buildingTexts : itemTexts;

    addStretched(*this, "wood_board_ipad", {-470, -320, 940, 664});
    if (type == INVITE)
        addHeader(texts.title, texts.subtitle, "popups/icon_friends", 0.8);
    else if (isBuilding)
        addHeader(texts.title, texts.subtitle, "thumbnails/" + pictureName(Tables::BUILDINGS, asked.item), 0.5);
    else
        addHeader(texts.title, texts.subtitle, "resources/" + pictureName(asked.table, asked.item), 0.606);
    users.size() > 0 ? addList(users) : addEmptyList(texts.nobody);
    addButtons();

    G::popwMgr->showPopup(this);
    // A logout answers with null, so neither onOk_ nor onCancel_ is handed on.
    listeners.on(G::facebook->onLoggedOutSignal, bind(this, [this] { answer(nullptr); }));
}

void MobileFriendPicker::addHeader(int titleText, int subtitleText, const std::string& picture, double pictureScale) {
    addTitlePlate(*this, -310, G::cnt->getLockit(titleText));
    constexpr double pictureWidth = 72, gap = 16, widest = 700;
    const auto question = addText("ink", {0, -254, widest, 56}, G::cnt->getLockit(subtitleText),
                                  {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // Picture, gap and text are centred as one, which is why the text has to exist and be measured
    // first. For a text 300 wide the row is 388, so left is -194, the picture's centre is -158 and
    // the text begins at -106.
    const double left = -(pictureWidth + gap + question->getProperTextWidth()) / 2;
    GUIAssets::drawImage(*add(make<GUIImage>(), {left + pictureWidth / 2, -226, pictureScale}), picture, true);
    question->setX(left + pictureWidth + gap);
}

void MobileFriendPicker::addList(const Value& users) {
    // Their number tells that the list may go on below.
    const std::string everyone = G::cnt->getLockit(selectAllText) + " (" + std::to_string(users.size()) + ")";
    selectAll_ = add(make<SingleFriendSlot>(Value{{"name", everyone}}, Point{listWidth, 76}), {0, -146});
    selectAll_->tapped.add(bind(this, &MobileFriendPicker::toggleAll));
    selectAll_->show();

    // The origin is the centre of the first card, so x is (206 - 866) / 2 = -330.
    const auto list = add(make<GUIScrollView>(), {(cardSize.x - listWidth) / 2, -94 + cardSize.y / 2});
    list->initialize({0, linePitch}, 1);
    list->fadeOutsideView();
    std::vector<Ref<Line>> lines;
    // With two users the indent is 1, so they stand at 220 and 440 from the first column, which is
    // 110 to each side of the middle.
    const double indent = std::max(cardsPerLine - int(users.size()), 0) / 2.0;  // a few stand in the middle
    for (const Value& user : users.items()) {
        const std::size_t index = cards_.size(), column = index % cardsPerLine;
        const auto card = cards_.emplace_back(make<SingleFriendSlot>(user, cardSize));
        // The index stays valid because cards_ keeps the order of the users and nothing is removed
        // from it.
        card->tapped.add(bind(this, &MobileFriendPicker::toggle, index));
        if (column == 0) lines.push_back(make<Line>());
        lines.back()->add(card, {(indent + double(column)) * (cardSize.x + gap), 0});
    }
    for (const Ref<Line>& line : lines) list->addScrollableItem(line);
    drag_ = make<ListDrag>(list);
}

void MobileFriendPicker::addEmptyList(int text) {
    addText("information", {-340, -130, 680, 140}, G::cnt->getLockit(text), {.vAlign = IText::MIDDLE});
    addButton("invite", "button_mobile_blue_ipad", {0, 80, 1.1, 0.9}, G::cnt->getLockit(inviteText),
              bind(this, [this] { answer(bind(G::facebook, &Facebook::invite)); }));
}

void MobileFriendPicker::addButtons() {
    addButton("cancel", "button_mobile_red_ipad", buttonPlace({-listWidth / 2, 232, 270, 72}),
              G::cnt->getLockit(cancelText), bind(this, [this] { answer(onCancel_); }), {.closesCurrentPopup = true});
    sendButton_ = addButton("ok", "button_mobile_green_ipad", buttonPlace({listWidth / 2 - 270, 232, 270, 72}),
                            G::cnt->getLockit(sendText), bind(this, [this] { answer(onOk_); }));
    // Nobody is selected yet; onSelectionChanged enables it with the first tick.
    sendButton_->disable();
}

// --- The selection

void MobileFriendPicker::toggle(std::size_t index) {
    cards_[index]->setSelected(!cards_[index]->isSelected());
    onSelectionChanged();
}

void MobileFriendPicker::toggleAll() {
    // selectAll_ keeps its state until onSelectionChanged, so the whole loop sees one value. With
    // 3 of 5 selected a tap selects all 5, and the next tap clears them.
    for (const Ref<SingleFriendSlot>& card : cards_) card->setSelected(!selectAll_->isSelected());
    onSelectionChanged();
}

// Runs after a tap on a card, so selectAll_ exists here although a picker without users has none.
void MobileFriendPicker::onSelectionChanged() {
    const std::size_t count = getSelectedAllIds().size();
    selectAll_->setSelected(count == cards_.size());
    sendButton_->setEnabled(count > 0);
}

// Joins the ids with commas, as in "12,34", and gives an empty string when no social friend is
// selected.
std::string MobileFriendPicker::getSelectedFBIds() const {
    std::string ids;
    for (const Ref<SingleFriendSlot>& card : cards_)
        if (card->isSelected() && card->isSocialFriend) ids += (ids.empty() ? "" : ",") + card->uid;
    return ids;
}

std::vector<std::string> MobileFriendPicker::getSelectedNonFBIds() const {
    std::vector<std::string> ids;
    for (const Ref<SingleFriendSlot>& card : cards_)
        if (card->isSelected() && !card->isSocialFriend) ids.push_back(card->uid);
    return ids;
}

std::vector<std::string> MobileFriendPicker::getSelectedAllIds() const {
    std::vector<std::string> ids;
    for (const Ref<SingleFriendSlot>& card : cards_)
        if (card->isSelected()) ids.push_back(card->uid);
    return ids;
}

}  // namespace fern
