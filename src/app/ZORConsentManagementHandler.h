#pragma once

#include <array>
#include <optional>

#include "app/ConsentManagementHandler.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

// The gate of this game. It has no library behind it, so no notice is ever shown.
class ZORConsentManagementHandler final : public ConsentManagementHandler {
 public:
  // For a library: its notice is done. From any thread.
  void OnNoticeCompleted();
  // A notice can't be turned while it is up.
  void LockRotationSettings();
  void UnlockRotationSettings();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Initialize(engine::Ref<ConsentManagementConfig> config, engine::Callback<> onInitialized,
                  OnConsentGiven argOnConsentGiven) override;
  engine::Ref<ConsentManagementConfig> GetConfig() override;

 private:
  engine::Routine GoOnAfterNotice();

  OnConsentGiven onConsentGiven;
  ZORStringBackedAsset consentConfigReference;  // set in the scene
  engine::Ref<ConsentManagementConfig> consentConfig;
  std::optional<std::array<bool, 4>> lockedRotations;  // what was allowed before
};

}  // namespace ZOR
