#include "goals/statistics/ZORGoalStatsOfWins.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORProgressionManager.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

namespace {

constexpr const char* COMPLETED_DEALS_KEY = "CompletedDeals";
constexpr char COMPLETED_DEALS_DELIMITER = ',';
constexpr const char* LEVEL_GOAL = "LEVEL GOAL";
// A win brings one piece of the puzzle, and a second one as a bonus.
constexpr int32_t PUZZLE_PIECES_OF_A_WIN = 2;

bool WillNextAwardPuzzlePieceCompletePuzzle() {
  const auto puzzles = Available<ZORPuzzleManager>();
  if (!puzzles || !ZORGameManagerBase::instance()->PuzzleFeaturesEnabled()) return false;
  const std::optional<int32_t> numMissing = puzzles->GetNumMissingPieces();
  return numMissing && *numMissing <= PUZZLE_PIECES_OF_A_WIN && puzzles->CanAwardNewPieceNow();
}

LocString NameOfTrophy(ZORDailyChallengeTrophyType trophy) {
  switch (trophy) {
    case ZORDailyChallengeTrophyType::Bronze:
      return LocKey::ZOR::TROPHY_COLOR_BRONZE;
    case ZORDailyChallengeTrophyType::Silver:
      return LocKey::ZOR::TROPHY_COLOR_SILVER;
    case ZORDailyChallengeTrophyType::Gold:
      return LocKey::ZOR::TROPHY_COLOR_GOLD;
    default:
      return {};
  }
}

}  // namespace

ENGINE_DEFINITION(ZORGoalStatWinCount)
ENGINE_DEFINITION(ZORGoalStatWinStreak)
ENGINE_DEFINITION(ZORGoalStatWinReplay)
ENGINE_DEFINITION(ZORGoalStatCompletePuzzle)
ENGINE_DEFINITION(ZORGoalStatEarnTrophy)
ENGINE_DEFINITION(ZORGoalStatLevel)

// --- Won deals ---

void ZORGoalStatWinsBase::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatInt::Fields(fields);
  fields("requireUniqueDeals", requireUniqueDeals);
}

bool ZORGoalStatWinsBase::IsNewDeal(const ZORDealBase& deal) const {
  return !requireUniqueDeals || completedDealsString.find(deal.GetEncodedDealOrder()) == std::string::npos;
}

void ZORGoalStatWinsBase::CountWin(const ZORDealBase& deal) {
  SetPendingValue(1);
  if (!requireUniqueDeals) return;
  if (!completedDealsString.empty()) completedDealsString += COMPLETED_DEALS_DELIMITER;
  completedDealsString += deal.GetEncodedDealOrder();
}

void ZORGoalStatWinCount::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatWinsBase::Fields(fields);
  fields("requireSpecificDealType", requireSpecificDealType);
  fields("requiredDealType", requiredDealType);
}

bool ZORGoalStatWinCount::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  if (deal && IsDealTypeRequirementSatisfied(deal->type()) && IsNewDeal(*deal)) CountWin(*deal);
  return IsAchieved();
}

// The deals of the tutorial count as random deals.
bool ZORGoalStatWinCount::IsDealTypeRequirementSatisfied(ZORDealBaseType argType) const {
  return !requireSpecificDealType || argType == requiredDealType ||
         (argType == ZORDealBaseType::Tutorial && requiredDealType == ZORDealBaseType::Random);
}

void ZORGoalStatWinCount::ResetGoalStatProgress() {
  ZORGoalStatWinsBase::ResetGoalStatProgress();
  completedDealsString.clear();
}

bool ZORGoalStatWinCount::RequirementsForAllowingGoalMet() {
  const bool needsChallenges = requireSpecificDealType && requiredDealType == ZORDealBaseType::Daily;
  return !needsChallenges || Available<ZORDailyChallengesManager>();
}

bool ZORGoalStatWinCount::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {.dealType = requireSpecificDealType ? requiredDealType : ZORDealBaseType::Invalid};
  return requireSpecificDealType;
}

void ZORGoalStatWinCount::SaveMyData(ZAVIStorageWriter& writer) {
  if (requireUniqueDeals) writer.SetString(COMPLETED_DEALS_KEY, completedDealsString);
  ZORGoalStatWinsBase::SaveMyData(writer);
}

