#pragma once

// What the source of nearly every window and panel needs. Headers declare instead.
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIButton.h"
#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"
#include "gui/widgets/GUIUtil.h"
#include "gui/widgets/GUIXButton.h"
