#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class RectTransform;
}

namespace ZOR {

class ZORAudioHook;
class ZORBrainTrainingPointIcon;
class ZORCountdownTimer;

// Lets points fly from where they were earned to where they count. What they fly to pulses, or shakes when a point came
// too late.
class ZORBrainTrainingPointsController final : public engine::Component {
 public:
  // The point flies to the events' button on the table, which comes to the front for it. Without a button nothing
  // flies. The callback runs when the point has landed or was called off.
  void HandleCardPointAwarded(glm::vec2 argCanvasPosition, bool argWasAwarded, engine::Callback<> argOnLanded);
  void HandleMiniGamePointAwarded(glm::vec2 argWorldPosition, engine::Ref<engine::RectTransform> argTarget,
                                  engine::Callback<> argOnLanded);
  bool IsAnimatingCardPoints() const { return !flights.empty(); }
  void CancelAllAnimations();

 private:
  // onLanded runs also when the flight is called off.
  struct Flight {
    engine::Ref<ZORBrainTrainingPointIcon> icon;
    engine::Ref<engine::RectTransform> target;
    bool isCounted = true;
    const ZORAudioHook* arrivalSound = nullptr;
    engine::Callback<> onLanded;
    ZORRunningTweens running;
  };
  using FlightRef = std::shared_ptr<Flight>;

  void Start(const FlightRef& flight);
  void Arrive(const FlightRef& flight);
  void End(FlightRef flight);
  void DismissPlayfieldButton();
  void StopDismissalTimer();
  void ResetPlayfieldButtonState();

  std::vector<FlightRef> flights;
  bool isButtonInFront = false;
  std::shared_ptr<ZORCountdownTimer> playfieldButtonDismissalTimer;
};

}  // namespace ZOR
