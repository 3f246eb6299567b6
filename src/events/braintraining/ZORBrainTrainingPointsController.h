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

// Lets won points fly to the place where they are counted. Their target pulses, or shakes if a point no longer counts.
class ZORBrainTrainingPointsController final : public engine::Component {
 public:
  // Lets a point fly to the events' button, which moves in front of the cards. The callback runs when the point has
  // landed or its flight is cancelled.
  void HandleCardPointAwarded(glm::vec2 argCanvasPosition, bool argWasAwarded, engine::Callback<> argOnLanded);
  void HandleMiniGamePointAwarded(glm::vec2 argWorldPosition, engine::Ref<engine::RectTransform> argTarget,
                                  engine::Callback<> argOnLanded);
  bool IsAnimatingCardPoints() const { return !flights.empty(); }
  void CancelAllAnimations();

 private:
  // A point that flies. onLanded also runs when the flight is cancelled.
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
