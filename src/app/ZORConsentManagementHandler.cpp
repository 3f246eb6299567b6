#include "app/ZORConsentManagementHandler.h"

#include "care/ZORUserDataRightsFlags.h"
#include "engine/render/Screen.h"

namespace ZOR {

namespace {

using engine::Screen;

void AllowRotations(const std::array<bool, 4>& allowed) {
  Screen::autorotateToPortrait(allowed[0]);
  Screen::autorotateToPortraitUpsideDown(allowed[1]);
  Screen::autorotateToLandscapeLeft(allowed[2]);
  Screen::autorotateToLandscapeRight(allowed[3]);
}

}  // namespace

ENGINE_COMPONENT(ZORConsentManagementHandler)

void ZORConsentManagementHandler::Fields(engine::FieldVisitor& fields) {
  ConsentManagementHandler::Fields(fields);
  fields("consentConfigReference", consentConfigReference);
}

engine::Ref<ConsentManagementConfig> ZORConsentManagementHandler::GetConfig() {
  if (!consentConfig) consentConfig = consentConfigReference.LoadFromResources<ConsentManagementConfig>();
  return consentConfig;
}

void ZORConsentManagementHandler::OnNoticeCompleted() {
  ExecuteOnMainThread({this, [this] {
                         if (IsSingleConsentScreen() && !ZORUserDataRightsFlags::HasUserConsented() &&
                             ZORUserDataRightsFlags::currentUserDataRightsDesignation() ==
                                 UserDataRightsDesignation::GDPR) {
                           ZORUserDataRightsFlags::UserConsentApproved();
                         }
                       }});
}

void ZORConsentManagementHandler::LockRotationSettings() {
  if (lockedRotations) return;
  lockedRotations = {Screen::autorotateToPortrait(), Screen::autorotateToPortraitUpsideDown(),
                     Screen::autorotateToLandscapeLeft(), Screen::autorotateToLandscapeRight()};
  AllowRotations({false, false, false, false});
}

void ZORConsentManagementHandler::UnlockRotationSettings() {
  if (lockedRotations) AllowRotations(*std::exchange(lockedRotations, std::nullopt));
}

void ZORConsentManagementHandler::Initialize(engine::Ref<ConsentManagementConfig>, engine::Callback<> onInitialized,
                                             OnConsentGiven onConsentGiven) {
  onInitialized();
  onConsentGiven(ConsentCheckResult::NotShown);
}

}  // namespace ZOR
