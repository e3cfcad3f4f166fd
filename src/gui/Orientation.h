#pragma once

// The side from which the tutorial's arrow points at an object.
namespace fern::Orientation {

inline constexpr char TOP[] = "top";
inline constexpr char BOTTOM[] = "bottom";
inline constexpr char RIGHT[] = "right";
inline constexpr char LEFT[] = "left";
inline constexpr char BOTTOM_RIGHT[] = "bottom_right";
inline constexpr char BOTTOM_LEFT[] = "bottom_left";
inline constexpr char TOP_RIGHT[] = "top_right";
inline constexpr char TOP_LEFT[] = "top_left";

}  // namespace fern::Orientation
