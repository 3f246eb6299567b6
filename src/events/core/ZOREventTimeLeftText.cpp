#include "events/core/ZOREventTimeLeftText.h"

#include "engine/core/Numbers.h"
#include "events/core/ZOREventInstance.h"

namespace ZOR {

bool ZOREventTimeLeftText::Update(const ZOREventInstance& event) {
  const int32_t seconds = engine::TruncateToInt(event.GetTimeRemainingInEvent().totalSeconds());
  if (std::exchange(prevTimeLeftSeconds, seconds) == seconds) return false;
  std::string text = ZOREventsHubManager::GetTimeLeftString(event, style);
  if (text == _text) return false;
  _text = std::move(text);
  return true;
}

}  // namespace ZOR
