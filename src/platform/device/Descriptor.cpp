/*
 * Pulls four fields out of the application's XML by plain string search. `get` reads the package's
 * file and hands it to `parse`, which searches the whole text once per field, so the order of the
 * elements is free and a missing one gives an empty string.
 */
#include "platform/device/Device.h"
#include "platform/io/Files.h"

namespace fern::platform {

namespace {

std::string decodeEntities(std::string_view text) {
    static constexpr std::pair<std::string_view, char> entities[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&quot;", '"'}, {"&apos;", '\''}, {"&amp;", '&'}};
    std::string decoded;
    while (!text.empty()) {
        std::size_t length = 1;
        char character = text.front();
        // Each entity is decoded once: "&amp;lt;" becomes "&lt;" and not "<", because the text
        // moves on past the whole name.
        for (const auto& [name, meant] : entities)
            if (text.starts_with(name)) length = name.size(), character = meant;
        decoded += character;
        text.remove_prefix(length);
    }
    return decoded;
}

// The text of the first element of this name, whatever its prefix.
std::string firstElement(std::string_view xml, std::string_view name) {
    for (std::size_t at = xml.find('<'); at != xml.npos; at = xml.find('<', at + 1)) {
        if (xml.substr(at).starts_with("<!--")) {
            at = xml.find("-->", at);
            if (at == xml.npos) return {};
            continue;
        }
        // A closing tag such as "</id>" gives an empty name here, since the "/" directly follows
        // the "<", so it matches nothing.
        std::string_view tag = xml.substr(at + 1, xml.find_first_of(" \t\r\n/>", at + 1) - at - 1);
        tag.remove_prefix(tag.find(':') + 1);  // nothing when it has no prefix
        if (tag != name) continue;

        const std::size_t begin = xml.find('>', at);
        // Both "<id/>" and a tag that is cut off count as empty.
        if (begin == xml.npos || xml[begin - 1] == '/') return {};
        return decodeEntities(xml.substr(begin + 1, xml.find('<', begin) - begin - 1));
    }
    return {};
}

}  // namespace

Descriptor Descriptor::parse(std::string_view xml) {
    return {firstElement(xml, "id"), firstElement(xml, "filename"), firstElement(xml, "versionNumber"),
            firstElement(xml, "textureBlocks")};
}

Descriptor Descriptor::get() {
    const Directory& package = Files::package();
    return package.exists("application.xml") ? parse(package.readText("application.xml")) : Descriptor();
}

}  // namespace fern::platform
