#pragma once

#include <string_view>

#include "cards/ZORCardValues.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/atlas/ZORCardLoader.h"
#include "harness/Game.h"
#include "quarrow/QuarrowPlayfield.h"

namespace ZOR {

// The real table on any screen, with cards where the test puts them, and nobody who plays.
class TableGame : public Game {
 public:
  // A deal as in "AS 2S -- 5H", row by row; gaps may be left out at the end.
  explicit TableGame(std::string_view deal, const engine::Screen::Device& screen = {});

  engine::Ref<QuarrowPlayfield> playfield() const;
  engine::Ref<ZORCard> Card(std::string_view name) const;  // "10H"
  void Deal(std::string_view deal);
  // By the ids of the looks.
  void Look(int32_t face, int32_t back, int32_t background, int32_t spots = 0);
  void Resize(const engine::Screen::Device& screen);
  void ShadeLockedCards();

  std::shared_ptr<ZORCustomizationOptions> looks;

 private:
  ZORCardArt art() const;

  int32_t _face = 7, _back = 0;
};

}  // namespace ZOR
