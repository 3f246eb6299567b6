#include "app/ZORConsentManagementHandler.h"

namespace ZOR {

ENGINE_COMPONENT(ZORConsentManagementHandler)

void ZORConsentManagementHandler::Fields(engine::FieldVisitor& fields) {
  ConsentManagementHandler::Fields(fields);
  fields("consentConfigReference", consentConfigReference);
}

engine::Ref<ConsentManagementConfig> ZORConsentManagementHandler::GetConfig() {
  if (!consentConfig) consentConfig = consentConfigReference.LoadFromResources<ConsentManagementConfig>();
  return consentConfig;
}

void ZORConsentManagementHandler::Initialize(engine::Ref<ConsentManagementConfig>, engine::Callback<> onInitialized,
                                             OnConsentGiven onConsentGiven) {
  onInitialized();
  onConsentGiven(ConsentCheckResult::NotShown);
}

}  // namespace ZOR
