/*
 * Reacts to what the server says about the session: its opening, log-in, refusal, a required
 * update and the public key. Most entries of the table hand over to G::c2s, which holds the
 * connection's side of the matter; "logged_in" makes it ask for the player's state. A refused
 * log-in and a required update instead end in a dialog, whose callbacks run long after the handler
 * has returned and so own copies of their texts and addresses.
 */
#include "core/Common.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/events/EventBus.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/CheatManager.h"
#include "gui/NativeDialogManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "link/handlers/MessageHandlers.h"
#include "lumencore/Device.h"
#include "media/Spinner.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Tween.h"
#include "social/Facebook.h"

namespace fern {

namespace {

// Ids of texts, which getLockit() turns into words in the dialogs below.
constexpr int refusedTitleText = 4526;
constexpr int refusedText = 4527;
constexpr int writeToSupportText = 4064;
constexpr int updateTitleText = 4586;
constexpr int updateText = 4587;
constexpr int downloadText = 3915;

void useNewsCentre(const Value& data) {
    // The news centre is optional: without a Facebook object the status and token are dropped.
    if (G::facebook) G::facebook->setNCstatus(data["nc_status"].text(), data["nc_token"].text());
}

void sessionInited(const Value& data) {
    G::c2s->openedSession(data["session_id"].toText());
    useNewsCentre(data);
}

void fail(const Value&) { G::c2s->onFail(); }

void invalidAuthentication(const Value&) {
    G::c2s->refusedSession();
    // The languages are set up before the first getLockit() below, since the dialog is built from
    // their texts.
    G::languageMgr->init();
    const std::string title = G::cnt->getLockit(refusedTitleText);
    const auto writeMail = [title] { Common::displaySupportMail("", title); };
    // The mail is opened from a delayed call and not from within the dialog's own callback. By
    // then this function has returned, so writeMail carries its own copy of the title.
    G::dialogMgr->addDialog(
        false, title, G::cnt->getLockit(refusedText), {G::cnt->getLockit(writeToSupportText)}, "",
        unowned([writeMail](const std::string&) { platform::Tween::delayedCall(1, unowned(writeMail)); }), true);
}

void openWebPage(const std::string& address) {
    // An address with another beginning, an empty one included, is dropped without a word. The
    // update dialog still returns in that case.
    if (address.starts_with("http://") || address.starts_with("https://")) platform::openAddress(address);
}

// Nothing but the new version leads on, so the question comes back after every answer.
void askToUpdate(const std::string& address) {
    const auto download = [address](const std::string&) {
        openWebPage(address);
        askToUpdate(address);
    };
    // The callback captures the address by value, because it runs after this call has ended and
    // passes the address on to the next dialog.
    G::dialogMgr->addDialog(false, G::cnt->getLockit(updateTitleText), G::cnt->getLockit(updateText),
                            {G::cnt->getLockit(downloadText)}, "", unowned(download), true);
}

void updateRequired(const Value& data) {
    const std::string address = data["download_url"].toText();
    if (!platform::Device::instance().facts.present) openWebPage(address);
    // std::exchange gives back the old flag: the first message finds false and asks, a second
    // finds true and adds no second dialog beside the one that keeps returning.
    if (!std::exchange(G::newVersionAvailable, true)) askToUpdate(address);
}

std::size_t readLength(std::span<const std::uint8_t, 4> bytes) {
    // The highest byte comes first: 0, 0, 1, 2 gives 256 + 2 = 258. The casts come before the
    // shifts, so a first byte of 128 or more does not overflow an int.
    return std::size_t(bytes[0]) << 24 | std::size_t(bytes[1]) << 16 | std::size_t(bytes[2]) << 8 | bytes[3];
}

// A time, a length and a key, scrambled.
void publicKey(const Value& data) {
    constexpr std::size_t header = 8;
    Bytes message;
    try {
        message = Common::decodeBase64Obfuscation(data["key"].text());
    } catch (const Error&) {  // then it is too short
    }
    const std::span<const std::uint8_t> bytes(message);
    // The test for the header comes first, for without it the subtraction would wrap below zero
    // and the length would be read past the end. A length of 100 needs at least 108 bytes. A
    // failed decoding leaves the message empty and is refused here too.
    if (bytes.size() < header || bytes.size() - header < readLength(bytes.subspan<4, 4>()))
        return Logger::error("The server's \"public_key\" is refused: its key is damaged.");
    // Bytes 0 to 3 are skipped, 4 to 7 are the length, and the key starts at 8. Bytes behind the
    // key are left out.
    G::cfg->PUBLIC_KEY = toBase64(bytes.subspan(header, readLength(bytes.subspan<4, 4>())));

    if (!G::device->expansionDownload(G::cfg->PUBLIC_KEY)) return;
    Spinner::showCategory(Spinner::ASSETS_CATEGORY);
    // The listener is told whether the download completed, but the spinner has to go in both
    // cases, so the flag is not used.
    G::device->expansionDownloadedListener(unowned([](bool) { Spinner::hide(Spinner::ASSETS_CATEGORY); }));
}

// For messages that call for no action; their names still have a place in the table.
void ignore(const Value&) {}

}  // namespace

const std::vector<MessageHandler> sessionHandlers = {
    {"session_inited", sessionInited},
    {"logged_in", [](const Value&) { G::c2s->getState(); }},
    {"token_received", useNewsCentre},
    {"multiple_logins", [](const Value&) { G::c2s->onSecondLogin(); }},
    {"error_occured", fail},
    {"incorrect_session_id", fail},
    {"no_session", fail},
    {"bad_host", fail},
    {"invalid_authentication", invalidAuthentication},
    {"update_required", updateRequired},
    {"public_key", publicKey},
    {"confirm_cheat", [](const Value& data) { G::cheatMgr->confirmCheat(data["challange"].text()); }},
    {"fraud", [](const Value&) { Logger::warn("Fraud detected!"); }},
    {"filter_update",
     [](const Value& data) { G::eventBus->filterUpdate(data["accept_after"].toInt64(), data["filters"]); }},
    // A row that is missing is reported by the content.
    {"start_hero_production",
     [](const Value& data) { G::cnt->getData(Tables::HERO_PRODUCTION, data["building_state"]["data"]["id"]); }},
    {"set_cookie", ignore},
    {"active_daily_events", ignore},
    {"language_set", ignore},
    {"ask_friends", ignore},
    {"minigame_use_boost", ignore},
    {"set_hero_production", ignore},
};

}  // namespace fern
