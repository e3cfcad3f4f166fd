/*
 * Drives the windows about friends as a player and a server would: opens them through the popup
 * manager, taps their widgets, dispatches answers and lets time pass, then reads the texts and
 * cards they show. The fixture starts with a, b and c on places and s without one. Friends, clock
 * and dispatcher are shared through G, so a change reaches an open window without a direct call,
 * and village.pass gives it the time to follow.
 */
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "friends/inbox/InboxSlot.h"
#include "friends/list/VillageSlot.h"
#include "friends/picker/SingleFriendSlot.h"
#include "gui/widgets/GUIButton.h"
#include "gui/widgets/IText.h"
#include "link/Dispatcher.h"
#include "platform/io/Formats.h"
#include "social/dialogs/IFriendPicker.h"
#include "social/network/SocialNetwork.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"
#include "tests/support/TestVillage.h"
#include "tests/support/WindowTaps.h"

namespace fern {
namespace {

// Goes depth first, a widget before its children, and continues below a match, so nested parts are
// found too. Tests that pick parts by index rely on this order. The widget must not be null.
template<class T>
std::vector<Ref<T>> partsOf(const Ref<GUIContainer>& widget) {
    std::vector<Ref<T>> found;
    if (const auto match = refCast<T>(widget)) found.push_back(match);
    for (const Ref<GUIContainer>& child : widget->children())
        for (const Ref<T>& part : partsOf<T>(child)) found.push_back(part);
    return found;
}

// The bars around each text let a check ask for a whole text, as "|Yara|", or just for its
// beginning, as "|1 ".
std::string textsOf(const Ref<GUIContainer>& widget) {
    std::string all = "|";
    for (const auto& text : partsOf<IText>(widget)) all += text->text() + "|";
    return all;
}

// When the check fails, widget is evaluated a second time for the message, so a call such as
// open(...) passed here then opens another window.
#define EXPECT_SHOWS(widget, text) EXPECT_NE(std::string::npos, textsOf(widget).find(text)) << textsOf(widget)

struct FriendWindows : testing::Test {
    FriendWindows() {
        if (!G::visitMgr) G::visitMgr = make<VisitManager>();
        friends().init();
        village.pass(0.1);
    }

    static Friends& friends() { return *G::partnerMgr->friends; }
    Ref<MobilePopupWindow> open(std::string_view name, std::vector<Value> arguments = {}) {
        const auto window = G::popwMgr->addPopupOnTop(name, std::move(arguments));
        // Half a second goes by before the window is handed over; tests that count seconds must
        // add it to their own.
        village.pass(0.5);
        return window;
    }
    void answer(std::string_view name, const Value& data) {
        G::dispatcher->dispatchMgr->dispatch(name, data);
        village.pass(0.1);
    }
    void setLevel(std::string_view id, int level) { friends().getNeighbourById(id)->level = level; }
    // Row by row, from the top.
    static std::string rowsOf(const Ref<GUIContainer>& list) {
        // Cards share a row when the y of their parents is the same whole number, and the map
        // sorts the rows from top to bottom. Within a row the order is that of the widget tree,
        // not of x.
        std::map<int, std::string> rows;
        for (const auto& card : partsOf<VillageSlot>(list))
            rows[card->parent()->y()] += card->friendData->id == Friends::TUTOR_ID ? "T" : card->friendData->id;
        std::string all;
        for (const auto& row : rows) all += row.second + " ";
        return all;
    }

