#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "world/WorldObject.h"

namespace fern {

// The register of what stands on the map, by class: a subclass has a list of its own. It also knows the empty fields.
class ObjectManager : public Object {
public:
    using Objects = std::vector<Ref<WorldObject>>;

    ObjectManager();

    void init() { resetEmptyFields(); }

    void addObject(const Ref<WorldObject>& object);
    void deleteObject(const Ref<WorldObject>& object);
    void destroyObjects();  // with the village

    const Objects* getObjectTypeList(std::string_view className) const;  // null when none of them was ever there
    Objects getObjectTypeListById(std::string_view className, std::string_view id) const;

    // --- Crop fields on which nothing is planted

    unsigned emptyFieldsNumber() const { return unsigned(emptyFields_.size()); }
    void emptyFieldAmountChange(int difference, const Ref<WorldObject>& crop);
    void resetEmptyFields() { emptyFields_.clear(); }
    void highlightEmptyFields();
    void unhighlightEmptyFields();

private:
    std::map<std::string, Objects, std::less<>> register_;
    Objects emptyFields_;
};

}  // namespace fern
