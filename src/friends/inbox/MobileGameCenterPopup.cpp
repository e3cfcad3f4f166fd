/*
 * Shows the inbox in two tabs, gifts and requests, as a scrolled list of cards. The lists are
 * taken from the social facade once, either at opening or when its first update arrives, and each
 * change of tab builds the cards anew from them. A card that is accepted or deleted signals back,
 * and its entry leaves the list on screen, the window's own list and the facade's. After each such
 * change the counters, the dragging, the mailbox and the empty notice are set again from what is
 * left.
 */
#include "friends/inbox/MobileGameCenterPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/inbox/InboxSlot.h"
#include "gui/controls/TabLabel.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Speech.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/MobileGUI.h"
#include "platform/base/Utf.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int closeText = 2005;  // all but its last character
constexpr int requestsText = 3400;
constexpr int giftsText = 3401;
constexpr int emptyText = 3396;

constexpr double tabWidth = 160, tabPitch = 168;
constexpr int visibleCards = 3;
// 196 + 14 = 210 from one card to the next.
constexpr double cardPitch = InboxSlot::height + 14;
constexpr const char* listNames[] = {"gifts", "requests"};  // by kind

void eraseEntry(Value entries, const Value& id) {
    // The value is passed as a copy, yet the caller's list shrinks: this relies on copies of a
    // `Value` sharing one list. A missing list is left alone.
    if (entries.isList()) std::erase_if(entries.edit(), [&](const Value& entry) { return entry["id"] == id; });
}

}  // namespace

Ref<MobilePopupWindow> MobileGameCenterPopup::create(const Value&) { return make<MobileGameCenterPopup>(); }

MobileGameCenterPopup::MobileGameCenterPopup() {
    center();
    addBackdrop(*this);
    addMailbox();
    // The list's origin is the middle of its first card, hence half a card, 98, below the top.
    list_ = add(make<GUIScrollView>(), {0, contentTop - 4 + InboxSlot::height / 2});
    list_->initialize({0, cardPitch}, visibleCards);
    drag_ = make<ListDrag>(list_);
    addBand(*this, "inbox_top", getScreenArea().y - 2, -282);  // under which the cards leave
    addBand(*this, "upper_bar_ipad", -326, tabFoot - 2);
    addTabCloseButton(*this);
    addBookmark(GIFTS, giftsText, -tabPitch / 2);
    addBookmark(REQUESTS, requestsText, tabPitch / 2);

    // From here on `showKind` may run. It touches both tabs, the list, the drag and the mailbox,
    // so all of them have to be made above.
    if (G::facebook->hasGameCenterData()) {
        init();
        return;
    }
    // Until the data comes, the window stands with empty tabs and the empty notice.
    showKind(REQUESTS);
    G::facebook->addContextListener(
        Facebook::INBOX_UPDATED, listeners.whileOpen(Callback<const Value&>(bind(this, &MobileGameCenterPopup::init))));
}

MobileGameCenterPopup::~MobileGameCenterPopup() = default;

void MobileGameCenterPopup::addBookmark(Kind kind, int titleText, double x) {
    Tab& tab = tabs_[kind];
    const Ref<GUIContainer> bookmark = addGroup({x, tabMiddle});
    const Rectangle area{-tabWidth / 2, -TabLabel::tabHeight / 2, tabWidth, TabLabel::tabHeight};
    addStretched(*bookmark, "bookmark_ipad", area)->addListener("touchTap", bind(this, [this, kind] {
                                                                    showKind(kind);
                                                                }));
    tab.activeImage = addStretched(*bookmark, "bookmark_active_ipad", area);
    // It lies over the bookmark that listens for taps, and would otherwise take them from it.
    tab.activeImage->setMouseEnabled(false);
    tab.label =
        bookmark->add(make<TabLabel>(kind == GIFTS ? "gift" : "inbox_letter", G::cnt->getLockit(titleText), tabWidth));
}

