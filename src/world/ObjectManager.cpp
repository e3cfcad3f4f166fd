/*
 * Lists the objects on the map by class name, and separately the crop fields that stand empty. A
 * WorldObject enters itself when it is put on the map and leaves when it is destroyed. Empty
 * fields are reported through `emptyFieldAmountChange`, and GameState makes them glow for
 * planting.
 */
#include "world/ObjectManager.h"

#include <algorithm>

#include "core/G.h"
#include "core/GameEnum.h"
#include "world/GameState.h"

namespace fern {

ObjectManager::ObjectManager() {
    // These lists exist from the start, so asking for one of them gives an empty list and not
    // null.
    for (const std::string_view name : {ObjectType::BUILDING, ObjectType::CROP, ObjectType::FRUIT_TREE,
                                        ObjectType::GROWABLE, ObjectType::DECORATION, ObjectType::SQUIRREL_BOX})
        register_[std::string(name)];
}

void ObjectManager::addObject(const Ref<WorldObject>& object) {
    Objects& objects = register_[std::string(object->getClassName())];
    // `addToMap` may run more than once for the same object, so a second entry is refused.
    if (std::ranges::find(objects, object) == objects.end()) objects.push_back(object);
}

void ObjectManager::deleteObject(const Ref<WorldObject>& object) {
    const auto found = register_.find(object->getClassName());
    if (found != register_.end()) std::erase(found->second, object);
}

// Tiles know one object each. What shares a tile, or is being moved, is found here.
void ObjectManager::destroyObjects() {
    for (auto& [name, objects] : register_)
        while (!objects.empty()) {
            const Ref<WorldObject> object = objects.back();
            guarded([&] { object->destroy(); });
            // `destroy` normally takes the object out through `deleteObject`; this lets the loop
            // end even when it did not get that far.
            std::erase(objects, object);
        }
}

const ObjectManager::Objects* ObjectManager::getObjectTypeList(std::string_view className) const {
    const auto found = register_.find(className);
    return found == register_.end() ? nullptr : &found->second;
}

ObjectManager::Objects ObjectManager::getObjectTypeListById(std::string_view className, std::string_view id) const {
    Objects objects;
    if (const Objects* all = getObjectTypeList(className))
        std::ranges::copy_if(*all, std::back_inserter(objects), [&](const auto& object) { return object->id == id; });
    return objects;
}

void ObjectManager::emptyFieldAmountChange(int difference, const Ref<WorldObject>& crop) {
    if (G::stateMgr->isInFriendMode()) return;
    const auto found = std::ranges::find(emptyFields_, crop);
    const bool isListed = found != emptyFields_.end();
    // Only the sign of `difference` counts. A listed field with 1, or an unlisted one with -1,
    // changes nothing, so a repeated report is not counted twice.
    if (isListed == (difference > 0)) return;

    if (difference > 0) {
        emptyFields_.push_back(crop);
    } else {
        crop->removeGlowAndColorTransform();
        emptyFields_.erase(found);
    }
}

void ObjectManager::highlightEmptyFields() {
    for (const Ref<WorldObject>& field : emptyFields_) field->addGlow();
}

void ObjectManager::unhighlightEmptyFields() {
    for (const Ref<WorldObject>& field : emptyFields_) field->removeGlowAndColorTransform();
}

}  // namespace fern
