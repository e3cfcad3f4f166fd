#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class CardShelf;
class MobileStashTab;

// What the player keeps: a tab for each kind of thing, and a shelf with its cards.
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
    void addTabs(std::string_view startingCategory);
    void onTabTapped(const std::string& category);
    Ref<MobileStashTab> tabOf(std::string_view category) const;
    void setActiveCategory(const Ref<MobileStashTab>& tab, std::string_view startingItem);

    void showCards(std::string_view startingItem);
    void refresh();
    void updateEmptyPanel();
    void openShop();

    const Ref<CardShelf> shelf_;
    std::vector<std::string> shownIds_;
    std::vector<Ref<MobileStashTab>> tabs_;
    Ref<MobileStashTab> activeTab_;
    Ref<GUIContainer> emptyPanel_;
};

}  // namespace fern
