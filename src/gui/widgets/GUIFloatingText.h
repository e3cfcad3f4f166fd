#pragma once

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

struct FloatingTextOptions {
    TextParameters parameters = {};
    std::string_view icon = {};        // a picture of the folder "resources/" behind the text
    Ref<lumencore::Node> parent = {};  // it stands on the map without one
};

// A text that rises from a point, fades, and is gone after three seconds. Its tweens hold it.
class GUIFloatingText : public GUIContainer {
public:
    static constexpr int lineHeight = 28;
    static constexpr int riseHeight = 72;

    // On the map it takes the place of the last one, if that stands here: each further tap gets the same answer.
    static void show(std::string_view text, Point position, const FloatingTextOptions& options = {});
    static WeakRef<GUIFloatingText> lastOnMap() { return lastOnMap_; }
    // Lets any widget that shows texts rise, fade and go like one of these, so many seconds later.
    static void rise(const Ref<GUIContainer>& widget, double wait = 0);

    GUIFloatingText(std::string_view text, Point position, const FloatingTextOptions& options);

    void dispose() override;

private:
    inline static WeakRef<GUIFloatingText>& lastOnMap_ = perGame(WeakRef<GUIFloatingText>());

    const Point start_;
};

}  // namespace fern
