#pragma once

#include "characters/land/EnemiesFormation.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: one piece of land, its fog and its price. What grows there can already be seen.
class SingleExpansion : public Object {
public:
    explicit SingleExpansion(const Value& row);

    Ref<EnemiesFormation> enemyFormation;

    bool hasTileBelongToExpansion(int column, int row) const;
    bool isUnlocked() const { return false; }
    void performExpansionAction() {}
    void show();

private:
    int left_, top_, width_, height_;
};

}  // namespace fern
