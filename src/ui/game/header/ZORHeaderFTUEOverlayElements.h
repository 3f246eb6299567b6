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

// The parts of the overlay in one layout.
class ZORHeaderFTUEOverlayElements final : public ZORPresentedElement {
 public:
  using OverlayType = ZORHeaderFTUEOverlayElementsOverlayType;

  engine::Ref<engine::Button> backgroundButton;

  void SetTextOnCurrentOverlay(const std::string& text);
  // Points at a button of the header.
  void EnableSpecificOverlay(OverlayType type);
  // Points at the same button again when the header's buttons have moved.
  void FollowHeader();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void OnHeaderMoved();
  engine::Ref<engine::Image> GetButtonImage(OverlayType type) const;
  // Where a point of another rectangle lies, measured from the upper left corner of the overlay. y points down.
  glm::vec2 PlaceOf(const engine::RectTransform& part, glm::vec2 localPoint) const;

  engine::Ref<engine::RectTransform> iconContainer;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::RectTransform> arrowTransform;
  engine::Ref<engine::Label> ftueLabel;
  engine::Ref<engine::LayoutElement> leftLabelSpacer;
  engine::Ref<engine::LayoutElement> rightLabelSpacer;
  engine::Ref<engine::LayoutGroup> labelLayoutGroup;  // contains the two spacers, with the text between them
  float arrowVerticalOffset = 30.0f;                  // distance from the icon to the arrow
  float labelLeadingOffset = 10.0f;                   // distance from the arrow to the text
  float labelTrailingOffset = 50.0f;                  // least distance from the text to the screen's edge
  float phoneTextSize = 100.0f;
  float tabletTextSize = 60.0f;
  OverlayType lastOverlay = OverlayType::Settings;
};

}  // namespace ZOR
