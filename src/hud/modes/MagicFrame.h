#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace platform {
class Timeline;
}

// The dusk, the drifting clouds and the twinkling stars around the screen in the mode of the wand.
class MagicFrame : public GUIContainer {
public:
    MagicFrame(Point screen, double scale);
    ~MagicFrame() override;

    void slideIn();
    void slideOut(const Callback<>& onComplete);  // not called when the frame comes back before it has left

private:
    struct Side;
    struct Border {
        Ref<GUIContainer> clouds;
        Point home, hidden;
    };
    struct DriftingCloud {
        Ref<GUIImage> image;
        int direction;
    };

    void addVignette(Point screen, double scale);
    void addBorder(const Side& side, double scale);
    void drift();
    void planDrift();
    void twinkle();

    Ref<GUIContainer> vignette_;
    std::vector<Border> borders_;
    std::vector<DriftingCloud> clouds_;
    std::vector<Ref<GUIImage>> stars_;
    Ref<platform::Timeline> drift_, twinkle_;
    bool isAnimating_ = false;  // a cycle under way always ends
};

}  // namespace fern
