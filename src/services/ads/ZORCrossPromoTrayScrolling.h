#pragma once

#include <functional>

#include "engine/core/Geometry.h"
#include "services/ads/ZORCrossPromoTray.h"

namespace engine {
class Image;
class ScrollView;
}  // namespace engine

namespace ZOR {

// The tray of the toolbar: a row that scrolls sideways, with a pip for each part of it. When there is more than fits,
// the row rolls in once to show that. Games that the player has already come last, and not at all in a full row.
class ZORCrossPromoTrayScrolling : public ZORCrossPromoTray {
 public:
  void Init(const engine::Callback<>& closeAll) override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnTrayWillOpen() override;
  void OnTrayOpen() override;
  void OnTrayClose() override;
  void TriggerImpressionsOnVisibleButtons() override;
  // The player's finger moves the row.
  virtual void OnUserScroll();

  // Only the first ones have a place.
  void ShowReadyButtons(size_t numPlaces);
  void ForEachButtonInView(const std::function<void(size_t)>& work) const;
  // How far the row can be scrolled.
  float GetScrollRange() const;
  // Scrolls the row on by this part of its width, so that MakeRollIn can bring it back to its beginning.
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
