#pragma once

namespace fern {

// What a widget needs to be a card of a paged grid. It has content only while its page is near the view.
class IGridSlot {
public:
    virtual void init() = 0;  // builds the content, unless it is there
    virtual void destroySlot() = 0;
    virtual bool isInitied() const = 0;

protected:
    virtual ~IGridSlot() = default;
};

}  // namespace fern
