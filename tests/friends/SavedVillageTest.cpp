/*
 * Checks the line that describes a saved village; tm counts months from 0 and years from 1900, so
 * 10 and 125 become 11 and 2025.
 */
#include <ctime>
#include <gtest/gtest.h>

#include "friends/account/MobileChooseSavedVillagePopup.h"

using namespace fern;

TEST(SavedVillage, TellsWhenAndWhereItWasPlayed) {
    std::tm local{.tm_min = 4, .tm_hour = 7, .tm_mday = 3, .tm_mon = 10, .tm_year = 125, .tm_isdst = -1};
    EXPECT_EQ("07:04  3.11.2025 (Tablet)",
              MobileChooseSavedVillagePopup::dateLine({.device = "Tablet", .lastPlayed = std::mktime(&local)}));
}
