#pragma once

#include <glm/vec2.hpp>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// One movement of the header's objective, in seconds.
struct ZORObjectiveHeaderTiming {
  float duration = 1.0f;
  float delay = 0.0f;
  engine::Curve curve;

  void Fields(engine::FieldVisitor& fields);
};

// How the header tells what a deal asks for, and that it was reached. All movements of a scene start together; a delay
// counts from the start or, where it says so, from the end of the movement before it.
class ZORObjectiveHeaderAnimations final : public engine::Definition {
 public:
  using Timing = ZORObjectiveHeaderTiming;

  // The beginning of a deal: to the middle of the screen, and up.
  Timing transitionIn{1.5f, 0.05f, {}};
  Timing rise{1.0f, 2.5f, {}};
  Timing challengeTextIn{1.5f, 0.05f, {}};
  Timing challengeTextOut{1.5f, 0.05f, {}};
  // Its end: to the middle, then the banner.
  Timing complete{1.5f, 0.05f, {}};
  Timing completedMessage;  // after that
  float extraDelayAtEnd = 1.0f;
  // In both scenes: the bar gleams when it has arrived, and then swells.
  Timing gleam{0.5f, 0.1f, {}};
  Timing scaleUp;
  glm::vec2 containerScaleUp{1.0f};
  ZORTweenerBasePlayStyle scaleUpPlayStyle = ZORTweenerBasePlayStyle::Once;
  // After a tap.
  float fastForwardTimeScale = 4.0f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
