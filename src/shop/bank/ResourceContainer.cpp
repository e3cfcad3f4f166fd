/*
 * Builds a column's card, header and slots once and leaves their heights to `setTop`, which the
 * owner must call before the column looks right. It can be called again at any time, as each call
 * works from the new top and not from the last layout.
 */
#include "shop/bank/ResourceContainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/bank/ShopPremiumSlot.h"

namespace fern {

namespace {

constexpr std::size_t mostSlots = 6;
constexpr double bottom = 362;
constexpr double headRoom = 30, footRoom = 10;  // of the card above and below the slots

}  // namespace

ResourceContainer::ResourceContainer(const Look& look, const std::vector<Value>& rows,
                                     const Callback<>& deniedCallback) {
    card_ = addStretched(*this, look.card, {-look.width / 2, 0, look.width, 200});
    head_ = addGroup();
    head_->addImage(look.picture, {0, -36});
    head_->addText("viniette_2", {-110, -16, 220, 32}, G::cnt->getLockit(look.title), {.vAlign = IText::MIDDLE});
    for (const Value& row : rows)
        if (slots_.size() < mostSlots)
            slots_.push_back(add(make<ShopPremiumSlot>(row, look.width - 16, deniedCallback)));
}

void ResourceContainer::setTop(double top) {
    card_->setY((top + bottom) / 2);
    card_->setScaleY((bottom - top) / card_->originalImageHeight());
    head_->setY(top);
    // Divides by six however many slots there are, so rows line up across columns. A top of -150
    // gives (512 - 40) / 6, about 78.7.
    const double pitch = (bottom - top - headRoom - footRoom) / double(mostSlots);
    double y = top + headRoom + pitch / 2;
    for (const Ref<GUIContainer>& slot : slots_) slot->setY(std::exchange(y, y + pitch));
}

}  // namespace fern
