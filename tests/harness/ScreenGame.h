#pragma once

#include <functional>
#include <string>
#include <vector>

#include "harness/Game.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// The real UI manager and its canvases over an empty table, with what they need to move, for tests of screens on any
// device and in any language. In place of German are the longest texts that any alphabet has, in place of Japanese
// those of Chinese, Japanese and Korean: a screen that holds them fits all languages.
class ScreenGame : public Game {
 public:
  explicit ScreenGame(const engine::Screen::Device& screen = {}, const std::string& language = "EN",
                      const Preparation& prepare = nullptr);
  ~ScreenGame();

  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Until everything that moved has arrived, in a few long frames.
  void Settle();
  // Expects no flaws, and makes a picture for who wants to look.
  void Check(const std::string& what);
  // What a player would call sloppy on the screens that show now: texts that are cut, leave their place or the safe
  // part of the screen, lie over each other or touch an icon, and English numbers in German. Empty when all is well.
  static std::string Flaws();

 private:
  std::string _language;
};

// Small phone, tall phone with a notch, tablet; upright, then lying; last a square window. Every screen has to be fit
// for them.
extern const std::vector<engine::Screen::Device> kScreenShapes;
// The same look at each of them, in English and with the longest texts.
void OnEveryScreen(const std::function<void(const engine::Screen::Device& shape, const std::string& language)>& look);

}  // namespace ZOR
