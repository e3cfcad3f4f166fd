#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class CommonCollectionSlot;
class GUISwipedGridContainer;
class GUIXButton;
class MenhirCollectionSlot;
class MobileStonehengeSlot;
class Stonehenge;

// The window of the stone circle: draws on the left; on the right its menhirs, and the collections that draws fill.
// From a draw until its reward has arrived the player can neither close it nor buy anything.
class MobileGachaPopup : public MobilePopupWindow {
public:
    struct Menhir {
        std::string_view img;
        int name;  // a text id
    };
    static constexpr Menhir menhirMap[] = {
        {"resources/runestone_reward_1.png", 6243}, {"resources/runestone_reward_2.png", 6244},
        {"resources/runestone_reward_3.png", 6245}, {"resources/runestone_reward_4.png", 6246},
        {"resources/runestone_reward_5.png", 6247},
    };

    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileGachaPopup(const Ref<Stonehenge>& circle);
    ~MobileGachaPopup() override;

    // --- For the panel, in this order

    bool draw();
    std::optional<Point> collectReward();  // turns to the reward's page; the place of its card, if it has one
    void applyRewards();

    void handleClose() override;
    void remove() override;
    void destroy() override;

private:
    void addGrid();
    void onRewardReceived(const Value& reward);
    void setDrawing(bool drawing);

    const Ref<Stonehenge> circle_;
    Point pageMiddle_;  // of the right half
    double pageWidth_ = 0;
    Ref<GUISwipedGridContainer> grid_;
    Ref<MenhirCollectionSlot> menhirPage_;
    std::vector<Ref<CommonCollectionSlot>> collectionPages_;
    Ref<MobileStonehengeSlot> panel_;
    Ref<GUIXButton> closeButton_;
    bool isDrawing_ = false;
    Value lastReward_;  // of the present draw, once the server has told it
};

}  // namespace fern
