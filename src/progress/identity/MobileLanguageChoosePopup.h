#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class FlagSlot;
class ListDrag;

// The languages by their flags. Another one rebuilds the game; every other way leads back to the options.
class MobileLanguageChoosePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileLanguageChoosePopup();
    ~MobileLanguageChoosePopup() override;

private:
    void addFlags();
    void select(const std::string& id);
    void accept();
    void backToOptions();

    std::vector<Ref<FlagSlot>> flags_;
    Ref<ListDrag> drag_;
    std::string selected_;
};

}  // namespace fern
