/*
 * Judges one condition when it is made and, if it fails on a level or a quest, waits for the event
 * that can open it. Both events lead to `check()`, which asks `holds()` again before it opens the
 * lock and signals.
 */
#include "economy/locks/UnlockElement.h"

#include <algorithm>
#include <vector>

#include "core/G.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "platform/run/Clock.h"
#include "publisher/store/IInAppPurchase.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"

namespace fern {

namespace {

// Empty pieces are kept: "a,,b" gives three, and a text without a comma gives one.
Value splitAtCommas(std::string_view text) {
    Value pieces = Value::list();
    for (std::size_t comma; (comma = text.find(',')) != text.npos; text.remove_prefix(comma + 1))
        pieces.push(text.substr(0, comma));
    pieces.push(text);
    return pieces;
}

// Milliseconds that the device's clock is past the midnight (UTC) of "day,month,year". January is month 0.
std::int64_t timeSince(std::string_view date) {
    const Value parts = splitAtCommas(date);
    // The parts are turned round to year, month, day: "5,0,2024" goes in as 2024, 1, 5. The result
    // is in seconds, hence the factor of 1000 below.
    const std::int64_t midnight =
        platform::Clock::fromUtc({parts[2].toInt(), parts[1].toInt() + 1, parts[0].toInt(), 0, 0, 0});
    return platform::Clock::millisecondsSince1970() - midnight * 1000;
}

bool namesThisStore(std::string_view stores) {
    const Value names = splitAtCommas(stores);
    return std::ranges::any_of(names.items(),
                               [](const Value& name) { return name.text() == G::iapMgr->getStoreType(); });
}

}  // namespace

UnlockElement::UnlockElement(const Value& data) : type(data["type"].toText()), reqParam(data["param"].toText()) {
    locked_ = !holds();
    if (!locked_) return;
    if (type == "level") G::xpUtil->levelUp.add(bind(this, &UnlockElement::check));
    if (type == "quest_done")
        G::questReqDispatcher->registerFunctionOnDispatch(QuestRequirementType::QUESTS_FINISHED,
                                                          bind(this, &UnlockElement::onQuestFinished));
}

void UnlockElement::clean() {
    G::xpUtil->levelUp.remove(bind(this, &UnlockElement::check));
    G::questReqDispatcher->unregisterFunctionOnDispatch(QuestRequirementType::QUESTS_FINISHED,
                                                        bind(this, &UnlockElement::onQuestFinished));
    unlocked.removeAll();
}

bool UnlockElement::holds() const {
    if (type == "level") return G::player->getCharacteristic("level") >= Value(reqParam).toInt();
    if (type == "quest_done") return G::questMgr->isQuestCompleted(reqParam);
    // Both comparisons are strict, so at the exact midnight neither kind of date holds.
    if (type == "before_date") return timeSince(reqParam) < 0;
    if (type == "after_date") return timeSince(reqParam) > 0;
    // A type that is not listed here does not hold, so its lock stays shut.
    return type == "store" && namesThisStore(reqParam);
}

void UnlockElement::check() {
    // Once open, a lock ignores further level-ups, so it signals once at most.
    if (!locked_ || !holds()) return;
    locked_ = false;
    unlocked.dispatch();
}

void UnlockElement::onQuestFinished(const std::string& questId) {
    // `check()` goes by the quest manager's answer, so the manager must count the quest as
    // completed before this is called.
    if (questId == reqParam) check();
}

}  // namespace fern
