#pragma once

#include <memory>

#include "ui/manager/toasts/ZORToastElement.h"

namespace engine {
class RectTransform;
}

namespace ZOR {

class ZORTweenerBase;

// A toast that looks like a speech bubble of the Events button. Without this button, the toast isn't shown.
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

  // The bubble for a button at the left side of the screen, and the bubble for a button at the right side.
  engine::Ref<engine::RectTransform> leftPosition;
  engine::Ref<engine::RectTransform> rightPosition;
  engine::Ref<engine::Label> toastLabelRightPosition;
  engine::Ref<engine::RectTransform> toastRect;  // the bubble that is shown
  std::shared_ptr<ZORTweenerBase> currentToastTweener;
};

}  // namespace ZOR
