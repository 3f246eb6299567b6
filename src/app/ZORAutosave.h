#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// Keeps what the player does, whatever becomes of the game: a quiet second after the last touch, and at the latest two
// seconds after the first one, all of it is saved.
class ZORAutosave final : public ZORFeature<ZORAutosave> {
 public:
  void DoUpdate(ZORTimeVals) override;

  // True during an autosave. Other saves complete a win whose last card still flies. An autosave lets the card land; a
  // game that is killed before then opens as won.
  static bool IsSaving();
  // True while an autosave writes in the background: no frame waits for the disk. Only a win is written at once.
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
