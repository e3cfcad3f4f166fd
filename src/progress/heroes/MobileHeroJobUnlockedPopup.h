#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Announces the job that a new building has opened, and leads to the jobs of its hero.
class MobileHeroJobUnlockedPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileHeroJobUnlockedPopup(const Value& job);

private:
    void addCard(const Value& job, const Rectangle& area);
    void offerJobs();

    const std::string heroId_;
};

}  // namespace fern
