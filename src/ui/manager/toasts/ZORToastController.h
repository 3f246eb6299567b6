#pragma once

#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/manager/toasts/ZORToastElement.h"

namespace ZOR {

class ZORToastConfig;

// The view of one type of toast. It slides in and out like a screen, but is never on the view stack: the toast manager
// shows it.
class ZORToastController : public ZORMultiLayoutUI<ZORToastElement>, public virtual ZAVIPresentableUIView {
 public:
  void ConfigToast(const ZORToastConfig& config);

  // Makes the layouts for phones and for tablets, because the view is kept and a folding phone can become a tablet.
  void Init(const ZORLayout& currentLayout, const ZORLayout&) override {
    ZORMultiLayoutUI::Init(currentLayout, ZORLayout());
  }
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override {}
  void ViewWasShown() override {}
  void ViewWillBeDismissed() override {}
  void ViewWasDismissed() override {}
  bool HandleBackButtonPressed() override { return true; }
  engine::Ref<ZORPresentationParams> GetPresentationParams() override;
  engine::Ref<engine::Transform> GetPresentationTarget() override;
};

}  // namespace ZOR
