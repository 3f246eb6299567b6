#include "ui/framework/widgets/TrophyImages.h"

#include <stdexcept>

namespace ZOR {

ZORDailyChallengeTrophyType TrophyImagesMethods::ToDailyChallengeTrophyType(TrophyImages trophyImage) {
  switch (trophyImage) {
    case TrophyImages::None:
    case TrophyImages::SelectedNone:
      return ZORDailyChallengeTrophyType::None;
    case TrophyImages::Bronze:
      return ZORDailyChallengeTrophyType::Bronze;
    case TrophyImages::Silver:
      return ZORDailyChallengeTrophyType::Silver;
    case TrophyImages::Gold:
      return ZORDailyChallengeTrophyType::Gold;
  }
  throw std::out_of_range("trophyImage");
}

TrophyImages TrophyImagesMethods::GetTrophyImageType(ZORDailyChallengeTrophyType trophyType, bool isSelected) {
  switch (trophyType) {
    case ZORDailyChallengeTrophyType::None:
      return isSelected ? TrophyImages::SelectedNone : TrophyImages::None;
    case ZORDailyChallengeTrophyType::Bronze:
      return TrophyImages::Bronze;
    case ZORDailyChallengeTrophyType::Silver:
      return TrophyImages::Silver;
    case ZORDailyChallengeTrophyType::Gold:
      return TrophyImages::Gold;
  }
  throw std::out_of_range("trophyType");
}

}  // namespace ZOR
