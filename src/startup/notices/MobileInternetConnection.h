#pragma once

#include "startup/notices/LinkNotice.h"

namespace fern {

// A request has failed during play.
class MobileInternetConnection : public LinkNotice {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    explicit MobileInternetConnection(std::string_view message);  // without one it tells how the network is

private:
    void reload() override;
};

}  // namespace fern
