#pragma once

#include <span>
#include <vector>

#include "lumencore/material/Material.h"
#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Renderable.h"
#include "lumencore/textures/TextureResource.h"

namespace fern::lumencore {

// A rectangle cut from a texture. It draws nothing without one, but can still be touched.
class Image : public Renderable {
public:
    explicit Image(Ref<Material> material);

    Ref<Material> material;
    Ref<TextureResource> textureResource;

    // Which part of the texture, in shares of its sides.
    void setUVRect(double x, double y, double width, double height);
    // Where it stands in its node. The corners lie on whole pixels.
    void setShapeRect(double x, double y, double width, double height);
    // The same rectangle moved by the origin, then turned about the place of the node. In radians.
    void setShapeRotatedRect(double x, double y, double width, double height, double rotation, double originX = 0,
                             double originY = 0);
    // Top left, bottom left, bottom right, top right.
    void setVerticesAlpha(double a00 = 1, double a01 = 1, double a11 = 1, double a10 = 1);
    // Cuts it into nine parts, so that its corners keep their form when the middle is stretched: what share of the
    // sides a corner takes where it is drawn, and in the picture.
    void setCornerShares(Point drawn, Point inPicture);

    double width() const { return bounds_.width(); }
    double height() const { return bounds_.height(); }
    const Bounds& getBounds() override { return bounds_; }
    Hitmask* getHitmask() override { return &hitmask_; }

    // --- For the renderer

    std::span<const Vertex> quads() const { return parts_.empty() ? std::span<const Vertex>(corners_) : parts_; }

private:
    void setCorner(int index, double x, double y);
    void updateHitmask();
    void cut();
    Vertex vertexAt(Point drawn, Point inPicture) const;

    Vertex corners_[4] = {{0, 0, 0, 0, 1}, {0, 0, 0, 1, 1}, {0, 0, 1, 0, 1}, {0, 0, 1, 1, 1}};
    Point drawnShare_, pictureShare_;  // of a corner
    std::vector<Vertex> parts_;        // nine quads, or none
    Bounds bounds_;
    Hitmask hitmask_;
};

}  // namespace fern::lumencore
