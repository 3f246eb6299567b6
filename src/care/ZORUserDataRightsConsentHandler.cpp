#include "care/ZORUserDataRightsConsentHandler.h"

#include "engine/core/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

using Flags = ZORUserDataRightsFlags;

ENGINE_COMPONENT(ZORUserDataRightsConsentHandler)

void ZORUserDataRightsConsentHandler::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("consentPopupPrefab", consentPopupPrefab);
  fields("consentPopupBackground", consentPopupBackground);
}

const ZORUserDataRightsConsentHandler::AllTexts& ZORUserDataRightsConsentHandler::GetTexts() const {
  using Key = LocKey::ZOR;
  static const AllTexts kTexts{
      .gdprConsent = {.body = Key::CONSENT_GDPR_BODY, .button1 = Key::CONSENT_ACCEPT, .button2 = Key::CONSENT_DECLINE},
      .gdprRevoked = {.body = Key::CONSENT_GDPR_REVOKE_BODY, .button1 = Key::CONSENT_BACK},
      .ccpaConsent = {.body = Key::CONSENT_US_BODY_SHORT, .button1 = Key::OK},
      .ccpaOptOut = {.body = Key::CONSENT_OPT_OUT_BODY_OK, .button1 = Key::OK, .button2 = Key::CONSENT_BACK},
      .restOfWorld = {.body = Key::CONSENT_BODY_US_ROW_2025_Q4, .button1 = Key::OK}};
  return kTexts;
}

UserDataRightsDesignation ZORUserDataRightsConsentHandler::GetFlow() const {
  return Flags::currentUserDataRightsDesignation();
}

bool ZORUserDataRightsConsentHandler::ShouldShowUserDataRightsConsent() const {
  return Flags::currentUserDataRightsDesignation() != UserDataRightsDesignation::NONE && !Flags::HasUserConsented();
}

void ZORUserDataRightsConsentHandler::Init(engine::Callback<> argOnAccepted) {
  consentApproveAction = std::move(argOnAccepted);
  if (consentPopupBackground) consentPopupBackground->SetActive(true);
  ShowConsentPopup();
}

// Creates a new popup for each question, so that a double tap can't answer the next question.
void ZORUserDataRightsConsentHandler::Show(const Texts& texts, engine::Callback<> onButton1,
                                           engine::Callback<> onButton2) {
  if (popup) popup->object()->Destroy();
  popup = engine::Instantiate(consentPopupPrefab, transform());
  popup->Init(texts, std::move(onButton1), std::move(onButton2),
              {this, &ZORUserDataRightsConsentHandler::CCPA_ShowOptOutPopup});
  popup->object()->SetActive(true);
}

void ZORUserDataRightsConsentHandler::ShowConsentPopup() {
  switch (GetFlow()) {
    case UserDataRightsDesignation::GDPR:
      return Show(GetTexts().gdprConsent, {this, &ZORUserDataRightsConsentHandler::ConsentApproved},
                  {this, &ZORUserDataRightsConsentHandler::GDPR_ConsentRevoked});
    case UserDataRightsDesignation::CCPA:
      return Show(GetTexts().ccpaConsent, {this, &ZORUserDataRightsConsentHandler::CCPA_ConsentAndOptIn});
    case UserDataRightsDesignation::ROW:
      return Show(GetTexts().restOfWorld, {this, &ZORUserDataRightsConsentHandler::ConsentApproved});
    case UserDataRightsDesignation::NONE:
      return;
  }
}

void ZORUserDataRightsConsentHandler::ConsentApproved() {
  Flags::UserConsentApproved();
  engine::Guard("What follows the consent", consentApproveAction);
  popup->object()->Destroy();
  if (consentPopupBackground) consentPopupBackground->SetActive(false);
}

void ZORUserDataRightsConsentHandler::GDPR_ConsentRevoked() {
  Flags::UserConsentRevoked();
  *_didShowInitialRevokePopup = true;
  Show(GetTexts().gdprRevoked, {this, &ZORUserDataRightsConsentHandler::ShowConsentPopup});
}

void ZORUserDataRightsConsentHandler::CCPA_ShowOptOutPopup() {
  Show(GetTexts().ccpaOptOut, {this, &ZORUserDataRightsConsentHandler::CCPA_ConsentAndOptOut},
       {this, &ZORUserDataRightsConsentHandler::ShowConsentPopup});
}

void ZORUserDataRightsConsentHandler::CCPA_ConsentAndOptIn() {
  Flags::CCPA_UserOptIn();
  ConsentApproved();
}

void ZORUserDataRightsConsentHandler::CCPA_ConsentAndOptOut() {
  Flags::CCPA_UserOptOut();
  ZORAdManager::DeleteUserEmail();
  ConsentApproved();
}

}  // namespace ZOR
