#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"
#include "foundation/ZORTuple.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
class Label;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORGameWonExpResult;

// The long one leaves time to read the bonuses.
enum class ZORVictoryExperienceAnimationClipType : int32_t { Standard = 0, BonusLong = 1 };

// What a win brought in experience, over the table. It stands in the scene and shows while a step has it.
class ZORVictoryExperienceAnimation final : public engine::Component {
 public:
  using ClipType = ZORVictoryExperienceAnimationClipType;

  void SetClipType(ClipType argClipType);
  void SetExperienceText(const std::string& argText, const ZORIntTuple& argSizes);
  // Nothing without a special bonus.
  void SetExperienceBonusText(const ZORGameWonExpResult* argResult);

  engine::Ref<engine::ClipPlayer> victoryAnimation() const { return _victoryAnimation; }
  // Where experience flies from.
  engine::Ref<engine::Transform> particleSpawnPos() const { return _particleSpawnPos; }
  float GetDuration() const;  // of its clip, in seconds

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::ClipPlayer> _victoryAnimation;
  engine::Ref<engine::Label> headerLabel;
  engine::Ref<engine::SceneObject> xpBonusLabelParent;
  engine::Ref<engine::Label> xpBonusLabel;
  engine::Ref<engine::AnimationClip> standardAnimationClip;
  engine::Ref<engine::AnimationClip> bonusAnimationClip;
  engine::Ref<engine::Transform> _particleSpawnPos;
};

}  // namespace ZOR
