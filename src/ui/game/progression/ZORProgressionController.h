#pragma once

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace ZOR {

// The bar that shows the player's level and experience.
class ZORProgressionController : public engine::Component, public virtual ZAVIMultiLayoutUI {
 public:
  virtual bool visible() const = 0;
  virtual float GetHeight() const = 0;

  virtual void ShowProgressionUI(const ZORLayout& argLayout, bool isInteractable, engine::Callback<> argOnShown) = 0;
  virtual void HideProgressionUI(engine::Callback<> argOnHidden) = 0;
  virtual void ReloadView() = 0;
  // Experience flies from there to the bar.
  virtual void StartProgressionAnimation(engine::Ref<engine::Transform> argOrigin, uint32_t argAmount,
                                         engine::Callback<> argOnComplete) = 0;
  virtual void CancelAnimation(bool argPerformCallback) = 0;
  // Behind the bar, when it shows over the cards.
  virtual void ShowShortenedAnimationGradient(bool argAnimate) = 0;
  virtual void HideShortenedAnimationGradient(bool argAnimate) = 0;
  virtual void SetGenderSelectionAvailable(bool argAvailable) = 0;
};

}  // namespace ZOR
