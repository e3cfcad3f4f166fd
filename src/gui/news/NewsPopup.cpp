/*
 * Shows boards in a grid with one slot a page and acts on their buttons. The constructor makes a
 * NewsSlot for each id and keeps it in newsSlots_, so that its tick can be read at the end. A
 * board's button leads to followLink, which closes the window and may open the shop; remove sends
 * the ticked ids to the server.
 */
#include "gui/news/NewsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIGridContainer.h"
#include "gui/news/NewsSlot.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIXButton.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "shop/MobileShopPopup.h"

namespace fern {

Ref<MobilePopupWindow> NewsPopup::create(const Value& arguments) {
    return make<NewsPopup>(arguments[0].toText(), arguments[1]);
}

NewsPopup::NewsPopup(std::string type, const Value& slotsToShow)
    : MobilePopupWindow({.fullscreen = false, .statisticPrefix = ""}), type_(std::move(type)) {
    addBoards(slotsToShow);
    // A HELP window with boards gets no cross, as a board's own button closes it. Without boards
    // there is no such button, so the cross is added.
    if (type_ != HELP || newsSlots_.empty())
        add(make<GUIXButton>("mobile", bind(this, &NewsPopup::handleClose)), {294, -216});
    center();
}

NewsPopup::~NewsPopup() = default;

void NewsPopup::addBoards(const Value& ids) {
    const auto grid = add(make<GUIGridContainer>(1, 1, 0, 0));
    for (const Value& id : ids.items()) {
        const auto slot = make<NewsSlot>(G::cnt->getData(Tables::NEWS, id));
        slot->buttonPressed.add(bind(this, &NewsPopup::followLink, slot->data["link_destination"]));
        grid->addSlot(slot);
        newsSlots_.push_back(slot);
    }
    const Ref<GUIImage> previous = addImage("swipe_arrow_left_ipad", {-360, 20});
    const Ref<GUIImage> next = addImage("swipe_arrow_right_ipad", {360, 20});
    previous->containerId = "previous";
    next->containerId = "next";
    grid->setSideButtons(previous, next);
    grid->gotoPage(0);
}

// Whatever else a board names closes the window too: some windows have no other way out.
void NewsPopup::followLink(const Value& destination) {
    if (!hasAttention()) return;
    if (destination[0] != "shop") return G::popwMgr->removeCurrentPopup();
    // The destination is a list: its kind, then, for the shop, the two texts by which locate finds
    // the tab and the position.
    const auto shelf = MobileShopPopup::locate(destination[1].text(), destination[2].toText());
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::SHOP_POPUP, {"news_popup", shelf.tab, shelf.position});
}

void NewsPopup::remove() {
    // A second call must not send the ticks again, so they are reported only while the window is
    // not yet removed.
    if (!isRemoved()) reportTickedBoards();
    MobilePopupWindow::remove();
}

void NewsPopup::reportTickedBoards() const {
    Value ids = Value::list();
    for (const auto& slot : newsSlots_)
        if (slot->visibilityToggle()) ids.push(slot->data["id"]);
    if (ids.size() > 0) G::c2s->dontShowThisBoardsAgain(ids, type_);
}

}  // namespace fern
