/*
 * Makes the clips of buildings and decorations and plans their packing. Both sources are first
 * read into the same kind of list, so one function can draw them, spread over threads.
 * planBuildings() only names the sources and the jobs; reading and drawing start when a job runs.
 */
#include <algorithm>

#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/village/Building.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

struct Site {
    std::string name;
    std::vector<std::string> animations;
    Value description;
};

std::vector<Site> readBuildings(const fs::path& folder) {
    std::vector<Site> sites;
    for (auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        Site site{entry.path().stem().string(), {}, readJson(readText(entry.path()))};
        for (auto& animation : site.description["animations"].items()) site.animations.push_back(animation.toText());
        // A description without animations gets a single one, or finish() would have nothing to
        // make frames for.
        if (site.animations.empty()) site.animations = {"work"};
        sites.push_back(std::move(site));
    }
    // A folder is listed in no set order, so sorting keeps the order of the clips the same on each
    // run.
    std::sort(sites.begin(), sites.end(), [](auto& a, auto& b) { return a.name < b.name; });
    return sites;
}

// Decorations take one tile, so their table holds nothing but their parts.
std::vector<Site> readDecorations(const fs::path& file) {
    std::vector<Site> sites;
    const Value table = readJson(readText(file));
    for (auto [name, parts] : table.members()) sites.push_back({std::string(name), {"1"}, {{"parts", parts}}});
    return sites;
}

std::vector<Clip> make(const std::vector<Site>& sites, const fs::path& art) {
    // Drawings cannot be shared between threads, so each share of the sites reads its own.
    constexpr std::size_t shares = 6;
    std::vector<Clip> clips(sites.size());
    // Each share takes every sixth site: share 1 of 14 sites draws 1, 7 and 13. No two shares
    // write the same clip, so they need no lock, and the clips keep the order of the sites.
    inParallel(std::min(shares, sites.size()), [&](std::size_t share) {
        const auto props = readProps(art);
        for (std::size_t i = share; i < sites.size(); i += shares) {
            clips[i] = makeBuilding(sites[i].name, sites[i].animations, sites[i].description, *props);
        }
    });
    return clips;
}

}  // namespace

std::vector<Clip> makeBuildings(const fs::path& art) { return make(readBuildings(art / "buildings"), art); }

std::vector<fs::path> villageSources(const Plan& plan) {
    auto sources = plan.files("art", "");
    // Leaves out notes and the drawings of the interface, but keeps portraits.svg.
    std::erase_if(sources, [windows = (plan.folder() / "art/interface").string()](const fs::path& file) {
        return file.extension() == ".md" || (file.string().starts_with(windows) && file.filename() != "portraits.svg");
    });
    return sources;
}

std::vector<Clip> makeDecorations(const fs::path& art) { return make(readDecorations(art / "decorations.json"), art); }

// Buildings, a file each, and decorations, which share a table.
void planBuildings(Plan& plan) {
    const fs::path art = plan.folder() / "art";
    auto buildings = plan.files("art/buildings", ".json");
    if (buildings.empty()) return;

    std::vector<fs::path> props = plan.files("art/props", ".svg");
    for (auto folder : {"art/icons", "art/figures"}) {
        for (auto& file : plan.files(folder, "")) props.push_back(file);
    }
    buildings.insert(buildings.end(), props.begin(), props.end());
    plan.add("buildings", buildings, [=](Output& output) { packClips(output, {"buildings"}, makeBuildings(art)); });
    // Added only now, after the buildings have taken their copy of the list, so the table counts
    // as a source of the decorations alone.
    props.push_back(art / "decorations.json");
    plan.add("decorations", props, [=](Output& output) { packClips(output, {"decorations"}, makeDecorations(art)); });
}

}  // namespace fern::packer
