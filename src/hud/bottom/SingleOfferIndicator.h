#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class SpecialOffer;

// The icon of one offer, with the time that is left. Only the icon takes taps.
class SingleOfferIndicator : public GUIContainer {
public:
    explicit SingleOfferIndicator(SpecialOffer& offer);
    ~SingleOfferIndicator() override;

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void dispose() override;

private:
    void showTimeLeft();

    const Ref<SpecialOffer> offer_;
    Ref<GUIImage> icon_;
    Ref<GUITextField> countdown_;
    std::int64_t shownSeconds_ = -1;
};

}  // namespace fern
