#pragma once

#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace ZOR {

class ZORHotSwapImage;
class ZORToastConfig;

// The parts of a toast in one layout.
class ZORToastElement : public ZORPresentedElement {
 public:
  virtual void ConfigToast(const ZORToastConfig& config) { ConfigToast(config, true); }
  void UpdateToastYPosition();

  bool IsOver(glm::vec2 screenPoint) const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ConfigToast(const ZORToastConfig& config, bool sizeToSafeArea);
  virtual void SetToastText(const ZORToastConfig& config);
  virtual void SetToastImage(const ZORToastConfig& config);

  engine::Ref<engine::Button> clickableArea;  // covers the whole toast
  engine::Ref<engine::Label> toastLabel;
  engine::Ref<ZORHotSwapImage> toastIcon;  // null if the toast has no icon
  float portraitYPosition = 0.0f;
  float landscapeYPosition = 0.0f;

 private:
  void SizeToSafeArea();
};

}  // namespace ZOR
