#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

const std::vector<PopupKind> charactersPopups = {};

}  // namespace fern
