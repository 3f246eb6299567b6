#include "events/core/ZORTimedEventCountdownTimer.h"

#include "engine/ui/Label.h"
#include "events/core/ZORTimedEventData.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

void ZORTimedEventCountdownTimer::Init(std::shared_ptr<const ZORTimedEventData> data, std::string prefix) {
  eventData = std::move(data);
  localizedTimeLeft = std::move(prefix);
  shownTime = -1;
  DoUpdate();
}

void ZORTimedEventCountdownTimer::DoUpdate() {
  if (!eventData || !countdownTimer) return;
  constexpr int64_t SECONDS_IN_DAY = 86400;
  const double secondsLeft = std::max(eventData->GetCountdownTimeSpan(ZORDateTime::Now()).totalSeconds(), 0.0);
  const auto seconds = static_cast<int64_t>(secondsLeft);
  const int64_t time = seconds <= SECONDS_IN_DAY ? seconds : SECONDS_IN_DAY + seconds / SECONDS_IN_DAY;
  if (time == shownTime) return;
  shownTime = time;
  countdownTimer->text(ZORTimedEventLibraryManager::GetTimeLeftText(localizedTimeLeft, secondsLeft));
}

}  // namespace ZOR
