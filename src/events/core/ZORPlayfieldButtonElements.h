#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace engine {
class Camera;
class CanvasGroup;
}  // namespace engine

namespace ZOR {

class ZORLongPressButton;
class ZORTweenerBase;

// Where a button of an event stands on the table: on the side that suits the player's hand, on the toolbar or beside
// the board's own button.
class ZORPlayfieldButtonElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> buttonRoot;      // all that shows
  engine::Ref<engine::RectTransform> groupContainer;  // goes up and down with the toolbar
  // The room above the toolbar that the board leaves free. Without one the button stands beside the board's own.
  engine::Ref<engine::RectTransform> heightReference;
  engine::Ref<engine::RectTransform> leftButtonContainer;  // for right-handed players, whichever side that is
  engine::Ref<engine::RectTransform> rightButtonContainer;
  engine::Ref<ZORLongPressButton> playfieldButton;
  engine::Ref<engine::CanvasGroup> visibility;  // of the button

  const engine::Ref<engine::RectTransform>& currentButtonContainer() const { return _currentButtonContainer; }
  // The height of the board's own button. Negative when the board gives none, as in landscape.
  float heightOnTable = -1.0f;
  void Init(const engine::Callback<>& onPressed);
  void ShowButton(bool isVisible, bool isInteractable);
  virtual void UpdateLayout();
  void AnimateToolbarToggled(bool isToolbarShowing);
  float GetHeightAboveToolbar() const;
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const;
  // Nothing covers the button's place, and neither a replay nor a match against others is on.
  static bool IsTableFree();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool MatchesToolbar() const;
  float GetTargetHeight(bool isToolbarShowing) const;

  engine::Ref<engine::RectTransform> _currentButtonContainer;
  std::shared_ptr<ZORTweenerBase> toggleAnimation;
  std::shared_ptr<ZORTweenerBase> fade;
  bool isShown = false;
};

}  // namespace ZOR
