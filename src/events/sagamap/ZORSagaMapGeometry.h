#pragma once

#include <cstdint>
#include <vector>

namespace ZOR {

// The arithmetic of a map, in plain numbers: which tile holds which level, which tiles are there at once, and how the
// map glides. Levels count from 1; their nodes and the tiles from 0, which is the lowest.

// Tiles in a row: a first one, then the others in turn, again and again.
class ZORSagaMapTiles {
 public:
  ZORSagaMapTiles() = default;
  // How many levels each kind has.
  ZORSagaMapTiles(int32_t first, std::vector<int32_t> others);

  int32_t GetStartingNodeIndexBasedOnElementIndex(int32_t element) const;
  int32_t GetElementIndexBasedOnNodeIndex(int32_t node) const;

 private:
  int32_t first = 1;
  std::vector<int32_t> others{1};
  int32_t cycle = 1;
};

// The tiles that exist, from the lowest to the highest.
struct ZORSagaMapWindow {
  int32_t lowest = 0;
  int32_t highest = -1;
  bool operator==(const ZORSagaMapWindow&) const = default;
};
// That many tiles round a target, but none after the last one of the map.
ZORSagaMapWindow GetSagaMapWindow(int32_t target, int32_t count, int32_t ending);

// How a map moves along its road, in units: up is positive and shows lower levels. Speeds are those of a frame that
// takes a sixtieth of a second, and the map goes equally far whatever frames take.
class ZORSagaMapGlide {
 public:
  struct Settings {
    float scrollMaxSpeed = 1.0f;
    float autoScrollMaxSpeed = 0.14f;
    float autoScrollTime = 0.2f;
    float scrollDeceleration = 0.1f;
  };
  static constexpr float FRAMES_PER_SECOND = 60.0f;

  float speed() const { return _speed; }
  bool isMoving() const { return _speed != 0.0f; }
  void Start(float speed);
  void Stop() { Start(0.0f); }

  // Each answers how far the map goes in this frame. Follow is for a finger that has moved by a distance, Coast for the
  // time after the finger has let go.
  float Follow(float distance, float seconds, const Settings& settings);
  float Coast(float seconds, const Settings& settings);
  // For a map that glides to a place by itself: like Coast, but without scrollDeceleration.
  float Travel(float seconds, const Settings& settings);

 private:
  void Calm(float seconds, const Settings& settings);

  float _speed = 0.0f;
  float acceleration = 0.0f;
};

}  // namespace ZOR
