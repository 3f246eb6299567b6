#pragma once

#include "engine/core/EnumNames.h"
#include "services/ads/ZORCrossPromoButton.h"
#include "services/ads/ZORCrossPromoTrayScrolling.h"

namespace ZOR {

class ZORTweenSequenceController;

enum class ResultsTrayOpenAnimType : int32_t { None = 0, Scroll = 1, Bounce = 2 };
constexpr auto NamesOf(ResultsTrayOpenAnimType) {
  using E = ResultsTrayOpenAnimType;
  return engine::Names<E>({{"None", E::None}, {"Scroll", E::Scroll}, {"Bounce", E::Bounce}});
}

// The tray of other games below the results, for one layout of the screen. Its buttons can show other games than those
// at the toolbar, unless overrideTrayWithToolbarPlacements is set.
class ZORCrossPromoTrayScrollingResultsElement final : public ZORCrossPromoTrayScrolling {
 public:
  // Returns whether the player sees the game with this index for the first time since the tray opened. The function
  // counts for all layouts of the tray together.
  engine::Function<bool(size_t)> attemptPromoImpressionAction;
  engine::Function<ResultsTrayOpenAnimType()> resultsTrayOpenAnimSelector;
  engine::Callback<> onUserInputScrollAction;

  void Init(const engine::Callback<>& closeAll) override;
  float GetResultsTrayHeight() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnTrayWillOpen() override;
  void OnTrayOpen() override;
  void OnTrayClose() override;
  void OnUserScroll() override { onUserInputScrollAction(); }
  void TriggerOpenImpression() override;
  void TriggerImpressionsOnVisibleButtons() override;
  void OnDestroyed() override;

 private:
  static constexpr size_t BOUNCE_ANIMATION_BUTTON_COUNT = 5;

  void CancelOpenTweenSequence();

  bool overrideTrayWithToolbarPlacements = false;
  engine::Ref<engine::RectTransform> trayBackground;
  engine::Ref<engine::SceneObject> inputBlocker;  // active during the bouncing animation
  ZORCrossPromoButtonPulse pulse;

  ResultsTrayOpenAnimType openAnimation = ResultsTrayOpenAnimType::None;
  std::shared_ptr<ZORTweenSequenceController> openTweenSequenceController;
};

}  // namespace ZOR
