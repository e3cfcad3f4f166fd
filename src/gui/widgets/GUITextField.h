#pragma once

#include <cstdint>

#include "gui/widgets/IText.h"

namespace fern::lumencore {
class Text;
}

namespace fern {

// A text in one of the game's styles and fonts. A marker such as "%i{currency_gold}" puts that icon into the line.
class GUITextField : public IText {
public:
    static constexpr char ICON_MARKER = '@';
    static constexpr char NO_ICON_MARKER = '\t';  // the gap in which an icon stands

    GUITextField(std::string_view style, double width, double height, std::string_view text = {},
                 const TextParameters& parameters = {});
    ~GUITextField() override;

    void setText(std::string_view text, const TextParameters& parameters = {}) override;
    std::string text() const override;
    void setStyle(std::string_view style) override;
    void strikeThrough(std::uint32_t color = 0xff0000);  // this text and all later ones

    void setHAlign(int alignment) override;
    void setVAlign(int alignment) override;
    bool multiline() const;
    void setMultiline(bool multiline) override;

    void updateDimensions(double width, double height) override;
    double getTextWidth() const override;
    double getTextHeight() const override;
    double getProperTextWidth() const override;
    int getNumLines() const override;

    void reloadTextures() override;
    void dispose() override;

    // Every text takes its font anew: after a lost GPU context, and when the language has other letters.
    static void revalidateAll();

private:
    struct Icon {
        std::string id;
        std::size_t index = 0;  // where its gap begins, in UTF-16 units
        Ref<GUIImage> image = {};
    };

    void applyStyle();
    void showIcons(std::vector<Icon> icons);
    void followLayout();
    void placeIcon(const Icon& icon);
    void placeLine();

    const Ref<lumencore::Text> textFront_;
    std::vector<Icon> icons_;
    std::optional<std::uint32_t> strikeThroughColor_;
    Ref<GUIImage> line_;
};

}  // namespace fern
