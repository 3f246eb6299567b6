#include "app/ZORConsentManagementHandler.h"

#include "care/ZORUserDataRightsFlags.h"
#include "engine/render/Screen.h"
#include "engine/scene/Routine.h"

namespace ZOR {

namespace {

using engine::Screen;

constexpr double SECONDS_AFTER_NOTICE = 0.5;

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
                         StartRoutine(GoOnAfterNotice());
                       }});
}

// Waits until the notice has left the screen.
engine::Routine ZORConsentManagementHandler::GoOnAfterNotice() {
  co_await engine::Seconds(SECONDS_AFTER_NOTICE);
  onConsentGiven(ConsentCheckResult::Shown);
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
                                             OnConsentGiven argOnConsentGiven) {
  onConsentGiven = std::move(argOnConsentGiven);
  onInitialized();
  onConsentGiven(ConsentCheckResult::NotShown);
}

}  // namespace ZOR
