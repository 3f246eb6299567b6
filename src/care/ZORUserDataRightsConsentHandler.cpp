#include "care/ZORUserDataRightsConsentHandler.h"

#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

using Handler = ZORUserDataRightsConsentHandler;
using Flags = ZORUserDataRightsFlags;

ENGINE_COMPONENT(ZORUserDataRightsConsentHandler)

void Handler::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("consentPopupPrefab", consentPopupPrefab);
  fields("consentPopupBackground", consentPopupBackground);
}

const Handler::AllTexts& Handler::GetTexts() const {
  using Key = LocKey::ZOR;
  static const AllTexts kTexts{
      .gdprConsent = {.body = Key::CONSENT_GDPR_BODY, .button1 = Key::CONSENT_ACCEPT, .button2 = Key::CONSENT_DECLINE},
      .gdprRevoked = {.body = Key::CONSENT_GDPR_REVOKE_BODY, .button1 = Key::CONSENT_BACK},
      .ccpaConsent = {.body = Key::CONSENT_US_BODY_SHORT, .button1 = Key::OK},
      .ccpaOptOut = {.body = Key::CONSENT_OPT_OUT_BODY_OK, .button1 = Key::OK, .button2 = Key::CONSENT_BACK},
      .restOfWorld = {.body = Key::CONSENT_BODY_US_ROW_2025_Q4, .button1 = Key::OK}};
  return kTexts;
}

UserDataRightsDesignation Handler::GetFlow() const {
  return Flags::currentUserDataRightsDesignation();
}

bool Handler::ShouldShowUserDataRightsConsent() const {
  return Flags::currentUserDataRightsDesignation() != UserDataRightsDesignation::NONE && !Flags::HasUserConsented();
}

void Handler::Init(engine::Callback<> argOnAccepted) {
  consentApproveAction = std::move(argOnAccepted);
  if (consentPopupBackground) consentPopupBackground->SetActive(true);
  ShowConsentPopup();
}

// Each popup has buttons of its own, so that a double tap never answers the next question.
void Handler::Show(const Texts& texts, engine::Callback<> onButton1, engine::Callback<> onButton2) {
  if (popup) popup->object()->Destroy();
  popup = engine::Instantiate(consentPopupPrefab, transform());
  popup->Init(texts, std::move(onButton1), std::move(onButton2), {this, &Handler::CCPA_ShowOptOutPopup});
  popup->object()->SetActive(true);
}

void Handler::ShowConsentPopup() {
  switch (GetFlow()) {
    case UserDataRightsDesignation::GDPR:
      return Show(GetTexts().gdprConsent, {this, &Handler::ConsentApproved}, {this, &Handler::GDPR_ConsentRevoked});
    case UserDataRightsDesignation::CCPA:
      return Show(GetTexts().ccpaConsent, {this, &Handler::CCPA_ConsentAndOptIn});
    case UserDataRightsDesignation::ROW:
      return Show(GetTexts().restOfWorld, {this, &Handler::ConsentApproved});
    case UserDataRightsDesignation::NONE:
      return;
  }
}

void Handler::ConsentApproved() {
  Flags::UserConsentApproved();
  engine::Guard("What follows the consent", consentApproveAction);
  popup->object()->Destroy();
  if (consentPopupBackground) consentPopupBackground->SetActive(false);
}

void Handler::GDPR_ConsentRevoked() {
  Flags::UserConsentRevoked();
  *_didShowInitialRevokePopup = true;
  Show(GetTexts().gdprRevoked, {this, &Handler::ShowConsentPopup});
}

void Handler::CCPA_ShowOptOutPopup() {
  Show(GetTexts().ccpaOptOut, {this, &Handler::CCPA_ConsentAndOptOut}, {this, &Handler::ShowConsentPopup});
}

void Handler::CCPA_ConsentAndOptIn() {
  Flags::CCPA_UserOptIn();
  ConsentApproved();
}

void Handler::CCPA_ConsentAndOptOut() {
  Flags::CCPA_UserOptOut();
  ZORAdManager::DeleteUserEmail();
  ConsentApproved();
}

}  // namespace ZOR
