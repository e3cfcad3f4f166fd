#pragma once

#include <map>

#include "gui/widgets/GUIContainer.h"

namespace fern {

class MobileBasicElementHud;
class MobileProgressBoard;
class MobileResourceElementHud;

// The bar of counters across the top of the screen. It is empty until the first village stands.
class MobileTopPanel : public GUIContainer {
public:
    MobileTopPanel();
    ~MobileTopPanel() override;

    // By what they count: "gold", "premium", "food", "energy", "happiness_proper", "xp".
    std::map<std::string, Ref<MobileBasicElementHud>, std::less<>> topPanelElements;
    // They hang behind the bar, among the children of the root.
    Ref<MobileProgressBoard> happinessProgress, xpProgress;

    void initHud();
    void reinitAfterReload();

    // --- Counters

    void updateElement(std::string_view name);  // does nothing for a name without a counter
    void updateEnergyBar() { updateElement("energy"); }
    void updateXpBar() { updateElement("xp"); }
    void activateFriendVisitMode();
    void deactivateFriendVisitMode();
    void setPacketPurchasePosibility(bool allowed);

    // --- Where things fly to and from, on the screen

    std::optional<Rectangle> getElementBounds(std::string_view name) const;
    Point getElementCorner(std::string_view name) const;
    Point getGoldCoords() const;
    Point getHouseCoords() const;

    // --- Boards

    void updateXpProgress();  // brings down the board of experience
    void showHappinessProgress();
    void raiseBoards();

private:
    void addCounters();
    void updatePanel(const std::string& name);
    void updateAll();
    void lowerHappinessBoard();
    void getMore(const std::string& resource);

    std::vector<Ref<MobileResourceElementHud>> resourceCounters_;
};

}  // namespace fern
