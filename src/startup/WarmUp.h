#pragma once

namespace fern {

// What lets windows open at once.
namespace WarmUp {

void readFontsAndClips();  // behind the loading screen: each would hold up a frame
// So that windows do not begin blurred, these sheets stay on the GPU.
void keepFrames();          // those that nearly every window uses
void keepWindowsInReach();  // also those of what is one tap away, and of what a newcomer sees first

}  // namespace WarmUp

}  // namespace fern
