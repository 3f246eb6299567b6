#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

enum class DailyStreakNotificationTextureType : int32_t;

// Draws a number with up to four digits on a reminder's badge. Returns the bytes of a PNG file. If the pictures are
// missing or the number doesn't fit, logs an error and returns an empty text.
std::string DrawStreakBadge(int32_t number, DailyStreakNotificationTextureType type);

}  // namespace ZOR
