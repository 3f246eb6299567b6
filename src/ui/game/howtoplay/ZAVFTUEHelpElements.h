#pragma once

#include "ui/framework/popups/ZORPaginatedPopupElements.h"

namespace ZOR {

class ZORCountdownTimer;
class ZORImageFlasher;

// The pages of how to play on one shape of screen. It may have to stay open until the last page was seen; the button
// that leads on then flashes when the player hesitates.
class ZAVFTUEHelpElements final : public ZORPaginatedPopupElements {
 public:
  static constexpr float FLASH_COUNTDOWN_DURATION = 4.0f;

  void SetKeepOpenUntilEnd(bool keepOpen);
  void OnViewDismissed();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void UpdateNavigation() override;

 private:
  void StopFlashing();
  void FlashWhatLeadsOn();

  engine::Ref<ZORImageFlasher> nextButtonFlasher;
  engine::Ref<ZORImageFlasher> closeButtonFlasher;
  bool keepOpenUntilEnd = false;
  bool reachedFinalPage = false;  // once is enough
  engine::Ref<ZORCountdownTimer> flashCountdownTimer;
  engine::Ref<ZORImageFlasher> flashing;
};

}  // namespace ZOR
