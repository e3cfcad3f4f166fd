#pragma once

#include <string>
#include <string_view>

#include "gui/widgets/GUIContainer.h"
#include "lumencore/text/Text.h"

namespace fern {

// A text of the interface, in one of the game's styles. It shrinks until it fits its box.
//
// Placeholder: parameters, pictures within the line, and striking through.
class GUITextField : public GUIContainer {
public:
    GUITextField(std::string_view style, double width, double height, std::string_view text = {});
    ~GUITextField() override;

    void setText(std::string_view text);  // "\n" and "\"" may be written with a backslash
    std::string text() const { return textFront_->text(); }
    void setStyle(std::string_view style);
    void setHAlign(int alignment) { textFront_->setHorizontalAlignment(alignment); }  // as in `lumencore::Text`
    void setVAlign(int alignment) { textFront_->setVerticalAlignment(alignment); }

    // Every text takes its font anew: after a lost GPU context, and when the language has other letters.
    static void revalidateAll();

private:
    std::string styleName_;
    const Ref<lumencore::MaterialDistanceFieldOutline> material_;
    const Ref<lumencore::Text> textFront_;
};

}  // namespace fern
