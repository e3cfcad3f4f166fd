#pragma once

#include <optional>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A boost or a state change on a ribbon: its picture, and how often the player can pay for it.
class PricedRibbonButton : public GUIContainer {
public:
    using Listener = Callback<Value>;  // takes the content row of the tapped button

    // Energy never limits it. Nothing when nothing else does either.
    static std::optional<int> countUses(const Value& cost);

    void dispose() override;

protected:
    PricedRibbonButton(const Value& row, const Listener& tapped, double iconScale);
    ~PricedRibbonButton() override;
    void created() override;

    virtual void showUses(std::optional<int> uses) = 0;

    const Ref<GUIImage> icon_;

private:
    void recount() { showUses(countUses(row_["resource_cost"])); }
    void onStatusChanged(const std::string& resource);
    void onTap();

    const Value row_;
    const Listener tapped_;
};

}  // namespace fern
