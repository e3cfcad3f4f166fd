/*
 * Joins the vocabularies of the topics into one and runs script text against it. A lookup walks
 * the topics in table order and takes the first entry whose name matches, so of two equal names
 * the earlier topic wins. Lines, states and figures are searched apart, so one word may serve in
 * more than one role. A new topic needs both a declaration and a place in the table.
 */
#include "sandbox/driver/Words.h"

#include <cstdio>
#include <thread>

#include "platform/base/Utf.h"

namespace fern::sandbox {

// A const object at namespace scope is private to its file unless it says extern. The table below
// keeps only addresses, so it does not depend on which file builds its vectors first.
extern const Words actWords;
extern const Words buildingWords;
extern const Words costWords;
extern const Words courseWords;
extern const Words deviceWords;
extern const Words dogWords;
extern const Words fingerWords;
extern const Words goalWords;
extern const Words hostileWords;
extern const Words hudWords;
extern const Words keepingWords;
extern const Words landWords;
extern const Words mapWords;
extern const Words minigameWords;
extern const Words monkeyWords;
extern const Words placingWords;
extern const Words playerWords;
extern const Words publisherWords;
extern const Words screenWords;
extern const Words serverWords;
extern const Words shopWords;
extern const Words showcaseWords;
extern const Words socialWords;
extern const Words tutorialWords;
extern const Words visitWords;
extern const Words windowWords;

namespace {

// clang-format off
const Words* const topics[] = {
    &actWords,
    &buildingWords,
    &costWords,
    &courseWords,
    &deviceWords,
    &dogWords,
    &fingerWords,
    &goalWords,
    &hostileWords,
    &hudWords,
    &keepingWords,
    &landWords,
    &mapWords,
    &minigameWords,
    &monkeyWords,
    &placingWords,
    &playerWords,
    &publisherWords,
    &screenWords,
    &serverWords,
    &shopWords,
    &showcaseWords,
    &socialWords,
    &tutorialWords,
    &visitWords,
    &windowWords,
};
// clang-format on

template<class Entry>
const Entry* findEntry(std::vector<Entry> Words::*table, std::string_view name) {
    for (const Words* topic : topics)
        for (const Entry& entry : topic->*table)
            if (entry.name == name) return &entry;
    return nullptr;
}

}  // namespace

const Words::Action& actionOf(const std::string& word) {
    const auto* known = findEntry(&Words::lines, word);
    if (!known) throw Error("There is no line \"" + word + "\".");
    return *known;
}

bool holds(Playground& playground, const std::string& state) {
    const std::size_t colon = state.find(':');
    // Only the first colon divides: "sign:bakery=" asks the state "sign" with the detail
    // "bakery=". Without a colon the whole text is the name and the detail is empty.
    const auto* known = findEntry(&Words::states, std::string_view(state).substr(0, colon));
    if (!known) throw Error("There is no state \"" + state + "\".");
    return known->holds(playground, colon == state.npos ? "" : std::string_view(state).substr(colon + 1));
}

double measure(Playground& playground, std::string_view figure) {
    const auto* known = findEntry(&Words::figures, figure);
    if (!known) throw Error("There is no figure \"" + std::string(figure) + "\".");
    return known->measure(playground);
}

std::string describe(Playground& playground, const std::string& figure) {
    const auto* known = findEntry(&Words::figures, figure);
    // What is no figure is tried as a state, so an unknown word throws from there.
    if (!known) return figure + (holds(playground, figure) ? " yes" : " no");
    char value[40];
    std::snprintf(value, sizeof value, " %.6g ", known->measure(playground));
    return figure + value + known->unit;
}

void playLines(Playground& playground, std::string_view lines) {
    for (const std::string& text : split(lines, ";")) {
        // A piece is parsed only when its turn comes, so the pieces before an unknown word have
        // already been played. The action gets the same Line, with its first word already taken.
        Line line(text);
        actionOf(line.takeWord("a word")).run(playground, line);
    }
}

void giveServerTime() { std::this_thread::sleep_for(std::chrono::milliseconds(1)); }

std::pair<std::string_view, std::string_view> sidesOf(std::string_view detail) {
    const std::size_t sign = detail.find('=');
    if (sign == detail.npos) throw Error("\"" + std::string(detail) + "\" is not of the form NAME=WHAT.");
    return {detail.substr(0, sign), detail.substr(sign + 1)};
}

}  // namespace fern::sandbox
