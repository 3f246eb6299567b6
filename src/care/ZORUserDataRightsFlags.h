#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The rules on personal data in the player's region. GDPR: consent as in Europe. CCPA: notice and opt-out as in
// California. ROW: the rest of the world.
enum class UserDataRightsDesignation : int32_t { NONE = 0, GDPR = 1, CCPA = 2, ROW = 3 };

constexpr auto NamesOf(UserDataRightsDesignation) {
  using E = UserDataRightsDesignation;
  return engine::Names<E>({{"NONE", E::NONE}, {"GDPR", E::GDPR}, {"CCPA", E::CCPA}, {"ROW", E::ROW}});
}

// The player's decisions about personal data, separately for each region. They are kept in the preferences, since they
// are needed before the saved game is loaded.
class ZORUserDataRightsFlags {
 public:
  // Determines the region from the device's settings. A device without a country counts as European.
  static void SetUserDataRightsDesignationBasedOnLocale();
  static UserDataRightsDesignation currentUserDataRightsDesignation();
  static void currentUserDataRightsDesignation(UserDataRightsDesignation designation);

  static bool HasUserConsented();
  // Whether the maker's privacy service has received the consent.
  static bool HasUserConsentBeenAcknowledged();
  static void UserConsentApproved();
  // Remembers that the player has withdrawn consent, and deletes all data about the player.
  static void UserConsentRevoked();
  static void UserConsentAcknowledged();

  // Whether the player's data must not be sold. Only players under the Californian rules can choose; until they do, the
  // answer is true.
  static bool CCPA_HasUserOptedOut();
  static void CCPA_UserOptIn();
  static void CCPA_UserOptOut();
  // Call this when the choice has changed, so that the privacy service is told again.
  static void CCPA_ResetServerConsentAcknowledgement();
  // Tells ad libraries the player's choice, in a standard format that they all read.
  static void SetIABUSPrivacyString(bool argSave);

  // Take over the answers that earlier versions have saved. Each function does its work only once on a device.
  static void PerformOneTimeNativeDataMigration();
  static void PerformGDPRConsentLogicMigration();
  static void CCPA_ROW_PerformOneTimeConsentLogicMigration();

  static void DeleteNativeData();
};

// A test of another way to ask for consent. No player takes part in it.
class ZAVCCPAABTest {
 public:
  static constexpr const char* BUCKET_A_ID = "A";
  static constexpr const char* BUCKET_B_ID = "B";

  static constexpr bool IsInBucketA() { return false; }
  static constexpr bool IsInBucketB() { return false; }
  static constexpr bool UseLegacyFlow() { return false; }
};

}  // namespace ZOR
