#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// What the player is choosing in the preview.
enum class ZORCustomizePreviewType : int32_t {
  Background = 0,
  CardBack = 1,
  CardFace = 2,
  HolidayTheme = 3,
  CommunityEvent = 5,
  DarkModeTheme = 6,
  SponsoredAd = 7,
  None = 8,
};
constexpr auto NamesOf(ZORCustomizePreviewType) {
  using E = ZORCustomizePreviewType;
  return engine::Names<E>({{"Background", E::Background},
                           {"CardBack", E::CardBack},
                           {"CardFace", E::CardFace},
                           {"HolidayTheme", E::HolidayTheme},
                           {"CommunityEvent", E::CommunityEvent},
                           {"DarkModeTheme", E::DarkModeTheme},
                           {"SponsoredAd", E::SponsoredAd},
                           {"None", E::None}});
}

}  // namespace ZOR
