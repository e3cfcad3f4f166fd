/*
 * Keeps the one installed client library and supplies the base behaviour, in which every request
 * is answered inside the call itself, with an empty result and a failure record. Callers reach the
 * library through instance(), so a subclass given to install() serves from the next lookup on.
 */
#include "social/network/SocialNetwork.h"

#include <algorithm>

namespace fern {

namespace {

// A static inside a function is built on first use, so install() works however early it is called.
Ref<SocialNetwork>& installed() {
    static Ref<SocialNetwork> library;
    return library;
}

void refuse(const SocialNetwork::Answer& answer) { answer({}, {{"message", "This device has no social network."}}); }

}  // namespace

SocialNetwork& SocialNetwork::instance() {
    // After an empty install() the next lookup puts the refusing base class in place, so there is
    // always an object to return.
    if (!installed()) install(make<SocialNetwork>());
    return *installed();
}

void SocialNetwork::install(const Ref<SocialNetwork>& library) { installed() = library; }

bool SocialNetwork::isPlainId(std::string_view id) {
    const auto isPlain = [](char letter) {
        return (letter >= '0' && letter <= '9') || (letter >= 'a' && letter <= 'z') ||
               (letter >= 'A' && letter <= 'Z') || letter == '_';
    };
    // "12_ab" passes; "12/ab", "a.b" and the empty string do not, as they could change the path
    // they are put into.
    return !id.empty() && std::ranges::all_of(id, isPlain);
}

void SocialNetwork::init(const std::string&, const std::string&, const Answer& answer) { refuse(answer); }

void SocialNetwork::login(const std::vector<std::string>&, const Ref<WebSurface>&, const Answer& answer) {
    refuse(answer);
}

void SocialNetwork::logout(const std::string&, const Callback<bool>& answer) { answer(false); }

void SocialNetwork::api(const std::string&, const Answer& answer, const Value&, std::string_view) { refuse(answer); }

void SocialNetwork::multiQuery(const Value&, const Answer& answer) { refuse(answer); }

void SocialNetwork::deleteObject(const std::string&, const Answer& answer) { refuse(answer); }

void SocialNetwork::dialog(const std::string&, const Value&, const Ref<WebSurface>&, const Answer& answer) {
    refuse(answer);
}

}  // namespace fern
