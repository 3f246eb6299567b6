#include <gtest/gtest.h>
#include "cards/ZORCustomizationOptions.h"
#include "harness/TableGame.h"
namespace ZOR {
TEST(Tmp, Tables) {
  TableGame game("AS 2S 3S 4S -- 6H 5D AH 2H 5S 3H -- 4D 6S AC 2C 3C 4C 5C 6C -- AD 2D 3D 5H 4H -- 6D", {.width = 720, .height = 1280});
  const int faces[] = {7, 8, 10, 11, 9, 12};
  int i = 0;
  for (const auto& table : game.looks().GetCustomizationBackgrounds()) {
    if (!table->IsActive()) continue;
    const int face = faces[i++ % 6];
    game.Look(face, 0, table->UniqueId());
    game.Run(0.2);
    game.SavePicture("t " + std::to_string(100 + i) + " " + table->name);
    game.Look(i % 2 ? 9 : 12, 0, table->UniqueId());
    game.Run(0.2);
    game.SavePicture("u " + std::to_string(100 + i) + " " + table->name);
  }
}
}
