#pragma once

namespace fern {

// What lets windows open at once.
namespace WarmUp {

void readFontsAndClips();  // behind the loading screen: each would hold up a frame
void keepFrames();         // the sheets that nearly every window uses stay on the GPU, so that none begins blurred

}  // namespace WarmUp

}  // namespace fern