void ZORGoalStatWinCount::LoadMyData(ZAVIStorageReader& reader) {
  if (requireUniqueDeals) completedDealsString = reader.GetString(COMPLETED_DEALS_KEY, "");
  ZORGoalStatWinsBase::LoadMyData(reader);
}

bool ZORGoalStatWinStreak::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  if (deal && IsNewDeal(*deal)) CountWin(*deal);
  return IsAchieved();
}

bool ZORGoalStatWinStreak::EvaluateGameLoss(const ZORGameLogic&, bool argIsReplayingSameDeal) {
  if (!argIsReplayingSameDeal) ResetGoalStatProgress();
  return IsAchieved();
}

bool ZORGoalStatWinReplay::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  return deal && deal->isDealReplay;
}

// --- Puzzles, trophies, levels ---

bool ZORGoalStatCompletePuzzle::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  return deal && deal->type() != ZORDealBaseType::Daily && WillNextAwardPuzzlePieceCompletePuzzle();
}

bool ZORGoalStatCompletePuzzle::RequirementsForAllowingGoalMet() {
  return WillNextAwardPuzzlePieceCompletePuzzle();
}

void ZORGoalStatEarnTrophy::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatBase::Fields(fields);
  fields("trophyToEarn", trophyToEarn);
}

bool ZORGoalStatEarnTrophy::EvaluateGameWin(const ZORGameLogic& argLogic) {
  const auto deal = argLogic.currDealBase();
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (!deal || deal->type() != ZORDealBaseType::Daily || !challenges) return false;
  const auto archives = challenges->archives();
  return archives->GetNumEarnedCrownsForMonth(deal->date(), false) ==
         archives->GetNumCrownsNeededForTrophy(trophyToEarn, deal->date());
}

bool ZORGoalStatEarnTrophy::RequirementsForAllowingGoalMet() {
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (!challenges) return false;
  const auto archives = challenges->archives();
  const engine::DateTime today = ZORDateTime::Today();
  // The challenge that would be dealt for this goal.
  const auto next = archives->GetNextAvailableDailyChallengeDates(today, today, 1);
  return !next.empty() && next.front().month() == today.month() &&
         archives->GetNumCrownsNeededForTrophy(trophyToEarn, today) ==
             archives->GetNumEarnedCrownsForMonth(today, false) + 1;
}

bool ZORGoalStatEarnTrophy::GetRequiredDealDescription(ZORDealDescription& argDescription) const {
  argDescription = {.dealType = ZORDealBaseType::Daily};
  return true;
}

void ZORGoalStatEarnTrophy::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(NameOfTrophy(trophyToEarn).Get());
}

void ZORGoalStatEarnTrophy::GetDescriptionFormatParamsForAnalytics(std::vector<std::string>& argParams) const {
  argParams.push_back(NameOfTrophy(trophyToEarn).GetEnglish());
}

void ZORGoalStatLevel::Fields(engine::FieldVisitor& fields) {
  ZORGoalStatBase::Fields(fields);
  fields("numberOfLevelsToEarn", numberOfLevelsToEarn);
}

void ZORGoalStatLevel::DetermineDynamicGoalInfo() {
  saveGoalStatData = true;
  if (const auto progression = Available<ZORProgressionManager>()) {
    levelGoal = static_cast<int32_t>(progression->GetPlayerLevel()) + numberOfLevelsToEarn;
  }
}

bool ZORGoalStatLevel::IsAchieved() const {
  const auto progression = Available<ZORProgressionManager>();
  return progression && static_cast<int32_t>(progression->GetPlayerLevel()) >= levelGoal;
}

bool ZORGoalStatLevel::RequirementsForAllowingGoalMet() {
  return ZORProgressionManager::IsProgressionEnabled();
}

void ZORGoalStatLevel::GetDescriptionFormatParams(std::vector<std::string>& argParams) const {
  argParams.push_back(std::to_string(levelGoal));
}

void ZORGoalStatLevel::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(LEVEL_GOAL, levelGoal);
}

void ZORGoalStatLevel::LoadMyData(ZAVIStorageReader& reader) {
  levelGoal = reader.GetInt(LEVEL_GOAL, 0);
}

}  // namespace ZOR
