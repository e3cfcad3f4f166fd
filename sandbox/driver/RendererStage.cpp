/*
 * Builds one fixed scene for the renderer: a crowd of animated clips, a shade over the whole
 * screen, three sources of sparks and three texts. build() creates the two texture resources
 * first, since the later steps hand them to materials and particles, and then adds the groups to
 * the root node in the order of its calls. The pixels come afterwards from drawTextures(), which
 * runs again for a recreated context. Nothing here depends on chance or time, apart from what the
 * particles and clips do by themselves.
 */
#include "sandbox/driver/RendererStage.h"

#include <cmath>
#include <numbers>

#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/scene/Node.h"
#include "lumencore/scene/Shape.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/Text.h"
#include "lumencore/textures/TextureManager.h"
#include "sandbox/driver/RendererScene.h"

namespace fern::sandbox {

using namespace lumencore;
using platform::Bitmap;

namespace {

// A soft round light.
Ref<Bitmap> drawSpark() {
    constexpr int side = 32;
    const Ref<Bitmap> spark = make<Bitmap>(side, side);
    for (int i = 0; i < side * side; ++i) {
        // 15.5 is the middle of the indexes 0 to 31. The corner is hypot(15.5, 15.5) / 16 = 1.37
        // away, so its light is cut off at 0. The pixel (15, 15) is 0.044 away: its light is
        // 0.956, squared 0.914, which gives an alpha of 232.
        const double distance = std::hypot(i % side - 15.5, i / side - 15.5) / 16;
        const double light = std::max(0.0, 1 - distance);
        // The colour is white everywhere and only the alpha in the top byte falls off. The square
        // makes it fall faster near the middle than near the rim.
        spark->edit()[std::size_t(i)] = std::uint32_t(255 * light * light) << 24 | 0xffffff;
    }
    return spark;
}

class RendererStage : public RendererScene {
public:
    using RendererScene::RendererScene;

protected:
    void build() override {
        // Still without pixels. Both members have to be set when build() returns, because
        // drawTextures() uses them right after it.
        spark_ = device_->textureMgr->createUncompressedTexture("spark");
        shade_ = device_->textureMgr->createUncompressedTexture("shade");
        addCrowd();
        addSpotlight();
        addSparks();
        addText("grobold", 64, 0xf7c948, "Fern Hollow", 10, 1004);
        addText("grobold", 24, 0xffffff,
                "Every autumn the whole valley meets at the old mill. Bring a lantern, a basket and good shoes!", 92,
                480, 24);
        addText(
            "avenir_heavy_condensed", 20, 0xfff3d6,
            "Żaneta, Jiří, Søren, Françoise and Михаил have baked all night: plum cake, 12 kinds of bread, and pies "
            "for 3 € a slice.",
            94, 480, 520);
    }

    void drawTextures() override {
        // The bitmaps are made anew on each call and not kept. They are loaded into the same two
        // resources, so the shade and the particles need not be told of a new context.
        spark_->loadFromBitmapData(drawSpark());
        shade_->loadFromBitmapData(make<Bitmap>(2, 2, 0xff2a1a3a));
    }

private:
    void addCrowd() {
        const char* const people[] = {"he", "gardener", "she", "lumberjack", "knight", "fisher"};
        const char* const animations[] = {"walk", "idle1", "cut", "stance", "crop", "idle2", "idle3"};
        const Ref<Node> crowd = make<Node>();
        crowd->setSortingEnabled(true);
        device_->rootNode->addChild(crowd);
        for (int i = 0; i < 200; ++i) {
            // 5 shares no factor with 6, nor 3 with 7, so the steps reach every person and every
            // animation. The first three are "he" with "walk", "fisher" with "stance" and "knight"
            // with "idle3"; a pair comes back after 42 clips.
            const Ref<VariableSpeedClip> clip = make<VariableSpeedClip>(
                device_->clipDataMgr->getClipData(people[i * 5 % 6]), device_->materialMgr->materialBasicDefault);
            clip->playAnimationWithStep(i % 3 == 0 ? 0.7 : 1, animations[i * 3 % 7], i % 11);
            const int row = i / 20, column = i % 20;
            // Ten rows of 20, where odd rows stand half a column further right. For i = 37, row 1
            // and column 17 give x = 30 + 850 + 25 = 905 and y = 280 + 52 = 332.
            const Ref<Node> node = show(clip, 30 + column * 50 + row % 2 * 25, 280 + row * 52, crowd);
            if (i % 2) node->setScaleX(-1);
        }
    }

    void addSpotlight() {
        const Ref<lumencore::Shape> night =
            make<lumencore::Shape>(device_->materialMgr->getMaterialBlend(512, 520, 190));
        // The size of the screen is read once, while the scene is built; the path does not follow
        // a later change.
        const double width = device_->screenWidth(), height = device_->screenHeight();
        night->textureResource = shade_;
        night->setPath(std::vector<Point>{{0, 0}, {0, height}, {width, height}, {width, 0}});
        night->setAlphaForAll(0.6);
        show(night, 0, 0, device_->rootNode);
    }

    void addSparks() {
        for (const int x : {330, 512, 694}) {
            // Each source has a spawner and particles of its own, while the texture is shared by
            // all three. The outer two stand 182 to either side of 512 and 60 further down than
            // the middle one.
            const Ref<ParticleSpawnerNova> spawner = make<ParticleSpawnerNova>();
            spawner->life = {0.6, 1.4};
            spawner->velocity = {40, 160};
            spawner->startSize = {14, 26};
            spawner->endSize = {2, 6};
            spawner->startColor = {{1, 0.9, 0.4, 1}, {1, 0.5, 0.8, 1}};
            spawner->endColor = {{1, 0.3, 0.1, 0}, {0.6, 0.3, 1, 0}};
            spawner->radius = {4, 10};
            const Ref<Particles> sparks =
                make<Particles>(device_->materialMgr->materialLinearParticlesDefault, *device_);
            sparks->spawner = spawner;
            sparks->setQuota(200);
            sparks->spawnRate = 120;
            sparks->textureResource = spark_;
            show(sparks, x, x == 512 ? 330 : 390, device_->rootNode);
        }
    }

    void addText(const std::string& font, double size, std::uint32_t color, const char* words, int y, double width,
                 int x = 10) {
        // Colour and smoothing belong to the material, so each text makes its own. With a shared
        // one, the last text added would decide for all.
        const Ref<MaterialDistanceFieldOutline> material = device_->materialMgr->newMaterialDistanceFieldOutline();
        material->setColor(color);
        material->setOutlineColor(0x4a3022);
        // The smaller the letters, the larger the value: "grobold" gets 2.56 / 64 = 0.04 at size
        // 64 and 0.107 at size 24. Any other font counts double, so "avenir_heavy_condensed" at
        // size 20 gets 0.256.
        material->setSmoothing((font == "grobold" ? 2.56 : 5.12) / size);
        const Ref<Text> text = make<Text>(material);
        text->wordWrap = true;
        text->setWidthLimit(width);
        text->setHeightLimit(120);
        text->setHorizontalAlignment(Text::CENTER);
        text->setDownscaleToLimits(true);
        text->setFontSize(size);
        text->setFont(device_->fontMgr->getFont(font));
        text->setText(words);
        show(text, x, y, device_->rootNode);
    }

    Ref<UncompressedTextureResource> spark_;
    Ref<UncompressedTextureResource> shade_;
};

}  // namespace

Ref<Object> openRendererStage(Playground& playground) { return make<RendererStage>(playground); }

}  // namespace fern::sandbox
