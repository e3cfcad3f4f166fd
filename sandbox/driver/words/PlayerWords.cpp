#include "core/Config.h"
#include "core/G.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// A step of work costs it, on a tile that another worker has cleared meanwhile.
void spendEnergy(Playground&, Line& line) {
    const int amount = int(line.takeNumber("an amount"));
    G::player->add(GameEnum::ENERGY, -amount);
    G::c2s->useExtraEnergy(amount - 1);
    G::c2s->completeStep(WorldObjectCommandEnum::CLEAN_TERRITORY, Value::object());
}

// "gold=120"
bool hasValue(const Value& amounts, std::string_view detail) {
    const auto [name, amount] = sidesOf(detail);
    double wanted = 0;
    if (!readNumber(amount, wanted)) throw Error("\"" + std::string(amount) + "\" is no number.");
    return amounts[name].toReal() == wanted;
}

Value shownAmounts() { return G::player ? G::player->status : Value(); }

// What the server keeps of the player, by name.
Value keptAmounts(Playground& playground) {
    giveServerTime();
    Value amounts = Value::object();
    const Value state = playground.server().state(G::cfg->getPlayerId());
    for (const Value& characteristic : state["characteristics"].items())
        amounts.set(characteristic["name"].text(), characteristic["amount"]);
    return amounts;
}

// The game shows just what the server keeps. Energy grows on either side by itself, and happiness is the game's to
// count.
bool isInStep(Playground& playground) {
    const Value shown = shownAmounts(), kept = keptAmounts(playground);
    for (const auto [name, amount] : kept.members())
        if (name != "energy" && name != "happiness_proper" && shown[name].toInt() != amount.toInt()) return false;
    return true;
}

}  // namespace

extern const Words playerWords = {
    .lines =
        {
            {"spend-energy", spendEnergy},
        },
    .states =
        {
            {"value", [](Playground&, std::string_view detail) { return hasValue(shownAmounts(), detail); }},
            {"kept",
             [](Playground& playground, std::string_view detail) { return hasValue(keptAmounts(playground), detail); }},
            {"in-step", [](Playground& playground, std::string_view) { return isInStep(playground); }},
        },
};

}  // namespace fern::sandbox
