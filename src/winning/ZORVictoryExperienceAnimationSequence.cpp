#include "winning/ZORVictoryExperienceAnimationSequence.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Text.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORProgressionManager.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORVictoryExperienceAnimation.h"

namespace ZOR {

namespace {

using BonusType = ZORGameWonExpBonusType;

LocKey::ZOR GetHeaderBonusText(BonusType type) {
  switch (type) {
    case BonusType::XpEvent:
      return LocKey::ZOR::BONUS_EXP_EARNED_XP_EVENT;
    case BonusType::FirstWinOfTheDay:
      return LocKey::ZOR::BONUS_EXP_EARNED_FIRST_WIN_OF_THE_DAY;
    case BonusType::FifthWinOfTheDay:
      return LocKey::ZOR::BONUS_EXP_EARNED_FIFTH_WIN_OF_THE_DAY;
    case BonusType::TenthWinOfTheDay:
      return LocKey::ZOR::BONUS_EXP_EARNED_TENTH_WIN_OF_THE_DAY;
    case BonusType::XpBoost:
      return LocKey::ZOR::VUQ_BONUS_EXP_HAS_DOUBLE_XP_BOOSTER;
    default:
      return LocKey::ZOR::INVALID_KEY;
  }
}

}  // namespace

std::string ZORVictoryExperienceAnimationSequence::GetBonusXPString(const ZORGameWonExpResult& argResults) {
  std::vector<ZORGameWonExpResult::Bonus> bonuses = argResults.bonusesApplied;
  std::ranges::stable_sort(bonuses, {}, &ZORGameWonExpResult::Bonus::type);
  std::vector<std::string> lines;
  for (const auto& bonus : bonuses) {
    if (ZORGameWonExpResult::IsPriorityBonus(bonus.type)) {
      lines.push_back(ZORLocalization::Get(GetHeaderBonusText(bonus.type)));
    }
  }
  return engine::Join(lines, "\n");
}

ZORVictoryExperienceAnimationSequence::ZORVictoryExperienceAnimationSequence(
    engine::Ref<ZORVictoryExperienceAnimation> argVictoryUI, engine::Ref<ZORProgressionController> argProgressionUI,
    uint32_t argXpEarned, bool argShouldHideProgressionUIAtEnd, const ZORIntTuple& argStandardFont,
    std::shared_ptr<ZORGameWonExpResult> argResult)
    : victoryUI(argVictoryUI),
      progressionUI(argProgressionUI),
      xpEarned(argXpEarned),
      shouldHideProgressionUIAtEnd(argShouldHideProgressionUIAtEnd),
      standardFontSize(argStandardFont),
      result(std::move(argResult)) {}

bool ZORVictoryExperienceAnimationSequence::HasExtraBonus() const {
  return result && result->HasExtraBonus();
}

void ZORVictoryExperienceAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!result) ZORLogger::LogError("ZORGameWonExpResult is null yet we are trying to access it");
  if (!victoryUI) return OnAnimationComplete();
  victoryUI->object()->SetActive(true);
  victoryUI->SetExperienceText(ZORLocalization::Get(LocKey::ZOR::ADD_XP, xpEarned), standardFontSize);
  victoryUI->SetExperienceBonusText(result.get());
  if (progressionUI) {
    progressionUI->ShowProgressionUI(ZAVUIManager::currentLayout(), false, WhileItLasts([this] {
                                       progressionUI->StartProgressionAnimation(victoryUI->particleSpawnPos(), xpEarned,
                                                                                nullptr);
                                     }));
  }
  victoryUI->SetClipType(result ? ZORGameLogic::GetWinningSequenceClip(*result)
                                : ZORVictoryExperienceAnimation::ClipType::Standard);
  const auto clip = ZOREngineAnimationTweener::GetPooledTween(
      victoryUI->victoryAnimation(), nullptr, {.onComplete = WhileItLasts([this] { OnAnimationComplete(); })});
  if (!clip) return OnAnimationComplete();
  Play(clip);
  const auto hooks = ZORCoreAudioHooks::instance();
  if (HasExtraBonus() && hooks) hooks->bonusXPMessageSound.Play();
}

void ZORVictoryExperienceAnimationSequence::OnAnimationComplete() {
  HideAll();
  Complete();
}

void ZORVictoryExperienceAnimationSequence::CancelSequence(bool, bool argImmediate) {
  ZORWinningStep::CancelSequence(false, argImmediate);
  HideAll();
}

void ZORVictoryExperienceAnimationSequence::HideAll() {
  if (const auto progression = Available<ZORProgressionManager>()) progression->DequeueProgressionDeltaQueue();
  if (progressionUI) {
    progressionUI->CancelAnimation(false);
    progressionUI->ReloadView();
    if (shouldHideProgressionUIAtEnd) progressionUI->HideProgressionUI(nullptr);
  }
  if (victoryUI) victoryUI->object()->SetActive(false);
}

float ZORVictoryExperienceAnimationSequence::GetDuration() const {
  return victoryUI ? victoryUI->GetDuration() : 0.0f;
}

}  // namespace ZOR
