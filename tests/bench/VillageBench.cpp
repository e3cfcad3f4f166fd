#include "core/content/Content.h"
#include "core/G.h"
#include "lumencore/Device.h"
#include "media/Layers.h"
#include "media/SetDeviceProfileCommand.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "startup/EngineFiles.h"
#include "tests/bench/Bench.h"
#include "tests/support/IdleGpu.h"
#include "tests/support/TestVillage.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"

using namespace fern;

namespace {

// The real libraries and tables in place of those for tests.
void usePackedGame(TestVillage& village) {
    platform::Files::setRoots("build/package", TestVillage::storage());
    SetDeviceProfileCommand::execute();
    const auto libraries = make<EngineFiles>();
    libraries->load();
    village.pass(1);
    G::cnt->initContent(readAmf3(platform::Files::package().read("content/valley.amf"))["data"]);
}

// The village of new players, with a fountain on every tile that is still free.
Value crowdedVillage() {
    const Value tiles = G::cnt->getData("parameters", "start_village")["value"].clone();
    for (const Value& tile : tiles.items()) {
        Value objects = tile["value"]["objects"];
        if (objects.size() == 0 && !tile["value"]["occupied"].isTrue())
            objects.push(Value{{"type", "decoration"}, {"id", "fountain"}});
    }
    return tiles;
}

// All that the game does for a picture before the GPU draws it: zoomed out, while a finger moves the map.
const Bench frame([] {
    TestVillage village({.gpu = make<IdleGpu>()});
    G::device->requestContext3d();
    usePackedGame(village);
    G::gameMgr->destroyVillage();
    G::gameMgr->initGame(crowdedVillage(), {});
    G::enterFrame.add(bind(G::layers, &Layers::render));
    village.pass(5);  // everything loads

    double way = 3;
    Bench::report("frame-ms", Bench::secondsOf([&] {
                                  G::camera->setCurrentZoom(0);
                                  G::camera->moveCenter(way = -way, 0);
                                  village.frame();
                              }) * 1000,
                  "ms");
});

}  // namespace
