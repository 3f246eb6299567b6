#include "winning/ZORVictoryExperienceAnimation.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "winning/ZORVictoryExperienceAnimationSequence.h"

namespace ZOR {

ENGINE_COMPONENT(ZORVictoryExperienceAnimation)

void ZORVictoryExperienceAnimation::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("victoryAnimation", _victoryAnimation);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("xpBonusLabelParent", xpBonusLabelParent);
  fields.Needs("xpBonusLabel", xpBonusLabel);
  fields("standardAnimationClip", standardAnimationClip);
  fields("bonusAnimationClip", bonusAnimationClip);
  fields("particleSpawnPos", _particleSpawnPos);
}

void ZORVictoryExperienceAnimation::SetClipType(ClipType argClipType) {
  _victoryAnimation->clip(argClipType == ClipType::BonusLong ? bonusAnimationClip : standardAnimationClip);
}

void ZORVictoryExperienceAnimation::SetExperienceText(const std::string& argText, const ZORIntTuple& argSizes) {
  headerLabel->autoSize(true);
  headerLabel->maxFontSize(static_cast<float>(argSizes.item1));
  headerLabel->minFontSize(static_cast<float>(argSizes.item2));
  headerLabel->text(argText);
}

void ZORVictoryExperienceAnimation::SetExperienceBonusText(const ZORGameWonExpResult* argResult) {
  const bool hasBonus = argResult && argResult->HasExtraBonus();
  xpBonusLabelParent->SetActive(hasBonus);
  if (hasBonus) xpBonusLabel->text(ZORVictoryExperienceAnimationSequence::GetBonusXPString(*argResult));
}

float ZORVictoryExperienceAnimation::GetDuration() const {
  const auto clip = _victoryAnimation->clip();
  return clip ? clip->length() : 0.0f;
}

}  // namespace ZOR
