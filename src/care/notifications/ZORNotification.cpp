#include "care/notifications/ZORNotification.h"

namespace ZOR {

engine::TimeSpan GetRepeatIntervalAsTimeSpan(RepeatInterval interval) {
  switch (interval) {
    case RepeatInterval::Day:
      return engine::TimeSpan::FromDays(1);
    case RepeatInterval::Hour:
      return engine::TimeSpan::FromHours(1);
    case RepeatInterval::Minute:
      return engine::TimeSpan::FromMinutes(1);
    case RepeatInterval::Second:
      return engine::TimeSpan::FromSeconds(1);
    case RepeatInterval::Week:
      return engine::TimeSpan::FromDays(7);
    case RepeatInterval::NoRepeat:
      break;
  }
  return engine::TimeSpan::Zero;
}

}  // namespace ZOR
