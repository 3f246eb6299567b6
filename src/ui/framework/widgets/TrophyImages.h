#pragma once

#include <cstdint>

#include "daily/ZORDailyChallengeTrophyType.h"
#include "engine/core/EnumNames.h"

namespace ZOR {

// The trophies of a month, and the two looks of a month without one.
enum class TrophyImages : int32_t { None = 0, SelectedNone = 1, Bronze = 2, Silver = 3, Gold = 4 };

constexpr auto NamesOf(TrophyImages) {
  using E = TrophyImages;
  return engine::Names<E>({{"None", E::None},
                           {"SelectedNone", E::SelectedNone},
                           {"Bronze", E::Bronze},
                           {"Silver", E::Silver},
                           {"Gold", E::Gold}});
}

// Between pictures and trophies. A value that there isn't throws std::out_of_range.
struct TrophyImagesMethods {
  static ZORDailyChallengeTrophyType ToDailyChallengeTrophyType(TrophyImages trophyImage);
  static TrophyImages GetTrophyImageType(ZORDailyChallengeTrophyType trophyType, bool isSelected);
};

}  // namespace ZOR
