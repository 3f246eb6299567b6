#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace ZOR {

enum class ZORSimplePlayMenuButtonSimpleButtonType : int32_t {
  Top = 0,
  TopNativeAd = 1,  // the first button, below an ad or a widget
  Middle = 2,
  Bottom = 3,
  Single = 4,
};

// A button in a column of joined buttons. Its picture depends on its place: only the first and the last button have a
// rounded end.
// This game doesn't use the class.
class ZORSimplePlayMenuButton final : public engine::Component {
 public:
  using SimpleButtonType = ZORSimplePlayMenuButtonSimpleButtonType;

  void SetupSimpleButton(SimpleButtonType type);
  void SetButtonIconSprite(const std::shared_ptr<engine::Sprite>& sprite);
  void ToggleButtonIcon(bool shown);
  void ToggleSecondaryLabelIcon(bool shown);
  engine::Ref<engine::Label> GetSecondaryLabel() const { return secondaryLabel; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void UpdateButtonSprite();
  void UpdateButtonLocalScale();
  void UpdateButtonSeperatorVisibility();

  std::shared_ptr<engine::Sprite> simpleHalfCurveSprite;
  std::shared_ptr<engine::Sprite> simpleFullCurveSprite;
  std::shared_ptr<engine::Sprite> simpleSquareSprite;
  engine::Ref<engine::Transform> buttonTransform;
  engine::Ref<engine::Image> buttonImage;
  engine::Ref<engine::SceneObject> buttonSeperator;
  engine::Ref<engine::Image> buttonIcon;
  engine::Ref<engine::Label> secondaryLabel;
  SimpleButtonType simpleButtonType = SimpleButtonType::Top;
};

}  // namespace ZOR
