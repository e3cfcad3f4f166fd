#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A column of the bank: its header, and a card for each of the first six rows.
class ResourceContainer : public GUIContainer {
public:
    struct Look {
        const char *picture, *card;
        int title;
        double width;
    };
    ResourceContainer(const Look& look, const std::vector<Value>& rows, const Callback<>& deniedCallback);

    void setTop(double top);  // it ends where the page ends

private:
    Ref<GUIImage> card_;
    Ref<GUIContainer> head_;
    std::vector<Ref<GUIContainer>> slots_;
};

}  // namespace fern
