#include "care/ZORUserDataRightsConsentHandler_Legacy.h"

#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsConsentHandler_Legacy)

const ZORUserDataRightsConsentHandler_Legacy::AllTexts& ZORUserDataRightsConsentHandler_Legacy::GetTexts() const {
  using Key = LocKey::ZOR;
  static const AllTexts kTexts{.gdprConsent = {.title = Key::GDPR_CONSENT_TITLE,
                                               .body = Key::GDPR_CONSENT_BODY,
                                               .button1 = Key::CONSENT_ACCEPT,
                                               .button2 = Key::CONSENT_DECLINE},
                               .gdprRevoked = {.title = Key::GDPR_CONSENT_TITLE,
                                               .body = Key::GDPR_CONSENT_REVOKED_BODY,
                                               .button1 = Key::CONSENT_BACK},
                               .ccpaConsent = {.body = Key::CCPA_NEW_DISCLOSURE_BODY_B, .button1 = Key::ACCEPT},
                               .ccpaOptOut = {.title = Key::CCPA_CONSENT_REVOKED_TITLE,
                                              .body = Key::CCPA_CONSENT_REVOKED_BODY,
                                              .button1 = Key::ACCEPT,
                                              .button2 = Key::CONSENT_BACK}};
  return kTexts;
}

UserDataRightsDesignation ZORUserDataRightsConsentHandler_Legacy::GetFlow() const {
  using Designation = UserDataRightsDesignation;
  return ZORUserDataRightsConsentHandler::GetFlow() == Designation::GDPR ? Designation::GDPR : Designation::CCPA;
}

}  // namespace ZOR
