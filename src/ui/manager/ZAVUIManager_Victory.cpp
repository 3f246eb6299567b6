#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "daily/challenges/ZORDailyChallengeVictoryAnimation.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORDailyChallengeVictoryAnimationSequence.h"
#include "winning/ZORQuickVictoryAnimationSequence.h"
#include "winning/ZORVictoryAnimationSequence.h"
#include "winning/ZORVictoryExperienceAnimation.h"
#include "winning/ZORVictoryExperienceAnimationSequence.h"

namespace ZOR {

std::shared_ptr<ZAVIWinningSequence> ZAVUIManager::CreateVictorySequence(const std::string& argHeaderText,
                                                                         const std::string& argSubheaderText,
                                                                         bool argGotNewRecord,
                                                                         const std::string& animCollectionName,
                                                                         float animCollectionDelay) {
  if (ShouldUseQuickVictoryAnimation()) {
    if (auto quick = CreateQuickVictorySequence(argHeaderText, argSubheaderText, argGotNewRecord, animCollectionName,
                                                animCollectionDelay)) {
      return quick;
    }
  }
  const ZORVictoryTexts texts{argHeaderText, argSubheaderText, argGotNewRecord};
  if (ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled) {
    return engine::Make<ZORReducedVictoryAnimationSequence>(youWinVictoryAnimation, texts, youWinStandardFontSize,
                                                            youWinSmallerFontSize);
  }
  return engine::Make<ZORVictoryAnimationSequence>(youWinVictoryAnimation, texts, youWinStandardFontSize,
                                                   youWinSmallerFontSize);
}

std::shared_ptr<ZORQuickVictoryAnimationSequence> ZAVUIManager::CreateQuickVictorySequence(
    const std::string& argHeaderText, const std::string& argSubheaderText, bool argGotNewRecord,
    const std::string& animCollectionName, float animCollectionDelay) {
  if (!_useQuickVictoryAnimation || !quickYouWinVictoryAnimation) return nullptr;
  using Sequence = ZORQuickVictoryAnimationSequence;
  return engine::Make<Sequence>(ShouldShowProgressionInQuickVictorySequence() ? progressionBarController : nullptr,
                                quickYouWinVictoryAnimation,
                                ZORVictoryTexts{argHeaderText, argSubheaderText, argGotNewRecord},
                                quickVictoryYouWinFontSize, quickVictoryYouWinFontSize, _quickVictoryCardAnimationDelay,
                                Sequence::Collected{animCollectionName, animCollectionDelay});
}

std::shared_ptr<ZAVIWinningSequence> ZAVUIManager::CreateExperienceVictorySequence(
    uint32_t experienceEarned, bool shouldHideProgressionUIAtEnd,
    const std::shared_ptr<ZORGameWonExpResult>& argResult) {
  return engine::Make<ZORVictoryExperienceAnimationSequence>(experienceVictoryAnimation, progressionBarController,
                                                             experienceEarned, shouldHideProgressionUIAtEnd,
                                                             youWinStandardFontSize, argResult);
}

std::shared_ptr<ZAVIWinningSequence> ZAVUIManager::CreateCrownVictorySequence(
    const std::shared_ptr<ZORDealBase>& argCompletedDeal) {
  return engine::Make<ZORCrownVictoryAnimationSequence>(argCompletedDeal, dailyChallengeVictoryAnimation);
}

std::shared_ptr<ZAVIWinningSequence> ZAVUIManager::CreateTrophyVictorySequence(
    const std::shared_ptr<ZORDealBase>& argCompletedDeal) {
  return engine::Make<ZORTrophyVictoryAnimationSequence>(argCompletedDeal, dailyChallengeVictoryAnimation,
                                                         youWinStandardFontSize, youWinSmallerFontSize);
}

}  // namespace ZOR
