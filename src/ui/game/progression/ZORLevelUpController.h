#pragma once

#include <cstdint>
#include <string>

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/progression/ZORLevelUpElements.h"

namespace ZOR {

class ZORTimerBase;

// Tells the player about a new level and its rewards.
class ZORLevelUpController final : public ZORMultiLayoutScreen<ZORLevelUpElements> {
 public:
  // `argOnDone` must close the dialog.
  void SetData(uint32_t argLevel, const std::string& argRewardText, engine::Callback<> argOnDone);
  // Hides the celebration, because the list of titles needs its space.
  void TitleListShown();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORLevelUpElements& layout) override;
  // Calls the callback only once, even if the button is pressed again while the dialog closes.
  void Leave() override { std::exchange(handleDismissedCallback, nullptr)(); }

 private:
  void HandleRefreshUITitle();
  bool FrameRateBlocker() const { return true; }

  float delayBeforeAutoProgressionRefresh = 0.5f;
  float levelUpPopupOffset = -140.0f;

  uint32_t level = 0;
  std::string rewardText;
  bool isSignificantLevel = false;
  engine::Callback<> handleDismissedCallback;
  engine::Ref<ZORTimerBase> countdownNewTitle;
};

}  // namespace ZOR
