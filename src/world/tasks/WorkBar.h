#pragma once

#include <string_view>
#include <vector>

#include "core/PerGame.h"
#include "platform/stage/Geometry.h"

namespace fern {

class ActionDataObject;
class GUIContainer;
class GUIProgressBar;
class GUITextField;
class Hero;
class IActionObject;

// The bar of the player's work over its target, with the tool, the name of the step that runs, and the count of steps.
class WorkBar : public Object {
public:
    explicit WorkBar(IActionObject& target);
    ~WorkBar() override;

    // Where the bar of this target shows, with all that belongs to it, whether or not a worker behind it lifts the bar.
    static Rectangle boundsOver(const IActionObject& target);

    void show(const ActionDataObject& work, const Ref<Hero>& worker, int maximum);  // without a worker it waits for one
    void dismissWorker();  // until the next step, which may be later than other work
    void setValue(int value);
    void setCount(std::string_view count);
    void hide();

private:
    inline static std::vector<WeakRef<WorkBar>>& shown_ = perGame<std::vector<WeakRef<WorkBar>>>();

    void joinLayer();
    void showSign(bool shown);
    void onZoomChanged();
    void place();
    bool standsBelow(const WorkBar& other) const;

    const WeakRef<IActionObject> target_;
    WeakRef<Hero> worker_;
    const Ref<GUIProgressBar> bar_;
    const Ref<GUITextField> name_, count_;
    Ref<GUIContainer> tool_;
    Point place_;
    double heightOfTarget_ = 0;  // where the bar would be if it made way for none
};

}  // namespace fern
