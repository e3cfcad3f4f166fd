#pragma once

namespace fern {

// Judges the device, once at the start: which files the renderer's libraries and the sprite sheets are taken from.
struct SetDeviceProfileCommand {
    static void execute();
};

}  // namespace fern
