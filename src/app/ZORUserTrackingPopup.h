#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The permission to track players across apps: a word of the game's own, then the phone's question. Phones of this kind
// don't ask for it, so neither shows here unless a game says so itself.
class ZORUserTrackingPopup final : public engine::Object, public virtual ZAVISaveable {
 public:
  static bool ShouldShow() { return false; }
  // False when nothing shows. Then the callback doesn't run.
  bool AttemptToShow(engine::Callback<> argOnDismissed, bool argShowPrePopup);
  void ShowPrePopup(bool argShowOnOverlayCanvas);
  void ShowPopup();
  static std::string GetPrePopupBody();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void OnAnswered();

  bool hasShownPopup = false;
  engine::Callback<> popupDismissedCallback;
};

}  // namespace ZOR
