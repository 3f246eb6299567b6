#pragma once

#include <cstdint>
#include <span>

#include "engine/core/EnumNames.h"

// Every text that a player sees has a key here. To add one, add a line to assets/texts/EN.txt: the build makes the
// lists that are included below.
namespace ZOR::LocKey {

#define LOC_KEY(name, hash) name = hash,

// The framework's texts.
enum class ZOR : int32_t {
  INVALID_KEY = 0,
#include "ZORLocKeys.inc"
};

// The texts of this game, marked with "Game." in the files.
enum class Game : int32_t {
  INVALID_KEY = 0,
#include "GameLocKeys.inc"
};

#undef LOC_KEY

// Which of the two a bare number belongs to.
enum class Type : int32_t { ZOR = 0, Game = 1 };

std::span<const engine::EnumName<ZOR>> NamesOf(ZOR);
std::span<const engine::EnumName<Game>> NamesOf(Game);

}  // namespace ZOR::LocKey
