#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The label that hops in beside a quest's icon. "New" stays until it is tapped; "progress" leaves by itself.
class MobileNotificationTip : public GUIContainer {
public:
    enum Style { TIP_NEW, TIP_PROGRESS };

    explicit MobileNotificationTip(int targetX);
    ~MobileNotificationTip() override;

    void showTip(Style style);

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;  // on its board

private:
    void takeLook(Style style);

    const int targetX_;
    const Ref<GUIImage> tipBackground_;
    Ref<GUITextField> text_;
    std::optional<Style> style_;
};

}  // namespace fern
