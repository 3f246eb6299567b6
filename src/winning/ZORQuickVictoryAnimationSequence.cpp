#include "winning/ZORQuickVictoryAnimationSequence.h"

#include "cards/playfield/ZORPlayfield.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORProgressionManager.h"
#include "tween/ZOREngineAnimationTweener.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/GatherCards.h"

namespace ZOR {
namespace {

constexpr float MAX_SEQUENCE_TIME = 10.0f;
constexpr float COLLECTION_NOTICE_LEAD = 2.0f;
constexpr float COLLECTION_NOTICE_DURATION = 3.0f;

void DismissCollectionNotice() {
  ZAVUIManager::instance()->DismissWinAnimationCollectionPopup();
}

}  // namespace

ZORQuickVictoryAnimationSequence::ZORQuickVictoryAnimationSequence(
    engine::Ref<ZORProgressionController> argProgressionUI, engine::Ref<ZORQuickVictoryAnimation> argVictoryUI,
    ZORVictoryTexts argTexts, const ZORIntTuple& argStandardFont, const ZORIntTuple& argSmallFont,
    float argCardAnimationDelay, Collected argCollected)
    : progressionUI(argProgressionUI),
      victoryUI(argVictoryUI),
      texts(std::move(argTexts)),
      standardFontSize(argStandardFont),
      smallFontSize(argSmallFont),
      _cardAnimationDelay(argCardAnimationDelay),
      collected(std::move(argCollected)) {}

void ZORQuickVictoryAnimationSequence::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  if (!victoryUI) return Complete();
  winningSequenceTimer = After(MAX_SEQUENCE_TIME, DismissCollectionNotice);
  ShowVictoryUI();
  ShowExperience();
  victoryUI->ShowForFullAnimations();
  if (!collected.animCollectionName.empty()) {
    After(collected.animCollectionDelay - COLLECTION_NOTICE_LEAD + _cardAnimationDelay,
          [this] { ZAVUIManager::instance()->ShowWinAnimationCollectionPopup(collected.animCollectionName); });
  }
  if (_cardAnimationDelay > 0.0f) {
    After(_cardAnimationDelay, [this] { Complete(); });
  } else {
    Complete();
  }
}

void ZORQuickVictoryAnimationSequence::ShowVictoryUI() {
  const bool isNewRecord = texts.ShowsNewRecord();
  const bool hasHeader = !texts.headerText.empty();
  victoryUI->object()->SetActive(true);
  victoryUI->Place();
  if (_cardAnimationDelay > 0.0f) MakeRoom();
  victoryUI->SetHeaderActive(hasHeader);
  if (hasHeader) victoryUI->SetHeaderText(texts.headerText, isNewRecord, standardFontSize);
  victoryUI->SetSubheaderText(texts.subheaderText, isNewRecord, hasHeader ? smallFontSize : standardFontSize);
}

// Moves the cards into the room that the experience bar and the words leave free.
void ZORQuickVictoryAnimationSequence::MakeRoom() {
  const auto logic = ZORGameLogic::instance();
  if (!logic) return;
  for (const auto& movement : GatherCards(logic->playfieldBase()->GetWinningRect())) Play(movement);
}

void ZORQuickVictoryAnimationSequence::ShowExperience() {
  if (progressionUI) {
    progressionUI->ShowProgressionUI(ZAVUIManager::currentLayout(), false, WhileItLasts([this] {
                                       progressionUI->StartProgressionAnimation(victoryUI->particleSpawnPos(), xpEarned,
                                                                                nullptr);
                                     }));
    progressionUI->ShowShortenedAnimationGradient(true);
  }
  victoryUI->transform()->SetAsLastSibling();  // experience flies to the bar from behind the banner
  PlayClip(clipIntro(), nullptr);
  After(victoryUI->outroTimerDuration(), [this] { HideExperience(); });
}

// Removes this step's experience from the queue of what is still to be shown. This must happen only once, since the
// next entry in the queue belongs to another award.
void ZORQuickVictoryAnimationSequence::TakeProgressionDelta() {
  if (std::exchange(hasTakenDelta, true)) return;
  if (const auto progression = Available<ZORProgressionManager>()) progression->DequeueProgressionDeltaQueue();
}

void ZORQuickVictoryAnimationSequence::HideExperience() {
  PlayClip(clipOutro(), WhileItLasts([this] { FinishHiding(); }));
}

void ZORQuickVictoryAnimationSequence::FinishHiding() {
  winningSequenceTimer->Stop();
  TakeProgressionDelta();
  if (progressionUI) {
    progressionUI->ReloadView();
    if (hideProgressionUIAfterAnimation) progressionUI->HideProgressionUI(nullptr);
    progressionUI->HideShortenedAnimationGradient(true);
  }
  victoryUI->object()->SetActive(false);
}

void ZORQuickVictoryAnimationSequence::PlayClip(const char* name, engine::Callback<> onComplete) {
  const auto player = victoryUI->victoryAnimation();
  const auto clip = player ? player->GetClip(name) : nullptr;
  if (!clip) return onComplete();
  Play(ZOREngineAnimationTweener::GetPooledTween(player, clip, {.onComplete = std::move(onComplete)}));
}

void ZORQuickVictoryAnimationSequence::CancelSequence(bool, bool argImmediate) {
  TakeProgressionDelta();
  ZORWinningStep::CancelSequence(false, argImmediate);
  if (progressionUI) {
    progressionUI->CancelAnimation(false);
    progressionUI->ReloadView();
    progressionUI->HideProgressionUI(nullptr);
    progressionUI->HideShortenedAnimationGradient(true);
  }
  if (victoryUI) victoryUI->object()->SetActive(false);
  if (!collected.animCollectionName.empty()) DismissCollectionNotice();
}

float ZORQuickVictoryAnimationSequence::GetDuration() const {
  const float seconds = victoryUI ? victoryUI->GetDuration() : 0.0f;
  return collected.animCollectionName.empty() ? seconds : seconds + COLLECTION_NOTICE_DURATION;
}

}  // namespace ZOR
