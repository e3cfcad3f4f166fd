#include "shop/tooltips/MobileTooltipResource.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

Ref<MobilePopupWindow> MobileTooltipResource::create(const Value& arguments) {
    return make<MobileTooltipResource>(G::cnt->getData(Tables::RESOURCES, arguments[0]));
}

// The stand-in for a missing row has no id, and a complaint for a name.
MobileTooltipResource::MobileTooltipResource(const Value& resource)
    : MobileTooltipGeneric("resources/" + resource["img"].toText(),
                           resource.has("id") ? resource["name_text_id"] : Value(), resource["description_text_id"]) {}

}  // namespace fern
