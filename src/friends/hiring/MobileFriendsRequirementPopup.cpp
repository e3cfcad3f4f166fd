/*
 * Shows a card for each place of a building and lets the player fill the free ones with neighbours
 * or by paying. Both ways add an id to the hired list and then rebuild all the cards from it, so
 * the list is the one state that decides what is shown. While places are free the hire button is
 * visible; once the list is long enough the complete button takes over and answers with the
 * callback given at opening.
 */
#include "friends/hiring/MobileFriendsRequirementPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/packets/PacketsUtil.h"
#include "friends/FriendParts.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "shop/MapPicture.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {

constexpr int titleText = 66;
constexpr int descriptionText = 67;
constexpr int hireText = 68;
constexpr int completeText = 71;
constexpr int freePlaceText = 2237;

constexpr double placePitch = 216;
constexpr double placesWidth = 3 * placePitch, gap = 14;

// Around the middle of the places: one big one, a row of up to three, or two rows of small ones.
GUIContainer::Place placeOf(int index, int count) {
    if (count <= 3) {
        // Three cards at full size take exactly the 648 of `placesWidth`, so only one or two can
        // be bigger. Two stand at -140.4 and 140.4.
        const double scale = count < 3 ? 1.3 : 1;
        return {placePitch * scale * (index - (count - 1) / 2.0), 0, scale};
    }

    // Four places split into two and two; from five on the upper row holds three and the lower row
    // takes the rest.
    const int above = count == 4 ? 2 : 3;
    // The lower row is the longer one when the rows differ beyond six places, and it sets the
    // scale for both. Seven places still get 0.7; eight put five below, and 648 / 1080 gives 0.6.
    const double scale = std::min(0.7, placesWidth / (placePitch * (count - above)));
    const bool isAbove = index < above;
    const int column = isAbove ? index : index - above, inRow = isAbove ? above : count - above;
    return {placePitch * scale * (column - (inRow - 1) / 2.0), isAbove ? -108 : 108, scale};
}

}  // namespace

Ref<MobilePopupWindow> MobileFriendsRequirementPopup::create(const Value& arguments) {
    // A building without a list gets a new empty one, since the window reads its size and pushes
    // to it.
    const Value hired = arguments[1]["state"]["data"];
    const TileCoords anchor{.row = arguments[2]["row"].toInt(), .column = arguments[2]["column"].toInt()};
    return make<MobileFriendsRequirementPopup>(arguments[0], hired.isList() ? hired : Value::list(), anchor,
                                               callbackOf<>(arguments[3]));
}

MobileFriendsRequirementPopup::MobileFriendsRequirementPopup(const Value& building, const Value& hired,
                                                             TileCoords anchor, const Callback<>& complete)
    : building_(building), hired_(hired), anchor_(anchor), price_(G::pcktUtil->getPacket("", "unlock_friend_req")) {
    const TextParameters name = {G::cnt->getLockit(building["name_text_id"])};
    addBoardFrame(*this, {.title = LockitUtil::getText(titleText, name)});
    // The places take the right 648 of the page, and the landscape has what is left of it less the
    // gap.
    const Rectangle page = getPage(*this), view{page.x, page.y, page.width - placesWidth - gap, page.height};
    placesMiddle_ = page.right() - placesWidth / 2;
    addLandscape(*this, view);
    add(make<MapPicture>(Tables::BUILDINGS, G::cnt->getData(Tables::BUILDINGS, building["id"]),
                         Rectangle{view.x + 16, view.y + 120, view.width - 32, view.height - 160}));
    addText("ink", {placesMiddle_ - placesWidth / 2, page.y, placesWidth, 60}, G::cnt->getLockit(descriptionText),
            {.parameters = name, .vAlign = IText::MIDDLE});
    showHeartsHud();
    // Both buttons stand on the same spot, and `updatePlaces` shows one of them. They have to
    // exist before its first call below.
    hireButton_ = addButton("ok", "button_mobile_blue_ipad", {placesMiddle_, 318, 1, 0.85}, G::cnt->getLockit(hireText),
                            bind(this, &MobileFriendsRequirementPopup::chooseFriend));
    // `complete` is captured by value, since the parameter is a reference and the tap comes after
    // the constructor.
    completeButton_ = addButton("hire_friend", "button_mobile_green_ipad", {placesMiddle_, 318, 1, 0.85},
                                G::cnt->getLockit(completeText), bind(this, [this, complete] { answer(complete); }));
    updatePlaces();
    center();

    // This only draws the list again and adds nothing to it, so the new id must be in the shared
    // list before the signal is sent.
    listeners.on(G::partnerMgr->friendHired, bind(this, &MobileFriendsRequirementPopup::updatePlaces));
}

