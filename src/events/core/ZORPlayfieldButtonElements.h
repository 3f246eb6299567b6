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

// The layout of an event's button on the table. The button stands on the side that suits the player's hand, either on
// the toolbar or beside the shuffle button.
class ZORPlayfieldButtonElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> buttonRoot;      // everything that is visible
  engine::Ref<engine::RectTransform> groupContainer;  // goes up and down with the toolbar
  // The cards leave as much room above the toolbar as this object is high. May be missing.
  engine::Ref<engine::RectTransform> heightReference;
  engine::Ref<engine::RectTransform> leftButtonContainer;  // for right-handed players
  engine::Ref<engine::RectTransform> rightButtonContainer;
  engine::Ref<ZORLongPressButton> playfieldButton;
  engine::Ref<engine::CanvasGroup> visibility;  // fades the button in and out

  const engine::Ref<engine::RectTransform>& currentButtonContainer() const { return _currentButtonContainer; }
  // The height at which the button stands beside the shuffle button. Negative when the button stands on the toolbar.
  float heightOnTable = -1.0f;
  void Init(const engine::Callback<>& onPressed);
  void ShowButton(bool isVisible, bool isInteractable);
  virtual void UpdateLayout();
  void AnimateToolbarToggled(bool isToolbarShowing);
  float GetHeightAboveToolbar() const;
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const;
  // False while something covers the button's place, and during a replay or a match against other players.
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
