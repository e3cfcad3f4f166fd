/*
 * Paints faces as PNG files: planFaces plans a step that reads the faces and the wardrobe when it
 * runs, and drawFace dresses one face.
 */
#include "platform/io/Formats.h"
#include "sandbox/packer/figures/Face.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"

namespace fern::packer {

namespace {
constexpr double side = 128;
}

Drawing drawFace(const Value& face, const std::string& wardrobe) {
    std::map<std::string, std::string> colours;
    for (const auto [from, to] : face["colours"].members()) colours[std::string(from)] = to.toText();
    const SvgSource source(wardrobe, colours);

    Drawing drawing;
    // The ground reaches 4 beyond the area that is rendered, so its rounded corners leave no gaps
    // in the picture.
    drawing.fill(Path::rounded(headAndShoulders.grown(4), 1), Paint::lit(Colour(face["behind"].toText()), 0.5));
    for (const Value& part : face["wears"].items()) source.draw(drawing, part.toText());
    return drawing;
}

// The pictures of the social network's users. They lie with the content, where the server finds them.
void planFaces(Plan& plan) {
    const auto faces = plan.folder() / "art/faces.json", wardrobe = plan.folder() / "art/figures/person.svg";
    // Faces are optional: without their file no step is planned.
    if (!std::filesystem::exists(faces)) return;
    plan.add("faces", {faces, wardrobe}, [faces, wardrobe](Output& output) {
        const Value all = readJson(readText(faces));
        const std::string drawings = readText(wardrobe);
        // The 72 units of the area become 128 pixels, a scale of about 1.78.
        for (const auto [user, face] : all.members())
            output.write("content/face_" + std::string(user) + ".png",
                         drawFace(face, drawings).render(side / headAndShoulders.width, headAndShoulders).png());
    });
}

}  // namespace fern::packer
