/*
 * Ties each type of map object to the functions that restore it from saved data, draw its preview
 * and, for some, create it anew. Callers either look up one row with find() or walk the whole
 * table through all(). The table is constant and lives as long as the program, so the pointers and
 * spans handed out stay valid.
 */
#include "world/WorldObjectKind.h"

#include <algorithm>
#include <iterator>

#include "buildings/Building.h"
#include "buildings/decorations/Decoration.h"
#include "buildings/plants/CropField.h"
#include "buildings/plants/FruitTree.h"
#include "buildings/plants/Growable.h"
#include "buildings/special/FishingPond.h"
#include "buildings/special/Mound.h"
#include "buildings/special/SquirrelBox.h"
#include "characters/dog/InactiveDog.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

namespace {

// Rows that end after the preview function leave createNew null, and WorldObjectFactory::create()
// throws for them. A new kind can't be found until it has a row here.
constexpr WorldObjectKind kinds[] = {
    {KindNames::ofType("building"), &Building::createFromSaved, &Building::getPreviewNode, &Building::createNew},
    {KindNames::ofType("growable"), &Growable::createFromSaved, &Growable::getPreviewNode, &Growable::createNew},
    {KindNames::ofType("decoration"), &Decoration::createFromSaved, &Decoration::getPreviewNode,
     &Decoration::createNew},
    {KindNames::ofType("cropfield"), &CropField::createFromSaved, &CropField::getPreviewNode, &CropField::createNew},
    {KindNames::ofType("fruit_tree"), &FruitTree::createFromSaved, &FruitTree::getPreviewNode, &FruitTree::createNew},
    {{"mound"}, &Mound::createFromSaved, &Mound::getPreviewNode},
    {{"squirrel_box", Tables::PARAMETERS}, &SquirrelBox::createFromSaved, &SquirrelBox::getPreviewNode},
    {{"inactive_dog"}, &InactiveDog::createFromSaved, &InactiveDog::getPreviewNode},
    {{"fishing_pond"}, &FishingPond::createFromSaved, &FishingPond::getPreviewNode},
};

}  // namespace

std::span<const WorldObjectKind> WorldObjectKind::all() { return kinds; }

const WorldObjectKind* WorldObjectKind::find(std::string_view type) {
    const auto kind = std::ranges::find(kinds, type, &WorldObjectKind::type);
    // The end of the array is not a null pointer, so a failed search has to be turned into one for
    // callers to test.
    return kind == std::end(kinds) ? nullptr : kind;
}

}  // namespace fern
