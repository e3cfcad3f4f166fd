#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

class MobilePopupWindow;

// A window's name, and how to build it from the list of the opener's arguments.
struct PopupKind {
    std::string_view name;
    Ref<MobilePopupWindow> (*create)(const Value& arguments);
    // It tells the player something that matters after a visit, too. The others are about what stands in the village,
    // or about what the player was doing there.
    bool isNews = false;
};
inline constexpr bool news = true;

// Each room lists its windows in its `Popups.cpp`.
extern const std::vector<PopupKind> guiPopups;
extern const std::vector<PopupKind> startupPopups;
extern const std::vector<PopupKind> charactersPopups;
extern const std::vector<PopupKind> shopPopups;
extern const std::vector<PopupKind> workshopPopups;
extern const std::vector<PopupKind> friendsPopups;
extern const std::vector<PopupKind> progressPopups;
extern const std::vector<PopupKind> publisherPopups;

inline constexpr const std::vector<PopupKind>* popupsByRoom[] = {&guiPopups,      &startupPopups,  &charactersPopups,
                                                                 &shopPopups,     &workshopPopups, &friendsPopups,
                                                                 &progressPopups, &publisherPopups};

}  // namespace fern
