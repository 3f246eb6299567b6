#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class RectTransform;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORBackgroundDimmer;
class ZORLayout;
class ZORObjectiveGoal;

enum class ZORObjectiveHeaderElementsObjectiveHeaderType : int32_t { Normal = 0, Challenge = 1 };

// What an event's deal asks for, in the header.
class ZORObjectiveHeaderElements : public engine::Component {
 public:
  using ObjectiveHeaderType = ZORObjectiveHeaderElementsObjectiveHeaderType;

  // Picks the bar for the current deal.
  virtual void ConfigureObjectiveHeaderContentMode() = 0;
  virtual void ConfigureObjectiveDisplay(std::shared_ptr<ZORObjectiveGoal> goal, ObjectiveHeaderType type,
                                         bool achieved) = 0;
  virtual void UpdateObjectiveProgressDisplay(std::shared_ptr<ZORObjectiveGoal> goal) = 0;
  virtual void SetObjectiveDisplayAchievedState(bool achieved) = 0;
  virtual void SetObjectiveDecorationImages(std::shared_ptr<engine::Sprite> left,
                                            std::shared_ptr<engine::Sprite> right) = 0;
  virtual void SetObjectiveDecorationColors(const engine::Color& left, const engine::Color& right) = 0;
  virtual void SetObjectiveContainerVisibility(bool visible) = 0;
  virtual void ResetObjectiveContainerState() = 0;
  virtual void OnVisibilityChanged(bool visible) = 0;
  virtual void HandleScreenSizeChanged(const ZORLayout& layout) = 0;

  virtual void PrepareForObjectiveIntroAnimation() = 0;
  virtual void PlayObjectiveIntroAnimation(engine::Ref<ZORBackgroundDimmer> dimmer, float reduceByPercentage) = 0;
  virtual void PlayObjectiveCompleteAnimation(engine::Ref<ZORBackgroundDimmer> dimmer,
                                              engine::Callback<> onCompleted) = 0;
  virtual void CleanUpObjectiveAnimationSequence(bool isUndo, bool callOnComplete) = 0;
  virtual bool IsTweenSequencePlaying() const = 0;
  virtual engine::Ref<engine::RectTransform> GetActiveHeaderProgressDisplayTransform() const = 0;

  virtual float GetHeight() const = 0;
  struct TopSpacing {
    float spacing = 0.0f;
    float maxSafeAreaOverlap = 0.0f;
  };
  virtual TopSpacing GetObjectiveHeaderTopSpacing() const = 0;
  virtual float GetObjectiveHeaderBannerSpacerHeight() const = 0;
};

}  // namespace ZOR
