#include "daily/streak/ZORStreakBadge.h"

#include <array>
#include <cmath>
#include <memory>

#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

using engine::Texture;
using Type = DailyStreakNotificationTextureType;

constexpr const char* BADGE_PATHS[] = {
    "DailyStreak/Notifications/Collected/img_daily_streak_collected_notification",
    "DailyStreak/Notifications/Uncollected/img_daily_streak_uncollected_notification"};
constexpr const char* NUMBER_RESOURCE_PATH = "DailyStreak/Notifications/Numbers/img_notification_number_";
constexpr int32_t LARGEST_BADGE = 256;

// Places of the digits on a badge, in pixels from the lower left corner. There is one layout for each number of digits.
struct DigitLayout {
  std::array<int32_t, 4> goldX;
  std::array<int32_t, 4> silverX;
  int32_t y;
  float scale;
};
constexpr DigitLayout LAYOUTS[] = {{{68}, {65}, 57, 0.91f},
                                   {{35, 106}, {25, 105}, 57, 0.91f},
                                   {{28, 85, 142}, {17, 81, 145}, 75, 0.715f},
                                   {{36, 75, 116, 157}, {17, 67, 117, 167}, 85, 0.52f}};
// The digit 1 is narrow. A number that begins with 1 moves to the left, so that it stands in the middle.
constexpr int32_t SHIFT_OF_FIRST_ONE = -5;
constexpr int32_t SILVER_SHIFT_Y = 18;
constexpr float SILVER_SCALE = 1.07f;

std::shared_ptr<Texture> LoadReadable(const std::string& resource) {
  std::string bytes;
  const std::string file = ZORResourcesAssetLoader::GetResourcesPath("Resources/" + resource) + ".png";
  if (!engine::Assets::ReadFile(file, bytes)) return nullptr;
  return Texture::FromImage(bytes, {}, engine::Pixels::Keep);
}

void StampDigit(Texture& badge, Texture& digit, int32_t startX, int32_t startY, float scale) {
  for (int32_t j = 0; j < digit.height(); ++j) {
    for (int32_t i = 0; i < digit.width(); ++i) {
      const engine::Color color = digit.GetPixel(i, j);
      const int32_t x = startX + static_cast<int32_t>(std::floor(static_cast<float>(i) * scale));
      const int32_t y = startY + static_cast<int32_t>(std::floor(static_cast<float>(j) * scale));
      if (color.a > 0.5f && x >= 0 && x < badge.width() && y >= 0 && y < badge.height()) badge.SetPixel(x, y, color);
    }
  }
}

}  // namespace

std::string DrawStreakBadge(int32_t number, Type type) {
  const bool isGold = type == Type::GoldBadgeWithNumber;
  const auto badge = LoadReadable(BADGE_PATHS[isGold ? 0 : 1]);
  const std::string digits = std::to_string(number);
  if (!badge || number < 0 || digits.size() > std::size(LAYOUTS)) {
    ZORLogger::LogError("Invalid texture or number.");
    return {};
  }
  if (badge->width() > LARGEST_BADGE || badge->height() > LARGEST_BADGE) {
    ZORLogger::LogError("Notification badge texture is too large. It should be 256x256 or smaller.");
    return {};
  }
  const DigitLayout& layout = LAYOUTS[digits.size() - 1];
  const int32_t shiftX = digits.front() == '1' ? SHIFT_OF_FIRST_ONE : 0;
  for (size_t i = 0; i < digits.size(); ++i) {
    const std::string path = NUMBER_RESOURCE_PATH + digits.substr(i, 1);
    const auto digit = LoadReadable(path);
    if (!digit) {
      ZORLogger::LogError("Number texture is null for path: " + path);
      break;
    }
    if (isGold) {
      StampDigit(*badge, *digit, layout.goldX[i] + shiftX, layout.y, layout.scale);
    } else {
      StampDigit(*badge, *digit, layout.silverX[i] + shiftX, layout.y + SILVER_SHIFT_Y, layout.scale * SILVER_SCALE);
    }
  }
  return badge->EncodeToPng();
}

}  // namespace ZOR
