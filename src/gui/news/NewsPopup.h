#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class NewsSlot;

// The news boards, one a page. When it closes, the server hears which of them are not to be shown again.
class NewsPopup : public MobilePopupWindow {
public:
    // The types of boards.
    static constexpr char NEWS[] = "news";
    static constexpr char TECHNICAL[] = "technical";
    static constexpr char HELP[] = "tutorial";
    static constexpr char DAILY_EVENT[] = "daily_event";

    static Ref<MobilePopupWindow> create(const Value& arguments);
    NewsPopup(std::string type, const Value& slotsToShow);
    ~NewsPopup() override;

    void remove() override;

private:
    void addBoards(const Value& ids);
    void followLink(const Value& destination);
    void reportTickedBoards() const;

    const std::string type_;
    std::vector<Ref<NewsSlot>> newsSlots_;
};

}  // namespace fern
