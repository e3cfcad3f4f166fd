#pragma once

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

struct FloatingTextOptions {
    Value parameters = {};             // a list
    std::string_view icon = {};        // a picture of the folder "resources/" behind the text
    Ref<lumencore::Node> parent = {};  // it stands on the map without one
};

// A text that rises from a point, fades, and is gone after three seconds. Its tweens hold it.
class GUIFloatingText : public GUIContainer {
public:
    // On the map it takes the place of the last one, if that stands here: each further tap gets the same answer.
    static void show(std::string_view text, Point position, const FloatingTextOptions& options = {});

    // The parameters are a list, or nothing. The icon is a picture of the folder "resources/". Without a parent it
    // stands on the map.
    GUIFloatingText(std::string_view text, const Value& parameters, std::string_view style, Point position,
                    std::string_view icon = {}, const Ref<lumencore::Node>& parent = {});

    static constexpr int getTextWidth() { return 300; }
    void dispose() override;

private:
    inline static WeakRef<GUIFloatingText>& lastOnMap_ = perGame(WeakRef<GUIFloatingText>());

    const Point start_;
};

}  // namespace fern
