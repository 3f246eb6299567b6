#pragma once

#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZORPlayfieldButtonElements.h"

namespace ZOR {

// The base of all buttons that events have on the table. A derived class says when its button shows, and what is on it.
template <class Elements>
class ZORPlayfieldButtonController : public ZORMultiLayoutUI<Elements>, public virtual ZAVIPlayfieldButton {
 public:
  engine::Callback<> onPressed;

  void UpdateLayout() { this->ForEachLayout(&Elements::UpdateLayout); }

  void SetButtonVisible(bool visible) override { this->Set(isVisible, visible && ShouldShow()); }
  void SetButtonInteractable(bool interactable) override { this->Set(isInteractable, interactable); }
  void OnToolbarToggled(bool isToolbarShowing) override {
    this->ForEachLayout(&Elements::AnimateToolbarToggled, isToolbarShowing);
  }
  void SetHeightOnTable(float height) override {
    this->ForEachLayout([height](Elements& layout) {
      const bool isUpright = layout.layoutType().IsOrientationMatch(ZORLayoutOrientations::Portrait);
      layout.heightOnTable = isUpright ? height : -1.0f;
      layout.UpdateLayout();
    });
  }
  float GetHeightAboveToolbar() const override { return this->currentlyDisplayedElement()->GetHeightAboveToolbar(); }

  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const override {
    return isVisible && this->currentlyDisplayedElement()->BlocksScreenPoint(screenPoint, uiCamera);
  }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override {
    ZORMultiLayoutUI<Elements>::Init(currentLayout, supportedLayouts);
    this->ForEachLayout(&Elements::Init, engine::Callback<>(this, [this] { onPressed(); }));
  }
  void HandleScreenSizeChanged(const ZORLayout& layout) override {
    ZORMultiLayoutUI<Elements>::HandleScreenSizeChanged(layout);
    UpdateLayout();
    SetButtonVisible(true);
  }

 protected:
  virtual bool ShouldShow() const = 0;
  void ShowState(Elements& layout) override { layout.ShowButton(isVisible, isInteractable); }

  bool isVisible = false;
  bool isInteractable = true;
};

}  // namespace ZOR
