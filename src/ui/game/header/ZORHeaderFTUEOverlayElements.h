#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class Image;
class Label;
class LayoutElement;
class LayoutGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

enum class ZORHeaderFTUEOverlayElementsOverlayType : int32_t { Settings = 0, Leaderboard = 1, Calendar = 2 };

// The overlay for the header's buttons as it looks on one shape of screen.
class ZORHeaderFTUEOverlayElements final : public ZORPresentedElement {
 public:
  using OverlayType = ZORHeaderFTUEOverlayElementsOverlayType;

  engine::Ref<engine::Button> backgroundButton;

  void SetTextOnCurrentOverlay(const std::string& text);
  // Points at a button where the header has it now.
  void EnableSpecificOverlay(OverlayType type);
  // Points there again as soon as the header's buttons have taken their new places.
  void FollowHeader();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void OnHeaderMoved();
  engine::Ref<engine::Image> GetButtonImage(OverlayType type) const;
  // The distance of a point of another rectangle from the upper left corner, y down.
  glm::vec2 PlaceOf(const engine::RectTransform& part, glm::vec2 localPoint) const;

  engine::Ref<engine::RectTransform> iconContainer;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::RectTransform> arrowTransform;
  engine::Ref<engine::Label> ftueLabel;
  engine::Ref<engine::LayoutElement> leftLabelSpacer;
  engine::Ref<engine::LayoutElement> rightLabelSpacer;
  engine::Ref<engine::LayoutGroup> labelLayoutGroup;  // a row of both spacers with the text between them
  float arrowVerticalOffset = 30.0f;                  // from the icon
  float labelLeadingOffset = 10.0f;                   // from the arrow
  float labelTrailingOffset = 50.0f;                  // at least, from the other edge of the screen
  float phoneTextSize = 100.0f;
  float tabletTextSize = 60.0f;
  OverlayType lastOverlay = OverlayType::Settings;
};

}  // namespace ZOR
