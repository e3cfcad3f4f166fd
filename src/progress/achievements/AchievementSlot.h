#pragma once

#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// The card of one group of achievements: a star for each, and how the first unclaimed one stands.
class AchievementSlot : public GUIContainer, public IScrollableItem {
public:
    static constexpr double height = 146;

    AchievementSlot(Value group, double width) : group_(std::move(group)), width_(width) {}

    void show() override;
    void hide() override;

private:
    void rebuild();
    void build();
    void addStars(std::size_t lit);
    void addProgress(int done, int total);
    void addRewards(const std::string& id);
    void showCloud(std::size_t star);
    void claim(const std::string& id);
    void onProgressed(const std::string& id, const std::string& group);
    TextOptions describing(const Value& id) const;

    Rectangle barArea() const;
    double starsMiddle() const;
    Point placeOfStar(std::size_t index) const;

    const Value group_;
    const double width_;
    Ref<GUIContainer> cloud_;
};

}  // namespace fern
