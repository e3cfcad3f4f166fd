#pragma once

#include <optional>
#include <string>
#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class TouchEvent;
}
class GUIContainer;
class MobileTutorialTip;
class TutorialArrow;

// One row of the tutorial. While it runs, the HUD and the land take no taps; it may show a tip, arrows at its targets,
// and a spotlight, at once or after so many presses beside them.
//
// Only the tutorial holds the running step, and lets go when it is released. So whatever a kind has bound to itself
// ends then, and none unregisters anything.
class TutorialStep : public Object {
public:
    static constexpr lumencore::EventType HIDDEN = "hidden";  // on a widget's `node`, once a step has hidden it

    explicit TutorialStep(const Value& row);
    ~TutorialStep() override;

    Ref<TutorialStep> append(const Ref<TutorialStep>& step) { return next_ = step; }
    void beginStep();

    std::string getId() const { return stepContent_["id"].toText(); }
    std::string_view getStepType() const { return stepContent_["step_type"].text(); }
    static Value specificOf(const Value& row);  // its arguments; throws when it has none

protected:
    using Nodes = std::vector<Ref<lumencore::Node>>;

    virtual void onStart() = 0;
    void onCompleted();             // and the next one begins; nothing for a step that does not run
    virtual void onCompleting() {}  // called just before the next step begins
    virtual void onReleased() {}    // after completing, or for a reload: takes its things off the screen
    void letWork();                 // nothing is left to tap: gives the view back, and something to read meanwhile

    Value getSpecific() const { return specificOf(stepContent_); }
    std::string_view getNextStepType() const { return next_ ? next_->getStepType() : ""; }

    // --- Arrows

    const Value& arrowOptions() const { return stepContent_["arrow_options"]; }
    void showArrows(const Nodes& nodes, double arrowScaleFactor = 1);

    // --- The spotlight

    // On the screen, or for "tiles" rows across and columns down. While there is none it is asked every frame.
    virtual std::optional<Rectangle> getBlendRect();
    virtual bool isMisclick(Point) { return true; }
    virtual void onBlendUpdated() {}
    virtual bool blendBlockTap() const { return true; }
    virtual double getBlendRadiusFactor() const { return 1; }
    bool showsBlendAtOnce() const;

    // --- For kinds that point at widgets

    Ref<GUIContainer> findElement(std::string_view id, const GUIContainer& root) const;  // a missing one is reported
    static std::optional<Rectangle> boundsOf(const GUIContainer& element);  // none before it has been drawn
    // Moves it by the arguments 1 and 2, and hides the widgets that argument 3 lists.
    void arrange(GUIContainer& element, const GUIContainer& root) const;

private:
    void destroy();
    void clearTutorial();
    void showTip(const Value& textId);  // in place of the one before
    void removeArrows();
    void onPress(platform::TouchEvent& press);
    void updateBlend();
    void showBlend(const Rectangle& rect);
    void hideBlend();

    const Value stepContent_;
    const Value blend_;  // [kind, misclicks, radius], or empty
    Ref<TutorialStep> next_;
    Ref<MobileTutorialTip> tip_;
    std::vector<Ref<TutorialArrow>> arrows_;
    int misclicksNum_;
    std::optional<Point> oldCameraPos_;  // at which the spotlight was last worked out
    bool isRunning_ = false;
    bool isLettingWork_ = false;
};

}  // namespace fern
