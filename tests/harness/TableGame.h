#pragma once

#include <string_view>

#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowPlayfield.h"

namespace ZOR {

// The real game on any screen, with a deal that the test chose.
class TableGame : public Game {
 public:
  // All 28 cells row by row, as in "AS 2S -- 5H".
  explicit TableGame(std::string_view deal, const engine::Screen::Device& screen = {});

  engine::Ref<QuarrowGameLogic> logic() const;
  engine::Ref<QuarrowPlayfield> playfield() const { return logic()->playfield(); }
  const ZORCustomizationOptions& looks() const { return *logic()->playCustomizationOptions; }
  engine::Ref<ZORCard> Card(std::string_view name) const;  // "10H"

  // Until all cards lie in their cells.
  void Deal(std::string_view deal);
  // By the ids of the looks.
  void Look(int32_t face, int32_t back, int32_t background, int32_t spots = 0);
  void Resize(const engine::Screen::Device& screen);
};

}  // namespace ZOR
