#pragma once

#include "progress/CelebrationPopup.h"

namespace fern {

// Celebrates a finished quest and shows its rewards, which the server gives.
class MobileQuestCompletedPopup : public CelebrationPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileQuestCompletedPopup(std::string_view questId);

    Value getAdditionalStatsData() const override { return {{"id_quest", row_["id"]}}; }

private:
    void addRewards();

    const Value row_;
    const std::string title_;
};

}  // namespace fern
