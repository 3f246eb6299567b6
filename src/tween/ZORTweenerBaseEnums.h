#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// What a tween does when it reaches its end value.
enum class ZORTweenerBasePlayStyle : int32_t {
  Once = 0,
  Loop = 1,
  PingPong = 2,      // there and back, again and again
  PingPongOnce = 3,  // there and back once, so it ends at the start value
};

enum class ZORTweenerBaseTweenEasing : int32_t {
  Linear = 0,
  BackIn = 1,
  BackOut = 2,
  BackInOut = 3,
  CubeIn = 4,
  CubeOut = 5,
  CubeInOut = 6,
  ElasticIn = 7,
  ElasticOut = 8,
  ElasticInOut = 9,
  ExpoIn = 10,
  ExpoOut = 11,
  ExpoInOut = 12,
  QuadIn = 13,
  QuadOut = 14,
  QuadInOut = 15,
  SineIn = 16,
  SineOut = 17,
  SineInOut = 18,
  IOSEaseIn = 19,
  IOSEaseOut = 20,
  IOSEaseInOut = 21,
  QuarticIn = 22,
  QuarticOut = 23,
  QuarticInOut = 24,
};

constexpr auto NamesOf(ZORTweenerBasePlayStyle) {
  using enum ZORTweenerBasePlayStyle;
  return engine::Names<ZORTweenerBasePlayStyle>(
      {{"Once", Once}, {"Loop", Loop}, {"PingPong", PingPong}, {"PingPongOnce", PingPongOnce}});
}

constexpr auto NamesOf(ZORTweenerBaseTweenEasing) {
  using enum ZORTweenerBaseTweenEasing;
  return engine::Names<ZORTweenerBaseTweenEasing>({
      {"Linear", Linear},
      {"BackIn", BackIn},
      {"BackOut", BackOut},
      {"BackInOut", BackInOut},
      {"CubeIn", CubeIn},
      {"CubeOut", CubeOut},
      {"CubeInOut", CubeInOut},
      {"ElasticIn", ElasticIn},
      {"ElasticOut", ElasticOut},
      {"ElasticInOut", ElasticInOut},
      {"ExpoIn", ExpoIn},
      {"ExpoOut", ExpoOut},
      {"ExpoInOut", ExpoInOut},
      {"QuadIn", QuadIn},
      {"QuadOut", QuadOut},
      {"QuadInOut", QuadInOut},
      {"SineIn", SineIn},
      {"SineOut", SineOut},
      {"SineInOut", SineInOut},
      {"IOSEaseIn", IOSEaseIn},
      {"IOSEaseOut", IOSEaseOut},
      {"IOSEaseInOut", IOSEaseInOut},
      {"QuarticIn", QuarticIn},
      {"QuarticOut", QuarticOut},
      {"QuarticInOut", QuarticInOut},
  });
}

}  // namespace ZOR
