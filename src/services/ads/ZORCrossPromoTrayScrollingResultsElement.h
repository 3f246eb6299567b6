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

// The row of other games below the results, on one shape of screen. Its places are others than those of the toolbar,
// unless its template says otherwise.
class ZORCrossPromoTrayScrollingResultsElement final : public ZORCrossPromoTrayScrolling {
 public:
  // Whether players see the game of that number for the first time since the tray opened: it may be open on several
  // shapes of screen.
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
  engine::Ref<engine::SceneObject> inputBlocker;  // while the pictures hop
  ZORCrossPromoButtonPulse pulse;

  ResultsTrayOpenAnimType openAnimation = ResultsTrayOpenAnimType::None;
  std::shared_ptr<ZORTweenSequenceController> openTweenSequenceController;
};

}  // namespace ZOR
