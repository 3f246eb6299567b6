#pragma once

#include <cstdint>
#include <span>

#include "engine/core/EnumNames.h"

// Every text that a player sees has a key here. To add one, add a line to assets/texts/EN.txt. Source files that name
// keys include ZORLocKeys.h or GameLocKeys.h, and are compiled anew when a text is added. Headers include neither, or
// nearly everything would be compiled anew.
namespace ZOR::LocKey {

enum class ZOR : int32_t;   // the framework's texts
enum class Game : int32_t;  // those of this game, marked with "Game." in the files

// Which of the two a bare number belongs to.
enum class Type : int32_t { ZOR = 0, Game = 1 };

std::span<const engine::EnumName<ZOR>> NamesOf(ZOR);
std::span<const engine::EnumName<Game>> NamesOf(Game);

}  // namespace ZOR::LocKey