    TestVillage village{{.content = readJson(R"({
        "c_parameters": [{"id": "pez_regeneration_timeout", "value": 100}, {"id": "maximum_pez", "value": 5},
                         {"id": "quorvel_level", "value": 5}],
        "c_friend_slots": [{"id": "1"}, {"id": "2"}, {"id": "3"}, {"id": "4"}, {"id": "5"}, {"id": "6"}],
        "c_resources": [{"id": "oak_wood", "img": "wood"}, {"id": "heart"}],
        "c_energy": [],
        "c_buildings": [{"id": "old_mill", "img": "mill"}],
        "c_purchase_packets": [{"code": "unlock_friend_req", "cost": [], "alternative_cost": [["heart", 5]]}]})"),
                         .playerState = readJson(R"({"neighbours_info": [
        {"id": "a", "occupied_slot": "1"}, {"id": "b", "occupied_slot": "2"}, {"id": "c", "occupied_slot": "3"},
        {"id": "s"}]})"),
                         .texts = {{10, "Wood"},
                                   {11, "Short of %p{1}"},
                                   {3914, "Update"},
                                   {3917, "%p{1} asks"},
                                   {5997, "Away %p{1}"},
                                   {6727, "%p{1}m"},
                                   {6728, "%p{1}s"},
                                   {7070, "Here"},
                                   {7072, "Social"}}}};
};

TEST_F(FriendWindows, TheListFollowsEveryChangeOfAFrame) {
    setLevel("a", 3);
    setLevel("b", 9);
    setLevel("c", 1);
    const auto list = open(PopupEnum::FRIENDS_LIST_POPUP);
    // b at level 9 comes before the tutor T, then a at 3 and c at 1, while s, without a place, has
    // a row of its own.
    EXPECT_EQ("s bTac ", rowsOf(list));
    EXPECT_SHOWS(list, "|Here (4/7)|");

    // Three changes fall into one frame, and a single pass must show them together. d and e join
    // at the end, and as a row takes five cards, e begins the next.
    friends().addNeighbour("d");
    friends().addNeighbour("e");
    friends().removeNeighbour("s");
    village.pass(0.1);
    EXPECT_EQ("bTacd e ", rowsOf(list));
    EXPECT_EQ(std::string::npos, textsOf(list).find("Social"));

    setLevel("e", 9);
    answer("set_friend_info", {});
    EXPECT_EQ("beTac d ", rowsOf(list));

    friends().removeNeighbour("b");
    friends().getNeighbourById("a")->occupiedSlot.clear();  // as when the player logs in
    village.pass(0.1);
    EXPECT_EQ("eTcd a ", rowsOf(list));
}

TEST_F(FriendWindows, OnlyTheNetworkInvitesWithoutAFreePlace) {
    const auto list = open(PopupEnum::FRIENDS_LIST_POPUP);
    const auto usable = [&] {
        std::string all;
        for (const auto& button : partsOf<GUIButton>(list))
            if (button->containerId.starts_with("invite") && button->enabled()) all += button->containerId + " ";
        return all;
    };
    // a, b and c hold three of the six places, so d, e and f fill the rest and two of the three
    // ways to invite shut. Removing d opens them again.
    for (const char* id : {"d", "e", "f"}) friends().addNeighbour(id);
    village.pass(0.1);
    EXPECT_EQ("invite ", usable());
    EXPECT_TRUE(partsOf<GUIButton>(open(PopupEnum::USER_INFO_POPUP, {"x"})).front()->enabled());
    friends().removeNeighbour("d");
    village.pass(0.1);
    EXPECT_EQ("invite invite_code invite_suggested ", usable());
}

TEST_F(FriendWindows, MarksComeBackIntoViewAndFollowTheClock) {
    const auto data = friends().getNeighbourById("a");
    // With a timeout of 100 seconds, 90 gone leave 10, while the trade set below runs for 20. So
    // the trade's mark shows alone at first, both show after 12 seconds, and after 22 the trade's
    // is gone.
    data->lastEnergyReplenishTime = G::timeMgr->getCurrentTime() - 90;
    const auto card = make<VillageSlot>(data);
    const auto pictures = [&] { return int(partsOf<GUIImage>(card).size()); };
    card->show();
    const int plain = pictures();
    card->hide();
    card->setTradingData("harbour", G::timeMgr->getCurrentTime() + 20);
    card->show();
    EXPECT_EQ(plain + 1, pictures());
    village.pass(12);
    EXPECT_EQ(plain + 2, pictures());
    village.pass(10);
    EXPECT_EQ(plain + 1, pictures());
}

