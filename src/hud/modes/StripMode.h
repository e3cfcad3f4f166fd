#pragma once

#include "hud/modes/MobileMode.h"

namespace fern {

// A mode that says on a strip what the player is to do, and offers a way out: its button, or the back key.
class StripMode : public MobileMode {
public:
    ~StripMode() override;

    void displayMode() override;
    void deactivateMode() override;
    void updateTexts() override = 0;

protected:
    StripMode(Id id, double scale);

    virtual void leave() = 0;

    void setupGraphics() override;
    void showTexts() override;
    void deactivated() override;

    void close();  // ignored while the panel moves
    void listenToBackKey(bool listens);
    void setTexts(int headerText, int hintText);
    Ref<GUIContainer> addLeftElement(bool showInTutorial);
    // A button on a stump. Gives its label.
    static Ref<GUITextField> addStumpButton(GUIContainer& element, std::string_view picture, Point at,
                                            const lumencore::Listener& onTap);

private:
    void onBackKey();

    Ref<GUIContainer> bottomTextsContainer_;
    Ref<GUITextField> header_, hint_, closeLabel_;
};

}  // namespace fern
