#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class GUIGridContainer;
class IRequirementHolder;

// What the running quests still ask for, a page each. During the tutorial, its one quest.
class MobileQuestPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileQuestPopup(std::string questId);
    ~MobileQuestPopup() override;

    Value getAdditionalStatsData() const override { return {{"id_quest", questId_}}; }

private:
    void onPageChanged();
    void onQuestStarted(const std::string& questId);
    void renewDots();

    const std::string questId_;
    Ref<GUITextField> title_;
    Ref<GUIGridContainer> grid_;
    Ref<IRequirementHolder> holder_;
    Ref<GUIContainer> dots_;
};

}  // namespace fern
