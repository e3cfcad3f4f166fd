#include "hud/modes/MobilePlantMode.h"

#include <utility>

#include "core/G.h"
#include "core/PerGame.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int headerText = 4055;
constexpr int hintText = 4052;

constexpr std::int64_t surpriseTime = 1500;  // milliseconds
std::int64_t& endedByItself = perGame<std::int64_t>(-surpriseTime);
}  // namespace

MobilePlantMode::MobilePlantMode(double scale) : StripMode(PLANT_MODE, scale) {}

MobilePlantMode::~MobilePlantMode() = default;

void MobilePlantMode::setupGraphics() {
    StripMode::setupGraphics();
    const auto label = addLeftElement(true);
    label->addImage("plant_label");
    crop_ = label->add(make<GUIImage>(), {-8, -15});
}

void MobilePlantMode::setCrop(std::string_view cropId) {
    GUIAssets::drawImage(*crop_, "plant_label_crop_mode/plant_label_" + std::string(cropId), true);
}

void MobilePlantMode::updateTexts() {
    setTexts(headerText, hintText);
    setCrop(G::stateMgr->extraStateInfo()["cropId"].text());
}

void MobilePlantMode::displayMode() {
    goesOn_ = true;
    StripMode::displayMode();
}

// In the tutorial each tap counts.
void MobilePlantMode::deactivateMode() {
    if (std::exchange(goesOn_, false) && Tutorial::isCompleted()) endedByItself = platform::Clock::now();
    StripMode::deactivateMode();
}

void MobilePlantMode::leave() {
    goesOn_ = false;
    G::gui->bottomPanel->deactivatePlantMode();
}

bool MobilePlantMode::wasTapForClose() {
    return platform::Clock::now() - std::exchange(endedByItself, -surpriseTime) < surpriseTime;
}

}  // namespace fern
