#pragma once

#include <cstdint>
#include <string>

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The social account has a village already: the player keeps that one or this device's, or declines and is logged out.
class MobileChooseSavedVillagePopup : public MobilePopupWindow {
public:
    struct Village {
        int level;
        int premium;
        std::string device;
        std::int64_t lastPlayed;  // seconds since 1970
    };

    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileChooseSavedVillagePopup(const Village& saved);

    static std::string dateLine(const Village& village);  // in local time

private:
    struct Side;

    void addSide(const Side& side, const Village& village);
    void choose(const Side* side);
    void onAnswer(const std::string& label, const Side* side);
    void keep(const Side* side);
    void handleClose() override;

    static const Side thisDevice;
    static const Side savedVillage;

    bool isAsking_ = false;
};

}  // namespace fern
