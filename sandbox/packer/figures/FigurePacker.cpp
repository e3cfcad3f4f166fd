
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Parallel.h"

namespace fern::packer {

// People and animals: a file "NAME.json" each, which names its drawing and its motion.
void planFigures(Plan& plan) {
    std::vector<std::filesystem::path> figures, sources = plan.files("art/figures", "");
    for (auto& file : sources) {
        if (file.extension() == ".json" && !file.string().ends_with(".motion.json")) figures.push_back(file);
    }
    plan.add("figures", sources, [=](Output& output) {
        std::vector<Clip> clips(figures.size());
        inParallel(figures.size(),
                   [&](std::size_t i) { clips[i] = readFigure(figures[i].parent_path(), figures[i].stem().string()); });
        packClips(output, {"figures", "our_assets", Texels::plain}, clips);
    });
}

}  // namespace fern::packer
