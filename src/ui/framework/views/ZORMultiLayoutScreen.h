#pragma once

#include <concepts>

#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/framework/views/ZORViewOptions.h"

namespace ZOR {

// The default behaviour of views. The back key calls Leave, and so does a click beside the view if the view allows
// this.
class ZORViewManners : public virtual ZAVIDimmableView, public virtual ZAVIFullScreenCover {
 public:
  void ViewWillBeShown() override {}
  void ViewWasShown() override {}
  void ViewWillBeDismissed() override {}
  void ViewWasDismissed() override {}
  bool HandleBackButtonPressed() override {
    Leave();
    return true;
  }

  engine::Ref<ZORBackgroundDimmer> dimmer() const override { return _dimmer; }
  bool onlyDimTablet() const override { return _onlyDimTablet; }
  bool clickingDimmerDismissesView() const override { return _clickingDimmerDismissesView; }
  void ViewDismissedByClickingDimmer() override { Leave(); }

 protected:
  // The player wants to leave the view. By default the view closes.
  virtual void Leave() { DismissView(); }
  void DismissView(ZORDismissViewOptions options = {});

  void ReadManners(engine::FieldVisitor& fields);

  engine::Ref<ZORBackgroundDimmer> _dimmer;
  bool _onlyDimTablet = false;
  bool _clickingDimmerDismissesView = false;
};

// The base of nearly all screens that the UI manager opens. The displayed layout says how the screen opens and closes
// and whether it covers the game. A closed screen destroys itself.
//
//   void ZORTextBlockMenuController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
//     ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
//     WireButton(&ZORTextBlockMenuElements::doneButton, {this, &ZORTextBlockMenuController::Leave});
//   }
template <class Element>
class ZORMultiLayoutScreen : public ZORMultiLayoutUI<Element>, public ZORViewManners {
 public:
  engine::Ref<ZORPresentationParams> GetPresentationParams() override {
    return this->currentlyDisplayedElement()->GetPresentationParams();
  }
  // The animations move the displayed layout, or the part that the layout names. The screen's own object stays in
  // place, because its position may be set by the safe area.
  engine::Ref<engine::Transform> GetPresentationTarget() override {
    const engine::Ref<Element> element = this->currentlyDisplayedElement();
    const engine::Ref<engine::Transform> target = element->GetPresentationTarget();
    return target ? target : element->transform();
  }
  bool IsCovering() const override {
    if constexpr (std::derived_from<Element, ZAVIMultiLayoutElementFull>) {
      return this->currentlyDisplayedElement()->isCovering();
    } else {
      return false;
    }
  }
  void ViewWasDismissed() override { this->object()->Destroy(); }

  void Fields(engine::FieldVisitor& fields) override {
    ZORMultiLayoutUI<Element>::Fields(fields);
    ReadManners(fields);
  }

 protected:
  // Runs the work when this button is clicked in any layout. Layouts without the button are skipped.
  template <class Button>
  void WireButton(engine::Ref<Button> Element::*button, const engine::Callback<>& work) {
    this->ForEachLayout([&](Element& element) {
      if (element.*button) (element.*button)->onClick.Subscribe(work);
    });
  }
};

}  // namespace ZOR
