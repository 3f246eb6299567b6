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

// BonusLong leaves players time to read about their bonuses.
enum class ZORVictoryExperienceAnimationClipType : int32_t { Standard = 0, BonusLong = 1 };

// The text over the table that says how much experience a win brought. The object is part of the scene, and steps after
// a win show and hide it.
class ZORVictoryExperienceAnimation final : public engine::Component {
 public:
  using ClipType = ZORVictoryExperienceAnimationClipType;

  void SetClipType(ClipType argClipType);
  void SetExperienceText(const std::string& argText, const ZORIntTuple& argSizes);
  // Hides the text when the win brought no special bonus.
  void SetExperienceBonusText(const ZORGameWonExpResult* argResult);

  engine::Ref<engine::ClipPlayer> victoryAnimation() const { return _victoryAnimation; }
  // The place from which experience flies into the bar.
  engine::Ref<engine::Transform> particleSpawnPos() const { return _particleSpawnPos; }
  float GetDuration() const;  // length of the present clip, in seconds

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
