/*
 * Reports faults to an error server as XML notices. config supplies the address and key and has to
 * come before the first fault. logEvent keeps collecting recent events and the latest session
 * data, which live in this file's globals. sendFault combines them with the caller's list into one
 * notice and posts it.
 */
#include "core/log/ErrbitUtil.h"

#include <algorithm>

#include "core/BuildConfig.h"
#include "core/log/CyclicList.h"
#include "core/text/DateTimeUtil.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/io/HttpRequest.h"

namespace fern {

namespace {

struct Settings {
    std::string environment;
    std::string host;
    std::string key;
    std::string gameVersion;
};
Settings settings;
// At most 20, the oldest dropping out first, so two digits are enough for their keys.
CyclicList<std::string> events(20);  // as they stand in a notice
std::string sessionVariables;        // of the latest

// Inserts the content as it is. It is meant for markup that has already been built, and plain text
// goes through textElement, so that everything is escaped exactly once.
std::string element(std::string_view name, std::string_view content) {
    return "<" + std::string(name) + ">" + std::string(content) + "</" + std::string(name) + ">";
}

std::string textElement(std::string_view name, std::string_view text) { return element(name, escapeXml(text)); }

std::string variable(std::string_view key, std::string_view text) {
    return "<var key=\"" + std::string(key) + "\">" + escapeXml(text) + "</var>";
}

std::string lastAction(const std::vector<std::string>& list) {
    if (list.empty()) return "NoAction";
    // The entry before the last one: "b" for a, b, c. A single entry stands for itself.
    return list.size() == 1 ? list[0] : list[list.size() - 2];
}

std::string backtrace(const std::vector<std::string>& list) {
    if (list.empty()) return {};
    // Starts at the last two entries. Raising the size to at least 2 keeps the unsigned
    // subtraction from wrapping around: one entry gives 0, and the second line then reads "null".
    const std::size_t start = std::max<std::size_t>(list.size(), 2) - 2;
    std::string lines;
    for (std::size_t i = start; i < start + 2; ++i)
        lines += "<line file=\"" + (i < list.size() ? escapeXml(list[i]) : "null") + "\"></line>";
    return lines;
}

// Quotes and brackets, which receivers of parameters stumble over, become one blank.
std::string withoutMarks(std::string_view text) {
    std::string result;
    // Remembers whether the previous character was a mark, so a run of them yields one blank: a,
    // quote, bracket, b becomes "a b".
    bool inRun = false;
    for (const char c : text) {
        const bool mark = c == '<' || c == '>' || c == '\'' || c == '"';
        if (!mark)
            result += c;
        else if (!inRun)
            result += ' ';
        inRun = mark;
    }
    return result;
}

std::string parameters(const std::vector<std::string>& list) {
    std::string variables;
    // The keys are the places in the list, "00" for the first, so the order can be read from them.
    for (std::size_t i = 0; i < list.size(); ++i)
        variables += variable(twoDigits(std::int64_t(i)), withoutMarks(list[i]));
    return variables;
}

std::string lastEvents() {
    std::string variables;
    // Newest first, though each keeps its place as its key: three events come out as 02, 01, 00.
    // The test runs before the decrement, which ends the unsigned loop at 0 and skips it when
    // there are no events.
    for (std::size_t i = events.length(); i-- > 0;) variables += variable(twoDigits(std::int64_t(i)), events.at(i));
    return variables;
}

std::string session() {
    const std::string variables = variable("flashVersion", platform::Device::instance().facts.runtimeVersion) +
                                  variable("gpuDriver", "unknown") + variable("gpuDriverMode", "unknown");
    // The middle part is empty until logEvent has been called once.
    return variables + sessionVariables + variable("browser", "[No ExternalInterface]");
}

void post(const std::string& notice) {
    // Holds on to the requests while they are open, since nothing else here refers to them.
    // Finished ones are dropped when the next notice is posted.
    static std::vector<Ref<platform::HttpRequest>> underWay;
    std::erase_if(underWay, [](const auto& request) { return !request->isOpen(); });

    underWay.push_back(make<platform::HttpRequest>());
    underWay.back()->send({.url = settings.host + "/notifier_api/v2/notices.xml",
                           .method = "POST",
                           .body = writeForm({{"data", notice}}),
                           .contentType = "application/x-www-form-urlencoded"});
}

}  // namespace

void ErrbitUtil::config(std::string environment, std::string host, std::string key, std::string gameVersion) {
    settings = {std::move(environment), std::move(host), std::move(key), std::move(gameVersion)};
}

void ErrbitUtil::logEvent(const Value& record) {
    // Left unescaped here, because lastEvents escapes it when a notice is built.
    events.push("{type:" + record["event"].toText() + ",properties:" + record["properties"].toText() +
                ",additional:" + record["additional"].toText() + "}");
    // Replaced with each record rather than added to, so a notice describes the latest session
    // only.
    sessionVariables.clear();
    for (const char* name :
         {"partner_player_id", "partner_code", "portal_code", "session_id", "instance_id", "game_id"})
        sessionVariables += variable(name, record[name].toText());
}

void ErrbitUtil::sendFault(int errorCode, std::string_view message, const std::vector<std::string>& list) {
    // Faults in the "dev" environment are not sent at all.
    if (settings.environment != "dev") post(notice(errorCode, message, list));
}

std::string ErrbitUtil::notice(int errorCode, std::string_view message, const std::vector<std::string>& list) {
    const std::string notifier = textElement("name", BuildConfig::notifierName) + textElement("version", "0.1.0") +
                                 textElement("url", BuildConfig::notifierURL);
    const std::string error = textElement("class", std::to_string(errorCode)) + textElement("message", message) +
                              element("backtrace", backtrace(list)) + " ";
    // The caller's list is used three times: here for the action, in full for the params, and
    // above for the backtrace.
    const std::string request = textElement("url", "quillon") + textElement("component", "client") +
                                textElement("action", lastAction(list)) + element("cgi-data", lastEvents()) +
                                element("params", parameters(list)) + element("session", session());
    const std::string environment =
        textElement("environment-name", settings.environment) + textElement("app-version", settings.gameVersion);
    return "<notice version=\"2.0\">" + textElement("api-key", settings.key) + element("notifier", notifier) +
           element("error", error) + element("request", request) + element("server-environment", environment) +
           "</notice>";
}

}  // namespace fern
