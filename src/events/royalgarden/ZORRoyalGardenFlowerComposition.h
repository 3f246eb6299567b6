#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class AnimationClip;
class Button;
class ClipPlayer;
class Image;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenEventDefinition;

// The plants in a pot. There is one such object for each number of finished gardens, with more and more flowers.
class ZORRoyalGardenFlowerCompositionTier final : public engine::Component {
 public:
  int32_t tierStatus = 0;  // the number of finished gardens for which these plants show

  void SetFlowers(const ZORRoyalGardenEventDefinition& argDefinition);
  void SetOpen(bool argIsOpen, bool animated);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> bushImage;
  std::vector<engine::Ref<engine::Image>> smallFlowers;
  std::vector<engine::Ref<engine::Image>> mediumFlowers;
  std::vector<engine::Ref<engine::Image>> largeFlowers;
  engine::Ref<engine::ClipPlayer> plants;
  engine::Ref<engine::AnimationClip> flowerPotEmptyAnim;
  engine::Ref<engine::AnimationClip> flowerPotBuildAnim;
  engine::Ref<engine::AnimationClip> flowerPotIdleAnim;

  bool areFlowersOpened = false;
};

// The flower pot of a garden, made of clay, silver or gold. The pot is empty until that garden is finished.
class ZORRoyalGardenFlowerComposition final : public engine::Component {
 public:
  engine::Callback<> onFlowerPotButtonPressed;

  // argStatus is the number of finished gardens, at least 1.
  void SetComposition(int32_t argStatus, const ZORRoyalGardenEventDefinition& argDefinition);
  void SetOpen(bool argIsOpen, bool animated = false);
  void SetCurrent(bool argIsCurrent);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Image> potImage;
  std::vector<std::shared_ptr<engine::Sprite>> potLooks;
  std::vector<engine::Ref<ZORRoyalGardenFlowerCompositionTier>> compositionTiers;
  engine::Ref<engine::SceneObject> activeTierGlow;
  engine::Ref<engine::Button> flowerPotButton;  // may be missing

  engine::Ref<ZORRoyalGardenFlowerCompositionTier> currentCompositionTier;
};

}  // namespace ZOR
