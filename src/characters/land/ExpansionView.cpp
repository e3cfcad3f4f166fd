#include "characters/land/ExpansionView.h"

#include <algorithm>
#include <map>
#include <optional>

#include "buildings/Look.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "gui/widgets/GUITextField.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"
#include "platform/base/Utf.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/WorldObjectKind.h"

namespace fern {

using lumencore::Node;

namespace {

// Far sights that go with a piece of land, at their places in the world.
constexpr struct {
    std::string_view land;
    const char* clip;
    Point place;
} FOG_TEASERS[] = {
    {"exp_12", "expansion_fog_sealight", {5274.3, 2155.1}},
    {"exp_29", "expansion_fog_aqueduct_start", {573, 2632.7}},
    {"exp_3", "expansion_fog_aqueduct_end", {4581.9, 555.15}},
};

constexpr Point seaFogStep{3 * Config::TRANSFORMED_TILE_WIDTH, 3 * Config::TRANSFORMED_TILE_HEIGHT};
constexpr Point endOfTheSea{6421, 3798};

using Ages = std::map<std::pair<int, int>, int>;  // seconds by column and row
std::optional<Ages>& startAges = perGame<std::optional<Ages>>();

int startAgeOf(const TileCoords& coords) {
    if (!startAges) {
        startAges.emplace();
        const Value ages = G::cnt->getData(Tables::PARAMETERS_OF_MAP, "start_village_parameters")["value"];
        for (const Value& age : ages.items()) (*startAges)[{age[0][0].toInt(), age[0][1].toInt()}] = age[1].toInt();
    }
    const auto age = startAges->find({coords.column, coords.row});
    return age == startAges->end() ? 0 : age->second;
}

Ref<Node> scenery(const char* clip, double x, double y) {
    const Ref<Node> node = make<Node>();
    node->touchEnabled = false;
    node->addRenderable(Look{clip}.clip());
    node->setPosition(x, y);
    return node;
}

}  // namespace

ExpansionView::ExpansionView(const Value& row, const Callback<>& tapped) : row_(row), area_(row), tapped_(tapped) {
    const Point middle = area_.middle();
    node->setPosition(middle.x, middle.y);
    node->addListener("touchTap", bind(this, [this] { tapped_(); }));
    G::layers->object->addChild(node);
    addTeaser();
}

ExpansionView::~ExpansionView() = default;

void ExpansionView::addTeaser() {
    for (const auto& teaser : FOG_TEASERS)
        if (teaser.land == row_["id"].text())
            node->addChild(scenery(teaser.clip, teaser.place.x - node->x(), teaser.place.y - node->y()));
}

// --- Fog

void ExpansionView::showFog(bool isOpaque) {
    node->removeRenderables();
    if (isOpaque) node->addRenderable(Look{"expansion_fog"}.clip());
}

// Beyond the two far edges of the map.
void ExpansionView::showSeaFog() {
    if (!seaFog_.empty()) return;
    const bool endsRows = area_.bottom() == G::cfg->ROW_CNT, endsColumns = area_.right() == G::cfg->COLUMN_CNT;
    if (endsRows) addSeaFog(-seaFogStep.x - 40, seaFogStep.y + 40, 1.2);
    if (!endsColumns) return;
    for (int k = 0; node->x() + k * seaFogStep.x < endOfTheSea.x && node->y() + k * seaFogStep.y < endOfTheSea.y; ++k)
        addSeaFog((k + 1) * seaFogStep.x, (k + 1) * seaFogStep.y);
    if (endsRows) addSeaFog(0, 2 * seaFogStep.y);
}

void ExpansionView::addSeaFog(double x, double y, double scale) {
    const Ref<Node> fog = seaFog_.emplace_back(scenery("expansion_fog_water", node->x() + x, node->y() + y));
    fog->setScale(scale);
    G::layers->expansionSigns->addChild(fog);
}

void ExpansionView::hideFog() {
    node->removeRenderables();
    for (const Ref<Node>& fog : std::exchange(seaFog_, {})) fog->detachFromParent();
    for (Preview& preview : previews_) {
        if (preview.mask) preview.node->removeRenderable(std::exchange(preview.mask, nullptr));
        preview.node->setAlpha(1);
    }
}

// --- The name

void ExpansionView::showName(bool isLocked) {
    if (!sign_) {
        sign_ = make<GUITextField>("expansion_mist", 304, 39, toUpper(G::cnt->getLockit(row_["name_text_id"])));
        sign_->setMouseEnabled(false);
        G::layers->expansionSigns->addChild(sign_->node);
    }
    sign_->setPosition(node->x() - 140, node->y() - (isLocked ? 19 : 100));
    sign_->setVisible(!G::stateMgr->isInFriendMode());
}

void ExpansionView::hideName() {
    if (!sign_) return;
    sign_->node->detachFromParent();
    std::exchange(sign_, nullptr)->dispose();
}

// --- What stands there

void ExpansionView::showPreviews(bool isVeiled) {
    if (std::exchange(hasPreviews_, true)) return;
    for (const Ref<Tile>& tile : area_.tiles()) guarded([&] { addPreview(*tile, isVeiled); });
}

void ExpansionView::addPreview(const Tile& tile, bool isVeiled) {
    const Value& saved =
        G::mapBuilder->startVillage().at(std::size_t(tile.coords.row * G::cfg->COLUMN_CNT + tile.coords.column));
    const WorldObjectKind* kind = saved.has("id") ? MapBuilder::getClass(saved["type"].text()) : nullptr;
    Preview preview{kind ? kind->getPreviewNode(saved, startAgeOf(tile.coords)) : nullptr};
    if (!preview.node) return;

    if (isVeiled) {
        preview.mask = Look{"fog_mask"}.foggyClip();  // in the preview's material, so that both are one draw call
        preview.node->addRenderable(preview.mask);
        preview.node->setAlpha(0.5);
    }
    // What stands along the two upper sides reaches over the land behind it, and is not to take its taps.
    preview.node->touchEnabled = tile.coords.column != area_.left && tile.coords.row != area_.top;
    preview.node->addListener("touchTap", bind(this, [this] { tapped_(); }));
    preview.node->setPosition(tile.transformedCenter.x, tile.transformedCenter.y);
    G::layers->object->addChild(preview.node);
    previews_.push_back(preview);
}

void ExpansionView::removePreviews() {
    hasPreviews_ = false;
    for (const Preview& preview : std::exchange(previews_, {})) preview.node->detachFromParent();
}

bool ExpansionView::isHit(double stageX, double stageY) const {
    return node->getHitNode(stageX, stageY) ||
           std::ranges::any_of(previews_, [&](const Preview& one) { return one.node->getHitNode(stageX, stageY); });
}

void ExpansionView::remove() {
    removePreviews();
    hideFog();
    hideName();
    node->dispatch(lumencore::NodeTouchEvent::DESTROY);
    node->cleanListeners();
    node->detachFromParent();
}

}  // namespace fern
