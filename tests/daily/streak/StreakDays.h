#pragma once

#include <string_view>

#include "daily/streak/ZORStreakDays.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

// Reads a history that ends today and has a letter for each day: W (won), F (frozen), B (both) or - (neither).
inline ZORStreakDays ReadStreak(std::string_view history, engine::DateTime today) {
  ZORStreakDays days;
  for (size_t i = 0; i < history.size(); ++i) {
    const double ago = static_cast<double>(history.size() - 1 - i);
    const int32_t day = ZORUtil::ConvertDateToInt(today.AddDays(-ago));
    if (history[i] == 'W' || history[i] == 'B') days.won.insert(day);
    if (history[i] == 'F' || history[i] == 'B') days.frozen.insert(day);
  }
  return days;
}

}  // namespace ZOR
