#pragma once

#include <memory>

#include "ui/manager/toasts/ZORToastElement.h"

namespace engine {
class RectTransform;
}

namespace ZOR {

class ZORTweenerBase;

// A toast that comes out of the events' button as a speech bubble, on the side where there is room. Without the button
// it doesn't show.
class ZORPlayfieldButtonToastElement final : public ZORToastElement {
 public:
  using ZORToastElement::ConfigToast;
  void ConfigToast(const ZORToastConfig& config) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void SetToastText(const ZORToastConfig& config) override;
  void OnDisable() override;

 private:
  bool TryAttachToButton();

  // The bubble of a button on the left, and that of one on the right.
  engine::Ref<engine::RectTransform> leftPosition;
  engine::Ref<engine::RectTransform> rightPosition;
  engine::Ref<engine::Label> toastLabelRightPosition;
  engine::Ref<engine::RectTransform> toastRect;  // the one in use
  std::shared_ptr<ZORTweenerBase> currentToastTweener;
};

}  // namespace ZOR
