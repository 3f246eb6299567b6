#pragma once

#include <bitset>
#include <vector>

#include "services/ads/ZORCrossPromoTrayScrollingResultsElement.h"

namespace ZOR {

// Holds the tray of other games below the results. Phones have another one while they lie, if there is room for it. It
// stays for the whole session and is attached while results show.
class ZORCrossPromoResultScreenTray final : public engine::Component {
 public:
  // Makes the trays that fit the screen. Open results keep theirs, and follow a window's new shape once they close.
  void SetupCrossPromoTray();
  bool IsResultScreenTrayReady() const;
  bool IsAttached() const { return trayIsAttached; }
  // Drawn on top of the results.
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
  // How the games draw the eye when the tray has opened.
  void SetTrayOpenAnimTypeSelector(const engine::Function<ResultsTrayOpenAnimType()>& argSelector);
  // Sets a selector that always gives the same answer: the row rolls in, or nothing moves.
  void SetAutoScrolling(bool argIsScrolling);
  // Draws one of the movements by chance, for selectors. None when animWeights don't add up to 100.
  ResultsTrayOpenAnimType GetResultsTrayOpenAnimationType(int32_t argSeed) const;
  // Analytics hear when the player scrolls, once each time that the tray opens.
  void SetShouldSendScrollAnalyticsEvent(bool argShouldSend) { shouldSendScrollAnalyticsEvent = argShouldSend; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Tray = ZORCrossPromoTrayScrollingResultsElement;
  static constexpr size_t MOST_IMPRESSIONS = 10;

  // Makes the tray anew when another template fits than the one in use.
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
  std::vector<float> animWeights{0.0f, 50.0f, 50.0f};  // how many of a hundred times none, scrolling, bouncing

  engine::Ref<Tray> crossPromoTray;
  engine::Ref<Tray> optionalLandscapeCrossPromoTray;
  engine::Ref<Tray> usedPrefab, usedLandscapePrefab;
  bool trayIsAttached = false;
  std::bitset<MOST_IMPRESSIONS> promoImpressions;  // since the tray opened
  bool shouldSendScrollAnalyticsEvent = false;
  bool hasSentScrollAnalyticsEvent = false;
};

}  // namespace ZOR
