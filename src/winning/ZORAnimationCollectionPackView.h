#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "winning/ZORWinningAnimationsList.h"

namespace engine {
class Button;
class ClipPlayer;
class Label;
class Material;
class RawImage;
}  // namespace engine

namespace ZOR {

enum class ZORAnimationCollectionPackItemViewCollectionState : int32_t { Locked = 0, Uncollected = 1, Collected = 2 };

// Shows one animation of a pack. The animation's icon shows once the player has collected the animation.
class ZORAnimationCollectionPackItemView final : public engine::Component {
 public:
  using CollectionState = ZORAnimationCollectionPackItemViewCollectionState;
  using Definition = engine::Ref<ZORWinningAnimationObject>;

  Definition dataObject() const { return _dataObject; }
  // Does nothing when the definition is null.
  void SetItemData(Definition definition);
  void SetCollectionState(CollectionState state);
  void SetCollectedButtonPressedCallback(const engine::Callback<Definition>& action);
  void SetCollectedButtonInteractable(bool isInteractable);
  void PlayUnlockedAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetMaterials(const std::shared_ptr<engine::Material>& material);

  engine::Ref<engine::Button> lockedButton;
  engine::Ref<engine::Button> uncollectedButton;
  engine::Ref<engine::Button> collectedButton;
  engine::Ref<engine::RawImage> collectedItemImage;
  engine::Ref<engine::RawImage> collectedItemEffectImage;      // may be missing
  engine::Ref<engine::ClipPlayer> animationUnlockedAnimation;  // may be missing
  std::shared_ptr<engine::Material> defaultImageMaterial;
  std::shared_ptr<engine::Material> overlayImageMaterial;
  Definition _dataObject;
};

// Shows a pack of winning animations and its name.
class ZORAnimationCollectionPackView final : public engine::Component {
 public:
  using Definition = ZORAnimationCollectionPackItemView::Definition;

  void SetCollectionPack(const ZORWinningAnimationPack& pack, bool packUnlocked);
  void SetPackHeaderLabel(const std::string& text);
  void SetPackItemViewsCollectedButtonPressedCallback(const engine::Callback<Definition>& action);
  void PlayUnlockedAnimationAnimation(const std::string& animationName);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> packHeaderLabel;
  engine::Ref<engine::Label> packSubheaderLabel;  // may be missing
  engine::Ref<engine::Transform> itemCollectionContainer;
  engine::Ref<ZORAnimationCollectionPackItemView> itemTemplate;
  std::vector<engine::Ref<ZORAnimationCollectionPackItemView>> packItemViews;
};

}  // namespace ZOR
