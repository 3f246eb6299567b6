#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

struct ZORPrompt;

// Tells players who play at night, once, that there is a dark mode.
class ZORDarkModePrompt final : public engine::Object, public virtual ZAVISaveable {
 public:
  // The rows of the settings menu that lead to the switch for dark mode. They get a badge when the player opens the
  // settings from the prompt.
  static constexpr const char* SETTINGS_IDS[] = {"DarkMode", "SETTINGS_CUSTOMIZE_BACKGROUND"};

  bool hasShownDarkModePrompt() const { return _hasShownDarkModePrompt; }
  // Players who have already used dark mode never see the prompt.
  bool AttemptToShowDarkModeMessageBox(bool argIsDarkModeAvailable, bool argIsExistingUser);
  void ShowDarkModeMessageBox(engine::Callback<> onDismissed = nullptr);

  // From 20:00 to 05:59.
  static bool IsNight();
  // Shows a prompt whose second button leads to the settings.
  static void ShowWayToSwitch(const ZORPrompt& prompt, const engine::Callback<>& onDismissed);

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool _hasShownDarkModePrompt = false;
};

}  // namespace ZOR
