#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace engine {

// What happens after the end of a clip.
enum class ClipWrapMode : int32_t {
  Once = 0,      // the clip stops and stays on its last pose
  Loop = 1,      // the clip starts again
  PingPong = 2,  // the clip runs backwards, then forwards again
  Hold = 3,      // the clip stays on its last pose and still counts as playing
};
constexpr auto NamesOf(ClipWrapMode) {
  return Names<ClipWrapMode>({{"Once", ClipWrapMode::Once},
                              {"Loop", ClipWrapMode::Loop},
                              {"PingPong", ClipWrapMode::PingPong},
                              {"Hold", ClipWrapMode::Hold}});
}

// Curves that move fields of an object and of the objects below it. From a file:
//
//   <AnimationClip wrapMode="Loop">
//     <curves field="scale" keys="0 1, 0.2 1.15, 0.5 1"/>                      all parts of a field at once
//     <curves object="Crown/Glow" field="Image.color.a" keys="0 0, 0.5 1"/>    one part of another component's field
//   </AnimationClip>
class AnimationClip final : public Definition {
 public:
  struct FieldCurve {
    std::string object;  // path from the object that plays the clip; empty for that object itself
    // Component, field and part (x, y, z, w or r, g, b, a), separated by dots. Without a component the field is one of
    // the transform. Without a part all parts get the value.
    std::string field;
    Curve keys;

    void Fields(FieldVisitor& fields);
  };

  ClipWrapMode wrapMode = ClipWrapMode::Once;
  std::vector<FieldCurve> curves;

  // The last part of the clip's path. A ClipPlayer finds the clip by this name.
  std::string_view clipName() const;
  // In seconds, up to the last key.
  float length() const { return _length; }
  // Turns the time since the clip's start into a time inside the clip, by the wrap mode.
  float TimeInside(float time) const;

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 private:
  float _length = 0.0f;
};

}  // namespace engine
