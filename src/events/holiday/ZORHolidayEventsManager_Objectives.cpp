#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "events/core/ZOREventObjectiveScheduledCollection.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderElements.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {
namespace {

using Info = ZORHolidayEventDealObjective;
using Cues = ZORCoreAudioHooks;

constexpr int32_t FIRST_YEAR = 2022;    // the year in which the list of objectives begins
constexpr int32_t LEVELS_IN_WEEK = 50;  // how many objectives the list has for each week
constexpr int32_t TUTORIAL_DEALS = 5;  // the first objectives of each week, which teach new players what objectives are

}  // namespace

// --- The objective of a level ---

ZORHolidayEventsManager::Objective ZORHolidayEventsManager::Prepare(const Objective& listed, int32_t info) const {
  if (!listed) return nullptr;
  return WithGoal(engine::Make<ZORHolidayEventDealObjective>(static_cast<const ZOREventDealObjective&>(*listed), info));
}

ZORHolidayEventsManager::Objective ZORHolidayEventsManager::GetDealObjective() const {
  const int32_t level = highestUnlockedLevel();
  if (const Objective challenge = IsChallengeLevel(level) ? GetChallengeObjective(level) : nullptr) return challenge;
  return Prepare(GetScheduledObjective(level), Info::Normal);
}

// Takes the objectives of the week in which the holiday began. On the last morning of the holiday the next week has
// already begun.
ZORHolidayEventsManager::Objective ZORHolidayEventsManager::GetScheduledObjective(int32_t level) const {
  const auto list = GetActiveObjectives(allDealObjectives);
  if (!list || !activeHoliday()) return nullptr;
  const engine::DateTime sunday = schedule().GetSundayOf(activeHoliday()->GetEventStartTime());
  const bool isTutorial = tutorialsAreActive && level <= TUTORIAL_DEALS;
  return list->GetObjectiveOfWeek(sunday, FIRST_YEAR, ((isTutorial ? 0 : TUTORIAL_DEALS) + level - 1) % LEVELS_IN_WEEK);
}

// All players get the same challenge, whenever they try. The challenge differs from the objectives of the levels around
// it.
ZORHolidayEventsManager::Objective ZORHolidayEventsManager::GetChallengeObjective(int32_t level) const {
  const auto challenges = GetAllActiveObjectives(challengeDealObjectives);
  if (challenges.empty()) {
    ZORLogger::LogErrorFormat("No challenge objectives available for deal type {0}", GetActiveObjectiveTypeName());
    return nullptr;
  }
  std::vector<int32_t> goalsNearby;
  for (int32_t near = std::max(1, level - objectivesBetweenDuplicates);
       near <= std::min(LEVELS_IN_WEEK, level + objectivesBetweenDuplicates); near++) {
    const Objective neighbour = near == level ? nullptr : GetScheduledObjective(near);
    if (neighbour) goalsNearby.push_back(neighbour->goalId());
  }
  const int32_t week =
      ZOREventSchedule::GetWeekIndexForDate(schedule().GetSundayOf(activeHoliday()->GetEventStartTime()));
  engine::Random random((week - 1) * LEVELS_IN_WEEK + level - 1);
  const auto draw = [&] { return challenges[random.Next(0, static_cast<int32_t>(challenges.size()))]; };
  for (size_t i = 0; i < challenges.size(); ++i) {
    const Objective drawn = draw();
    const auto isAlike = [&](int32_t goal) { return AreAlike(drawn->goalId(), goal); };
    if (std::ranges::none_of(goalsNearby, isAlike)) return Prepare(drawn, Info::Challenge);
  }
  ZORLogger::LogErrorFormat("No valid challenge objective candidates found for deal type {0}",
                            GetActiveObjectiveTypeName());
  return Prepare(draw(), Info::Challenge);
}

bool ZORHolidayEventsManager::AreAlike(int32_t goalId, int32_t otherGoalId) const {
  const auto contains = [](const ObjectiveGroup& group, int32_t id) {
    return std::ranges::find(group.objectives, id) != group.objectives.end();
  };
  const auto group =
      std::ranges::find_if(objectiveGroups, [&](const ObjectiveGroup& each) { return contains(each, goalId); });
  return group == objectiveGroups.end() ? goalId == otherGoalId : contains(*group, otherGoalId);
}

