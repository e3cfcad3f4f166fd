/*
 * Shows the network's login and dialog pages straight on the stage, without a loading phase. The
 * calls return true whatever comes of them, and the outcome is sent as a status by endLogin() or
 * endDialog(). The pages come from the shared Grapevine, so its post count and asks include what
 * is done here.
 */
#include "sandbox/outside/social/GrapevineApp.h"

#include "core/G.h"
#include "platform/io/Formats.h"
#include "platform/stage/Stage.h"

namespace fern::sandbox {

bool GrapevineApp::attemptLogin(const std::vector<std::string>&) {
    const std::string userId = Grapevine::rememberedUser();
    if (!userId.empty()) sendStatus(SOURCE, "AUTOLOGIN");
    endLogin(userId);
    return true;
}

bool GrapevineApp::login(const std::vector<std::string>&) {
    show(network_->loginPage(bind(this, &GrapevineApp::endLogin)));
    return true;
}

void GrapevineApp::endLogin(const std::string& userId) {
    userId.empty() ? sendStatus(LOGIN, "CLOSED_LOGIN_FAILED") : sendStatus(LOGGED, Grapevine::tokenOf(userId));
}

bool GrapevineApp::presentDialog(const std::string&, const std::vector<std::string>& parameters) {
    Value data = Value::object();
    // Names and values alternate, and a last name without a value is dropped: "to", "7", "x" sets
    // only "to".
    for (std::size_t i = 0; i + 1 < parameters.size(); i += 2) data.set(parameters[i], parameters[i + 1]);
    show(network_->dialogPage(data, bind(this, &GrapevineApp::endDialog)));
    return true;
}

void GrapevineApp::endDialog(const Value& result) {
    FormFields fields;
    for (const auto [name, value] : result.members()) fields.emplace_back(name, value.toText());
    // A cancelled dialog ends with nothing rather than an object, and so counts as failed.
    sendStatus(DIALOG, result.isObject() ? "grapevine://done?" + writeForm(fields) : "FAILED");
}

void GrapevineApp::show(GrapevinePage::Content content) {
    if (page_) page_->dispose();
    page_ = make<GrapevinePage>();
    page_->showAtOnce(std::move(content), *G::stage);
}

}  // namespace fern::sandbox
