/*
 * Adds no step, so this kind puts nothing into a package.
 */
#include "sandbox/packer/Kinds.h"

namespace fern::packer {

void planFonts(Plan&) {}

}  // namespace fern::packer
