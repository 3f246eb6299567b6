#include "care/ZORUserDataRightsFlags.h"

#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using Flags = ZORUserDataRightsFlags;
using Designation = UserDataRightsDesignation;
using engine::Preferences;

class UserDataRightsFlagsTest : public FreshGame {
 protected:
  static std::string PrivacyString() {
    Flags::SetIABUSPrivacyString(true);
    const auto calls = engine::Phone::Calls("", "SetDefaultSharedPreferencesString");
    return calls.back().Argument<std::string>(1);
  }
};

TEST_F(UserDataRightsFlagsTest, TheCountryDecidesAboutTheRules) {
  struct Case {
    const char* country;
    Designation designation;
    const char* privacyString;
  };
  for (const Case& one : {Case{"DE", Designation::GDPR, "1---"}, Case{"US", Designation::CCPA, "1YYN"},
                          Case{"AU", Designation::ROW, "1---"}, Case{"", Designation::GDPR, "1---"}}) {
    engine::Device::facts().country = one.country;
    Flags::SetUserDataRightsDesignationBasedOnLocale();
    EXPECT_EQ(Flags::currentUserDataRightsDesignation(), one.designation) << one.country;
    EXPECT_EQ(PrivacyString(), one.privacyString) << one.country;
    EXPECT_EQ(Flags::CCPA_HasUserOptedOut(), one.designation == Designation::CCPA);
  }
}

TEST_F(UserDataRightsFlagsTest, EachRegionAsksForItself) {
  Flags::currentUserDataRightsDesignation(Designation::CCPA);
  Flags::UserConsentApproved();
  Flags::UserConsentAcknowledged();
  Flags::CCPA_UserOptIn();
  EXPECT_EQ(PrivacyString(), "1YNN");
  EXPECT_TRUE(Flags::HasUserConsented() && Flags::HasUserConsentBeenAcknowledged());
  Flags::CCPA_ResetServerConsentAcknowledgement();
  EXPECT_FALSE(Flags::HasUserConsentBeenAcknowledged());

  Flags::currentUserDataRightsDesignation(Designation::GDPR);
  EXPECT_FALSE(Flags::HasUserConsented());
  Flags::UserConsentApproved();
  Flags::UserConsentRevoked();
  EXPECT_FALSE(Flags::HasUserConsented());
  Flags::currentUserDataRightsDesignation(Designation::CCPA);
  EXPECT_TRUE(Flags::HasUserConsented());
}

TEST_F(UserDataRightsFlagsTest, TakesOverWhatEarlierVersionsKnewOnce) {
  const auto editor = ZORUtil::GetAndroidSharedPreferences("UserDataRightsPref").Call<engine::JavaObject>("edit");
  editor.Call<engine::JavaObject>("putBoolean", "UserDataRightsConsentEverAccepted", true);
  editor.Call<engine::JavaObject>("putBoolean", "UserDataRightsConsentRevoked", false);
  Preferences::SetInt("CCPA_UserDataRightsConsentAccepted", 1);
  const auto migrate = [] {
    Flags::PerformOneTimeNativeDataMigration();
    Flags::PerformGDPRConsentLogicMigration();
    Flags::CCPA_ROW_PerformOneTimeConsentLogicMigration();
  };
  const auto consented = [](Designation designation) {
    Flags::currentUserDataRightsDesignation(designation);
    return Flags::HasUserConsented();
  };
  migrate();
  EXPECT_TRUE(consented(Designation::GDPR) && consented(Designation::ROW));
  EXPECT_FALSE(consented(Designation::CCPA));

  Flags::currentUserDataRightsDesignation(Designation::CCPA);
  Flags::UserConsentApproved();
  migrate();
  EXPECT_TRUE(consented(Designation::CCPA));
}

}  // namespace
}  // namespace ZOR
