#pragma once

#include <string_view>

#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealBaseType.h"
#include "harness/Game.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowPlayfield.h"

namespace ZOR {

// The real game on any screen, with a deal that the test chose. It is a deal of the tutorial unless the test says
// otherwise: those begin without further questions, count in no statistics and lead to no results. AlmostWonGame has a
// normal one.
class TableGame : public Game {
 public:
  using Type = ZORDealBaseType;

  // All 28 cells row by row, as in "AS 2S -- 5H".
  explicit TableGame(std::string_view deal, const engine::Screen::Device& screen = {}, Type type = Type::Tutorial,
                     const Preparation& prepare = nullptr, const std::string& scene = "scenes/Main");

  engine::Ref<QuarrowGameLogic> logic() const;
  engine::Ref<QuarrowPlayfield> playfield() const { return logic()->playfield(); }
  const ZORCustomizationOptions& looks() const { return *logic()->playCustomizationOptions; }
  engine::Ref<ZORCard> Card(std::string_view name) const;  // "10H"

  // Until all cards lie in their cells.
  void Deal(std::string_view cards, Type type = Type::Tutorial);
  // Whoever has dealt it. Until the celebration begins.
  void WinDealInPlay();
  // By the ids of the looks.
  void Look(int32_t face, int32_t back, int32_t background, int32_t spots = 0);
  void Resize(const engine::Screen::Device& screen);
};

// A normal deal, one tap before its win. What follows a win follows here: celebration, statistics, results, prompts.
// The player has won before today and allows reminders, so neither the streak nor a question holds up the results.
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

  // What the player has earned before. At first it is so much that the win brings no new level, which would hold up the
  // results.
  void BeginAt(uint32_t experience);
  // How the cards do so: round a triangle, unless the test says otherwise.
  void Celebrate(std::string_view animation);
  // Until the celebration begins.
  void Win();
  // Past the celebration, as a player who taps, until the results have arrived.
  void WinToResults();
};

}  // namespace ZOR
