#include "daily/challenges/ZORDailyChallengesCalendarView.h"

#include <algorithm>

#include "app/ZAVITimeProvider.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/ToggleGroup.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

using engine::DateTime;

constexpr size_t MAX_SPACERS = 6;
constexpr glm::vec2 SMALLEST_CELL{236.0f, 236.0f};  // in smaller cells, the days are scaled down

}  // namespace

ENGINE_COMPONENT(ZORDailyChallengesCalendarView)

void ZORDailyChallengesCalendarView::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("calendarGrid", calendarGrid);
  fields("calendarDayTemplate", calendarDayTemplate);
}

void ZORDailyChallengesCalendarView::Init(engine::Ref<ZAVITimeProvider> argTimeProvider,
                                          engine::Ref<ZORDailyChallengesArchives> argArchives) {
  timeProvider = argTimeProvider;
  dailyChallengeArchives = argArchives;
  if (!_days.empty()) return;
  const auto grid = calendarGrid->transform();
  for (size_t i = 0; i < MAX_SPACERS; ++i) {
    spacers.push_back(engine::SceneObject::Create("Spacer", grid, engine::SceneObject::Shape::Rectangle));
  }
  for (int32_t i = 0; i < MAX_DAYS_PER_MONTH; ++i) {
    const auto day = engine::Instantiate(calendarDayTemplate, grid);
    day->group(calendarGrid);
    day->onToggledOn += {this, &ZORDailyChallengesCalendarView::OnDayButtonToggledOn};
    _days.push_back(day);
  }
}

void ZORDailyChallengesCalendarView::Populate() {
  const DateTime now = timeProvider->currentTime();
  const DateTime first = ZORUtil::GetFirstDayOfMonth(_selectedDay);
  const int32_t numDays = DateTime::DaysInMonth(first.year(), first.month());
  // A month has five or six rows of days. If there are six, each row is less high, so that the calendar's height stays
  // the same.
  numRows = std::max(5, (static_cast<int32_t>(first.dayOfWeek()) + numDays + 6) / 7);
  FitRows();
  for (size_t i = 0; i < spacers.size(); ++i) spacers[i]->SetActive(i < static_cast<size_t>(first.dayOfWeek()));
  for (int32_t i = 0; i < MAX_DAYS_PER_MONTH; ++i) {
    ZORDailyChallengeDayIcon& day = *_days[static_cast<size_t>(i)];
    day.object()->SetActive(i < numDays);
    if (i >= numDays) continue;
    const DateTime date = first.AddDays(i);
    const bool isAhead = ZORDailyChallengesManager::IsDateWithinFutureDateRange(date, now);
    day.IsFutureWindowDay(isAhead);
    day.IsCurrentDay(date == now.date());
    day.interactable(isAhead || date <= now);
    day.SetData(date, dailyChallengeArchives->GetStatusForDay(date));
  }
}

void ZORDailyChallengesCalendarView::FitRows() {
  if (_days.empty()) return;
  const glm::vec2 cell = calendarGrid->rectTransform()->size() / glm::vec2(7.0f, static_cast<float>(numRows));
  calendarGrid->GetComponent<engine::GridLayout>()->cellSize(cell);
  const float scale = std::min({1.0f, cell.x / SMALLEST_CELL.x, cell.y / SMALLEST_CELL.y});
  for (const engine::Ref<ZORDailyChallengeDayIcon>& day : _days) day->transform()->localScale(glm::vec3(scale));
}

void ZORDailyChallengesCalendarView::SelectDay(DateTime day) {
  const bool isOtherMonth = ZORUtil::GetFirstDayOfMonth(day) != ZORUtil::GetFirstDayOfMonth(_selectedDay);
  _selectedDay = day.date();
  // Within a month, the selection fades from one day to the other. When the month changes, hiding the grid prevents
  // this fade.
  const auto grid = calendarGrid->object();
  if (isOtherMonth) grid->SetActive(false);
  for (const engine::Ref<ZORDailyChallengeDayIcon>& each : _days) each->SetIsOnWithoutNotify(false);
  Populate();
  GetDayIconForDate(day)->isOn(true);
  if (isOtherMonth) grid->SetActive(true);
}

void ZORDailyChallengesCalendarView::OnDayButtonToggledOn(DateTime day) {
  if (day.date() != _selectedDay) newDaySelectedCallback(day);
}

}  // namespace ZOR
