/*
 * Puts questions to the dialog manager and plays the user through the platform device, which shows
 * what is open and takes the answer. The manager acts as village time passes, so village.pass()
 * stands between a step and its check.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/NativeDialogManager.h"
#include "platform/device/Device.h"
#include "tests/support/TestVillage.h"

using namespace fern;

TEST(NativeDialogManager, AsksOneQuestionAtATime) {
    TestVillage village;
    platform::Device& device = platform::Device::instance();
    std::string answers;
    const NativeDialogManager::Answer note = unowned([&](const std::string& label) { answers += label; });

    // A question without a title or without a button is refused and does not enter the queue.
    EXPECT_FALSE(G::dialogMgr->addDialog(false, "", "Really?", {"Yes"}));
    EXPECT_FALSE(G::dialogMgr->addDialog(false, "Leave", "Really?", {}));
    EXPECT_TRUE(G::dialogMgr->addDialog(false, "Leave", "Really?", {"Yes"}, "No", note));
    EXPECT_TRUE(G::dialogMgr->addDialog(false, "Link", "Lost.", {"Again"}, "", note, true));
    EXPECT_FALSE(device.isDialogOpen());  // not before the next frame

    village.pass(0.1);
    EXPECT_EQ((std::vector<std::string>{"Yes", "No"}), device.dialogLabels());
    // Dismissing gives no answer, not even "No", and makes room for the next question.
    device.dismissDialog();
    village.pass(0.1);
    EXPECT_EQ("", answers);

    for (int dismissal = 0; dismissal < 2; ++dismissal) {  // this one needs an answer
        EXPECT_EQ(std::vector<std::string>{"Again"}, device.dialogLabels());
        device.dismissDialog();
        village.pass(0.1);
    }
    device.answerDialog(0);
    village.pass(0.1);
    EXPECT_EQ("Again", answers);
    EXPECT_FALSE(device.isDialogOpen());
}

TEST(NativeDialogManager, SaysThatNoProgramOpensAnAddress) {
    TestVillage village;
    platform::Device& device = platform::Device::instance();
    device.nothingOpened.dispatch();
    village.pass(0.1);
    EXPECT_TRUE(device.isDialogOpen());
    // The device is a single shared instance, so the dialog is closed before the test ends.
    device.dismissDialog();
}
