#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// One picture of the reel, with the amount and the name that show when it is the reward.
class GachaDrawImage : public GUIContainer {
public:
    explicit GachaDrawImage(std::string_view picture, int amount = 1, std::string_view name = {});
    ~GachaDrawImage() override;

    void showTexts();
    void removeLabel();  // the amount stays

private:
    Ref<GUIContainer> texts_;
    Ref<GUITextField> name_;
};

}  // namespace fern
