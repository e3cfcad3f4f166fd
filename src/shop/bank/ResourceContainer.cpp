#include "shop/bank/ResourceContainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "shop/bank/ShopPremiumSlot.h"

namespace fern {

ResourceContainer::ResourceContainer(std::string_view topImage, int topText, const std::vector<Value>& rows,
                                     const Callback<>& deniedCallback) {
    addImage(topImage, {0, -234});
    addText("button_violet_ipad", {-153, -219, 306, 43}, G::cnt->getLockit(topText), {.vAlign = IText::MIDDLE});
    for (const Value& row : rows)
        if (slots_.size() < Places().size()) slots_.push_back(add(make<ShopPremiumSlot>(row, deniedCallback)));
}

void ResourceContainer::setSlotsPositions(const Places& positions) {
    for (std::size_t i = 0; i < slots_.size(); ++i) slots_[i]->setY(positions[i]);
}

}  // namespace fern