ZORHolidayEventsManager::Objective ZORHolidayEventsManager::GetAlternativeDealObjective() const {
  const auto easy = GetAllActiveObjectives(easyDealObjectives);
  if (easy.empty()) return nullptr;
  const auto* failed = CurrentObjective();
  const int32_t info = (failed ? failed->objectiveInfo() : Info::Normal) | Info::Eased;
  Objective drawn;
  do {
    drawn = easy[engine::Random::General().Next(0, static_cast<int32_t>(easy.size()))];
  } while (easy.size() > 1 && failed && drawn->dealNumber() == failed->dealNumber());
  return Prepare(drawn, info);
}

const ZORHolidayEventDealObjective* ZORHolidayEventsManager::CurrentObjective() const {
  return static_cast<const ZORHolidayEventDealObjective*>(currentDealObjective().get());
}

// --- The tutorial, in the first holiday that the player begins ---

void ZORHolidayEventsManager::OnEventGameDealt() {
  ZORSagaMapEventManagerBase::OnEventGameDealt();
  if (tutorialStartedDefinitionID < 0 && activeHoliday())
    tutorialStartedDefinitionID = activeHoliday()->eventDefinitionId();
}

void ZORHolidayEventsManager::OnDealComplete() {
  ZORSagaMapEventManagerBase::OnDealComplete();
  const auto holiday = activeHoliday();
  if (holiday && holiday->eventDefinitionId() == tutorialStartedDefinitionID &&
      holiday->GetEventProgress() >= TUTORIAL_DEALS)
    tutorialsAreActive = false;
}

void ZORHolidayEventsManager::HandleEventStarted(const Event& event) {
  if (tutorialStartedDefinitionID >= 0 && tutorialStartedDefinitionID != event->eventDefinitionId())
    tutorialsAreActive = false;
  ZORSagaMapEventManagerBase::HandleEventStarted(event);
}

// --- While a deal is played ---

int32_t ZORHolidayEventsManager::GetCurrentDealLayout() const {
  const auto* objective = CurrentObjective();
  int32_t layout = -1;
  if (!objective || !engine::ParseWhole(objective->statStringValue(), layout)) {
    ZORLogger::LogError("Error: ZORHolidayEventsManager returned an invalid layout ID.");
    return -1;
  }
  return layout;
}

bool ZORHolidayEventsManager::IsPlayingChallengeLevel() const {
  return IsPlayingEventDeal() && IsChallengeLevel(highestUnlockedLevel()) &&
         ZORGameLogic::instance()->IsGameInProgress();
}

ZORHolidayEventsManager::HeaderType ZORHolidayEventsManager::GetHeaderTypeForCurrentObjective() const {
  const auto* objective = CurrentObjective();
  return objective && objective->IsChallenge() ? HeaderType::Challenge : HeaderType::Normal;
}

void ZORHolidayEventsManager::PlayObjectiveHeaderIntroInAudio() {
  Cues::Play(IsPlayingChallengeLevel() ? &Cues::challengeLevelObjectiveHeaderIntroIn
                                       : &Cues::weeklyEventObjectiveHeaderIntroIn);
}

void ZORHolidayEventsManager::PlayObjectiveHeaderIntroUpAudio() {
  Cues::Play(IsPlayingChallengeLevel() ? &Cues::challengeLevelObjectiveHeaderIntroUp
                                       : &Cues::weeklyEventObjectiveHeaderIntroUp);
}

// The sound plays before the win is counted. So the function checks whether this deal can meet the challenge, not
// whether the challenge is met.
void ZORHolidayEventsManager::PlayObjectiveVictorySound() {
  const auto* objective = CurrentObjective();
  const auto goal = objective ? objective->backingGoal() : nullptr;
  const bool isChallengeMet =
      goal && objective->IsChallenge() && goal->CanBeAchievedThisDeal(*ZORGameLogic::instance());
  Cues::Play(isChallengeMet ? &Cues::challengeVictorySound : &Cues::victorySound);
}

}  // namespace ZOR
