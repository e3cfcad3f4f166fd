#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class GUIScrollView;
class ListDrag;
class MobileResourceStashSlot;
class MobileStashSlot;
class MobileStashTab;
class ScrollBar;

// What the player keeps: a tab for each kind of thing, and its cards in a row that is dragged sideways.
class MobileStashPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    // A category is an inventory table; an unknown one is that of the plants. The item is scrolled into view.
    MobileStashPopup(std::string_view startingCategory, std::string_view startingItem);
    ~MobileStashPopup() override;

    const std::string& activeCategory() const;
    void switchTab(std::string_view category);
    void handleClose() override;

private:
    class ColumnResourceSlot;

    void addTabs(std::string_view startingCategory);
    void addList();
    void onTabTapped(const std::string& category);
    Ref<MobileStashTab> tabOf(std::string_view category) const;
    void setActiveCategory(const Ref<MobileStashTab>& tab, std::string_view startingItem);

    // --- Filling the list. These two give the position of the starting item, or -1.

    int addObjectCards(std::string_view startingItem);
    int addResourceCards(std::string_view startingItem);
    void setPitch(int pitch);
    void onListChanged();
    void showEmptyPanel(bool isShown);
    void openShop();

    void onSlotSold(const Ref<MobileStashSlot>& card);
    void onResourceSoldOut(const Ref<MobileResourceStashSlot>& card);

    std::vector<Ref<MobileStashTab>> tabs_;
    Ref<MobileStashTab> activeTab_;
    Ref<GUIScrollView> list_;
    Ref<ScrollBar> scrollBar_;
    Ref<ListDrag> drag_;
    Ref<GUIContainer> emptyPanel_;
    std::vector<Ref<ColumnResourceSlot>> columns_;
};

}  // namespace fern
