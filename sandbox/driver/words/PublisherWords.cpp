#include <algorithm>

#include "core/G.h"
#include "platform/device/Device.h"
#include "publisher/OrboIntegration.h"
#include "publisher/store/StoreId.h"
#include "sandbox/driver/Words.h"
#include "sandbox/outside/publisher/StandInPublisher.h"

namespace fern::sandbox {

namespace {

StandInPublisher& publisherOf(Playground& playground) { return *playground.outside().publisher; }

Ref<Question> openQuestion(Playground& playground) {
    const StandInPublisher& publisher = publisherOf(playground);
    // When both questions are open, the store's is found first and the offer's has to wait until
    // that one is closed.
    for (const Ref<Question>& question : {publisher.store->question, publisher.offerQuestion})
        if (question->isOpen()) return question;
    return nullptr;
}

bool takeChoice(Line& line, const std::string& yes, const std::string& no) {
    // The same text names the choice to takeWord and in the error: "on" or "off" for setScreen's
    // second word.
    const std::string choices = "\"" + yes + "\" or \"" + no + "\"";
    const std::string word = line.takeWord(choices.c_str());
    if (word != yes && word != no) throw Error("Here stands " + choices + ".");
    return word == yes;
}

void setScreen(Playground& playground, Line& line) {
    StandInPublisher& publisher = publisherOf(playground);
    // The first word picks the field by reference and the second fills it, so "landing-page off"
    // makes hasLandingPage false.
    bool& has = takeChoice(line, "landing-page", "more-games") ? publisher.hasLandingPage : publisher.hasMoreGames;
    has = takeChoice(line, "on", "off");
}

void setOffer(Playground& playground, Line& line) {
    // The placement must be taken first, as the rest of the line becomes the offer's data.
    const std::string placement = line.takeWord("a placement");
    publisherOf(playground).offers[placement] = {"An offer", "Only today, and only for you.",
                                                 line.takeRest("its data")};
}

void answer(Playground& playground, Line& line) {
    const Ref<Question> question = openQuestion(playground);
    if (!question) throw Error("The publisher asks nothing.");
    question->answer(takeChoice(line, "yes", "no"));
    // The frame lets the game act on the answer before the script's next line.
    playground.playFrame();
}

void leavePurchase(Playground& playground, Line& line) {
    publisherOf(playground).store->addPurchase(StoreId(line.takeWord("a product")).fullId());
}

bool holdsPurchases(Playground& playground, std::string_view count) {
    return std::to_string(publisherOf(playground).store->purchases().size()) == count;
}

bool hasReported(Playground& playground, std::string_view beginning) {
    // One report with this beginning is enough: "level" matches "level 5".
    return std::ranges::any_of(publisherOf(playground).reports,
                               [&](const std::string& report) { return report.starts_with(beginning); });
}

}  // namespace

extern const Words publisherWords = {
    .lines =
        {
            {"publisher-has", setScreen},
            {"publisher-sells", [](Playground&, Line&) { G::orboIntegration->showUpsellScreen(); }},
            {"publisher-offers", setOffer},
            {"publisher-answer", answer},
            {"store-holds", leavePurchase},
            {"store-forges", [](Playground& playground, Line&) { publisherOf(playground).store->forgesNext = true; }},
        },
    .states =
        {
            {"publisher-screen",
             [](Playground& playground, std::string_view) { return publisherOf(playground).showsScreen(); }},
            {"publisher-asks", [](Playground& playground, std::string_view) { return bool(openQuestion(playground)); }},
            {"opened",
             [](Playground&, std::string_view text) { return platform::lastOpenedAddress().find(text) != text.npos; }},
            {"reported", hasReported},
            {"unconsumed", holdsPurchases},
        },
};

}  // namespace fern::sandbox
