/*
 * Stacks two backgrounds in one area, shows one of them at a time and opens or closes the label to
 * match. A change of selection first updates these, then tells the event bus the tab's id and
 * popup.
 */
#include "shop/tabs/Bookmark.h"

#include "core/content/Content.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "gui/controls/TabLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr int namelessText = 2;

std::string labelOf(std::string_view labelsTable, std::string_view id) {
    // An id without a row in the table gets the text `namelessText`.
    const Value row = ArrayUtil::find(G::cnt->getTable(labelsTable), "id", id);
    return G::cnt->getLockit(row.isObject() ? row["name_text_id"] : Value(namelessText));
}

}  // namespace

Bookmark::Bookmark(std::string_view id, const Look& look) : popup_(look.popup) {
    containerId = id;
    const Rectangle area{-look.width / 2, -TabLabel::tabHeight / 2, look.width, TabLabel::tabHeight};
    unselectedBookmark_ = addStretched(*this, look.unselected, area);
    selectedBookmark_ = addStretched(*this, look.selected, area);
    label_ = add(make<TabLabel>(look.icon, labelOf(look.labelsTable, id), look.width));
    // This sets the first look without `unselectTab`, so that building a tab sends no event.
    showSelected(false);
}

Bookmark::~Bookmark() = default;

void Bookmark::selectTab() {
    showSelected(true);
    G::eventBus->dispatchEvent(make<TabSelectedEvent>(id(), popup_));
}

void Bookmark::unselectTab() {
    showSelected(false);
    G::eventBus->dispatchEvent(make<TabUnselectedEvent>(id(), popup_));
}

void Bookmark::showSelected(bool selected) {
    selectedBookmark_->setVisible(selected);
    unselectedBookmark_->setVisible(!selected);
    label_->setOpen(selected);
}

void Bookmark::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    // Listeners sit on the unselected background, which is hidden while the tab is selected. They
    // must be removed from that same image.
    unselectedBookmark_->addListener(type, listener);
}

void Bookmark::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    unselectedBookmark_->removeListener(type, listener);
}

}  // namespace fern
