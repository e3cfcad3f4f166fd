#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The picture of a quest or a chapter in a round frame, which takes the touches.
class QuestBadge : public GUIContainer {
public:
    explicit QuestBadge(std::string_view frameName);
    ~QuestBadge() override;

    const Ref<GUIImage> frame;

    void showPicture(std::string_view path);  // such as "quests/wheat"

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    std::optional<Rectangle> getBounds() const override;

private:
    const Ref<GUIContainer> holder_;
};

}  // namespace fern
