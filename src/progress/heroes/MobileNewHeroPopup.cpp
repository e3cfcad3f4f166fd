#include "progress/heroes/MobileNewHeroPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "platform/base/Utf.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr int titleText = 2448;
}  // namespace

Ref<MobilePopupWindow> MobileNewHeroPopup::create(const Value& arguments) {
    return make<MobileNewHeroPopup>(arguments[0].text());
}

MobileNewHeroPopup::MobileNewHeroPopup(std::string_view heroId) {
    const Value hero = G::cnt->getData(Tables::HERO, heroId);
    std::vector<std::string> lines;
    for (const Value& textId : hero["description_text_id"].items()) lines.push_back(G::cnt->getLockit(textId));

    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown"});
    const Rectangle view{-480, contentTop - 4, 400, 560};
    addLandscape(*this, view);
    addImage("grass_shadow_ipad", {view.center().x, 252, 1.2});
    addImage(heroId, {view.center().x, 214, 1.25});
    addStretched(*this, "card", {-64, -120, 544, 330});
    addText("heading_large", {-44, -90, 504, 60}, G::cnt->getLockit(hero["name_text_id"]));
    addText("ink", {-34, -10, 484, 200}, join(lines, "\n"));
    addButton("ok", "button_mobile_green_ipad", buttonPlace({200, 260, 280, 76}), G::cnt->getLockit(okText),
              bind(this, &MobileNewHeroPopup::handleClose));
    center();
}

}  // namespace fern
