#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"

namespace engine {

// What comes after the end of a clip.
enum class ClipWrapMode : int32_t {
  Once = 0,      // it stops and stays on its last pose
  Loop = 1,      // again from the beginning
  PingPong = 2,  // back, and there again
  Hold = 3,      // it stays on its last pose and still counts as playing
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
    std::string object;  // path from the object that plays the clip; empty for itself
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
  // The place inside the clip for a time since its start, as the wrap mode has it.
  float TimeInside(float time) const;

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 private:
  float _length = 0.0f;
};

}  // namespace engine
