#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class CardShelf;
class MobileShopTab;

// The shop: a row of tabs, and beneath it a shelf with the cards of one. Tabs are named by their shop table.
class MobileShopPopup : public MobilePopupWindow {
public:
    static constexpr std::string_view LAST_ONE = "last_one";  // as tab: where the player left the shop

    struct Shelf {
        std::string tab;
        int position;  // of the card; -1: the start of the shelf
    };

    // --- Where things are sold

    // For every opener: in the preferred tab, else in the tab that lists the id, else at the start of the preferred.
    static Shelf locate(std::string_view preferredTab, std::string_view id);
    // Among the shown rows; a hidden one counts as the shown one before it. -1 for a stranger.
    static int getShopPosition(std::string_view tab, std::string_view id);
    static std::string getBuildingShopTab(std::string_view id);
    static std::string getShopTable(std::string_view itemTable, std::string_view id = {});
    static Value getShopRow(std::string_view tab, std::string_view id);  // or nothing

    // --- The window

    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileShopPopup(std::string_view startingCategory, int itemNr, const Callback<>& windowClosedListener);
    ~MobileShopPopup() override;

    Signal<> windowClosed;  // by the player, not by a purchase

    const std::string& activeCategory() const { return activeCategory_; }
    void switchTab(std::string_view category, std::string_view id = {});
    void moveToSlot(std::string_view id);

    void handleClose() override;
    void remove() override;

private:
    void setupTabs();
    void onTabTapped(std::string_view category);
    Ref<MobileShopTab> findTab(std::string_view category) const;
    void setActiveCategory(const Shelf& shelf);
    void showContent(int position);
    void pointAt(int position);

    inline static std::string& lastCategory_ = perGame<std::string>();
    inline static int& lastSelectedSlot_ = perGame(0);

    std::vector<Ref<MobileShopTab>> tabs_;
    std::string activeCategory_;
    const Ref<CardShelf> cardShelf_;
};

}  // namespace fern
