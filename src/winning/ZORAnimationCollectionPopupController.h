#pragma once

#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORAnimationCollectionPackView;

class ZORAnimationCollectionPopupElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORAnimationCollectionPackView> packView;
  engine::Ref<engine::Label> headerText;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows an animation that the player has just collected among the others of its pack. Meanwhile the cards still play
// the animation.
class ZORAnimationCollectionPopupController final : public ZORMultiLayoutScreen<ZORAnimationCollectionPopupElements> {
 public:
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void SetNewlyUnlockedAnimation(const std::string& animationName);
  void PlayUnlockedAnimationAnimation();

  void ViewWasShown() override;
  bool HandleBackButtonPressed() override { return false; }

 protected:
  void Leave() override;

 private:
  std::string newlyUnlockedAnimation;
};

}  // namespace ZOR
