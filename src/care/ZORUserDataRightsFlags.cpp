#include "care/ZORUserDataRightsFlags.h"

#include "app/ZORGameManagerBase.h"
#include "engine/core/PerGame.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORAndroidSharedPreferencesReader.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

using Designation = UserDataRightsDesignation;
using engine::Preferences;

constexpr const char* USER_DATA_RIGHTS_CCPA_OPT_OUT = "CCPA_UserDataRightsOptOut";
constexpr const char* USER_DATA_RIGHTS_CCPA_IAB_US_PRIVACY_STRING = "IABUSPrivacy_String";
constexpr const char* USER_DATA_RIGHTS_GDPR_CONSENT_EVER_ACCEPTED = "UserDataRightsConsentEverAccepted";
constexpr const char* USER_DATA_RIGHTS_GDPR_CONSENT_REVOKED = "UserDataRightsConsentRevoked";
constexpr const char* NATIVE_ANDROID_USER_DATA_RIGHTS_PREFS = "UserDataRightsPref";

constexpr const char* NATIVE_ANDROID_MIGRATION_PERFORMED = "UserDataRightsAndroidMigrationPerformed";
constexpr const char* USER_DATA_RIGHTS_GDPR_CONSENT_LOGIC_MIGRATION = "UserDataRightsConsentGDPRMigration";
constexpr const char* USER_DATA_RIGHTS_CCPA_ROW_CONSENT_LOGIC_MIGRATION = "UserDataRightsConsentCCPAROWMigration";

// The preferences that keep the player's answers for one region.
struct ConsentKeys {
  const char* accepted;
  const char* acknowledged;
};
constexpr ConsentKeys GDPR = {"UserDataRightsConsentAccepted", "UserDataRightsConsentAcknowledged"};
constexpr ConsentKeys CCPA = {"CCPA_UserDataRightsConsentAccepted", "CCPA_UserDataRightsConsentAcknowledged"};
constexpr ConsentKeys ROW = {"ROW_UserDataRightsConsentAccepted", "ROW_UserDataRightsConsentAcknowledged"};

engine::PerGame<Designation> CurrentDesignation;

const ConsentKeys& Keys() {
  switch (*CurrentDesignation) {
    case Designation::CCPA:
      return CCPA;
    case Designation::GDPR:
      return GDPR;
    default:
      return ROW;
  }
}

bool IsSet(const char* key, bool otherwise = false) {
  return Preferences::GetInt(key, otherwise) == 1;
}

void Set(const char* key, bool value) {
  Preferences::SetInt(key, value);
}

void SetOptOut(bool optedOut) {
  Set(USER_DATA_RIGHTS_CCPA_OPT_OUT, optedOut);
  ZORUserDataRightsFlags::SetIABUSPrivacyString(false);
  Preferences::Save();
}

// Does the work only once on a device. The marker is saved later, when the loading screen closes; if the game ends
// before, the work is done again.
template <class Work>
void Once(const char* marker, Work work) {
  if (Preferences::GetInt(marker) != 0) return;
  work();
  Set(marker, true);
}

}  // namespace

UserDataRightsDesignation ZORUserDataRightsFlags::currentUserDataRightsDesignation() {
  return *CurrentDesignation;
}

void ZORUserDataRightsFlags::currentUserDataRightsDesignation(UserDataRightsDesignation designation) {
  *CurrentDesignation = designation;
}

void ZORUserDataRightsFlags::SetUserDataRightsDesignationBasedOnLocale() {
  if (ZORUtil::IsCountryInEU(true, true)) {
    *CurrentDesignation = Designation::GDPR;
  } else {
    *CurrentDesignation = ZORUtil::IsCountryUS(true, true) ? Designation::CCPA : Designation::ROW;
  }
}

bool ZORUserDataRightsFlags::HasUserConsented() {
  return IsSet(Keys().accepted);
}

bool ZORUserDataRightsFlags::HasUserConsentBeenAcknowledged() {
  return IsSet(Keys().acknowledged);
}

