
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"

namespace fern::packer {

namespace {

// A file "NAME.json" each, which names its drawing and its motion.
void planFolder(Plan& plan, const ClipGroup& group) {
    std::vector<std::filesystem::path> figures, sources = plan.files("art/" + group.name, "");
    for (auto& file : sources) {
        if (file.extension() == ".json" && !file.string().ends_with(".motion.json")) figures.push_back(file);
    }
    plan.add(group.name, sources, [=](Output& output) {
        std::vector<Clip> clips(figures.size());
        inParallel(figures.size(),
                   [&](std::size_t i) { clips[i] = readFigure(figures[i].parent_path(), figures[i].stem().string()); });
        packClips(output, group, clips);
    });
}

}  // namespace

void planFigures(Plan& plan) {
    planFolder(plan, {"figures", "our_assets", Texels::plain});
    planFolder(plan, {"buttons", "our_assets", Texels::plain, 2});  // of the HUD, which doubles on large screens
}

}  // namespace fern::packer
