#include "daily/streak/ZORDailyStreakCalendar.h"

#include <algorithm>

#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/scene/Fields.h"

namespace ZOR {

namespace {

using Change = ZORDailyStreakCalendarDay::Change;

}  // namespace

ENGINE_COMPONENT(ZORDailyStreakCalendar)

void ZORDailyStreakCalendar::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("streakDays", streakDays);
}

void ZORDailyStreakCalendar::Configure(engine::DateTime argToday, StreakWeekOf week, StreakWeekGap gap) {
  today = argToday.date();
  const auto streak = ZORDailyStreakManager::instance();
  const auto states = GetStreakWeek(streak->days(), today, week, gap, streak->pendingFreezeAward(),
                                    [&](int32_t count) { return streak->ShouldShowGiftBoxForStreak(count); });
  const bool holdsToday = week == StreakWeekOf::Today || today.dayOfWeek() != engine::DayOfWeek::Sunday;
  for (size_t i = 0; i < std::min(streakDays.size(), states.size()); ++i) {
    streakDays[i]->SetState(states[i], Change::AtOnce);
    streakDays[i]->SetIsToday(holdsToday && i == static_cast<size_t>(today.dayOfWeek()));
  }
}

engine::Ref<ZORDailyStreakCalendarDay> ZORDailyStreakCalendar::GetDay(int32_t daysFromToday) const {
  const auto index = static_cast<size_t>(today.AddDays(daysFromToday).dayOfWeek());
  return index < streakDays.size() ? streakDays[index] : nullptr;
}

void ZORDailyStreakCalendar::MarkCurrentCompletedStreakDay(bool argRewardEarned,
                                                           const engine::Callback<>& argOnComplete) {
  const auto day = GetToday();
  if (!day || !ZORDailyStreakManager::instance()->IsActivityLogged(today)) return argOnComplete();
  day->SetState(argRewardEarned ? StreakDayState::RewardCompleted : StreakDayState::Completed, Change::Animated,
                argOnComplete);
}

void ZORDailyStreakCalendar::MarkYesterdayFrozenDay() {
  if (const auto day = GetYesterday()) day->SetState(StreakDayState::Frozen, Change::Animated);
}

bool ZORDailyStreakCalendar::IsMilestone(int32_t streak) {
  constexpr int32_t MILESTONES[] = {7, 14, 30, 100, 365};
  return std::ranges::find(MILESTONES, streak) != std::end(MILESTONES);
}

}  // namespace ZOR
