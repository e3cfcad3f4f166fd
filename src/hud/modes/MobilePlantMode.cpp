/*
 * Adds a picture of the crop to the strip mode and redraws it, with the texts, from the game state
 * whenever updateTexts runs.
 */
#include "hud/modes/MobilePlantMode.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int headerText = 4055;
constexpr int hintText = 4052;
}  // namespace

MobilePlantMode::MobilePlantMode(double scale) : StripMode(PLANT_MODE, scale) {}

MobilePlantMode::~MobilePlantMode() = default;

void MobilePlantMode::setupGraphics() {
    // The base goes first, so that the strip is added before the label.
    StripMode::setupGraphics();
    const auto label = addLeftElement(true);
    label->addImage("plant_label");
    crop_ = label->add(make<GUIImage>(), {-8, -15});
}

void MobilePlantMode::setCrop(std::string_view cropId) {
    // The id completes the asset name: "corn" would give "plant_label_crop_mode/plant_label_corn".
    GUIAssets::drawImage(*crop_, "plant_label_crop_mode/plant_label_" + std::string(cropId), true);
}

void MobilePlantMode::updateTexts() {
    setTexts(headerText, hintText);
    setCrop(G::stateMgr->extraStateInfo()["cropId"].text());
}

void MobilePlantMode::leave() { G::gui->bottomPanel->deactivatePlantMode(); }

}  // namespace fern
