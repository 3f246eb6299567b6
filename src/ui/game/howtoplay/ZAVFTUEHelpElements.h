#pragma once

#include "ui/framework/popups/ZORPaginatedPopupElements.h"

namespace ZOR {

class ZORCountdownTimer;
class ZORImageFlasher;

// The pages that explain the rules, in one layout. When players must see all pages, the button for the next step
// flashes after some seconds.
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
  bool reachedFinalPage = false;  // stays true when the player turns back
  engine::Ref<ZORCountdownTimer> flashCountdownTimer;
  engine::Ref<ZORImageFlasher> flashing;
};

}  // namespace ZOR
