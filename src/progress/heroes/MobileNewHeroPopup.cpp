#include "progress/heroes/MobileNewHeroPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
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
    addImage("paper_job", {-280, 56});
    addImage(heroId, {-280, 215, 1.2});
    addText("amount_4", {-80, -70, 540, 50}, G::cnt->getLockit(hero["name_text_id"]));
    addText("information", {-80, 0, 540, 200}, join(lines, "\n"));
    addButton("ok", "button_mobile_green_ipad", {190, 262}, toUpper(G::cnt->getLockit(okText)),
              bind(this, &MobileNewHeroPopup::handleClose));
    center();
}

}  // namespace fern
