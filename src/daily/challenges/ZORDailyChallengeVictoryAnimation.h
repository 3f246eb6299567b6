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

// Shows what a won daily challenge has earned: a crown that flies into the calendar, or a trophy.
class ZORDailyChallengeVictoryAnimation final : public ZORVictoryAnimation {
 public:
  // The parts of the icon, which the steps of the animation move.
  engine::Ref<engine::RectTransform> iconRoot;
  engine::Ref<ZORHotSwapImage> iconView;
  engine::Ref<engine::CanvasGroup> iconGroup;
  engine::Ref<engine::ClipPlayer> iconAnimation;
  engine::Ref<engine::ParticleSystem> iconParticles;
  engine::Ref<ZORDailyChallengesEndGameCalendarController> calendarController;
  // The dark layer behind the crown. It is an object of its own, so that it can fade out while the next screen already
  // darkens the table. Otherwise the table would flicker.
  engine::Ref<ZORBackgroundDimmer> dimmer;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts);
  void HandleScreenSizeChanged(const ZORLayout& currentLayout);
  // Crown and trophy have the size 0 until an animation clip lets them grow.
  void SetCrownView(CrownImages crown);
  void SetTrophyView(int32_t month, ZORDailyChallengeTrophyType trophy);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ResetScaler();

  engine::Ref<ZORTrophyMonthView> trophyView;
  engine::Ref<engine::SceneObject> confetti;  // for gold trophies; may be missing
};

}  // namespace ZOR
