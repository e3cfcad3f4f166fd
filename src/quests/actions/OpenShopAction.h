#pragma once

#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Opens a tab of the shop, at an item if one is named. Only at home.
class OpenShopAction : public QuestRequirementAction {
public:
    explicit OpenShopAction(std::string_view tab, std::string_view id = {});

    static void openShop(std::string_view tab, std::string_view id);

    bool isPossible() override;
    void execute(std::string_view questReqType) override;

private:
    const std::string tab_;
    const std::string id_;
};

}  // namespace fern