MobileFriendsRequirementPopup::~MobileFriendsRequirementPopup() = default;

// The cost is "friend", and then the role of each place.
int MobileFriendsRequirementPopup::placeCount() const { return int(building_["completition_cost"].size()) - 1; }

void MobileFriendsRequirementPopup::updatePlaces() {
    // The new group is in place before the old one is disposed. On the first call there is no old
    // one, and `disposeChild` is given null.
    const Ref<GUIContainer> old = std::exchange(places_, addGroup({placesMiddle_, 54}));
    for (int i = 0; i < placeCount(); ++i) addPlace(i, placeOf(i, placeCount()));
    disposeChild(old);
    hireButton_->setVisible(!arePlacesMet());
    completeButton_->setVisible(arePlacesMet());
}

void MobileFriendsRequirementPopup::addPlace(int index, const Place& place) {
    // Places fill in the order of the list, whatever their role. With two ids and three places,
    // indices 0 and 1 are filled and index 2 is free; the role of a place is one entry further on
    // in the cost.
    const bool isFilled = index < int(hired_.size());
    const Ref<GUIContainer> card = places_->addGroup(place);
    addStretched(*card, "card", {-102, -150, 204, 300});
    card->addText("hint_2", {-92, -142, 184, 76},
                  G::cnt->getLockit(isFilled ? building_["completition_cost"][index + 1] : Value(freePlaceText)),
                  {.vAlign = IText::MIDDLE});
    FriendParts::addFramedAvatar(*card, hired_[index].toText(), {0, -4});
    if (isFilled) {
        card->addImage("thick_green_ipad", {0, 106, 0.85});
        return;
    }
    // The card's own scale applies on top: 0.96 on a card of 0.7 comes out at about 0.67, close to
    // the 0.72 of a full one.
    const double height = place.scaleY < 1 ? 0.96 : 0.72;  // on a small card it still has to take a finger
    showPriceOn(card->addButton("buy_for_hearts", "button_mobile_green_ipad", {0, 100, 0.54, height}, {},
                                bind(this, &MobileFriendsRequirementPopup::buyPlace)),
                {}, *price_, false);
}

void MobileFriendsRequirementPopup::chooseFriend() {
    G::popwMgr->addPopupOnTop(PopupEnum::CHOOSE_FRIEND_TO_HIRE,
                              {callbackValue<std::string>(bind(this, &MobileFriendsRequirementPopup::onFriendChosen))});
}

void MobileFriendsRequirementPopup::onFriendChosen(const std::string& friendId) {
    // The choice is made in another popup, and this window may be gone by then. Nothing is hired
    // in that case, and the server is not told.
    if (isDisposed()) return;
    fillPlace(friendId);
    Friends::friendHired(friendId, building_["id"].toText());
    G::c2s->hireFriend(anchor_, friendId);
}

void MobileFriendsRequirementPopup::buyPlace() {
    if (arePlacesMet()) return updatePlaces();  // a friend's answer has filled the last one meanwhile
    price_->orboChargeStat = "spent_buy_resource_building";
    // The place is filled in the callback and not here, so nothing changes until the purchase
    // reports back.
    price_->buy(bind(this, &MobileFriendsRequirementPopup::onPlaceBought), false);
}

void MobileFriendsRequirementPopup::onPlaceBought() {
    G::c2s->buyEmployee(anchor_, building_["id"]);
    // A bought place is held by the tutor's id, and so it counts like a hired neighbour.
    fillPlace(Friends::TUTOR_ID);
}

void MobileFriendsRequirementPopup::fillPlace(std::string_view friendId) {
    // Before the redraw, which counts the list to choose the cards and the button.
    hired_.push(friendId);
    updatePlaces();
}

}  // namespace fern
