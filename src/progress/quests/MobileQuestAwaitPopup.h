#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class CompletitionRequirement;
class Quest;

// Counts down the wait of a timed quest, and offers to end it for premium. It stays open when the wait is over.
class MobileQuestAwaitPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileQuestAwaitPopup(std::string_view questId, const Ref<CompletitionRequirement>& requirement,
                          const Ref<Quest>& quest);
    ~MobileQuestAwaitPopup() override;

private:
    void addButtons();
    void showRemaining();
    std::int64_t remaining() const;  // seconds
    int price() const;
    void skip();
    void pay();

    const Value row_;
    const Ref<CompletitionRequirement> requirement_;
    const Ref<Quest> ownerQuest_;  // which may end while this is open
    const int stepLength_;         // seconds; without any the wait cannot be skipped
    const int stepCost_;
    Ref<GUITextField> countdown_;
    Ref<GUIButton> skipButton_;
};

}  // namespace fern
