#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

enum class DailyStreakNotificationTextureType : int32_t;

// The badge of a reminder with a number drawn into it, as the bytes of a PNG file: the phone shows it while the game is
// closed. Numbers have at most four digits. Empty, and logged, when the pictures aren't there or don't suit.
std::string DrawStreakBadge(int32_t number, DailyStreakNotificationTextureType type);

}  // namespace ZOR
