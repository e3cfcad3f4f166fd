#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/widgets/IProgressBar.h"

namespace fern {

// A bar that fills from the left, with a label in capitals. It shows once its background has come.
class GUIProgressBar : public GUIContainer, public IProgressBar {
public:
    // The size is that of the label; the bar is as large as its pictures.
    GUIProgressBar(std::string_view style, double width, double height, double value = 0, double min = 0,
                   double max = 100, std::string_view text = {}, std::string_view textStyle = "board_txt");
    ~GUIProgressBar() override;

    const Ref<GUITextField> label;

    void setValue(double value, std::string_view text = {}, const TextParameters& parameters = {}) override;
    void setMin(double min) override;
    void setMax(double max) override;
    void setText(std::string_view text) override;
    void setBarWidth(int) override {}

    double value() const override { return value_; }
    double maximum() const override { return max_; }
    void storeValue(double value) override { value_ = value; }
    void storeMaximum(double max) override { max_ = max; }
    void update() override;

    bool getVisible() const override { return visible(); }
    void setVisible(bool visible) override { GUIContainer::setVisible(visible); }
    int x() const override { return GUIContainer::x(); }
    int y() const override { return GUIContainer::y(); }
    void setX(double x) override { GUIContainer::setX(x); }
    void setY(double y) override { GUIContainer::setY(y); }
    double height() const override { return GUIContainer::height(); }

    // The bar and a margin around it are touched.
    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;

    void dispose() override;

private:
    void build(const std::string& style);

    const Ref<GUIImage> background_;
    Ref<GUIImage> fill_;
    double value_, min_, max_;
};

}  // namespace fern
