#pragma once

#include "daily/ZORDailyChallengeTrophyType.h"
#include "ui/framework/widgets/CrownImages.h"
#include "winning/ZORVictoryAnimation.h"

namespace engine {
class CanvasGroup;
class ParticleSystem;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORBackgroundDimmer;
class ZORDailyChallengesEndGameCalendarController;
class ZORHotSwapImage;
class ZORLayout;
class ZORTrophyMonthView;

// What a daily challenge has earned, over the table: a crown, with the calendar into which it flies, or a trophy.
class ZORDailyChallengeVictoryAnimation final : public ZORVictoryAnimation {
 public:
  // What the steps move.
  engine::Ref<engine::RectTransform> iconRoot;
  engine::Ref<ZORHotSwapImage> iconView;
  engine::Ref<engine::CanvasGroup> iconGroup;
  engine::Ref<engine::ClipPlayer> iconAnimation;
  engine::Ref<engine::ParticleSystem> iconParticles;
  engine::Ref<ZORDailyChallengesEndGameCalendarController> calendarController;
  // An object of its own, so it can clear while the next step or the results already darken the table again. This way
  // the table doesn't flicker.
  engine::Ref<ZORBackgroundDimmer> dimmer;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts);
  void HandleScreenSizeChanged(const ZORLayout& currentLayout);
  // Invisible until a clip lets it grow.
  void SetCrownView(CrownImages crown);
  void SetTrophyView(int32_t month, ZORDailyChallengeTrophyType trophy);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ResetScaler();

  engine::Ref<ZORTrophyMonthView> trophyView;
  engine::Ref<engine::SceneObject> confetti;  // for gold; may be missing
};

}  // namespace ZOR
