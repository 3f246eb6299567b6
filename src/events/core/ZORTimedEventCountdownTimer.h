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

// A label that counts down to the start of an event or to its end. Words are made only when they change.
class ZORTimedEventCountdownTimer {
 public:
  engine::Ref<engine::Label> countdownTimer;  // without one nothing counts

  // The prefix stands before the time.
  void Init(std::shared_ptr<const ZORTimedEventData> data, std::string prefix);
  void DoUpdate();

 private:
  std::shared_ptr<const ZORTimedEventData> eventData;
  std::string localizedTimeLeft;
  int64_t shownTime = -1;  // in the unit of the text: seconds on the last day, days before that
};

}  // namespace ZOR
