#include <functional>

#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/village/Building.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

struct Site {
    std::string name;
    std::vector<std::string> animations;
    Value description;
};

std::vector<Site> readBuildings(const std::vector<fs::path>& files) {
    std::vector<Site> sites;
    for (auto& file : files) {
        Site site{file.stem().string(), {}, readJson(readText(file))};
        for (auto& animation : site.description["animations"].items()) site.animations.push_back(animation.toText());
        if (site.animations.empty()) site.animations = {"work"};
        sites.push_back(std::move(site));
    }
    return sites;
}

// Decorations take one tile, so their table holds nothing but their parts.
std::vector<Site> readDecorations(const fs::path& file) {
    std::vector<Site> sites;
    const Value table = readJson(readText(file));
    for (auto [name, parts] : table.members()) sites.push_back({std::string(name), {"1"}, {{"parts", parts}}});
    return sites;
}

void pack(Output& output, const std::string& group, const std::vector<Site>& sites, const fs::path& art) {
    std::vector<Clip> clips(sites.size());
    const auto things = readText(art / "props/props.svg"), goods = readText(art / "icons/goods.svg");
    const auto signs = readText(art / "icons/signs.svg");
    inParallel(sites.size(), [&](std::size_t i) {
        const Props props{SvgSource(things), SvgSource(goods), SvgSource(signs)};
        clips[i] = makeBuilding(sites[i].name, sites[i].animations, sites[i].description, props);
    });
    packClips(output, {group}, clips);
}

}  // namespace

// Buildings, a file each, and decorations, which share a table.
void planBuildings(Plan& plan) {
    const fs::path art = plan.folder() / "art", decorations = art / "decorations.json";
    const auto buildings = plan.files("art/buildings", ".json");
    if (buildings.empty()) return;

    std::vector<fs::path> props = plan.files("art/props", ".svg"), sources = buildings;
    for (auto& file : plan.files("art/icons", ".svg")) props.push_back(file);
    sources.insert(sources.end(), props.begin(), props.end());
    plan.add("buildings", sources, [=](Output& output) { pack(output, "buildings", readBuildings(buildings), art); });
    props.push_back(decorations);
    plan.add("decorations", props,
             [=](Output& output) { pack(output, "decorations", readDecorations(decorations), art); });
}

}  // namespace fern::packer