TEST_F(FriendWindows, ACardSkipsTheAnswerForAnEarlierOne) {
    open(PopupEnum::USER_INFO_POPUP, {"x"})->destroy();
    const auto card = open(PopupEnum::USER_INFO_POPUP, {"y"});
    // The answers carry no id of the player asked for, so their order has to tell them apart: the
    // first belongs to the card of x, already destroyed.
    for (const char* nick : {"Xavier", "Yara"}) answer("get_player_info", {{"player_info", {{"nick", nick}}}});
    EXPECT_SHOWS(card, "|Yara|");
    EXPECT_EQ(std::string::npos, textsOf(card).find("Xavier"));
}

TEST_F(FriendWindows, ACardCountsDownToTheNextHelp) {
    friends().getNeighbourById("a")->lastEnergyReplenishTime = G::timeMgr->getCurrentTime() - 90;
    const auto card = open(PopupEnum::USER_INFO_POPUP, {"a"});
    answer("get_player_info", {{"player_info", Value::object()}});
    // Of the 10 seconds left, 0.5 went by in open and 0.1 in answer, and 5 go here. That leaves
    // 4.4, read as 4 or 5 depending on where in a second the wait began.
    village.pass(5);
    const std::string words = textsOf(card);  // the wait begins within a second
    EXPECT_TRUE(words.find(" 4s") != std::string::npos || words.find(" 5s") != std::string::npos) << words;
    village.pass(6);
    EXPECT_SHOWS(card, "|1 ");
}

TEST_F(FriendWindows, WhoIsRemovedWasAwayForSoLong) {
    G::timeMgr->init(1000);
    const auto neighbour = friends().getNeighbourById("a");
    // 608 seconds are 10 minutes and 8 seconds. The check has no closing bar, so it leaves open
    // what may follow 10m.
    neighbour->lastActionTime = G::timeMgr->getCurrentTime() - 608;
    EXPECT_SHOWS(open(PopupEnum::REMOVE_FRIEND_POPUP, {neighbour}), "Away 10m");
}

TEST_F(FriendWindows, APlaceIsBoughtOnlyWhenItIsPaid) {
    G::player->setCharacteristic("heart", 12);
    const Value state = readJson(R"({"state": {"data": []}})");
    open(PopupEnum::FRIENDS_REQUIREMENTS_POPUP,
         {readJson(R"({"id": "old_mill", "completition_cost": ["friend", 10, 10, 10]})"), state,
          Value{{"row", 3}, {"column", 4}}});
    // A place costs 5 hearts: 12 leave 7, then 2. The third tap cannot be paid, so it changes
    // neither the hearts nor the list in state, which the window shares.
    tapButton("buy_for_hearts");
    EXPECT_EQ(7, TestVillage::amountOf("heart"));
    EXPECT_EQ(R"({"id":"old_mill","column":4,"row":3})", writeJson(village.requests().back()["data"]));

    for (int i = 0; i < 2; ++i) {
        village.pass(0.5);
        tapButton("buy_for_hearts");
    }
    EXPECT_EQ(2, TestVillage::amountOf("heart"));
    EXPECT_EQ(R"(["vek-quorvel","vek-quorvel"])", writeJson(state["state"]["data"]));
}

TEST_F(FriendWindows, APlaceIsFilledByAFriendWhoAnswersMeanwhile) {
    const Value state = readJson(R"({"state": {"data": []}})");
    const auto window =
        open(PopupEnum::FRIENDS_REQUIREMENTS_POPUP,
             {readJson(R"({"id": "old_mill", "completition_cost": ["friend", 10]})"), state, Value::object()});
    EXPECT_EQ(std::string::npos, textsOf(window).find("Wood"));
    // The copy refers to the same list as state, so the window sees the new entry. It is pushed
    // first so that the list is filled when the signal arrives.
    Value(state["state"]["data"]).push("a");  // by the site
    G::partnerMgr->friendHired.dispatch("old_mill", "a");
    EXPECT_SHOWS(window, "|Wood|");
}