void ZORUserDataRightsFlags::UserConsentApproved() {
  Set(Keys().accepted, true);
  Set(Keys().acknowledged, false);
  if (*CurrentDesignation == Designation::GDPR) SetIABUSPrivacyString(false);
  Preferences::Save();
}

void ZORUserDataRightsFlags::UserConsentRevoked() {
  if (const auto app = ZORGameManagerBase::instance()) app->DeleteGameData(false);
  Set(Keys().accepted, false);
  Set(Keys().acknowledged, false);
  Preferences::Save();
}

void ZORUserDataRightsFlags::UserConsentAcknowledged() {
  Set(Keys().acknowledged, true);
  Preferences::Save();
}

bool ZORUserDataRightsFlags::CCPA_HasUserOptedOut() {
  return *CurrentDesignation == Designation::CCPA && IsSet(USER_DATA_RIGHTS_CCPA_OPT_OUT, true);
}

void ZORUserDataRightsFlags::CCPA_UserOptIn() {
  SetOptOut(false);
}

void ZORUserDataRightsFlags::CCPA_UserOptOut() {
  SetOptOut(true);
}

void ZORUserDataRightsFlags::CCPA_ResetServerConsentAcknowledgement() {
  Set(CCPA.acknowledged, false);
  Preferences::Save();
}

// The four characters mean: version 1; whether players got a notice; whether the player has opted out; whether the
// maker has signed the agreement on limited service.
void ZORUserDataRightsFlags::SetIABUSPrivacyString(bool argSave) {
  const char* text = "1---";
  if (*CurrentDesignation == Designation::CCPA) text = CCPA_HasUserOptedOut() ? "1YYN" : "1YNN";
  ZORUtil::SetAndroidDefaultSharedPreferencesString(USER_DATA_RIGHTS_CCPA_IAB_US_PRIVACY_STRING, text);
  if (argSave) Preferences::Save();
}

void ZORUserDataRightsFlags::PerformOneTimeNativeDataMigration() {
  Once(NATIVE_ANDROID_MIGRATION_PERFORMED, [] {
    try {
      const ZORAndroidSharedPreferencesReader reader(NATIVE_ANDROID_USER_DATA_RIGHTS_PREFS);
      for (const char* key :
           {USER_DATA_RIGHTS_GDPR_CONSENT_EVER_ACCEPTED, USER_DATA_RIGHTS_GDPR_CONSENT_REVOKED, GDPR.acknowledged}) {
        if (reader.Contains(key)) Set(key, reader.GetBool(key, false));
      }
    } catch (...) {
      ZORLogger::LogException("ZORUserDataRightsFlags", "Exception during migration");
    }
  });
}

void ZORUserDataRightsFlags::PerformGDPRConsentLogicMigration() {
  Once(USER_DATA_RIGHTS_GDPR_CONSENT_LOGIC_MIGRATION, [] {
    Set(GDPR.accepted,
        IsSet(USER_DATA_RIGHTS_GDPR_CONSENT_EVER_ACCEPTED) && !IsSet(USER_DATA_RIGHTS_GDPR_CONSENT_REVOKED, true));
  });
}

void ZORUserDataRightsFlags::CCPA_ROW_PerformOneTimeConsentLogicMigration() {
  if (ZAVCCPAABTest::IsInBucketA()) return;
  Once(USER_DATA_RIGHTS_CCPA_ROW_CONSENT_LOGIC_MIGRATION, [] {
    Set(ROW.accepted, IsSet(CCPA.accepted));
    Set(ROW.acknowledged, IsSet(CCPA.acknowledged));
    Set(CCPA.accepted, false);
    Set(CCPA.acknowledged, false);
  });
}

void ZORUserDataRightsFlags::DeleteNativeData() {
  ZORUtil::ClearAndroidSharedPreferences(NATIVE_ANDROID_USER_DATA_RIGHTS_PREFS);
  ZORUtil::ClearAndroidDefaultSharedPreferences();
}

}  // namespace ZOR
