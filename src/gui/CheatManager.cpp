/*
 * Recognises testers by a list in the content and turns the server's challenges into native Yes/No
 * dialogs. confirmCheat decodes a challenge and splits it into a 16-byte head and text fields. The
 * head travels on in the dialog's callback, so that sendAnswer can return it to the server in
 * front of the confirmed action.
 */
#include "gui/CheatManager.h"

#include <algorithm>

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/NativeDialogManager.h"
#include "link/ClientToServer.h"
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr std::size_t headSize = 16;
constexpr char yes[] = "Yes";

Bytes unscrambled(std::string_view challenge) {
    try {
        return Common::decodeBase64Obfuscation(challenge);
    } catch (const Error&) {
        return {};
    }
}

// They are Latin-1, behind the head and before the zeros that fill the last block.
std::vector<std::string> fieldsOf(const Bytes& challenge) {
    // Without this check begin() + headSize could run past the end; the empty result makes
    // confirmCheat give up.
    if (challenge.size() < headSize) return {};
    const std::u16string text(challenge.begin() + headSize, challenge.end());
    return split(toUtf8(text.substr(0, text.find(u'\0'))), ":");
}

void sendAnswer(const std::string& label, Bytes head, const std::string& action) {
    if (label != yes) return;
    const std::string text = ":" + label + ":" + action + ":";
    head.insert(head.end(), text.begin(), text.end());
    G::c2s->cheatConfirmed(Common::encodeBase64Obfuscation(head));
}

}  // namespace

bool CheatManager::cheater() const {
    if (!G::facebook || G::facebook->partnerId.empty()) return false;
    const std::string& id = G::facebook->partnerId;
    // Keeps what follows the last hyphen: "a-12" becomes "fb12". Without a hyphen npos + 1 wraps
    // to 0, and the whole id stays.
    const std::string testerId = "fb" + id.substr(id.rfind('-') + 1);
    const Value cheaters = G::cnt->getParameter("cheaters");
    return std::ranges::any_of(cheaters.items(), [&](const Value& listed) { return listed.text() == testerId; });
}

// Where no dialog can be shown, nothing is confirmed.
void CheatManager::confirmCheat(std::string_view challenge) {
    const Bytes bytes = unscrambled(challenge);
    const std::vector<std::string> fields = fieldsOf(bytes);
    if (fields.size() < 3) return Logger::warn("A damaged challenge is ignored.");

    // Three fields also prove that the head's 16 bytes are there to copy. Field 0 is not used:
    // "x:Add gold:gold" asks "GOLD - Add gold".
    const std::string title = toUpper(fields[2]);
    G::dialogMgr->addDialog(false, title, title + " - " + fields[1], {yes}, "No",
                            unowned(&sendAnswer, Bytes(bytes.begin(), bytes.begin() + headSize), fields[2]));
}

}  // namespace fern
