/*
 * Turns an energy pack into the amount in its content row.
 */
#include "economy/drops/MobileEnergyDrop.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

void MobileEnergyDrop::apply() { takeEnergy(G::cnt->getData(Tables::ENERGY, type_[0])["amount"].toInt(), source_); }

}  // namespace fern
