#pragma once

#include <map>
#include <random>
#include <string>
#include <vector>

#include "sandbox/driver/Playground.h"

namespace fern {
class GUIContainer;
}

namespace fern::sandbox {

// A player who knows nothing, but is curious: it prefers what it has not tried yet. Its luck is its own, so that the
// game's stays the same.
class Monkey {
public:
    Monkey(Playground& playground, unsigned seed, bool keepsDiary = false);

    void play(double seconds);  // throws when the player gets into debt, or has not what the server keeps
    void playThroughTutorial(double seconds);
    void goHome();
    void settle();  // plays until the game is idle, and closes what opens; stays in a friend's village

    std::size_t below(std::size_t count) { return luck_() % count; }
    Point anywhere();
    void tell(const std::string& deed) const;  // to its diary

private:
    struct Habit {
        void (Monkey::*deed)();
        std::size_t weight;
    };

    void step();
    void act();
    void actInWindow();
    void actOnMap();
    void followOneOf(std::initializer_list<Habit> habits);
    void checkAmounts();

    bool isHome(bool staysOnVisit);
    void closeEverything(bool staysOnVisit);
    void stepBack(int attempt, bool staysOnVisit);

    std::size_t chooseOneOf(const std::vector<std::string>& names);
    void answerDialog(bool declines);
    bool tapOutsideTheGame(bool declines);
    bool tapOneOf(std::vector<Ref<GUIContainer>> widgets);
    bool tapWidgetCalled(std::string_view id);
    void tapWidget();
    Point placeOfSomeObject();
    void tapMapObject();
    void tapFigure();
    void tapAnywhere() { tap(anywhere(), "somewhere"); }
    void tapAgain() { tap(lastTap_, "again"); }
    void tap(Point place, const std::string& what);
    void liftMapObject();
    void tapRibbon();
    void accept();
    void travel();
    void carry();
    void drag();
    void restFinger();
    void type();
    void watch();
    void pressBack();

    Playground& playground_;
    std::mt19937 luck_;
    const bool keepsDiary_;
    const Value firstAmounts_;          // of the player; the server may have left debts
    std::map<std::string, int> tries_;  // by the name of what was chosen
    Point lastTap_;
    int steps_ = 0;           // since it last asked the server
    int stepsInWindows_ = 0;  // since it last saw the map
};

}  // namespace fern::sandbox
