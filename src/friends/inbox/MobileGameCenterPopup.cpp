#include "friends/inbox/MobileGameCenterPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/inbox/InboxSlot.h"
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

constexpr int visibleCards = 3;
constexpr double cardPitch = InboxSlot::height + 14;
constexpr const char* listNames[] = {"gifts", "requests"};  // by kind

void eraseEntry(Value entries, const Value& id) {
    if (entries.isList()) std::erase_if(entries.edit(), [&](const Value& entry) { return entry["id"] == id; });
}

}  // namespace

Ref<MobilePopupWindow> MobileGameCenterPopup::create(const Value&) { return make<MobileGameCenterPopup>(); }

MobileGameCenterPopup::MobileGameCenterPopup() {
    center();
    addBackdrop(*this);
    addBand(*this, "grass_big", 226, 426);
    addImage("inbox_mailbox", {-40, 276});
    addImage("squirrel_portrait_connection", {66, 290, 0.6});
    list_ = add(make<GUIScrollView>(), {0, contentTop - 4 + InboxSlot::height / 2});
    list_->initialize({0, cardPitch}, visibleCards);
    drag_ = make<ListDrag>(list_);
    addBand(*this, "inbox_top", getScreenArea().y - 2, -282);  // under which the cards leave
    addBand(*this, "upper_bar_ipad", -322, -242);
    addCloseButton(*this);
    addBookmark(GIFTS, giftsText, -130);
    addBookmark(REQUESTS, requestsText, 130);

    if (G::facebook->hasGameCenterData()) {
        init();
        return;
    }
    showKind(REQUESTS);
    G::facebook->addContextListener(
        Facebook::INBOX_UPDATED, listeners.whileOpen(Callback<const Value&>(bind(this, &MobileGameCenterPopup::init))));
}

MobileGameCenterPopup::~MobileGameCenterPopup() = default;

void MobileGameCenterPopup::addBookmark(Kind kind, int titleText, double x) {
    Tab& tab = tabs_[kind];
    const Ref<GUIContainer> bookmark = addGroup({x, -276});
    bookmark->addImage("inbox_bookmark")->addListener("touchTap", bind(this, [this, kind] { showKind(kind); }));
    tab.activeImage = bookmark->addImage("inbox_bookmark_active");
    tab.activeImage->setMouseEnabled(false);
    const Ref<GUIImage> icon = bookmark->addImage(kind == GIFTS ? "gift" : "inbox_letter", {-76, 0});
    icon->setMaxSize(46, 46);
    icon->setMouseEnabled(false);
    bookmark->addText("option_title", {-48, -22, 156, 44}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    tab.badge = bookmark->addGroup({106, -22});
    tab.badge->addImage("count_notify");
    tab.number = tab.badge->addText("notify_no", {-17, -14, 34, 28}, {}, {.vAlign = IText::MIDDLE});
}

void MobileGameCenterPopup::addEmptyPanel() {
    emptyPanel_ = addGroup();
    addSpeech(*emptyPanel_, {-300, -130, 600, 220}, 40);
    emptyPanel_->addText("ink", {-270, -120, 540, 110}, G::cnt->getLockit(emptyText), {.vAlign = IText::MIDDLE});
    const std::string close = toUpper(G::cnt->getLockit(closeText));
    emptyPanel_->addButton("ok", "button_mobile_green_ipad", buttonPlace({-100, 4, 200, 68}),
                           utf16Slice(close, 0, utf16Length(close) - 1), bind(this, &MobilePopupWindow::handleClose));
}

void MobileGameCenterPopup::init() {
    if (std::exchange(isFilled_, true)) return;
    const Value inbox = G::facebook->getGameCenterData();
    for (const Kind kind : {GIFTS, REQUESTS}) tabs_[kind].entries = inbox[listNames[kind]];
    showKind(tabs_[GIFTS].entries.size() > 0 ? GIFTS : REQUESTS);
}

void MobileGameCenterPopup::showKind(Kind kind) {
    currentContentType_ = kind;
    for (const Kind each : {GIFTS, REQUESTS}) tabs_[each].activeImage->setVisible(each == kind);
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
    const Ref<InboxSlot> leaving = &card;
    list_->removeScrollableItem(leaving);
    eraseEntry(tabs_[currentContentType_].entries, card.entry["id"]);
    eraseEntry(G::facebook->getGameCenterData()[listNames[currentContentType_]], card.entry["id"]);
    card.dispose();
    updateCounters();
}

void MobileGameCenterPopup::updateCounters() {
    for (const Tab& tab : tabs_) {
        tab.badge->setVisible(tab.entries.size() > 0);
        tab.number->setText(std::to_string(tab.entries.size()));
    }
    const int count = list_->getChildrenAmount();
    drag_->setEnabled(count > visibleCards);
    if (count == 0 && !emptyPanel_) addEmptyPanel();
    if (emptyPanel_) emptyPanel_->setVisible(count == 0);
}

void MobileGameCenterPopup::remove() {
    G::gui->bottomPanel->inventorySlider->updateRequestsCount(false);
    MobilePopupWindow::remove();
}

}  // namespace fern
