#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the player for permission to be tracked across apps: first with a prompt of the game, then with the phone's own
// question. The phones on which this game runs need no permission, so neither is ever shown.
class ZORUserTrackingPopup final : public engine::Object, public virtual ZAVISaveable {
 public:
  static bool ShouldShow() { return false; }
  // Returns false when no prompt is shown. Then the callback isn't called.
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
