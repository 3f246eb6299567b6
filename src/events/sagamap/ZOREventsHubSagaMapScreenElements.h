#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Graphic;
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORBadge;
class ZORImageFlasher;
class ZORSagaMapProgressionElement;

// The colours of the bars above and below a map.
struct ZOREventsHubSagaMapScreenThemeConfig {
  engine::Color headerColor;
  engine::Color footerColor;
  engine::Color subHeaderColor;
  engine::Color homeButtonColor;
  engine::Color progressionBarColor;
  engine::Color dividerColor;
  void Fields(engine::FieldVisitor& fields);
};

// The bars above and below a map, for one shape of screen.
class ZOREventsHubSagaMapScreenElements : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> sagaMapNameText;
  engine::Ref<engine::Label> textCountdownTimer;
  engine::Ref<ZORSagaMapProgressionElement> progressionElement;
  engine::Ref<ZAVTMPButton> buttonHome;
  engine::Ref<ZAVTMPButton> buttonPlay;
  engine::Ref<ZAVTMPButton> goalsButton;    // this button and the next two may be missing
  engine::Ref<ZAVTMPButton> rewardsButton;  // new badges fly to this button
  engine::Ref<ZAVTMPButton> settingsButton;

  void UpdateElementTheming(const ZOREventsHubSagaMapScreenThemeConfig& theme);
  // The bars reach to the edges of the screen, but their contents keep clear of notches.
  void UpdateSafeAreas();
  // In units of the canvas.
  float GetHeaderHeight() const;
  float GetFooterHeight() const;

  struct PlayButton {
    std::string text;
    bool isBlocked = false;  // a video opens the barrier before the level
    bool isEnabled = true;
    bool isGleaming = false;
    bool hasBorder = false;  // marks a challenge
  };
  void ShowPlayButton(const PlayButton& look);
  void SetRewardsBadged(bool isBadged);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RectTransform> safeArea;
  engine::Ref<engine::RectTransform> headerBackgroundRect;
  engine::Ref<engine::RectTransform> headerContentRect;
  engine::Ref<engine::RectTransform> footerBackgroundRect;
  engine::Ref<engine::RectTransform> footerContentRect;
  engine::Ref<engine::Graphic> headerImage;
  engine::Ref<engine::Graphic> footerImage;
  engine::Ref<engine::Graphic> subheaderImage;  // this image and the next three fields may be missing
  engine::Ref<engine::Graphic> homeButtonImage;
  engine::Ref<engine::Graphic> progressionBarImage;
  std::vector<engine::Ref<engine::Graphic>> dividerImages;
  engine::Ref<engine::Label> playText;
  engine::Ref<ZORImageFlasher> playGleam;
  engine::Ref<engine::SceneObject> buttonPlayChallengeBorder;
  engine::Ref<engine::SceneObject> buttonPlayAD;

  engine::Ref<ZORBadge> rewardsBadge;
};

}  // namespace ZOR
