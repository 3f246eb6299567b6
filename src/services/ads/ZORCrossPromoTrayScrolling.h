#pragma once

#include <functional>

#include "engine/core/Geometry.h"
#include "services/ads/ZORCrossPromoTray.h"

namespace engine {
class Image;
class ScrollView;
}  // namespace engine

namespace ZOR {

// The tray at the toolbar: a row of games that scrolls sideways, with dots that show the position. If not all games fit
// into the tray, the row scrolls once by itself, so that players notice the others. Games that are already installed
// come last.
class ZORCrossPromoTrayScrolling : public ZORCrossPromoTray {
 public:
  void Init(const engine::Callback<>& closeAll) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnTrayWillOpen() override;
  void OnTrayOpen() override;
  void OnTrayClose() override;
  void TriggerImpressionsOnVisibleButtons() override;
  // Called when the player scrolls the row.
  virtual void OnUserScroll();

  // Shows the first numPlaces buttons, if a game is assigned to them.
  void ShowReadyButtons(size_t numPlaces);
  void ForEachButtonInView(const std::function<void(size_t)>& work) const;
  // The greatest distance by which the row can be scrolled.
  float GetScrollRange() const;
  // Scrolls the row forward by a fraction of its width. MakeRollIn then animates it back to its beginning.
  void PrepareRollIn(float partOfWidth);
  std::shared_ptr<ZORTweenerBase> MakeRollIn(engine::Callback<> onComplete = nullptr) const;

  std::vector<engine::Ref<ZORCrossPromoButton>> activeCrossPromoButtons;
  engine::Ref<engine::ScrollView> scrollView;

 private:
  void OnScroll(glm::vec2 position);
  void SetUpPips();
  void ShowActivePip(float position);

  std::vector<engine::Ref<engine::Image>> pips;
  engine::Color pipOnColor = engine::Color::White;
  engine::Color pipOffColor = engine::Color::Clear;

  std::vector<engine::Ref<ZORCrossPromoButton>> seenCrossPromoButtons;
  size_t numPips = 0;
  bool hasAutoScrolled = false;
  std::shared_ptr<ZORTweenerBase> autoscrollTweener;
  bool hasSentAnalyticsEvent = false;
};

}  // namespace ZOR
