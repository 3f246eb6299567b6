#pragma once

#include <concepts>

#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/framework/views/ZORViewOptions.h"

namespace ZOR {

// How views of the stack behave unless they say otherwise. The back key, a click beside the view (if it allows that)
// and its own buttons mean the same: Leave.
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
  // The player is done here: takes it off the stack.
  virtual void Leave() { DismissView(); }
  void DismissView(ZORDismissViewOptions options = {});

  void ReadManners(engine::FieldVisitor& fields);

  engine::Ref<ZORBackgroundDimmer> _dimmer;
  bool _onlyDimTablet = false;
  bool _clickingDimmerDismissesView = false;
};

// A screen of the view stack, and the base of nearly all of them, so that each only says what is its own. It moves in
// and out and covers as its displayed element says, and destroys itself when it is gone.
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
  // What moves in and out: the displayed element, or a part that it names. The screen itself stays where it is, since
  // it may be limited to the safe area.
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
  // Runs the work when this button is clicked, on whichever element. Elements may lack it.
  template <class Button>
  void WireButton(engine::Ref<Button> Element::*button, const engine::Callback<>& work) {
    this->ForEachLayout([&](Element& element) {
      if (element.*button) (element.*button)->onClick.Subscribe(work);
    });
  }
};

}  // namespace ZOR
