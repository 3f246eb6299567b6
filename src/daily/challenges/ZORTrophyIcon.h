#pragma once

#include "daily/ZORDailyChallengeTrophyType.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace ZOR {

class ZORTrophyMonthView;

// One of the three trophies above the meter that counts a month's crowns.
class ZORTrophyIcon final : public engine::Component {
 public:
  ZORDailyChallengeTrophyType trophyType() const { return _trophyType; }
  // Only the best trophy that the player has won is decorated.
  void SetState(int32_t month, bool isDecorated, bool isDisabled);
  void SetCrownRequirement(int32_t numCrowns);
  void PlayEarnedAnimation();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORDailyChallengeTrophyType _trophyType = ZORDailyChallengeTrophyType::Bronze;
  engine::Ref<ZORTrophyMonthView> trophyView;
  engine::Ref<engine::SceneObject> decorativeEffects;
  engine::Ref<engine::Label> crownRequirementLabel;
  engine::Ref<engine::ClipPlayer> stateTransitionAnimation;
};

}  // namespace ZOR
