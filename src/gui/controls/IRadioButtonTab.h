#pragma once

namespace fern {

// What shows while its radio button is the pressed one.
class IRadioButtonTab {
public:
    virtual void show() = 0;
    virtual void hide() = 0;
    virtual void refresh() = 0;
    virtual bool isHidden() const = 0;

protected:
    virtual ~IRadioButtonTab() = default;
};

}  // namespace fern