TEST_F(FriendWindows, ThePickerKeepsItsChoiceAfterClosing) {
    const auto window = G::popwMgr->createPopup(PopupEnum::FRIEND_PICKER);
    const auto picker = refCast<IFriendPicker>(window);
    picker->show(readJson(R"([{"uid": 1, "first_name": "A"}, {"uid": "b", "name": "B"}, {"uid": 3, "first_name": "C"},
                              {"uid": "d", "name": "D"}])"),
                 IFriendPicker::ASK, "item@c*resources@oak_wood");
    village.pass(0.5);
    const auto cards = partsOf<SingleFriendSlot>(window);
    cards[0]->tapped.dispatch();
    cards[2]->tapped.dispatch();
    EXPECT_FALSE(cards[0]->isSelected());
    tapButton("ok");
    village.pass(1);
    EXPECT_TRUE(G::popwMgr->isEmpty());
    // window and picker keep the closed popup alive, so its choice can still be read. b is the one
    // left out; the numeric ids come joined in one text, the other in a vector.
    EXPECT_EQ("1,3", picker->getSelectedFBIds());
    EXPECT_EQ(std::vector<std::string>{"d"}, picker->getSelectedNonFBIds());
}

TEST_F(FriendWindows, ThePickerAsksTheNetworkForTheFacesOfItsUsers) {
    struct Network : SocialNetwork {
        std::string asked;
        // Paths are strung together, so a second call would lengthen asked and fail the
        // comparison. The uid FH-DE-b must lead to no call.
        void api(const std::string& path, const Answer&, const Value&, std::string_view) override { asked += path; }
    };
    const auto network = make<Network>();
    SocialNetwork::install(network);
    const auto window = G::popwMgr->createPopup(PopupEnum::FRIEND_PICKER);
    refCast<IFriendPicker>(window)->show(
        readJson(R"([{"uid": "FH-DE-b", "name": "B"}, {"uid": "1001", "first_name": "A"}])"), IFriendPicker::ASK,
        "item@c*resources@oak_wood");
    village.pass(0.5);
    // The network is installed for the whole program, so it is taken out again before the check;
    // the local reference still holds what was asked.
    SocialNetwork::install(nullptr);
    EXPECT_EQ("/1001", network->asked);
}

TEST_F(FriendWindows, AnEntryThatCannotBeReadAsksForAnUpdate) {
    // An itemID has * where the tables have _, as in c*resources. The first case puts text 10 into
    // text 11, and the second gives its number as a string. The others fall back to text 3914: an
    // empty id, one without its last part, an unknown resource, a negative and an absent text
    // number, and a parameter that is no number.
    const struct {
        const char *entry, *body;
    } cases[] = {
        {R"({"itemID": "item@c*resources@oak_wood", "textLockit": 11, "lockitParamsIDs": [10]})", "|Short of Wood|"},
        {R"({"itemID": "item@a@old*mill^3^4", "textLockit": "10"})", "|Wood|"},
        {R"({"itemID": "", "textLockit": 10})", "|Update|"},
        {R"({"itemID": "item@c*resources", "textLockit": 10})", "|Update|"},
        {R"({"itemID": "item@c*resources@moon_dust", "textLockit": 10})", "|Update|"},
        {R"({"itemID": "item@c*resources@oak_wood", "textLockit": -1})", "|Update|"},
        {R"({"itemID": "item@c*resources@oak_wood", "textLockit": 999999})", "|Update|"},
        {R"({"itemID": "item@c*resources@oak_wood", "textLockit": 11, "lockitParamsIDs": ["x"]})", "|Update|"},
    };
    for (const auto& each : cases) {
        const auto card = make<InboxSlot>(readJson(each.entry));
        card->show();
        EXPECT_SHOWS(card, each.body) << each.entry;
    }
}

TEST_F(FriendWindows, MarkersInASendersNameStayText) {
    const auto card = make<InboxSlot>(Value{{"userName", "%p{1} %41 %z"}});
    // Shown twice, because resolving the finished text again would replace the %p{1} that belongs
    // to the name.
    for (int i = 0; i < 2; ++i) {
        card->show();
        EXPECT_SHOWS(card, "|%p{1} %41 %z asks|");
        card->hide();
    }
}

}  // namespace
}  // namespace fern
