/*
 * Introduces a hero in a landscape, with the hero's home on the left and a card of words on the
 * right. The constructor reads the hero's row, then places everything relative to the page and the
 * card. Scenery, home, shadow and hero are added in that order, so the hero stands in front. The
 * button closes the window.
 */
#include "progress/heroes/MobileNewHeroPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "platform/base/Utf.h"
#include "shop/MapPicture.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr int titleText = 2448;
}  // namespace

Ref<MobilePopupWindow> MobileNewHeroPopup::create(const Value& arguments) {
    return make<MobileNewHeroPopup>(arguments[0].text());
}

MobileNewHeroPopup::MobileNewHeroPopup(std::string_view heroId) {
    const Value row = G::cnt->getData(Tables::HERO, heroId);
    std::vector<std::string> lines;
    // The description is a list of text ids; their texts are later joined with one line break
    // between them.
    for (const Value& textId : row["description_text_id"].items()) lines.push_back(G::cnt->getLockit(textId));

    addBoardFrame(*this, {.title = titleText});
    const Rectangle page = getPage(*this), words{page.right() - 440, page.y + 96, 400, 280};
    // Midway between the page's left edge and the card, then 40 to the right to make room for the
    // home. On a page from -500 to 500 the card starts at 60 and the hero stands at -180, with the
    // home from -470 to -230.
    const Point hero{(page.x + words.x) / 2 + 40, page.bottom() - 84};
    addLandscape(*this, page, {.picture = "view_sky", .trees = Trees::left});
    addHome(heroId, {hero.x - 290, hero.y - 300, 240, 240});
    addImage("grass_shadow_ipad", {hero.x, hero.y, 1.2});
    addImage(heroId, {hero.x, hero.y - 40, 1.3});
    addStretched(*this, "card", words);
    addText("heading_large", {words.x + 20, words.y + 30, words.width - 40, 70},
            G::cnt->getLockit(row["name_text_id"]));
    addText("ink_large", {words.x + 30, words.y + 104, words.width - 60, words.height - 130}, join(lines, "\n"),
            {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({words.x + 50, words.bottom() + 24, 300, 84}),
              G::cnt->getLockit(okText), bind(this, &MobileNewHeroPopup::handleClose));
    center();
}

void MobileNewHeroPopup::addHome(std::string_view heroId, const Rectangle& area) {
    if (!G::cnt->hasRow(Tables::HERO_BUILDING, heroId, "hero")) return;
    // Two lookups are needed: the row is found by its `hero` column, and its id is then the key
    // into the buildings table.
    const Value home = G::cnt->getData(Tables::HERO_BUILDING, heroId, {}, "hero")["id"];
    add(make<MapPicture>(Tables::BUILDINGS, G::cnt->getData(Tables::BUILDINGS, home), area));
}

}  // namespace fern
