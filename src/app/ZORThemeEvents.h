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

// Offers the look of each season once. A day after the player has put it off, a message says where looks can be
// changed. A box to tick in the offer stops all later offers.
class ZORThemeEvents final : public engine::Object,
                             public virtual ZAVISaveable,
                             public virtual ZAVICloudSaveable,
                             public virtual ZAVICloudSaveableAccountResettable {
 public:
  // Set it before anything is loaded. A title that is missing or stands twice is a mistake: then there are no seasons.
  void themeEventSpecs(engine::Ref<ZORThemeEventSpecifications> specs);
  // The player's choice.
  bool inGameNotificationsEnabled() const { return _inGameNotificationsEnabled; }

  // At a start of the game. Answers whether something shows.
  bool AttemptToShowThemeEventMessageBox();
  void ShowThemeEventMessageboxForEventPeriod(const ZOREventPeriod& period, engine::Callback<> onClosed = nullptr);

  // A shorter season inside a longer one takes its place. Missing when there is none.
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
  std::vector<ZOREventPeriod> eventPeriods;  // one for each theme event, or none at all
  engine::DateTime reminderScheduledTime;    // the default: no reminder is planned
  bool _inGameNotificationsEnabled = true;
  engine::Ref<ZORMessageBoxController> messageBox;
};

}  // namespace ZOR
