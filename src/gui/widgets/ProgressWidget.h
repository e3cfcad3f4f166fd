#pragma once

#include "gui/widgets/GUIContainer.h"
#include "gui/widgets/IProgressBar.h"

namespace fern {

// What the bar and the ring share: a value within a range, a label in capitals, and a background that takes touches.
class ProgressWidget : public GUIContainer, public IProgressBar {
public:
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

protected:
    static constexpr double touchMargin = 20;

    ProgressWidget(const Ref<GUITextField>& text, double value, double min, double max);
    ~ProgressWidget() override;

    const Ref<GUIImage> background_;
    double value_, min_, max_;
};

}  // namespace fern
