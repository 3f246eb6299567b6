#pragma once

#include <cstdint>
#include <span>

#include "engine/core/EnumNames.h"

// Every text that a player sees has a key here. To add a text, add a line to assets/texts/EN.txt. Source files that
// name keys include ZORLocKeys.h or GameLocKeys.h, which change with every new text. Headers must include neither, or a
// new text would recompile nearly everything.
namespace ZOR::LocKey {

enum class ZOR : int32_t;   // the framework's texts
enum class Game : int32_t;  // the texts of this game, with the prefix "Game." in files

// Says which enumeration a key belongs to when the key is passed as a plain number.
enum class Type : int32_t { ZOR = 0, Game = 1 };

std::span<const engine::EnumName<ZOR>> NamesOf(ZOR);
std::span<const engine::EnumName<Game>> NamesOf(Game);

}  // namespace ZOR::LocKey
