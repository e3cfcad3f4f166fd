#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// The title of a group of the friends list.
class SeparatorSlot : public BaseSlot {
public:
    explicit SeparatorSlot(double width);
    ~SeparatorSlot() override;

    void setText(std::string text);

private:
    void build() override;
    void release() override;

    const double width_;
    std::string text_;
    Ref<GUITextField> label_;
};

}  // namespace fern
