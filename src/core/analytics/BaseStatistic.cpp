/*
 * Builds an analytics record and passes it on in two ways. The constructor gathers the event with
 * facts about game, session and device, so the timestamp is that of construction, not of sending.
 * `dispatchStatistic` then gives the record to `ErrbitUtil` and, where a stats server is
 * configured, to the mediator as a form whose data is base64 of JSON.
 */
#include "core/analytics/BaseStatistic.h"

#include "core/analytics/StatisticMediator.h"
#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/log/ErrbitUtil.h"
#include "core/time/TimeManager.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"

namespace fern {

namespace {

// Receipts of the store are as good as money: they go to the game server only.
constexpr std::string_view receipt = "receipt-data";

// Copies the members into a new object, so the caller's own data keeps its receipt.
Value withoutReceipt(const Value& data) {
    Value copy = Value::object();
    for (const auto [name, value] : data.members())
        if (name != receipt) copy.set(name, value);
    return copy;
}

}  // namespace

BaseStatistic::BaseStatistic(std::string event, Value properties, const Value& additional)
    : record_{{"event", event},
              {"partner_code", BuildConfig::partnerCode},
              {"portal_code", BuildConfig::portalCode},
              {"game_id", BuildConfig::gameId},
              {"instance_id", G::cfg->getInstanceId()},
              {"timestamp", G::timeMgr->getCurrentTime()},
              {"session_id", G::c2s->sessionId()},
              {"partner_player_id", G::cfg->getPortalPlayerId()},
              {"properties", properties},
              {"additional", withoutReceipt(additional)},
              {"new_user", 0},
              {"system", platform::Device::instance().facts.operatingSystem},
              {"timezone", platform::Clock::minutesBehindUtc() / 60.0},
              {"device", nullptr},
              {"appVersion", Common::getAppVersion()}} {}

void BaseStatistic::dispatchStatistic() {
    // Must come before the loop below, which turns two members of the record into text: the server
    // gets them as nested objects, inside a list of one record.
    const std::string json = writeJson(Value::list({record_}));
    for (const char* part : {"properties", "additional"}) record_.set(part, writeJson(record_[part]));
    ErrbitUtil::logEvent(record_);

    // Without a stats server the record has still gone to `ErrbitUtil`, but nothing is queued.
    if (G::cfg->ext["external_configuration"]["stats_server"].toText().empty()) return;
    G::statsMediator->addMessage({{"data", toBase64(asBytes(json))}, {"name", BuildConfig::analyticsName}});
}

}  // namespace fern
