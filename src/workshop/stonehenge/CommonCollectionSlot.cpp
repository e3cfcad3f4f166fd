/*
 * Lays out the page of one collection: its reward and description, a card for each element and the
 * button that trades them. setupGraphics builds the widgets and subscribes to the player's status,
 * and destroySlot undoes both. Whether the button is enabled is decided in showAmounts alone, from
 * what the player owns and from isAvailable_, so other methods change the flag and call it.
 */
#include "workshop/stonehenge/CommonCollectionSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "shop/MapPicture.h"

namespace fern {

namespace {

constexpr int elementText = 6250;
constexpr int collectText = 6251;

constexpr double cardPitch = 162;

}  // namespace

// Leaves 20 free at either side, as the contents are laid out around x = 0.
CommonCollectionSlot::CommonCollectionSlot(Value collection, double pageWidth)
    : collection_(std::move(collection)), width_(pageWidth - 40) {}
CommonCollectionSlot::~CommonCollectionSlot() = default;

void CommonCollectionSlot::setupGraphics() {
    addText("heading", {-230, -272, 460, 56}, G::cnt->getLockit(collection_["name_text_id"]),
            {.vAlign = IText::MIDDLE});
    // Two halves with a gap of 16: a width of 600 gives 292 each, from -300 to -8 and from 8 to
    // 300.
    const double half = (width_ - 16) / 2;
    addReward(collection_["rewards"][0], {-width_ / 2, -208, half, 176});
    addText("ink", {width_ / 2 - half, -208, half, 176}, G::cnt->getLockit(collection_["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    addElements();
    button_ = addButton("ok", "button_mobile_green_ipad", {0, 228, 0.9}, G::cnt->getLockit(collectText),
                        bind(this, &CommonCollectionSlot::collect));
    showAmounts();
    G::player->statusChanged.add(bind(this, &CommonCollectionSlot::showAmounts));
}

// As it will stand in the valley, if it will.
void CommonCollectionSlot::addReward(const Value& reward, const Rectangle& area) {
    const Rectangle inside{area.x + 24, area.y + 22, area.width - 48, area.height - 38};
    if (RewardUtil::hasRewardClip(reward)) {
        // In the reward's type, entry 2 names the content table and entry 0 is the id within it.
        const std::string_view table = reward["type"][2].text();
        addLandscape(*this, area, {.variety = 2});
        add(make<MapPicture>(table, G::cnt->getData(table, reward["type"][0]), inside, true));
        return;
    }
    addStretched(*this, "inset_violet", area);
    const Ref<GUIImage> picture = add(make<GUIImage>(), area.center());
    GUIAssets::drawImage(*picture, RewardUtil::getRewardImageName(reward), true);
    picture->setMaxSize(int(inside.width), int(inside.height));
}

void CommonCollectionSlot::addElements() {
    for (const Value& id : collection_["elements"].items()) {
        // The label is pushed at the end of each round, so until then the size of amounts_ is the
        // index of the current element.
        const Point place = placeOfCard(amounts_.size());
        const Ref<GUIContainer> card = addGroup({place.x, place.y, cardScale()});
        addStretched(*card, "card", {-74, -90, 148, 180});
        addStretched(*card, "inset_violet", {-64, -50, 128, 92});
        card->addText("hint_1", {-68, -84, 136, 32}, G::cnt->getLockit(elementText),
                      {.parameters = {amounts_.size() + 1}, .vAlign = IText::MIDDLE});
        GUIAssets::drawImage(*card->add(make<GUIImage>(), {0, -4, 0.8}),
                             "resources/" + G::cnt->getData(Tables::RESOURCES, id)["img"].toText(), true);
        amounts_.push_back(card->addText("hint_3", {-66, 42, 132, 36}));
    }
}

// Shrinks the cards only when the row would not fit: at a width of 600, three need 486 and keep
// scale 1, while five need 810 and get about 0.74.
double CommonCollectionSlot::cardScale() const {
    return std::min(1.0, width_ / (cardPitch * double(collection_["elements"].size())));
}

// Centres the row on x = 0: at full scale three cards stand at -162, 0 and 162, and a single one
// at 0.
Point CommonCollectionSlot::placeOfCard(std::size_t index) const {
    return {cardPitch * cardScale() * (double(index) - (double(collection_["elements"].size()) - 1) / 2), 76};
}

// Works from the collection and not from the cards, so it also answers before the graphics exist.
// An id outside the collection gives an empty result.
std::optional<Point> CommonCollectionSlot::placeOfElement(const Value& resourceId) const {
    for (std::size_t i = 0; i < collection_["elements"].size(); ++i)
        if (collection_["elements"][i] == resourceId) return placeOfCard(i);
    return {};
}

void CommonCollectionSlot::setButtonAvailability(bool available) {
    // Kept as a flag because each change of the player's status recomputes the button, which would
    // undo a direct setting.
    isAvailable_ = available;
    showAmounts();
}

void CommonCollectionSlot::showAmounts() {
    // button_ is null before setupGraphics and after destroySlot, so a call outside that span has
    // to end here.
    if (!isInitied()) return;
    bool isComplete = true;
    for (std::size_t i = 0; i < amounts_.size(); ++i) {
        const int owned = G::player->getCharacteristic(collection_["elements"][i].text());
        amounts_[i]->setText(std::to_string(owned) + "/1");
        // One missing element is enough to keep the button disabled.
        isComplete &= owned > 0;
    }
    button_->setEnabled(isComplete && isAvailable_);
}

void CommonCollectionSlot::collect() {
    setButtonAvailability(false);  // once, also with enough for twice
    // One of each element is taken from the local player at once; the server receives only the id
    // of the collection.
    for (const Value& id : collection_["elements"].items()) G::player->add(id.text(), -1);
    G::c2s->completeGachaCollection(collection_["id"].toText());
    G::popwMgr->removeCurrentPopup();
}

void CommonCollectionSlot::destroySlot() {
    if (!isInitied()) return;
    // Must name the same object and method as the subscription in setupGraphics.
    G::player->statusChanged.remove(bind(this, &CommonCollectionSlot::showAmounts));
    button_ = nullptr;
    // Has to be emptied, because addElements numbers and places its cards by this size; a second
    // setup would otherwise start behind the last card.
    amounts_.clear();
    GridSlot::destroySlot();
}

}  // namespace fern
