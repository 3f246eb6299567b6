#pragma once

#include <functional>
#include <string>
#include <vector>

#include "harness/Game.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

// Shows screens over an empty table. "DE" stands for all languages with an alphabet: each text is the longest of their
// translations. "JA" stands for Chinese, Japanese and Korean in the same way.
class ScreenGame : public Game {
 public:
  explicit ScreenGame(const engine::Screen::Device& screen = {}, const std::string& language = "EN",
                      const Preparation& prepare = nullptr);
  ~ScreenGame();

  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  // Runs a few long frames, so that all animations end.
  void Settle();
  // Expects that the open screens have no flaws, and saves a picture of them.
  void Check(const std::string& what);
  // Describes all flaws of the open screens: texts that are cut off, leave their place or the safe area, overlap each
  // other or touch an icon, and English numbers in German texts.
  static std::string Flaws();

 private:
  std::string _language;
};

// A small phone, a tall phone with a notch and a tablet, each in portrait and in landscape, and a square window.
extern const std::vector<engine::Screen::Device> kScreenShapes;
// Calls the function for each of kScreenShapes, in English and with the longest texts of all languages.
void OnEveryScreen(const std::function<void(const engine::Screen::Device& shape, const std::string& language)>& look);

}  // namespace ZOR
