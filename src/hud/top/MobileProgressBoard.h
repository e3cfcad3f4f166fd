#pragma once

#include "gui/widgets/GUIContainer.h"
#include "platform/run/Timer.h"

namespace fern {

// A board that drops from behind the top bar to explain a counter, and goes back up by itself. The side menu and it
// make way for each other.
class MobileProgressBoard : public GUIContainer {
public:
    static constexpr int parkedY = -20;  // in units of the top bar

    virtual void update() = 0;
    void slideDown();
    void slideUp() { rise(0.2); }
    bool isOut() const { return isOut_; }  // from the start of a slide down to the end of the way back

protected:
    MobileProgressBoard();
    // A text that every village shows anew, since the language may have changed.
    void addCaption(int textId, const TextBox& box, bool isMultiline = false);

    const Ref<GUIContainer> content_;  // not drawn while the bar hides it

private:
    struct Caption {
        Ref<GUITextField> field;
        int textId;
    };

    void updateCaptions();
    void rise(double seconds);
    void setOut(bool out);

    const double contentAnimTime_;
    const Ref<platform::Timer> displayTimer_;
    std::vector<Caption> captions_;
    bool isOut_ = false;
};

}  // namespace fern
