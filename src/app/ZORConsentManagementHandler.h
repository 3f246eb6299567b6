#pragma once

#include <array>
#include <optional>

#include "app/ConsentManagementHandler.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

// The consent handler of this game. The game has no consent library, so no notice is ever shown.
class ZORConsentManagementHandler final : public ConsentManagementHandler {
 public:
  // Must be called when the consent library's notice was closed. Any thread may call it.
  void OnNoticeCompleted();
  // Keep the screen from turning while a notice is shown.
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
  std::optional<std::array<bool, 4>> lockedRotations;  // the rotations that were allowed before
};

}  // namespace ZOR
