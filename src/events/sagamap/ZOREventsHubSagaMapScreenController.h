#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenElements.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZOREventsHubSagaMapWorldSpaceController;
class ZORSagaMapEarnedBadge;
struct ZOREventBadgeLook;

// The screen over a map, with the map's name, the time that is left, the player's level and some buttons. While the
// screen is open, the map takes the place of the table.
class ZOREventsHubSagaMapScreenController : public ZORMultiLayoutScreen<ZOREventsHubSagaMapScreenElements> {
 public:
  using Map = engine::Ref<ZOREventsHubSagaMapWorldSpaceController>;
  using Theme = ZOREventsHubSagaMapScreenThemeConfig;

  const Map& sagaMapWorldSpaceController() const { return _map; }
  bool isShowing() const { return _isShowing; }

  void Configure(Map map, std::string title, const Theme& theme, engine::Callback<> onDismissed);
  void SetSagaMapUIButtonCallback(engine::Callback<> onPlay, engine::Callback<> onHome);
  void SetPlayButtonEnabled(bool isEnabled, bool isGleaming, bool hasBorder);
  // With isBlocked, the play button shows that a video opens the barrier.
  void UpdatePlayButtonText(std::string text, bool isBlocked);
  // Should only be called when the number of seconds has changed, since the text is drawn again.
  void UpdateTimeLeftLabel(int32_t seconds, std::string text);
  int32_t timeLeftSeconds() const { return _timeLeftSeconds; }
  // Marks rewardsButton if the player has a new badge.
  void UpdateRewardsCollectionIconBadge();
  // Must be called when a new badge will fly to rewardsButton. The button then shows its mark for new badges only after
  // the badge has landed.
  void AwaitBadge() { isBadgeOnItsWay = true; }
  // Opens the player's badges over the map.
  virtual void ShowRewardsScreen();
  // Shows how a badge that was just won flies to rewardsButton.
  void ShowBadgeEarnedAnimation(const ZOREventBadgeLook& look, bool isLast, const engine::Callback<>& onCompleted);

  // Used while another scene takes the place of the map.
  void HideTemporarily();
  void ShowTemporarily();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  bool HidesHUD() const override { return true; }
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Called by the buttons. Some events override these functions.
  virtual void ShowSettings();
  virtual void ShowGoals();

  // Ends the celebration of a badge at once. Called when the player leaves the map or turns the device.
  virtual void FinishCelebration();

  void ShowState(ZOREventsHubSagaMapScreenElements& layout) override;

 private:
  void SetMapInPlaceOfTable(bool isMapSeen);

  // Set in the template. Missing when an event celebrates its badges in another way.
  engine::Ref<ZORSagaMapEarnedBadge> earnedBadge;
  Map _map;
  std::string title;
  std::string timeLeft;
  Theme theme;
  ZOREventsHubSagaMapScreenElements::PlayButton playButton;
  engine::Callback<> playButtonClickedCallback;
  engine::Callback<> homeButtonClickedCallback;
  engine::Callback<> viewDismissCallback;
  int32_t _timeLeftSeconds = -1;
  bool isCollectionNew = false;
  bool isBadgeOnItsWay = false;
  bool _isShowing = false;
};

}  // namespace ZOR
