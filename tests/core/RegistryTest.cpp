/*
 * Exercises the global registry G and the configuration that tells who is playing. The registry
 * tests rebuild the managers over a changed player state and look up tiles at the rim of the map.
 * The configuration test feeds in flash vars under different device facts, then uses the resulting
 * player id to scramble and unscramble bytes.
 */
#include <gtest/gtest.h>

#include "core/Common.h"
#include "core/Config.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "gui/NativeDialogManager.h"
#include "platform/device/Device.h"
#include "social/PartnerManager.h"
#include "tests/support/TestVillage.h"
#include "world/map/Tile.h"

using namespace fern;

TEST(Registry, KeepsSomeManagersOverAReload) {
    TestVillage village({.playerState = {{"global_effects", Value::list({"allow_notifications"})}}});
    const Ref<PartnerManager> partners = G::partnerMgr;
    const Ref<DropManager> drops = G::dropMgr;
    EXPECT_TRUE(G::isEffectActive("allow_notifications"));

    G::playerState.set("global_effects", Value::list());
    // The effects are read anew from the player state here, so the list has to be replaced before
    // this call.
    G::prepareManagers();
    EXPECT_EQ(partners, G::partnerMgr);
    EXPECT_NE(drops, G::dropMgr);
    EXPECT_FALSE(G::isEffectActive("allow_notifications"));
    G::globalEffects.push("resistant_crops");  // the player state's own list
    EXPECT_EQ(1u, G::playerState["global_effects"].size());
}

TEST(Registry, HasNoTilesOffTheMap) {
    TestVillage village;
    G::tiles.clear();  // smaller than the sizes say
    // Column and row 35 lie within the sizes, so that pair must be stopped by the emptied
    // container and not by the size check.
    for (const auto& [column, row] : {std::pair{-1, 0}, {0, -1}, {36, 0}, {0, 36}, {35, 35}})
        EXPECT_FALSE(G::getTile(column, row)) << column << "," << row;
}

TEST(Config, KnowsWhoPlays) {
    TestVillage village;
    const Value flashVars{{"configurations", R"({"external_configuration":{"errbit_environment":"dev"},
        "player":{"partner_code":"PC","portal_code":"XX","partner_player_id":"42","instance":3}})"}};
    platform::DeviceFacts& device = platform::Device::instance().facts;
    // The device identifier, stripped of its hyphens, takes the place of the partner's id 42. A
    // recognised Apple model replaces the portal code XX, as in H5 for IPHONE5.
    const struct {
        const char *system, *identifier, *playerId;
    } cases[] = {{"Linux", "", "PC-XX-42"},
                 {"Linux", "ab-cd-ef", "PC-XX-abcdef"},
                 {"iPhone OS 9 IPHONE5,2", "", "PC-H5-42"},
                 {"iPhone OS 9 iPad2,1", "", "PC-A2-42"},
                 {"iPad2", "", "PC-XX-42"}};  // it has to stand behind something
    for (const auto& c : cases) {
        device.operatingSystem = c.system;
        device.uniqueIdentifier = c.identifier;
        G::cfg->setExternalConfiguration(flashVars);
        EXPECT_EQ(c.playerId, G::cfg->getPlayerId()) << c.system;
    }
    EXPECT_EQ(3, G::cfg->getInstanceId());
    EXPECT_EQ("AP-GP-77", Config::convertToPortalPartner("77"));
    EXPECT_EQ("vek-quorvel", Config::convertToPortalPartner("vek-quorvel"));

    // Scrambled messages are for this player only.
    const Bytes secret{1, 2, 3};
    const std::string scrambled = Common::encodeBase64Obfuscation(secret);
    const Bytes plain = Common::decodeBase64Obfuscation(scrambled);
    // Three bytes come back as a full block of sixteen, so only the first three are compared.
    EXPECT_EQ(16u, plain.size());
    EXPECT_TRUE(std::equal(secret.begin(), secret.end(), plain.begin()));
    // The temporary Value shares its data with the configuration, so this changes the real player
    // id.
    Value(G::cfg->ext["player"]).set("player_id", "somebody else");
    EXPECT_NE(plain, Common::decodeBase64Obfuscation(scrambled));
    EXPECT_THROW(Common::decodeBase64Obfuscation("c2hvcnQ="), Error);

    EXPECT_THROW(G::cfg->setExternalConfiguration(Value::object()), Error);
}
