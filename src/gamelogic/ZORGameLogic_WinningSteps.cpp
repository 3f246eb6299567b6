#include "app/ZORGameManagerBase.h"
#include "cards/ZORDeck.h"
#include "events/holiday/ZORMiniGameManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

void KeepFullFrameRate() {
  ZORGameManagerBase::instance()->ResetFrameRateLimiterTimer(1.0f);
}

}  // namespace

// --- Steps ---

void ZORGameLogic::QueueWinningSequences(const std::shared_ptr<ZORDealBase>&, const ZORDailyChallengeResults&) {
  OnWinningSequencesCompleted();
}

void ZORGameLogic::OnWinningSequencesCompleted() {
  deck()->SetCardsVisiblity(false);
  OnResultsScreenSkipped(true);
}

// --- Touches ---

void ZORGameLogic::OnTouch(glm::vec3) {
  KeepFullFrameRate();
}

void ZORGameLogic::OnTouchStarted(glm::vec3 touchWorldCoord) {
  const auto ui = ZAVUIManager::instance();
  if (ui->IsTapToSkipWinAnimEnabled()) {
    if (AttemptToSkipEndGameAnimations()) RecordTapToSkip();
  } else {
    CancelWinningAnimations();
  }
  if (const auto hints = hintManagerBase()) hints->ScheduleCancelHints();
  ui->DismissCurrentToast(false);
  KeepFullFrameRate();
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->OnTouchStarted(touchWorldCoord);
}

void ZORGameLogic::OnTouchEnded(glm::vec3 touchWorldCoord) {
  KeepFullFrameRate();
  if (const auto miniGames = Available<ZORMiniGameManager>()) miniGames->OnTouchEnded(touchWorldCoord);
}

// --- Counts for analytics ---

void ZORGameLogic::UpdateTapToSkipDate() {
  const engine::DateTime now = ZORDateTime::Now();
  if (now.date() != lastTapToSkipTime.date()) tapToSkipDailyUses = 0;
  lastTapToSkipTime = now;
}

void ZORGameLogic::RecordTapToSkip() {
  UpdateTapToSkipDate();
  ++tapToSkipDailyUses;
}

int32_t ZORGameLogic::GetDailyTapToSkips() {
  UpdateTapToSkipDate();
  return tapToSkipDailyUses;
}

void ZORGameLogic::UpdatePlayMenuOpenedDate() {
  lastPlayMenuOpenedDate = ZORDateTime::Now();
}

}  // namespace ZOR
