#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace fern {

// Settings of the build: addresses, names and keys of what the game talks to. Whoever starts the game may set others
// before the registry is created.
struct BuildConfig {
    inline static std::string serverAddress = "http://127.0.0.1:8500/";        // the game server
    inline static std::string analyticsHost = "http://127.0.0.1:8500/stats";   // empty: nothing is sent
    inline static std::string staticURL = "http://127.0.0.1:8500/static/";     // pictures for posts
    inline static std::string newsCenterURL = "http://127.0.0.1:8500/news";    // requests between friends
    inline static std::string portalAppURL = "http://127.0.0.1:8500/village";  // the game's page
    inline static std::string portalAppId = "fern-hollow";                     // at the social network
    inline static std::string storePageURL = "http://127.0.0.1:8500/store";
    inline static std::string storeReviewURL = "http://127.0.0.1:8500/reviews";
    inline static std::string supportMailAddress = "help@fern-hollow.example";
    inline static std::string supportFAQAddress = "http://127.0.0.1:8500/help";

    // --- The social network
    inline static std::string cleanupAppId = "fern-hollow";  // whose old requests are deleted
    inline static std::string graphURL = "http://127.0.0.1:8500/graph";
    inline static std::string socialMobileHost = "http://m.grapevine.example";
    inline static std::string socialWebHost = "http://www.grapevine.example";

    // --- The publisher
    inline static std::string publisherAppId = "example.fernhollow";  // its id for phones; the others derive from it
    inline static bool publisherOnDesktop = false;  // its SDK serves a device that is no phone or tablet, too

    // --- Analytics records and error notices
    inline static std::string analyticsName = "mwmob";
    inline static int gameId = 34;
    inline static std::string partnerCode = "FB";
    inline static std::string portalCode = "FB";
    inline static std::string notifierName = "Fern Hollow notifier";
    inline static std::string notifierURL = "http://127.0.0.1:8500/notifier";

    // --- Shared with the game server, for scrambled messages
    inline static char scramblerSeparator = ':';
    inline static std::string scramblerSuffix = "fernkey";
    inline static std::array<std::uint8_t, 16> scramblerVector = {0x3a, 0x91, 0x5c, 0x07, 0xe2, 0x48, 0xbd, 0x16,
                                                                  0x7f, 0xc4, 0x20, 0x99, 0x5b, 0x0e, 0xd3, 0x68};

    inline static bool loggingEnabled = false;  // the sinks for developers
};

}  // namespace fern
