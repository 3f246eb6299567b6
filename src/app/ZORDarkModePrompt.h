#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

struct ZORPrompt;

// Tells those who play at night, once, that there is a dark mode.
class ZORDarkModePrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  // The rows of the settings that have or lead to its switch. A badge marks them for players who follow the prompt.
  static constexpr const char* SETTINGS_IDS[] = {"DarkMode", "SETTINGS_CUSTOMIZE_BACKGROUND"};

  bool hasShownDarkModePrompt() const { return _hasShownDarkModePrompt; }
  // Players who have already found dark mode are never told.
  bool AttemptToShowDarkModeMessageBox(bool argIsDarkModeAvailable, bool argIsExistingUser);
  void ShowDarkModeMessageBox(engine::Callback<> onDismissed = nullptr);

  // From 20:00 to 05:59.
  static bool IsNight();
  // Its second button leads to the settings.
  static void ShowWayToSwitch(const ZORPrompt& prompt, const engine::Callback<>& onDismissed);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool _hasShownDarkModePrompt = false;
};

}  // namespace ZOR
