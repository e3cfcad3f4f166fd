/*
 * Draws land that is not free yet: clouds on `node`, fog beyond the map's far edges, a sign with
 * the name, and previews of what stands there with mist between them. Only the clouds and the far
 * sights belong to `node`; the other pieces hang directly on the world's layers. They are
 * therefore kept in lists and have to be detached one by one, which `remove` does through the hide
 * methods. Taps on the node and on the previews end in the same callback, `tapped_`.
 */
#include "characters/land/ExpansionView.h"

#include <algorithm>
#include <map>
#include <optional>

#include "buildings/Look.h"
#include "buildings/plants/WildPlace.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "gui/widgets/GUITextField.h"
#include "hud/MobileUIScale.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"
#include "platform/base/Utf.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/WorldObjectKind.h"

namespace fern {

using lumencore::Clip;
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

constexpr int nameWidth = 304, nameHeight = 39;

constexpr Point seaFogStep{3 * Config::TRANSFORMED_TILE_WIDTH, 3 * Config::TRANSFORMED_TILE_HEIGHT};
constexpr Point endOfTheSea{6421, 3798};

using Ages = std::map<std::pair<int, int>, int>;  // seconds by column and row
// Unset until `startAgeOf` first asks, so that a table without entries is not read again on each
// call.
std::optional<Ages>& startAges = perGame<std::optional<Ages>>();

int startAgeOf(const TileCoords& coords) {
    if (!startAges) {
        startAges.emplace();
        const Value ages = G::cnt->getData(Tables::PARAMETERS_OF_MAP, "start_village_parameters")["value"];
        // An entry is [[column, row], seconds]; if a tile comes twice, the last one counts.
        for (const Value& age : ages.items()) (*startAges)[{age[0][0].toInt(), age[0][1].toInt()}] = age[1].toInt();
    }
    const auto age = startAges->find({coords.column, coords.row});
    return age == startAges->end() ? 0 : age->second;
}

// Fog has the first shape, and this one where the package has it.
Ref<Clip> inShape(int shape, const Ref<Clip>& fog, int repeats = -1) {
    // Whether the clip has the shape can only be asked once its data is loaded; without it nothing
    // is played.
    fog->callAfterLoad(bind(fog, [fog = fog.get(), name = std::to_string(shape), repeats] {
        if (fog->clipData()->has(name)) fog->playAnimation(name, 0, repeats);
    }));
    return fog;
}

Ref<Node> scenery(const Ref<Clip>& clip, double x, double y) {
    const Ref<Node> node = make<Node>();
    node->touchEnabled = false;
    node->addRenderable(clip);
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
    // The places are in the world but children are placed relative to their parent, so the node's
    // own position is taken off. The constructor has to place the node before this runs.
    for (const auto& teaser : FOG_TEASERS)
        if (teaser.land == row_["id"].text())
            node->addChild(scenery(Look{teaser.clip}.clip(), teaser.place.x - node->x(), teaser.place.y - node->y()));
}

// --- Fog

// Neighbours get clouds of different shapes.
void ExpansionView::showFog(bool isOpaque) {
    constexpr int variants = 4;
    node->removeRenderables();
    // Numbers the land by its place in a grid of equal pieces. With 12 by 12 tiles, left 24 and
    // top 12 give 2 + 2 * 1 = 4 and shape 1; the neighbour to the right gets 5 and shape 2, the
    // one below 6 and shape 3.
    const int place = area_.left / area_.width + 2 * (area_.top / area_.height);
    if (isOpaque) node->addRenderable(inShape(place % variants + 1, Look{"expansion_fog"}.clip()));
}

// Beyond the two far edges of the map: the woods, and the lake.
void ExpansionView::showSeaFog() {
    // Fog that is already there stays as it is until `hideFog` empties the list.
    if (!seaFog_.empty()) return;
    const bool endsRows = area_.bottom() == G::cfg->ROW_CNT, endsColumns = area_.right() == G::cfg->COLUMN_CNT;
    if (endsRows) addSeaFog(-seaFogStep.x - 40, seaFogStep.y + 40, true, 1.2);
    if (!endsColumns) return;
    // Walks diagonally away from the land. The test looks at step k but the fog goes to step k +
    // 1, so the last piece can lie beyond the end of the sea.
    for (int k = 0; node->x() + k * seaFogStep.x < endOfTheSea.x && node->y() + k * seaFogStep.y < endOfTheSea.y; ++k)
        addSeaFog((k + 1) * seaFogStep.x, (k + 1) * seaFogStep.y, false);
    // Only the land in the corner, which ends both rows and columns, fills the gap straight below
    // itself.
    if (endsRows) addSeaFog(0, 2 * seaFogStep.y, true);
}

void ExpansionView::addSeaFog(double x, double y, bool isOverWater, double scale) {
    constexpr double aroundASight = 420;
    constexpr int variants = 3;
    const Point place{node->x() + x, node->y() + y};
    // Leaves out fog within 420 of a far sight, which it would cover.
    if (std::ranges::any_of(FOG_TEASERS,
                            [&](const auto& sight) { return distance(sight.place, place) < aroundASight; }))
        return;
    // Shapes 1 to 3 are for the woods and 4 to 6 for over the water. At (1250, 830) the sum is 12
    // + 8 = 20, the remainder 2, and so the shape 3, or 6 over water.
    const int variant = (int(place.x) / 100 + int(place.y) / 100) % variants + (isOverWater ? variants : 0) + 1;
    const Ref<Node> fog =
        seaFog_.emplace_back(scenery(inShape(variant, Look{"expansion_fog_water"}.clip()), place.x, place.y));
    fog->setScale(scale);
    G::layers->expansionSigns->addChild(fog);
}

// The mist goes too, but the previews stay: land that has just been bought keeps showing them
// without any veil.
void ExpansionView::hideFog() {
    node->removeRenderables();
    for (auto* fog : {&seaFog_, &mist_})
        for (const Ref<Node>& piece : std::exchange(*fog, {})) piece->detachFromParent();
}

// --- The name

void ExpansionView::showName(bool isLocked) {
    // The sign is made and joined to the camera's signal only once; later calls just move it,
    // since its height depends on whether the land is locked.
    if (!sign_) {
        sign_ = make<GUITextField>("expansion_mist", nameWidth, nameHeight,
                                   toUpper(G::cnt->getLockit(row_["name_text_id"])));
        sign_->setMouseEnabled(false);
        G::layers->expansionSigns->addChild(sign_->node);
        G::camera->zoomChanged.add(bind(this, &ExpansionView::fitName));
    }
    signPlace_ = {node->x() - 140.0, node->y() - (isLocked ? 19.0 : 100.0)};
    fitName();
    sign_->setVisible(!G::stateMgr->isInFriendMode());
}

void ExpansionView::fitName() {
    const double size = G::uiScale->getMapTextScale();
    sign_->setScale(size);
    // Scaling grows the sign to the right and down, so half of the growth is taken off again to
    // keep its middle in place. At size 1.5 it moves 0.5 * 304 / 2 = 76 to the left.
    sign_->setPosition(signPlace_.x - (size - 1) * nameWidth / 2, signPlace_.y - (size - 1) * nameHeight / 2);
}

void ExpansionView::hideName() {
    if (!sign_) return;
    // `fitName` uses `sign_` without a check, so it must stop listening before the sign is gone.
    G::camera->zoomChanged.remove(bind(this, &ExpansionView::fitName));
    sign_->node->detachFromParent();
    std::exchange(sign_, nullptr)->dispose();
}

// --- What stands there

void ExpansionView::showPreviews(bool isVeiled) {
    // The flag is set even if no tile yields a preview, and a second call changes nothing, not
    // even the veil. `removePreviews` has to come first for that.
    if (std::exchange(hasPreviews_, true)) return;
    for (const Ref<Tile>& tile : area_.tiles()) {
        guarded([&] { addPreview(*tile); });
        // Mist lies on every second tile like the dark squares of a chessboard: on column 4, row
        // 4, but not on column 4, row 5.
        if (isVeiled && (tile->coords.column + tile->coords.row) % 2 == 0 && !G::mapBuilder->isStartWater(tile->coords))
            addMist(*tile);
    }
}

void ExpansionView::addPreview(const Tile& tile) {
    // The start village is one flat list, row by row: with 100 columns, column 5 of row 2 is entry
    // 205.
    const Value& saved =
        G::mapBuilder->startVillage().at(std::size_t(tile.coords.row * G::cfg->COLUMN_CNT + tile.coords.column));
    const WorldObjectKind* kind = saved.has("id") ? MapBuilder::getClass(saved["type"].text()) : nullptr;
    const Ref<Node> preview = kind ? kind->getPreviewNode(saved, startAgeOf(tile.coords)) : nullptr;
    if (!preview) return;

    // What stands along the two upper sides reaches over the land behind it, and is not to take its taps.
    preview->touchEnabled = tile.coords.column != area_.left && tile.coords.row != area_.top;
    preview->addListener("touchTap", bind(this, [this] { tapped_(); }));
    // Only what grows is moved aside and resized; the rest takes the default place.
    const WildPlace wild = kind->table == Tables::GROWABLE ? WildPlace::on(tile.coords) : WildPlace();
    preview->setPosition(tile.transformedCenter.x + wild.aside.x, tile.transformedCenter.y + wild.aside.y);
    preview->setScale(wild.size);
    G::layers->object->addChild(preview);
    previews_.push_back(preview);
}

// It lies at the feet of what grows in this row, and behind the next. Towards the border it thins out.
void ExpansionView::addMist(const Tile& tile) {
    constexpr double thinning = 1.4;  // tiles
    constexpr int atTheFeet = 22;
    // These names bind by the order of the fields in TileCoords, where the row comes first.
    const auto [row, column] = tile.coords;
    const double depth =
        0.5 + std::min({column - area_.left, area_.right() - 1 - column, row - area_.top, area_.bottom() - 1 - row});
    const Ref<Node> mist = mist_.emplace_back(make<Node>());
    mist->touchEnabled = false;
    // In the previews' material, so that all are one draw call.
    mist->addRenderable(inShape(column % 3 == 0 ? 2 : 1, Look{"fog_mask"}.foggyClip(), 0));
    mist->setAlpha(std::min(1.0, depth / thinning));
    mist->setPosition(tile.transformedCenter.x, tile.transformedCenter.y + atTheFeet);
    G::layers->object->addChild(mist);
}

void ExpansionView::removePreviews() {
    hasPreviews_ = false;
    for (auto* nodes : {&previews_, &mist_})
        for (const Ref<Node>& one : std::exchange(*nodes, {})) one->detachFromParent();
}

bool ExpansionView::isHit(double stageX, double stageY) const {
    // The previews are not children of the node, so they have to be asked separately.
    return node->getHitNode(stageX, stageY) ||
           std::ranges::any_of(previews_, [&](const Ref<Node>& one) { return one->getHitNode(stageX, stageY); });
}

void ExpansionView::remove() {
    removePreviews();
    hideFog();
    hideName();
    // Sent before the listeners are cleaned, or nobody would hear it.
    node->dispatch(lumencore::NodeTouchEvent::DESTROY);
    node->cleanListeners();
    node->detachFromParent();
}

}  // namespace fern
