#pragma once

#include <string>
#include <vector>

#include "sandbox/driver/Line.h"
#include "sandbox/driver/Playground.h"

// What a script can say. Each topic has its file in `words/` and its line in `Words.cpp`.
namespace fern::sandbox {

constexpr double patience = 60;  // seconds of game time that a line waits for something

struct Words {
    struct Action {
        std::string_view name;
        void (*run)(Playground& playground, Line& line);
    };
    struct State {
        std::string_view name;
        bool (*holds)(Playground& playground, std::string_view detail);
    };
    struct Figure {
        std::string_view name;
        const char* unit;
        double (*measure)(Playground& playground);
    };

    std::vector<Action> lines;
    std::vector<State> states;
    std::vector<Figure> figures;
};

// All of these throw for a word that they do not know.

const Words::Action& actionOf(const std::string& word);
bool holds(Playground& playground, const std::string& state);  // "NAME" or "NAME:DETAIL"
double measure(Playground& playground, std::string_view figure);
std::string describe(Playground& playground, const std::string& figure);  // for people, with its unit

void playLines(Playground& playground, std::string_view lines);  // "LINE; LINE"

// For whatever asks again and again what the server has done: it works in its own time, while game time may pass fast.
void giveServerTime();

// "wheat" and "grown" of the detail "wheat=grown". Throws for one without a sign.
std::pair<std::string_view, std::string_view> sidesOf(std::string_view detail);

}  // namespace fern::sandbox
