#pragma once

#include <cstdint>

#include "daily/ZORDailyChallengeTrophyType.h"
#include "engine/core/EnumNames.h"

namespace ZOR {

// The pictures for a month's trophy, including two for a month without a trophy.
enum class TrophyImages : int32_t { None = 0, SelectedNone = 1, Bronze = 2, Silver = 3, Gold = 4 };

constexpr auto NamesOf(TrophyImages) {
  using E = TrophyImages;
  return engine::Names<E>({{"None", E::None},
                           {"SelectedNone", E::SelectedNone},
                           {"Bronze", E::Bronze},
                           {"Silver", E::Silver},
                           {"Gold", E::Gold}});
}

// Translates between trophies and their pictures. Unknown values throw std::out_of_range.
struct TrophyImagesMethods {
  static ZORDailyChallengeTrophyType ToDailyChallengeTrophyType(TrophyImages trophyImage);
  static TrophyImages GetTrophyImageType(ZORDailyChallengeTrophyType trophyType, bool isSelected);
};

}  // namespace ZOR
