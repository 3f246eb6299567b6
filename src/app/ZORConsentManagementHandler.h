#pragma once

#include "app/ConsentManagementHandler.h"
#include "foundation/ZORStringBackedAsset.h"

namespace ZOR {

// The gate of this game. It has no library behind it, so no notice is ever shown.
class ZORConsentManagementHandler final : public ConsentManagementHandler {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Initialize(engine::Ref<ConsentManagementConfig> config, engine::Callback<> onInitialized,
                  OnConsentGiven onConsentGiven) override;
  engine::Ref<ConsentManagementConfig> GetConfig() override;

 private:
  ZORStringBackedAsset consentConfigReference;  // set in the scene
  engine::Ref<ConsentManagementConfig> consentConfig;
};

}  // namespace ZOR
