/*
 * Declares a popup that sorts its entries into two tabs, gifts and requests. Each tab keeps its
 * own entries, image and label, while the scroll list, the mailbox and the empty panel exist once
 * for both. currentContentType_ names the chosen tab and starts at REQUESTS.
 */
#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class GUIScrollView;
class InboxSlot;
class ListDrag;
class TabLabel;

// The inbox: gifts and requests of other players, as they were when it was filled.
class MobileGameCenterPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileGameCenterPopup();
    ~MobileGameCenterPopup() override;

    void remove() override;

private:
    enum Kind { GIFTS, REQUESTS };
    struct Tab {
        Value entries;
        Ref<GUIImage> activeImage;
        Ref<TabLabel> label;
    };

    void addBookmark(Kind kind, int titleText, double x);
    void addMailbox();
    void addEmptyPanel();
    void init();
    void showKind(Kind kind);
    void removeSlot(InboxSlot& card);
    void updateCounters();

    // One tab for each value of Kind, so a further kind needs a larger array.
    std::array<Tab, 2> tabs_;
    Kind currentContentType_ = REQUESTS;
    bool isFilled_ = false;
    Ref<GUIScrollView> list_;
    Ref<ListDrag> drag_;
    Ref<GUIContainer> mailbox_;
    Ref<GUIContainer> emptyPanel_;
};

}  // namespace fern
