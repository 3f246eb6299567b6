#include "gamelogic/ZORGameLogic.h"
#include "engine/core/Format.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
namespace ZOR {
std::span<const ZORCardRank> ZORGameLogic::supportedRanks() const {
  return {};
}
const std::vector<engine::Ref<ZORCardStack>>& ZORGameLogic::allStacks() const {
  static std::vector<engine::Ref<ZORCardStack>> none;
  return none;
}
engine::Ref<ZORDeck> ZORGameLogic::deck() const {
  return {};
}
const ZORMoveData* ZORGameLogic::GetLastMoveMadeData() const {
  return {};
}
std::shared_ptr<ZORDealBase> ZORGameLogic::currDealBase() const {
  return {};
}
std::string ZORGameLogic::currDealDescription() const {
  return {};
}
const std::string& ZORGameLogic::previousDealDescription() const {
  static std::string none;
  return none;
}
int32_t ZORGameLogic::totalMovesMade() const {
  return {};
}
int32_t ZORGameLogic::totalMovesMadeNoUndos() const {
  return {};
}
int32_t ZORGameLogic::totalUndosUsed() const {
  return {};
}
float ZORGameLogic::gameplayTime() const {
  return {};
}
bool ZORGameLogic::IsGameInProgress() const {
  return {};
}
bool ZORGameLogic::IsCurrGameReplay() const {
  return {};
}
bool ZORGameLogic::IsGameBeingReplayed() const {
  return {};
}
std::string ZORGameLogic::FormatSuitToTMPLabel(ZORCardSuit argSuit) const {
  return {};
}
void ZORGameLogic::DoFirstUpdate() {}
void ZORGameLogic::DoUpdate(ZORTimeVals timeVals) {}
void ZORGameLogic::ResetGame() {}
void ZORGameLogic::HandleScreenSizeChanged() {}
bool ZORGameLogic::CanCardsBeTouchedRightNow() const {
  return {};
}
void ZORGameLogic::StartGameplayTimerIfNeeded() {}
void ZORGameLogic::PauseGameplayTimerIfNeeded() {}
void ZORGameLogic::AdjustGameplayTimerForResumedFocus() {}
void ZORGameLogic::OnPause() {}
void ZORGameLogic::OnResume() {}
bool ZORGameLogic::darkModeAvailable() const {
  return {};
}
void ZORGameLogic::ChangeCardVisuals(engine::Ref<ZORCardFaceDefinition> argNewFace,
                                     engine::Ref<ZORCardBackDefinition> argNewBack, bool forceReload) {}
void ZORGameLogic::ChangeCardShadow(engine::Ref<ZORCardShadowDefinition> newShadow) {}
void ZORGameLogic::ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground) {}
void ZORGameLogic::ApplyGivenBackgroundToPlayfield(engine::Ref<ZORBackgroundDefinition> newBackground) {}
void ZORGameLogic::TransitionBackground(engine::Ref<ZORBackgroundDefinition> newBackground) {}
void ZORGameLogic::ChangeToRandomBackground() {}
void ZORGameLogic::ReportAnalyticsForVisuals() const {}
void ZORGameLogic::BringCardGroupToFront(const ZORTouchCardGroup& cardGroup) {}
void ZORGameLogic::HandleMoveMade(const ZORMoveData& argMoveMade, OnMoveAttempted argOnMoveCB, bool countAsMove) {}
void ZORGameLogic::StartHoldUndoBehavior() {}
void ZORGameLogic::StopHoldUndoBehavior() {}
void ZORGameLogic::PerformHints() {}
bool ZORGameLogic::AttemptToShowAutoCompletePopUp() {
  return {};
}
void ZORGameLogic::StartAutoComplete() {}
void ZORGameLogic::StopAutoComplete() {}
void ZORGameLogic::SetDeclinedAutoComplete(bool argDeclinedAutoComplete) {}
void ZORGameLogic::RevalidateAutoComplete() {}
void ZORGameLogic::DealGame(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {}
void ZORGameLogic::DealReplay(bool fromSMHTW) {}
void ZORGameLogic::FinishDealAnimationImmediately() {}
bool ZORGameLogic::IsPlayfieldBannerAdFeatureSupported() const {
  return {};
}
int32_t ZORGameLogic::GetRandomSeedFromAdParams() const {
  return {};
}
void ZORGameLogic::ShakeCard(engine::Ref<ZORCard> card, bool playSound) {}
void ZORGameLogic::PulseCard(engine::Ref<ZORCard> card) {}
void ZORGameLogic::FlipAllCards(const std::vector<engine::Ref<ZORCard>>& cards, ZORCardSide side, bool animate) {}
void ZORGameLogic::CacheWinningAnimation() {}
void ZORGameLogic::ScheduleOutOfMovesCheck(float delay) {}
void ZORGameLogic::CancelOutOfMovesCheckTimer() {}
bool ZORGameLogic::AttemptToShowOutOfMovesMessage() {
  return {};
}
void ZORGameLogic::LoseGame(bool argIsReplay) {}
void ZORGameLogic::OnMultiplayerMatchForfeited(bool argSilent) {}
void ZORGameLogic::OnGameWon() {}
bool ZORGameLogic::HasWinningDealLeaderboards(const ZORDealBase& argDeal) const {
  return {};
}
void ZORGameLogic::UpdatePlayMenuOpenedDate() {}
void ZORGameLogic::OnTouch(glm::vec3 touchWorldCoord) {}
void ZORGameLogic::OnTouchStarted(glm::vec3 touchWorldCoord) {}
void ZORGameLogic::OnTouchEnded(glm::vec3 touchWorldCoord) {}
void ZORGameLogic::OnEndGameFlowFinished() {}
void ZORGameLogic::RunPostWinPrompts() {}
std::string ZORGameLogic::GetShuffleTypeString(const ZORDealBase& argDeal) const {
  return {};
}
std::string ZORGameLogic::GetShuffleTypeString() const {
  return {};
}
std::string ZORGameLogic::GetGameModeTypeString(const ZORDealBase* argDeal) const {
  return {};
}
std::string ZORGameLogic::GetGameModeTypeString() const {
  return {};
}
void ZORGameLogic::PopulatePlayerData(ZORTypedEventParameters& playerDataDictionary) {}
void ZORGameLogic::SaveMyData(ZAVIStorageWriter& writer) {}
void ZORGameLogic::LoadMyData(ZAVIStorageReader& reader) {}
void ZORGameLogic::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {}
void ZORGameLogic::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {}
void ZORGameLogic::ResetPlayerAccountData() {}
void ZORGameLogic::CacheCurrentCustomizationOptions() {}
void ZORGameLogic::RestoreCachedCustomizationOptions() {}
bool ZORGameLogic::IsCustomDefinitionMissingFiles(engine::Ref<ZORResourceDefinition> argDefinition) {
  return {};
}
void ZORGameLogic::Fields(engine::FieldVisitor& fields) {}
void ZORGameLogic::OnStart() {}
void ZORGameLogic::LoadForLayout(engine::Callback<bool> argOnConfigured) {}
void ZORGameLogic::OnInitialCardConfigure(bool argWereCardsConfigured) {}
void ZORGameLogic::ConfigureCardLoader() {}
void ZORGameLogic::HandleCardAtlasChanged() {}
void ZORGameLogic::RecordMoveMade(const ZORMoveData& argMoveMade, bool countAsMove) {}
void ZORGameLogic::RecordMoveMadeAnalytics(const ZORMoveData& argMoveMade, bool countAsMove) {}
void ZORGameLogic::PerformMoveMade(const ZORMoveData& argMoveToMake, OnMoveAttempted argAttemptedCB) {}
void ZORGameLogic::CheckHoldUndoMessage() {}
void ZORGameLogic::UpdateUndoButton(ZORTimeVals timeVals) {}
void ZORGameLogic::OnAutoCompleteReady() {}
void ZORGameLogic::AdvanceAutoComplete() {}
void ZORGameLogic::PrepareGameLogicForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {}
void ZORGameLogic::PreparePlayfieldForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {}
ZORGameLogic::AdForDeal ZORGameLogic::ShouldShowAdForDeal(const ZORDealBase& argDeal, bool argIsReplay) {
  return {};
}
void ZORGameLogic::ResumeDealAfterAd() {}
void ZORGameLogic::ResumeDeal() {}
void ZORGameLogic::AnimateCardsIntoDealPosition() {}
std::shared_ptr<ZORPositionTweener> ZORGameLogic::AnimateCardIntoPosition(engine::Ref<ZORCard> card, float zDepth,
                                                                          bool showFront, float duration,
                                                                          float startDelay) {
  return {};
}
void ZORGameLogic::HandleDealFinished() {}
bool ZORGameLogic::DoesDeviceMeetMemoryFeatureThreshold() const {
  return {};
}
ZOREventParameters ZORGameLogic::GameDealtAnalyticsParameters(const ZORDealBase& argDeal, bool isReplay) const {
  return {};
}
ZOREventParameters ZORGameLogic::GameEndAnalyticsParameters(const ZORDealBase& argDeal,
                                                            const ZORGameWonResult* argResults) const {
  return {};
}
void ZORGameLogic::LogAnalyticsForNewDeal(const ZORDealBase& argDeal, bool argIsReplay) {}
void ZORGameLogic::AddCustomTreasureDataDealParameters(ZOREventParameters& argEventParams, const ZORDealBase& argDeal,
                                                       bool argIsReplay) const {}
void ZORGameLogic::AddCustomTreasureDataEndGameParameters(ZOREventParameters& argEventParams,
                                                          const ZORDealBase& argDeal,
                                                          const ZORGameWonResult* argResults) const {}
void ZORGameLogic::LogStatisticsForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {}
void ZORGameLogic::CheckOutOfMoves() {}
void ZORGameLogic::OnOutOfMoves() {}
bool ZORGameLogic::ShouldShowOutOfMovesMessage() const {
  return {};
}
bool ZORGameLogic::ShouldShowOutOfMovesMessageForDeal(const ZORDealBase& argDeal) const {
  return {};
}
void ZORGameLogic::ShowOutOfMovesMessageWithGameOverYesAction(engine::Callback<> gameOverYesAction,
                                                              engine::Callback<> onDismissCallback) {}
bool ZORGameLogic::CanGameBeLost(const ZORGameLogicState& argState) const {
  return {};
}
void ZORGameLogic::OnGameLost() {}
bool ZORGameLogic::ShouldDoWinningSequence() const {
  return {};
}
void ZORGameLogic::PlayVictorySound() {}
void ZORGameLogic::UpdateWinningDealLeaderboardOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                                         const std::shared_ptr<ZORGameWonResult>& argResults) {}
engine::Ref<ZAVIWinningDealsManagerBase> ZORGameLogic::GetWinningDealManagerForDeal(const ZORDealBase& argDeal) const {
  return {};
}
ZORDailyChallengeResults ZORGameLogic::GetGameWonDailyChallengeResults(const ZORDealBase& argCompletedDeal,
                                                                       const ZORGameWonResult& argResults) {
  return {};
}
ZORDailyChallengeStatus ZORGameLogic::GetDailyChallengeStatusForResult(const ZORDealBase& argCompletedDeal,
                                                                       const ZORGameWonResult& argResults) const {
  return {};
}
bool ZORGameLogic::ShouldAttemptToAwardPuzzlePieces() const {
  return {};
}
void ZORGameLogic::ReportGameWonAnalytics(const ZORDealBase& argCompletedDeal, const ZORGameWonResult& argResults,
                                          const ZORDailyChallengeResults& argDailyChallengeResults) {}
