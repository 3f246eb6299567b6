#include "app/ZORServerTimeManager.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORDailyLoginBonusData.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "goals/progression/ZORProgressionManager.h"

namespace ZOR {

namespace {

constexpr int32_t firstWinOfTheDayResetHour = 0;

}  // namespace

std::shared_ptr<ZORGameWonExpResult> ZORProgressionManager::AddExpForGameWon(
    std::shared_ptr<ZORDealBase> argDealWon, const ZORDailyChallengeResults& argDailyResults) {
  const auto result = CreateGameWonXPResultForGameWon(argDealWon.get());
  UpdateNumberOfWinsToday();
  AddBonusExpForGameWon(argDealWon.get(), argDailyResults, *result);
  for (const auto& bonus : winBonuses) {
    engine::Guard("A bonus for a win", [&] {
      const uint32_t experience = bonus(*argDealWon);
      if (experience > 0) result->AddBonus(ZORGameWonExpBonusType::XpEvent, experience);
    });
  }
  AddExpToPlayer(result->GetTotalExpApplied(), true, true);
  return result;
}

std::shared_ptr<ZORGameWonExpResult> ZORProgressionManager::CreateGameWonXPResultForGameWon(
    const ZORDealBase* argDealWon) const {
  return engine::Make<ZORGameWonExpResult>(GetExpEarnedOnGameWon(argDealWon));
}

void ZORProgressionManager::AddBonusExpForGameWon(const ZORDealBase*, const ZORDailyChallengeResults&,
                                                  ZORGameWonExpResult& argResult) {
  using enum ZORGameWonExpBonusType;
  const auto add = [&](ZORGameWonExpBonusType bonus) {
    argResult.AddBonus(bonus, levelData->GetNthWinOfTheDayBonusXp(bonus));
  };
  switch (_numWinsForCurrentDay) {
    case 1:
      return add(FirstWinOfTheDay);
    case 5:
      return add(FifthWinOfTheDay);
    case 10:
      return add(TenthWinOfTheDay);
  }
}

uint32_t ZORProgressionManager::GetExpEarnedOnGameWon(const ZORDealBase*) const {
  return levelData->GetExpEarnedOnGameWon();
}

uint32_t ZORProgressionManager::GetExpEarnedOnCurrGameWon() const {
  return GetExpEarnedOnGameWon(ZORGameLogic::instance()->currDealBase().get());
}

// --- The wins of a day ---

void ZORProgressionManager::UpdateNumberOfWinsToday() {
  if (QualifiesForFirstWinOfTheDay()) {
    _numWinsForCurrentDay = 0;
    lastFirstWinOfTheDayTime = ZORDateTime::Now();
  }
  engine::CountUp(_numWinsForCurrentDay);
}

bool ZORProgressionManager::QualifiesForFirstWinOfTheDay() const {
  const engine::DateTime last = ZORDateTime::UnlessFarAhead(lastFirstWinOfTheDayTime);
  engine::DateTime boundary = last.date().AddHours(firstWinOfTheDayResetHour);
  if (last.hour() >= firstWinOfTheDayResetHour) boundary = boundary.AddDays(1);
  return ZORDateTime::Now() >= boundary;
}

// --- Opening the game day after day ---

int32_t ZORProgressionManager::DaysSinceLoginBonus() const {
  const engine::DateTime last = ZORDateTime::UnlessFarAhead(lastDateLoginBonusAwarded);
  return (ZORServerTimeManager::Now().date() - last.date()).days();
}

std::optional<ZORProgressionDelta> ZORProgressionManager::AwardLoginBonusIfAvailable() {
  if (!DoesUserHaveLoginBonusAvailable() || !dailyLoginBonuses) return {};
  if (DaysSinceLoginBonus() > 1) numConsecutiveDaysLoggedIn = 0;
  engine::CountUp(numConsecutiveDaysLoggedIn);
  lastDateLoginBonusAwarded = ZORServerTimeManager::Now();
  return AddExpToPlayer(dailyLoginBonuses->GetBonusExperienceForDaysLoggedIn(numConsecutiveDaysLoggedIn), true, true);
}

}  // namespace ZOR
