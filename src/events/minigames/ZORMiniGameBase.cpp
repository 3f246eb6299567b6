#include "events/minigames/ZORMiniGameBase.h"

#include "cards/playfield/ZORPlayfield.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

void ShowCards(bool areShown) {
  const auto playfield = ZORGameLogic::instance()->playfieldBase();
  if (playfield && playfield->gameplayFolder()) playfield->gameplayFolder()->SetActive(areShown);
}

void Report(const char* event, const ZOREventParameters& parameters) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event, parameters);
}

}  // namespace

ZORMiniGameBase::ZORMiniGameBase() {
  ResetMiniGameplayTimer();
}

std::string ZORMiniGameBase::GetMiniGameTypeName() const {
  ZORLogger::LogError(
      "This parent class method should be overriden. All mini games must name their own name type of the mini game.");
  return "Mini Game";
}

ZORAdManagerBannerAdPosition ZORMiniGameBase::GetBannerAdPosition() const {
  return ZORAdManagerBannerAdPosition::TopCenter;
}

// --- Coming and going ---

void ZORMiniGameBase::Activate(engine::Callback<> argOnGameComplete) {
  if (miniGameplaySeconds() > 0.0f) StartMiniGameplayTimerIfNeeded();
  onGameCompleteCallback = {this, [this, onComplete = std::move(argOnGameComplete)] {
                              onComplete();
                              HandleMiniGameWon();
                            }};
  isActive = true;
  if (ShouldShowBannerAd()) {
    ZORAdManager::instance()->ShowBannerAd(GetBannerAdPosition());
  } else {
    ZORAdManager::instance()->DismissBannerAd();
  }
  if (ShouldHideGameplayFolder()) ShowCards(false);
}

void ZORMiniGameBase::Deactivate() {
  PauseMiniGameplayTimerIfNeeded();
  isActive = false;
  ZAVUIManager::instance()->TryToShowPlayfieldBannerAd();
  if (ShouldHideGameplayFolder()) ShowCards(true);
}

// --- The course of a game ---

void ZORMiniGameBase::HandleMiniGameDealt(ZOREventParameters argParameters) {
  ResetMiniGameplayTimer();
  Report(ZORAnalyticsKeys::GAME_DEALT, GetMiniGameBaseRelatedAnalytics(std::move(argParameters)));
}

void ZORMiniGameBase::HandleMiniGameFirstMove(ZOREventParameters argParameters) {
  StartMiniGameplayTimerIfNeeded();
  Report(ZORAnalyticsKeys::GAME_FIRST_MOVE, GetMiniGameBaseRelatedAnalytics(std::move(argParameters)));
}

void ZORMiniGameBase::HandleMiniGameWon(ZOREventParameters argParameters) {
  StopGameplayTimer();
  Report(ZORAnalyticsKeys::GAME_WON, GetMiniGameEndGameRelatedAnalytics(std::move(argParameters)));
}

void ZORMiniGameBase::HandleMiniGameLost(ZOREventParameters argParameters) {
  if (!miniGameFirstMove) return;
  StopGameplayTimer();
  Report(ZORAnalyticsKeys::GAME_LOST, GetMiniGameEndGameRelatedAnalytics(std::move(argParameters)));
}

ZOREventParameters ZORMiniGameBase::GetMiniGameBaseRelatedAnalytics(ZOREventParameters argParameters) const {
  return argParameters;
}

ZOREventParameters ZORMiniGameBase::GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const {
  return argParameters;
}

// --- The clock ---

float ZORMiniGameBase::miniGameplaySeconds() const {
  return miniGameplayTimer->time();
}

void ZORMiniGameBase::StartMiniGameplayTimerIfNeeded() {
  if (!miniGameplayTimer->isRunning()) miniGameplayTimer->Start();
}

void ZORMiniGameBase::PauseMiniGameplayTimerIfNeeded() {
  if (miniGameplaySeconds() > 0.0f && miniGameplayTimer->isRunning()) miniGameplayTimer->Pause();
}

void ZORMiniGameBase::StopGameplayTimer() {
  if (miniGameplayTimer->isRunning()) miniGameplayTimer->Stop();
}

void ZORMiniGameBase::SetMiniGameplayTimer(float seconds) {
  if (miniGameplayTimer) miniGameplayTimer->Stop();  // otherwise the old timer would run on
  miniGameplayTimer = engine::Make<ZORCountupTimer>(ZORCountupTimer::INFINITE_COUNT_UP_TIME, seconds, nullptr);
}

// --- Saving ---

void ZORMiniGameBase::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(MINI_GAME_FIRST_MOVE_KEY, miniGameFirstMove);
  writer.SetFloat(MINI_GAMEPLAY_TIMER_KEY, miniGameplaySeconds());
}

void ZORMiniGameBase::LoadMyData(ZAVIStorageReader& reader) {
  miniGameFirstMove = reader.GetBool(MINI_GAME_FIRST_MOVE_KEY, false);
  SetMiniGameplayTimer(reader.GetFloat(MINI_GAMEPLAY_TIMER_KEY, 0.0f));
}

}  // namespace ZOR
