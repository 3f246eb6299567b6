#include <cstdlib>
#include "cards/ZORDeck.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "winning/ZORWinningAnimations.h"
#include "winning/ZORWinningSequenceQueue.h"
#include "winning/kinds/ZORWinningAnimationModel3D.h"
#include "winning/kinds/ZORWinningAnimationSVG.h"

namespace ZOR {
std::string Env(const char* name, const char* otherwise) {
  const char* v = std::getenv(name);
  return v ? v : otherwise;
}
// WINS=A,B SIZE=1080x1920 TIMES=0.3,1 SEED=1 FULL=1
TEST(Look, AtWins) {
  if (Env("LOOK", "").empty()) GTEST_SKIP();
  const auto size = engine::Split(Env("SIZE", "720x1280"), "x");
  engine::Screen::Device device{.width = std::stoi(size[0]), .height = std::stoi(size[1])};
  if (size.size() > 2) device.dpi = std::stof(size[2]);
  AlmostWonGame game(ZORDealBaseType::Random, device);
  const bool full = Env("FULL", "") != "";
  const double fps = std::stod(Env("FPS", "60"));
  const auto logic = game.logic();
  std::vector<engine::Ref<ZORWinningAnimationObject>> all;
  const std::string wins = Env("WINS", "");
  if (wins.empty()) {
    for (const auto& each : logic->winningAnimations->weightedWinningAnimations()) all.push_back(each);
  } else {
    for (const auto& name : engine::Split(wins, ","))
      all.push_back(dynamic_cast<ZORWinningAnimationObject*>(
          engine::Assets::Load<ZORWinningAnimationObject>("winning/" + name).get()));
  }
  if (const auto looks = engine::Split(Env("LOOKS", ""), ","); looks.size() == 3)
    game.Look(std::stoi(looks[0]), std::stoi(looks[1]), std::stoi(looks[2]));
  bool first = true;
  for (const auto& definition : all) {
    const std::string name = definition->animationName();
    if (!first) {
      QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
      game.Deal("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D",
                ZORDealBaseType::Random);
      game.BeginAt(10'500);
    }
    first = false;
    engine::Random::General().Seed(std::stoi(Env("SEED", "1")));
    SetField(*QuarrowUIManager::gameInstance(), "useQuickVictoryAnimation", full ? "false" : "true");
    logic->winningAnimations->ClearCachedAnimation();
    for (const auto& each : logic->winningAnimations->weightedWinningAnimations())
      each->weight(each == definition ? 1 : 0);
    logic->CacheWinningAnimation();
    const auto cached = logic->winningAnimations->cachedAnimation();
    if (const auto svg = std::dynamic_pointer_cast<ZORWinningAnimationSVG>(cached)) {
      if (!Env("PERF", "").empty())
        svg->performanceType = static_cast<ZORWinningAnimationSVGPerformanceType>(std::stoi(Env("PERF", "0")));
      if (!Env("BEGIN", "").empty())
        svg->beginType = static_cast<ZORWinningAnimationSVGBeginType>(std::stoi(Env("BEGIN", "0")));
      if (!Env("END", "").empty())
        svg->endType = static_cast<ZORWinningAnimationSVGEndType>(std::stoi(Env("END", "0")));
    }
    if (const auto model = std::dynamic_pointer_cast<ZORWinningAnimationModel3D>(cached)) {
      if (!Env("PERF", "").empty())
        model->performanceType = static_cast<ZORWinningAnimationModel3DPerformanceType>(std::stoi(Env("PERF", "0")));
      if (!Env("BEGIN", "").empty())
        model->beginType = static_cast<ZORWinningAnimationModel3DBeginType>(std::stoi(Env("BEGIN", "0")));
      if (!Env("END", "").empty())
        model->endType = static_cast<ZORWinningAnimationModel3DEndType>(std::stoi(Env("END", "0")));
    }
    std::printf("%s %s\n", name.c_str(), ZORWinningAnimations::lastAnimationPlayedDescription().c_str());
    game.Win();
    const bool starts = game.RunUntil(
        [&] {
          return dynamic_cast<ZORWinningAnimationBase*>(logic->winningSequencesQueue->currWinningSequence().get());
        },
        8.0);
    if (!starts) {
      std::printf("  never starts\n");
      continue;
    }
    double time = 0;
    int i = 0;
    for (const auto& t : engine::Split(Env("TIMES", "0.3,0.8,1.4,2,2.6,3.2,3.8,4.3"), ",")) {
      const double until = std::stod(t);
      while (time < until - 0.001) {
        game.Step(1 / fps);
        time += 1 / fps;
      }
      game.SavePicture(engine::Format("{2}/{0}_{1}", name, i++, Env("OUT", "look")));
    }
    double start = time;
    while (dynamic_cast<ZORWinningAnimationBase*>(logic->winningSequencesQueue->currWinningSequence().get()) &&
           time < start + 12) {
      game.Step(1 / fps);
      time += 1 / fps;
    }
    std::printf("  lasted %.2f\n", time);
    game.Run(0.3);
  }
}
}  // namespace ZOR
