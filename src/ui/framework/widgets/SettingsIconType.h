#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The icons that rows of the settings have.
enum class SettingsIconType : int32_t {
  CardFace = 1,
  Background = 2,
  CardBack = 3,
  GameCenter = 4,
  PuzzleGallery = 5,
  WinningAnimationCollection = 6,
  DarkMode = 7,
  BadgeCollection = 8,
  CloudSave = 9
};

constexpr auto NamesOf(SettingsIconType) {
  using E = SettingsIconType;
  return engine::Names<E>({{"CardFace", E::CardFace},
                           {"Background", E::Background},
                           {"CardBack", E::CardBack},
                           {"GameCenter", E::GameCenter},
                           {"PuzzleGallery", E::PuzzleGallery},
                           {"WinningAnimationCollection", E::WinningAnimationCollection},
                           {"DarkMode", E::DarkMode},
                           {"BadgeCollection", E::BadgeCollection},
                           {"CloudSave", E::CloudSave}});
}

}  // namespace ZOR
