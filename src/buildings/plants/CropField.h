#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: sowing, growing and harvesting.
class CropField : public StandInKind<CropField> {
public:
    explicit CropField(const Value& saved);

    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);
    std::string_view getClassName() const override { return "CropField"; }
    std::string getBackendType() const override { return "cropfield"; }
    void updatePosition(double x, double y) override;
    void destroy() override;

protected:
    Ref<lumencore::Node> getLayer() const override;

private:
    static std::string stageAt(const Value& crop, int age);

    Ref<lumencore::Node> cropNode_;  // stands among heroes and buildings, while the soil lies below them
};

}  // namespace fern
