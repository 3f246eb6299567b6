#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the store how the player came to install the game, such as by the link of an ad. The store is asked once for
// each installation.
// This game doesn't use the class.
class ZORAndroidInstallReferrer final : public engine::Object, public virtual ZAVISaveable {
 public:
  using InstallReferrerDataReceivedCB = engine::Callback<const std::string&>;

  void DoFirstUpdate();
  // Passes the referrer to the callback when the store has answered. The referrer is passed on only once, so later
  // calls do nothing.
  void WaitForInstallReferrerData(InstallReferrerDataReceivedCB argCallback);

  bool HasReceivedReferrerData() const { return _installReferrerString.has_value(); }
  // In lower case. Empty when the store knows no referrer, and std::nullopt until the store has answered.
  const std::optional<std::string>& installReferrerString() const { return _installReferrerString; }

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  void StartRequest();
  void OnInstallReferrerRequestCompleted(std::optional<std::string> referrer, bool canRetry);

  std::optional<std::string> _installReferrerString;
  bool installReferrerConsumed = false;
  engine::CallbackList<const std::string&> onRequestCompleted;
  engine::DateTime requestStartTime;  // of the first attempt
  int32_t requestAttempts = 0;
};

}  // namespace ZOR
