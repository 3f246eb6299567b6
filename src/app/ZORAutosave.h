#pragma once

#include "foundation/ZORFeature.h"

namespace ZOR {

// Keeps what the player does, whatever becomes of the game: a quiet second after the last touch, and at the latest two
// seconds after the first one, all of it is saved.
class ZORAutosave final : public ZORFeature<ZORAutosave> {
 public:
  void DoUpdate(ZORTimeVals) override;

  // A save completes a win whose last card still flies. This one doesn't: the card may land, and a game that is killed
  // before is won when it is opened again.
  static bool IsSaving();
  // No frame waits for the disk, except for the one in which a win was made.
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
