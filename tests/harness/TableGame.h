#pragma once

#include <string_view>

#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealBaseType.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowPlayfield.h"

namespace ZOR {

// The real game with a deal chosen by the test. Unless the test says otherwise it is a deal of the tutorial, which
// starts without questions, counts in no statistics and shows no results.
class TableGame : public Game {
 public:
  using Type = ZORDealBaseType;

  // The deal lists all 28 cells row by row, as in "AS 2S -- 5H", where "--" is an empty cell.
  explicit TableGame(std::string_view deal, const engine::Screen::Device& screen = {}, Type type = Type::Tutorial,
                     const Preparation& prepare = nullptr, const std::string& scene = "scenes/Main");

  engine::Ref<QuarrowGameLogic> logic() const;
  engine::Ref<QuarrowPlayfield> playfield() const { return logic()->playfield(); }
  const ZORCustomizationOptions& looks() const { return *logic()->playCustomizationOptions; }
  engine::Ref<ZORCard> Card(std::string_view name) const;  // named as in "10H"

  // Deals these cards and waits until they all lie in their cells.
  void Deal(std::string_view cards, Type type = Type::Tutorial);
  // Plays the solution of the current deal, until the celebration begins.
  void WinDealInPlay();
  // Changes the look of cards and table. Each number is the id of a look.
  void Look(int32_t face, int32_t back, int32_t background, int32_t spots = 0);
  void Resize(const engine::Screen::Device& screen);
};

// The real game with a normal deal, one tap before its win. The player has already won today and allows reminders, so
// the results come directly after the celebration.
//
//   AlmostWonGame game;
//   game.WinToResults();
//   game.Tap("Next");
class AlmostWonGame : public TableGame {
 public:
  static constexpr const char* DEAL =
      "AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D";

  explicit AlmostWonGame(Type type = Type::Random, const engine::Screen::Device& screen = {},
                         const Preparation& prepare = nullptr, const std::string& scene = "scenes/Main");

  // Sets the experience the player had before. By default it is so high that the win brings no new level, whose screen
  // would come before the results.
  void BeginAt(uint32_t experience);
  // Chooses the animation that celebrates the win. The default is "Triangle".
  void Celebrate(std::string_view animation);
  // Makes the last move and waits until the celebration begins.
  void Win();
  // Wins, skips the celebration with a tap and waits until the results are open.
  void WinToResults();
};

}  // namespace ZOR
