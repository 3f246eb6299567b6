#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>

#include "engine/core/EnumNames.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

// Where a speech bubble lies, seen from its tip.
enum class ZORTooltipDirection : int32_t {
  Dynamic = 0,  // towards the middle of the screen
  DownAndLeft = 1,
  DownAndRight = 2,
  DownMiddle = 3,
  UpAndLeft = 4,
  UpAndRight = 5,
  UpMiddle = 6,
};

class ZORRoyalGardenContextualUITooltipElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> tipRectTransform;
  engine::Ref<engine::RectTransform> tail;
  engine::Ref<engine::RectTransform> bubble;
  engine::Ref<engine::Label> text;

  void Fields(engine::FieldVisitor& fields) override;
};

// A speech bubble that explains one thing in the garden. Any touch closes the bubble. A touch beside the bubble also
// reaches the garden.
class ZORRoyalGardenContextualUITooltipController final
    : public ZORMultiLayoutScreen<ZORRoyalGardenContextualUITooltipElements> {
 public:
  using Direction = ZORTooltipDirection;

  void SetText(std::string argText) { Set(text, std::move(argText)); }
  // argPlace is the bubble's tip, measured from the middle of the canvas.
  void SetPosition(glm::vec2 argPlace, glm::vec2 argCanvas, Direction argDirection);
  void DismissTooltip() { Leave(); }
  bool IsOver(glm::vec2 screenPoint) const;

  // In the upper third of the canvas, the bubble lies below its tip. Near the middle, the bubble reaches to both sides.
  static Direction ChooseDirection(glm::vec2 place, glm::vec2 canvas);

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;

 protected:
  void ShowState(ZORRoyalGardenContextualUITooltipElements& layout) override;
  void Leave() override;

 private:
  std::string text;
  glm::vec2 place{0.0f};
  Direction direction = Direction::UpMiddle;
};

}  // namespace ZOR
