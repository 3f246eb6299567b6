#pragma once

#include <cstdint>
#include <vector>

namespace ZOR {

// The arithmetic of a map: which tile has which level, which tiles exist, and how the map glides. Levels are counted
// from 1; nodes and tiles are counted from 0, starting at the bottom.

// The tiles of a road: a first tile, and then the other tiles in turn, again and again.
class ZORSagaMapTiles {
 public:
  ZORSagaMapTiles() = default;
  // The numbers of levels on the first tile and on the other tiles.
  ZORSagaMapTiles(int32_t first, std::vector<int32_t> others);

  int32_t GetStartingNodeIndexBasedOnElementIndex(int32_t element) const;
  int32_t GetElementIndexBasedOnNodeIndex(int32_t node) const;

 private:
  int32_t first = 1;
  std::vector<int32_t> others{1};
  int32_t cycle = 1;
};

// The part of the road whose tiles are in the scene now, from the lowest tile to the highest.
struct ZORSagaMapWindow {
  int32_t lowest = 0;
  int32_t highest = -1;
  bool operator==(const ZORSagaMapWindow&) const = default;
};
// Returns up to `count` tiles around the target. `ending` is the last tile of the map.
ZORSagaMapWindow GetSagaMapWindow(int32_t target, int32_t count, int32_t ending);

// How far a map moves in each frame, with a finger or by itself. Positive distances move the map up. Speeds are
// distances in 1/60 of a second, whatever the frame rate.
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

  // Both return how far the map moves in this frame. Follow is for a finger that has moved by a distance, Coast for the
  // time after the finger has let go.
  float Follow(float distance, float seconds, const Settings& settings);
  float Coast(float seconds, const Settings& settings);
  // Works like Coast, but without scrollDeceleration. For a map that scrolls to a place by itself.
  float Travel(float seconds, const Settings& settings);

 private:
  void Calm(float seconds, const Settings& settings);

  float _speed = 0.0f;
  float acceleration = 0.0f;
};

}  // namespace ZOR
