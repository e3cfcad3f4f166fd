#pragma once

#include "buildings/plants/Plant.h"
#include "core/GameEnum.h"

namespace fern {

// A field: bare, or with a crop that sprouts, grows and waits for its harvest. Its id is that of the crop.
class CropField : public Plant {
public:
    // --- States. The last is also the id of a bare field.
    static constexpr const char *SEEDS = "seeds", *SPROUT = "sprout", *GROWN = "grown", *WITHERED = "withered";
    static constexpr const char* EMPTY = "empty";
    // --- Transitions
    static constexpr const char *SPROUTING = "sprouting", *GROWING = "growing", *COLLECTING = "collecting";
    static constexpr const char *WITHERING = "withering", *CLEANING = "cleaning";
    // --- Parameters of states
    static constexpr const char *EVERGREEN = "evergreen", *FERTILIZED = "fertilized";

    explicit CropField(const std::string& cropId);

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved);
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement);
    static Ref<lumencore::Node> getPreviewNode(const Value& crop, int dt);

    void setFromSavedData(int column, int row, const Value& state);
    void makeEvergreen();  // a grown crop does not wither

    std::string_view getClassName() const override { return ObjectType::CROP; }
    std::string getBackendType() const override { return "cropfield"; }
    std::string getOrboSpeedUpStat() const override { return "spent_speedup_crop"; }

    void onFriendAction() override;
    void friendHelpEffect() override { onActionCompleted(); }
    int getActionEnergyCost() const override { return isIn(WITHERED) ? 0 : 1; }
    bool hasBeenPointed() const override;
    void advanceTime() override;
    void infiniteWait() override;

    void addGlow(const std::string& glowType = GlowEnum::WHITE_GLOW, int count = -1) override;

    void onBought(const TileCoords& anchor, const std::string& command) override;
    void removeFromLayer() override;
    bool isSellable() const override { return Plant::isSellable() && (isIn(EMPTY) || isIn(GROWN)); }
    bool isStashable() const override { return id == EMPTY; }
    void leaveVillage(Leaving how) override;
    void destroy() override;

private:
    void created() override;
    Ref<lumencore::Node> getLayer() const override;
    // Effects below it would vanish behind the soil.
    Ref<lumencore::Node> getEffectsLayer() const override { return getLayer(); }
    std::string getChargeType() const override { return "cropfield_placed"; }
    std::string getOrboStatName() const override { return "spent_buy_crops"; }

    void buildMachine();
    void onStateEntered() override;
    void onMetaChanged(const std::string& state, const std::string& name);
    void updateAction();

    void onTapped(const Value& boostData) override;
    void onActionCompleted() override;

    // --- Sowing
    void openCropList();
    void plantOnStateChanged();
    void shopPopupClosed();
    void plantCrop();
    void updateTimeout(const Value& crop);

    // --- The crop stands among heroes and buildings, while the soil lies below them
    void showCrop(const std::string& animation);
    void removeCrop();
    void updateNode();
    void passOn(const lumencore::Parameter& touch, lumencore::EventType type);
    void onCropClick(const lumencore::Parameter& tap);

    Ref<lumencore::Clip> cropClip_;  // both empty while it is bare
    Ref<lumencore::Node> cropNode_;
};

}  // namespace fern
