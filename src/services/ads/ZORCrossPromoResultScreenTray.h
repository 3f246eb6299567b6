#pragma once

#include <bitset>
#include <vector>

#include "services/ads/ZORCrossPromoTrayScrollingResultsElement.h"

namespace ZOR {

// Shows other games in a tray below the results. On phones a second tray is used in landscape, if there is room for it.
// The tray is created once and attached while results are shown.
class ZORCrossPromoResultScreenTray final : public engine::Component {
 public:
  // Creates the trays for which the screen has room. Does nothing while the results are shown.
  void SetupCrossPromoTray();
  bool IsResultScreenTrayReady() const;
  bool IsAttached() const { return trayIsAttached; }
  // Puts the tray on top of the results.
  void AttachCrossPromoTray();
  void DetachCrossPromoTray();
  void DetachCrossPromoTrayWithoutClosing() { trayIsAttached = false; }
  bool TrayIsOpen() const { return crossPromoTray && crossPromoTray->IsTrayOpen(); }
  float GetBufferAboveToolbar() const { return bufferAboveToolbar; }
  float GetResultsTrayHeight(bool argWithToolbarOffset) const;
  void UpdateTrayOpenedPosition(bool argIsAboveToolbar);
  void OpenCrossPromoTray(bool argAnimateToggle);
  void CloseCrossPromoTray(bool argAnimateToggle);
  void UpdateCrossPromoTrayVisibility(bool argIsVisible);
  // The function chooses the animation each time the tray opens.
  void SetTrayOpenAnimTypeSelector(const engine::Function<ResultsTrayOpenAnimType()>& argSelector);
  // Always opens the tray with the scrolling animation, or always without any animation.
  void SetAutoScrolling(bool argIsScrolling);
  // Chooses a random animation by animWeights. Returns None when the weights don't add up to 100.
  ResultsTrayOpenAnimType GetResultsTrayOpenAnimationType(int32_t argSeed) const;
  // Whether analytics get an event when the player scrolls the tray, once each time it opens.
  void SetShouldSendScrollAnalyticsEvent(bool argShouldSend) { shouldSendScrollAnalyticsEvent = argShouldSend; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Tray = ZORCrossPromoTrayScrollingResultsElement;
  static constexpr size_t MOST_IMPRESSIONS = 10;

  // Creates the tray again when a different template is needed.
  void Use(const engine::Ref<Tray>& prefab, engine::Ref<Tray>& tray, engine::Ref<Tray>& used);
  engine::Ref<Tray> MakeTray(const engine::Ref<Tray>& prefab);
  bool ScreenIsLandscapeWithOptionalTrayReady() const;
  engine::Ref<Tray> TrayInUse() const;
  template <class Work>
  void ForEachTray(Work work) const;
  bool AttemptTriggerPromoImpression(size_t index);
  void OnUserInputScroll();
  bool AreAnimWeightsValid() const;

  engine::Ref<Tray> portraitTrayPrefab;
  engine::Ref<Tray> landscapeTrayPrefab;
  engine::Ref<Tray> tabletTrayPrefab;
  float bufferAboveToolbar = 20.0f;
  std::vector<float> animWeights{0.0f, 50.0f, 50.0f};  // percentages for None, Scroll and Bounce

  engine::Ref<Tray> crossPromoTray;
  engine::Ref<Tray> optionalLandscapeCrossPromoTray;
  engine::Ref<Tray> usedPrefab, usedLandscapePrefab;
  bool trayIsAttached = false;
  std::bitset<MOST_IMPRESSIONS> promoImpressions;  // games seen since the tray was opened
  bool shouldSendScrollAnalyticsEvent = false;
  bool hasSentScrollAnalyticsEvent = false;
};

}  // namespace ZOR
