#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZOREventPeriod.h"

namespace ZOR {

class ZORMessageBoxController;
class ZORThemeEventSpecifications;
struct ZORThemeEventSpecification;

// Offers each season's background and card back once, unless the player has switched off such offers. A day after the
// player has declined, a message tells where backgrounds and cards can be changed.
class ZORThemeEvents final : public engine::Object,
                             public virtual ZAVISaveable,
                             public virtual ZAVICloudSaveable,
                             public virtual ZAVICloudSaveableAccountResettable {
 public:
  // Call this before the saved game is loaded. Each season needs a title of its own. Otherwise an error is logged, and
  // the game has no seasons at all.
  void themeEventSpecs(engine::Ref<ZORThemeEventSpecifications> specs);
  // Whether each new season's background and card back are offered to the player.
  bool inGameNotificationsEnabled() const { return _inGameNotificationsEnabled; }

  // Called at each start of the game. Returns whether a message is shown.
  bool AttemptToShowThemeEventMessageBox();
  void ShowThemeEventMessageboxForEventPeriod(const ZOREventPeriod& period, engine::Callback<> onClosed = nullptr);

  // The season of a date, or null. When a short season lies inside a longer one, the short one counts.
  const ZOREventPeriod* GetThemeEventForDate(engine::DateTime date) const;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  void ResetPlayerAccountData() override;

 private:
  using ThemeEvent = ZORThemeEventSpecification;

  const ThemeEvent* ThemeEventOf(const ZOREventPeriod& period) const;
  static bool IsThemeCurrentlySet(const ThemeEvent& theme);
  void OnLater(const std::string& season, const engine::Callback<>& onClosed);
  void MessageboxPreviewThemeFromSpec(const ThemeEvent& theme);

  bool ShouldShowCustomizationReminder() const;
  void ShowCustomizationReminderMessagebox();

  engine::Ref<ZORThemeEventSpecifications> _themeEventSpecs;
  std::vector<ZOREventPeriod> eventPeriods;  // one for each season; empty when their titles are invalid
  engine::DateTime reminderScheduledTime;    // empty when no reminder is planned
  bool _inGameNotificationsEnabled = true;
  engine::Ref<ZORMessageBoxController> messageBox;
};

}  // namespace ZOR
