#pragma once

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace platform {
class Tween;
}

// What the bottom panel shows in one mode of the game. Its elements slide in and out, and no mode that has moved takes
// touches until all stand still. A mode is not scaled: its elements are, and their places are pixels of the screen.
class MobileMode : public GUIContainer {
public:
    enum Id { NORMAL_MODE, EDIT_MODE, PLANT_MODE, WAND_MODE, FRIEND_VISIT, FRIEND_MARKERS };

    ~MobileMode() override;

    inline static Id& nextMode = perGame(NORMAL_MODE);  // the mode that shows, or slides in
    Id getModeName() const { return id_; }
    static bool isAnyAnimating() { return animatingModes_ != 0; }

    void init();  // builds it, off the screen
    virtual void displayMode() = 0;
    virtual void deactivateMode() = 0;            // at every switch to another mode, whether this one shows or not
    bool expectsElementAt(Point onScreen) const;  // one comes there, or takes no touches yet
    virtual void updateTexts() {}  // it stays while the game's mode changes, and may have to say something else

protected:
    // How an element moves. Offsets are in the units of the panel.
    struct GUIAnimateParams {
        Point position;
        Point outOffset;
        bool showInTutorial = true;
        std::optional<Point> startOffset = {};  // where it waits before it first comes; else at `outOffset`
        std::optional<Id> alsoShownIn = {};
    };

    MobileMode(Id id, double scale);

    virtual void setupGraphics() = 0;
    virtual void showTexts();    // called when all elements have slid in
    virtual void deactivated();  // called when all elements have slid out

    void addContainerToAnimate(const Ref<GUIContainer>& container, const GUIAnimateParams& params);
    void animateIn();
    void animateOut(const Callback<>& onComplete = {});

    // From the lower corners of the screen, in the units of the panel.
    Point fromLeft(double across, double up) const { return {across * scale_, screen_.y - up * scale_}; }
    Point fromRight(double across, double up) const { return {screen_.x - across * scale_, screen_.y - up * scale_}; }

    const double scale_;
    const Point screen_;  // width and height in pixels

private:
    struct Element {
        Ref<GUIContainer> target;
        GUIAnimateParams params;
    };

    static bool takesPart(const GUIAnimateParams& params);
    void animateMode(bool comesIn, const Callback<>& onComplete);
    void comeToRest();
    void checkTouch();

    inline static unsigned& animatingModes_ = perGame(0U);  // one bit for each mode that moves
    const Id id_;
    std::vector<Element> elements_;
    Ref<platform::Tween> move_;  // runs as long as the slides of the elements
};

}  // namespace fern