// Around its foot.
void MobileGameCenterPopup::addMailbox() {
    addBand(*this, "grass_big", 226, 426);
    mailbox_ = addGroup({0, 340});
    mailbox_->addImage("grass_shadow_ipad", {-34, -2, 0.5});
    mailbox_->addImage("grass_shadow_ipad", {66, -2, 0.5});
    mailbox_->addImage("inbox_mailbox", {-40, -72});
    mailbox_->addImage("squirrel_portrait_connection", {66, -52, 0.6});
}

void MobileGameCenterPopup::addEmptyPanel() {
    emptyPanel_ = addGroup();
    addSpeech(*emptyPanel_, {-300, -130, 600, 220}, 40);
    emptyPanel_->addText("ink", {-270, -120, 540, 110}, G::cnt->getLockit(emptyText), {.vAlign = IText::MIDDLE});
    const std::string close = G::cnt->getLockit(closeText);
    emptyPanel_->addButton("ok", "button_mobile_green_ipad", buttonPlace({-100, 4, 200, 68}),
                           utf16Slice(close, 0, utf16Length(close) - 1), bind(this, &MobilePopupWindow::handleClose));
}

void MobileGameCenterPopup::init() {
    // Only the first call fills the window. Later updates of the inbox do not replace the lists
    // while the player is working through them.
    if (std::exchange(isFilled_, true)) return;
    const Value inbox = G::facebook->getGameCenterData();
    for (const Kind kind : {GIFTS, REQUESTS}) tabs_[kind].entries = inbox[listNames[kind]];
    // Gifts come first if there are any; otherwise the requests open, even when they are empty
    // too.
    showKind(tabs_[GIFTS].entries.size() > 0 ? GIFTS : REQUESTS);
}

void MobileGameCenterPopup::showKind(Kind kind) {
    currentContentType_ = kind;
    for (const Kind each : {GIFTS, REQUESTS}) {
        tabs_[each].activeImage->setVisible(each == kind);
        tabs_[each].label->setOpen(each == kind);
    }
    // Before the new cards are added, since `updateCounters` goes by the number of children in the
    // list.
    list_->removeAllChildren(true);
    for (const Value& entry : tabs_[kind].entries.items()) {
        const auto card = make<InboxSlot>(entry, getPage(*this).width);
        card->closed.add(bind(this, &MobileGameCenterPopup::removeSlot));
        list_->addScrollableItem(card);
    }
    updateCounters();
}

// By its id and twice, because the facade may have other lists by now.
void MobileGameCenterPopup::removeSlot(InboxSlot& card) {
    // Holds the card until the end of this method: the list may have had the last reference, and
    // the card is still read and disposed of below.
    const Ref<InboxSlot> leaving = &card;
    list_->removeScrollableItem(leaving);
    // The cards on screen are all of the current kind, so the entry is in this tab's list.
    eraseEntry(tabs_[currentContentType_].entries, card.entry["id"]);
    eraseEntry(G::facebook->getGameCenterData()[listNames[currentContentType_]], card.entry["id"]);
    card.dispose();
    updateCounters();
}

void MobileGameCenterPopup::updateCounters() {
    for (const Tab& tab : tabs_) tab.label->setCount(std::int64_t(tab.entries.size()));
    const int count = list_->getChildrenAmount();
    // Three cards fit without scrolling, so dragging starts with the fourth.
    drag_->setEnabled(count > visibleCards);
    mailbox_->setScale(count < 2 ? 1.6 : 1);  // where there is room for it
    // None or one card leaves room for the large mailbox, two for the small one, and three cover
    // its place.
    mailbox_->setVisible(count < visibleCards);
    // Made when it is first needed, and after that only shown or hidden.
    if (count == 0 && !emptyPanel_) addEmptyPanel();
    if (emptyPanel_) emptyPanel_->setVisible(count == 0);
}

void MobileGameCenterPopup::remove() {
    // Entries may have been accepted or deleted here, so the count on the bottom panel is renewed
    // as the window goes.
    G::gui->bottomPanel->inventorySlider->updateRequestsCount(false);
    MobilePopupWindow::remove();
}

}  // namespace fern
