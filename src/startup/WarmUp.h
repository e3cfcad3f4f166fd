#pragma once

namespace fern {

// What lets windows open at once.
namespace WarmUp {

void readFontsAndClips();  // behind the loading screen: each would hold up a frame
// So that windows do not begin blurred, these sheets stay on the GPU.
void keepFrames();          // those that nearly every window uses
void keepWindowsInReach();  // also those of shop, stash, quests, friends and the tutorial, which are one tap away

}  // namespace WarmUp

}  // namespace fern