bool ZORGameLogic::ShouldReportNewDealsOrSolutions(const ZORGameLogicState& argGameLogicState) const {
  return {};
}
int32_t ZORGameLogic::GetUserSolutionLength(const ZORGameLogicState& argGameLogicState) const {
  return {};
}
void ZORGameLogic::HandleUIForGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                      const std::shared_ptr<ZORGameWonResult>& argResults,
                                      const ZORDailyChallengeResults& argDailyChallengeResults) {}
void ZORGameLogic::QueueWinningSequences(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                         const ZORDailyChallengeResults& argDailyChallengeStatus) {}
void ZORGameLogic::OnWinningSequencesCompleted() {}
void ZORGameLogic::OnResultsScreenSkipped(bool showPlayMenu) {}
bool ZORGameLogic::ShowPromptForDeal(bool didShowAd) {
  return {};
}
bool ZORGameLogic::CheckForEndGamePrompts() {
  return {};
}
bool ZORGameLogic::CheckForNicknamePromptOnGameWon() {
  return {};
}
bool ZORGameLogic::ShowAfterGamePrompts() {
  return {};
}
bool ZORGameLogic::AttemptToShowFeatureIntroPrompts() {
  return {};
}
void ZORGameLogic::ShowAndroidNotificationPromptIfNeeded() {}
void ZORGameLogic::SaveCustomizationData(ZAVIStorageWriter& writer) {}
void ZORGameLogic::SaveGameInProgress(ZAVIStorageWriter& writer) {}
void ZORGameLogic::LoadCustomizationData(ZAVIStorageReader& reader) {}
int32_t ZORGameLogic::GetDefaultCardFaceId() const {
  return {};
}
void ZORGameLogic::EndDeal() {}
}  // namespace ZOR
