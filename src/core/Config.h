#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// What the game knows before it talks to the server: constants of the map, the start configuration and who plays.
class Config : public Object {
public:
    static constexpr int TILE_SIZE = 105;
    static constexpr double TILEMAP_ROTATION_ANGLE = 0.78794;
    static constexpr double TILEMAP_SCALEY_FACTOR = 0.48;
    static constexpr double TRANSFORMED_TILE_WIDTH = 148.92;
    static constexpr double TRANSFORMED_TILE_HEIGHT = 71.2;
    static constexpr int MAP_DIFF_LEFT = 150;
    static constexpr int MAP_DIFF_UP = 525;
    static constexpr int PAGES_SWIPE_MIN_OFFSET = 250;
    static constexpr int PAGES_SWIPE_MIN_SPEED = 99999;

    static constexpr std::string_view PARTNER_CODE = "AP";
    static constexpr std::string_view PORTAL_CODE = "GP";
    static constexpr std::string_view CONTENT_PATH = "content/";
    static constexpr std::string_view FLASH_VARS_PATH = "config/flashvars.amf";
    static constexpr std::string_view IMAGES = "images_mobile/";

    static constexpr std::string_view gameVersion = "0.0.1";  // error notices carry it

    Value ext;  // the start configuration

    // The size of the map in tiles, and the last column and row. The player state brings them.
    int COLUMN_CNT = 0;
    int ROW_CNT = 0;
    int MAX_COLUMN = 0;
    int MAX_ROW = 0;
    void setMapSize(int columns, int rows);

    std::string PUBLIC_KEY;  // the server sends it, for downloads

    // Throws when the file holds no configuration: without one nobody can play.
    void setExternalConfiguration(const Value& flashVars);

    std::string getPlayerId() const { return player("player_id").toText(); }
    std::string getPortalPlayerId() const { return player("partner_player_id").toText(); }
    int getInstanceId() const { return player("instance").toInt(); }
    std::string getPortalCode() const { return player("portal_code").toText(); }
    std::string getPartnerCode() const { return player("partner_code").toText(); }
    static std::string getPartnerPrefix();
    // A friend at the social network, as the server knows them.
    static std::string convertToPortalPartner(std::string_view userId);

    static std::string getDeviceName();
    static std::string getOSVersion();

private:
    const Value& player(std::string_view key) const { return ext["player"][key]; }
};

}  // namespace fern
