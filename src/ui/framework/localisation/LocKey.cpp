#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR::LocKey {

// Saved games and files contain the numbers of keys, so the numbers must never change. A number is the first four bytes
// of the MD5 of the key's name; for keys of the game, "Game" stands before the name.
static_assert(static_cast<int32_t>(ZOR::TIME_VALUE_MINUTES) == 570883567);

#define LOC_KEY(name, hash) {#name, Enum::name},

std::span<const engine::EnumName<ZOR>> NamesOf(ZOR) {
  using Enum = ZOR;
  static constexpr engine::EnumName<Enum> kNames[] = {
      {"INVALID_KEY", Enum::INVALID_KEY},
#include "ZORLocKeys.inc"
  };
  return kNames;
}

std::span<const engine::EnumName<Game>> NamesOf(Game) {
  using Enum = Game;
  static constexpr engine::EnumName<Enum> kNames[] = {
      {"INVALID_KEY", Enum::INVALID_KEY},
#include "GameLocKeys.inc"
  };
  return kNames;
}

}  // namespace ZOR::LocKey
