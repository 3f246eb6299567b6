#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/Ref.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORTimedEventData;

// A label that counts down to the start or the end of an event. The text is only written when it changes.
class ZORTimedEventCountdownTimer {
 public:
  engine::Ref<engine::Label> countdownTimer;  // may be missing

  // The prefix is written before the time.
  void Init(std::shared_ptr<const ZORTimedEventData> data, std::string prefix);
  void DoUpdate();

 private:
  std::shared_ptr<const ZORTimedEventData> eventData;
  std::string localizedTimeLeft;
  int64_t shownTime = -1;  // in seconds on the last day, in days before the last day
};

}  // namespace ZOR
