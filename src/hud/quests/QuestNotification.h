#pragma once

#include "hud/quests/AbstractNotification.h"

namespace fern {

// The icon of a running quest.
class QuestNotification : public AbstractNotification {
public:
    QuestNotification(std::string_view id, std::string_view imageName, Callback<> actionOnClick);

    void destroy() override;

private:
    void onTap();

    Callback<> actionOnClick_;
};

}  // namespace fern
