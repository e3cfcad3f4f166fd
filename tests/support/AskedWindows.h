#pragma once

#include <string>

#include "core/G.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/io/Formats.h"

namespace fern {

// Takes the place of the popup manager, for tests of rules: it notes which windows are asked for, and shows none.
class AskedWindows : public MobilePopupManager {
public:
    static Ref<AskedWindows> install() {
        const auto windows = make<AskedWindows>();
        G::popwMgr = windows;
        return windows;
    }

    // Since the last call, with their plain arguments: "QuestWindow(weeds) ChapterWindow() ".
    std::string take() { return std::exchange(asked_, {}); }
    void sayYes() const { callbackOf<>(question_[2])(); }  // to the last question

    Ref<MobilePopupWindow> createPopup(std::string_view name, std::vector<Value> arguments) override {
        if (name == PopupEnum::CONFIRM_POPUP) question_ = arguments;
        asked_ += std::string(name) + "(";
        for (const Value& argument : arguments)
            if (argument.kind() != Value::Kind::game)
                asked_ +=
                    (asked_.back() == '(' ? "" : ",") + (argument.isObject() ? argument["id"] : argument).toText();
        asked_ += ") ";
        return nullptr;
    }

private:
    std::string asked_;
    std::vector<Value> question_;
};

}  // namespace fern
