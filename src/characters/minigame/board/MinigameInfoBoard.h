#pragma once

#include "gui/controls/MobileTab.h"
#include "platform/run/Tween.h"

namespace fern {

namespace minigame {
class RankComponent;
class RankLevelComponent;
}  // namespace minigame

// The board over the minigame's scene: the player's rank before the first round, the result after each. It only shows.
class MinigameInfoBoard : public MobileTab {
public:
    struct Result {
        bool success;
        int level;   // the steps of the win that were reached
        int points;  // before the round
        int earned;  // negative for a loss
    };

    void showStartBoard(int points);
    void showFinishBoard(const Result& result, const Callback<>& quit, const Callback<>& restart);  // which may be none
    void hide() override;

private:
    void addBoard();
    void addExample(const Rectangle& view, std::string_view figure, std::string_view mark);
    void addCard(const Rectangle& area, int titleText);
    Ref<GUITextField> addLabel(double y, int text);
    Ref<minigame::RankComponent> addRankLine(double y, int points, int earned);
    void addButtons(bool success, const Callback<>& quit, const Callback<>& restart);

    Ref<platform::Tween> beginning_;  // the pause before the finish animation
};

}  // namespace fern
