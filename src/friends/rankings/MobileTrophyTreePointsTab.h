#pragma once

#include "gui/controls/LabelledTab.h"

namespace fern {

// Where the player's points of this contest come from, by kind of enemy.
class MobileTrophyTreePointsTab : public LabelledTab {
public:
    explicit MobileTrophyTreePointsTab(const Rectangle& page);  // asks the server, whether it will be shown or not

    void show() override;
    void hide() override;
    void dispose() override;

private:
    void onStatistic(const Value& answer);
    void addKinds();
    double columnOf(int kind) const;
    void writeNumbers();
    int defeatsOf(std::string_view enemyId) const;

    const Rectangle page_;
    Value statistic_;  // [[enemy, defeats], ...]
    Ref<GUIContainer> numbers_;
};

}  // namespace fern
