#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// Which rules on personal data hold where the player is: consent as in Europe, notice and opt-out as in California, or
// those of the rest of the world.
enum class UserDataRightsDesignation : int32_t { NONE = 0, GDPR = 1, CCPA = 2, ROW = 3 };

constexpr auto NamesOf(UserDataRightsDesignation) {
  using E = UserDataRightsDesignation;
  return engine::Names<E>({{"NONE", E::NONE}, {"GDPR", E::GDPR}, {"CCPA", E::CCPA}, {"ROW", E::ROW}});
}

// What the player has decided about personal data. Each region keeps its own answers, so a player who moves is asked
// again. They stand in the preferences, since they count before the saved game is read.
class ZORUserDataRightsFlags {
 public:
  // Anew at each launch, by the device's settings. A device that doesn't tell its country counts as European.
  static void SetUserDataRightsDesignationBasedOnLocale();
  static UserDataRightsDesignation currentUserDataRightsDesignation();
  static void currentUserDataRightsDesignation(UserDataRightsDesignation designation);

  static bool HasUserConsented();
  // The maker's privacy service knows of it.
  static bool HasUserConsentBeenAcknowledged();
  static void UserConsentApproved();
  // Deletes all that the game knows of the player, too.
  static void UserConsentRevoked();
  static void UserConsentAcknowledged();

  // Whether the player's data must not be sold. Only players under the Californian rules have that choice. Until they
  // make it, this is true.
  static bool CCPA_HasUserOptedOut();
  static void CCPA_UserOptIn();
  static void CCPA_UserOptOut();
  // The service has to hear of the changed choice.
  static void CCPA_ResetServerConsentAcknowledgement();
  // Tells the libraries for ads, in the form on which their trade has agreed.
  static void SetIABUSPrivacyString(bool argSave);

  // What earlier versions have left. Each runs once on a device.
  static void PerformOneTimeNativeDataMigration();
  static void PerformGDPRConsentLogicMigration();
  static void CCPA_ROW_PerformOneTimeConsentLogicMigration();

  static void DeleteNativeData();
};

// A test of another way to ask for consent. Nobody takes part in it.
class ZAVCCPAABTest {
 public:
  static constexpr const char* BUCKET_A_ID = "A";
  static constexpr const char* BUCKET_B_ID = "B";

  static constexpr bool IsInBucketA() { return false; }
  static constexpr bool IsInBucketB() { return false; }
  static constexpr bool UseLegacyFlow() { return false; }
};

}  // namespace ZOR
