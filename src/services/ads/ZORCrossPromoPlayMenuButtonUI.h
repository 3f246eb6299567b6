#pragma once

#include "engine/scene/Component.h"
#include "ui/framework/views/ZORLayout.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

// Advertises another game at the top of the play menu. There is a template for each supported layout of the screen.
// This game doesn't use the class.
class ZORCrossPromoPlayMenuButtonUI final : public engine::Component {
 public:
  ZORLayout layoutType;
  engine::Ref<engine::Image> appIcon;
  engine::Ref<engine::Label> mainText;
  engine::Ref<engine::Image> background;
  engine::Ref<engine::Button> clickArea;
  engine::Ref<engine::Button> downloadButton;
  engine::Ref<engine::Image> secondaryIcon;
  engine::Ref<engine::Label> buttonText;

  // Replaces the old action of all its buttons.
  void SetClickAction(const engine::Callback<>& action) const;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
