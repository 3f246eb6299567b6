#pragma once

#include <glm/vec2.hpp>

#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// The time of one movement of the objective in the header, in seconds.
struct ZORObjectiveHeaderTiming {
  float duration = 1.0f;
  float delay = 0.0f;
  engine::Curve curve;

  void Fields(engine::FieldVisitor& fields);
};

// The times of the two animations of an objective: at the beginning of a deal, and when the objective is reached.
// Unless a comment says otherwise, a delay counts from the start of the animation.
class ZORObjectiveHeaderAnimations final : public engine::Definition {
 public:
  using Timing = ZORObjectiveHeaderTiming;

  // At the beginning of a deal, the bar with the objective comes to the middle of the screen and then rises to the
  // header.
  Timing transitionIn{1.5f, 0.05f, {}};
  Timing rise{1.0f, 2.5f, {}};
  Timing challengeTextIn{1.5f, 0.05f, {}};
  Timing challengeTextOut{1.5f, 0.05f, {}};
  // When the objective is reached, the bar with the objective comes back to the middle of the screen.
  Timing complete{1.5f, 0.05f, {}};
  Timing completedMessage;  // a banner slides in; its delay counts from the end of `complete`
  float extraDelayAtEnd = 1.0f;
  // At the beginning of a deal and when the objective is reached, a gleam runs across the bar, and then the bar grows.
  // Each delay counts from the end of the movement before.
  Timing gleam{0.5f, 0.1f, {}};
  Timing scaleUp;
  glm::vec2 containerScaleUp{1.0f};
  ZORTweenerBasePlayStyle scaleUpPlayStyle = ZORTweenerBasePlayStyle::Once;
  // How many times faster an animation becomes after a tap.
  float fastForwardTimeScale = 4.0f;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
