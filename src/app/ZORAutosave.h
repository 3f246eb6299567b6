#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// Saves the game after touches: when the player has paused for a second, but at the latest two seconds after the first
// unsaved touch.
class ZORAutosave final : public ZORFeature<ZORAutosave> {
 public:
  void DoUpdate(ZORTimeVals) override;

  // True during an autosave. If a won game's last card is still moving, an autosave lets the card finish. Any other
  // save completes the win at once.
  static bool IsSaving();
  // True while an autosave may write on another thread, so that no frame waits for the disk. Only a win is written at
  // once.
  static bool IsInBackground();

 private:
  enum class Mode { None, AtOnce, InBackground };
  void Save(Mode newMode);

  float secondsSinceFirstTouch = 0.0f;
  float secondsSinceLastTouch = 0.0f;
  bool hasNews = false;
  bool hasSavedWin = false;
  Mode mode = Mode::None;
};

}  // namespace ZOR
