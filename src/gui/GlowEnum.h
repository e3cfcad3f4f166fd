#pragma once

// The clips that glow around an object of the map.
namespace fern::GlowEnum {

inline constexpr char WHITE_GLOW[] = "fx_glow";
inline constexpr char MAGIC_GLOW[] = "fx_glow_magic";

}  // namespace fern::GlowEnum
