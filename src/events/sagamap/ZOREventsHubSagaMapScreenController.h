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

// The bars over a map: what it is called, how long its event lasts, how far the player is, and what there is to do.
// While it shows, the map takes the place of the table.
class ZOREventsHubSagaMapScreenController : public ZORMultiLayoutScreen<ZOREventsHubSagaMapScreenElements> {
 public:
  using Map = engine::Ref<ZOREventsHubSagaMapWorldSpaceController>;
  using Theme = ZOREventsHubSagaMapScreenThemeConfig;

  const Map& sagaMapWorldSpaceController() const { return _map; }
  bool isShowing() const { return _isShowing; }

  void Configure(Map map, std::string title, const Theme& theme, engine::Callback<> onDismissed);
  void SetSagaMapUIButtonCallback(engine::Callback<> onPlay, engine::Callback<> onHome);
  void SetPlayButtonEnabled(bool isEnabled, bool isGleaming, bool hasBorder);
  // A blocked level asks for a video.
  void UpdatePlayButtonText(std::string text, bool isBlocked);
  // To be called only when the number of seconds has changed, since the text is made anew.
  void UpdateTimeLeftLabel(int32_t seconds, std::string text);
  int32_t timeLeftSeconds() const { return _timeLeftSeconds; }
  // Marks the button of the collection if that has something new.
  void UpdateRewardsCollectionIconBadge();
  // A badge is about to fly to that button, which isn't marked before it lands.
  void AwaitBadge() { isBadgeOnItsWay = true; }
  // Opens the collection over the map. What was new in it counts as seen.
  virtual void ShowRewardsScreen();
  // The player has won a badge. It flies to the collection before the map goes on.
  void ShowBadgeEarnedAnimation(const ZOREventBadgeLook& look, bool isLast, const engine::Callback<>& onCompleted);

  // While another scene takes the place of the map.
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
  // What the buttons do. Some events override these.
  virtual void ShowSettings();
  virtual void ShowGoals();

  // Ends the celebration of a badge as if it had played out, since the player leaves or turns the device.
  virtual void FinishCelebration();

  void ShowState(ZOREventsHubSagaMapScreenElements& layout) override;

 private:
  void SetMapInPlaceOfTable(bool isMapSeen);

  engine::Ref<ZORSagaMapEarnedBadge> earnedBadge;  // set in the template; missing where something else celebrates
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
