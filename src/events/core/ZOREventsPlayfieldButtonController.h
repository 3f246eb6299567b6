#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "events/core/ZAVIPlayfieldButton.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZOREventIconWidget;
class ZOREventInstance;
class ZORLongPressButton;
class ZORTweenerBase;

class ZOREventsPlayfieldButtonElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> buttonRoot;      // all that shows
  engine::Ref<engine::RectTransform> groupContainer;  // goes up and down with the toolbar
  // The room above the toolbar that the board leaves free. Without one the button stands beside the board's own.
  engine::Ref<engine::RectTransform> heightReference;
  engine::Ref<engine::RectTransform> leftButtonContainer;
  engine::Ref<engine::RectTransform> rightButtonContainer;
  engine::Ref<ZOREventIconWidget> iconWidget;
  engine::Ref<ZORLongPressButton> playfieldButton;
  engine::Ref<engine::SceneObject> badge;
  engine::Ref<engine::Label> badgeText;

  const engine::Ref<engine::RectTransform>& currentButtonContainer() const { return _currentButtonContainer; }
  // Where the board has its own button. Negative while it says nothing, as on lying screens.
  float heightOnTable = -1.0f;
  // To the side of the hand that doesn't play, and to its height.
  void UpdateLayout();
  void AnimateToolbarToggled(bool isToolbarShowing);
  float GetHeightAboveToolbar() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool MatchesToolbar() const;
  float GetTargetHeight(bool isToolbarShowing) const;

  engine::Ref<engine::RectTransform> _currentButtonContainer;
  std::shared_ptr<ZORTweenerBase> toggleAnimation;
};

// The way from the cards to the events: it shows one of them, and how long that still lasts. The hub decides which one
// and whether it shows at all.
class ZOREventsPlayfieldButtonController final : public ZORMultiLayoutUI<ZOREventsPlayfieldButtonElements>,
                                                 public virtual ZAVIPlayfieldButton,
                                                 public virtual ZAVIPersistentUI {
 public:
  using Elements = ZOREventsPlayfieldButtonElements;
  using Event = std::shared_ptr<ZOREventInstance>;

  engine::Callback<> onPressed;

  const Event& GetDisplayedEvent() const { return eventToShow; }
  void SetEvent(const Event& event);
  void RefreshBadge() { StateChanged(); }
  bool IsButtonVisibleForCurrentLayout() const;
  void UpdateLayout() { ForEachLayout(&Elements::UpdateLayout); }
  // Beside the board's own button, from the lower edge of the screen.
  void SetHeightOnTable(float height);

  // Visible means: if the hub allows it.
  void SetButtonVisible(bool visible) override;
  void SetButtonInteractable(bool interactable) override;
  void OnToolbarToggled(bool isToolbarShowing) override;
  float GetHeightAboveToolbar() const override { return currentlyDisplayedElement()->GetHeightAboveToolbar(); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& layout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;

 protected:
  void ShowState(Elements& layout) override;

 private:
  void UpdateTimerText();

  Event eventToShow;
  bool isVisible = false;
  bool isInteractable = true;
  std::string timeLeft;
  int64_t shownTime = -1;  // in seconds or minutes, whichever the text tells
};

}  // namespace ZOR
