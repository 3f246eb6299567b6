#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::Phone;

class ZORDeviceTest : public FreshGame {};

TEST_F(ZORDeviceTest, CountriesByTheirCodes) {
  struct Case {
    const char* code;
    bool inEU, isUS, isJapan;
  };
  for (const Case& c : {Case{"gb", true, false, false}, Case{"GB-ENG", true, false, false},
                        Case{"US", false, true, false}, Case{"JP", false, false, true}, Case{"", true, true, false}}) {
    Phone::Answer(ZORUtil::ZOR_ANDROID_NATIVE_UTILS_CLASS, "GetUserCountryCode", c.code);
    EXPECT_EQ(ZORUtil::IsCountryInEU(), c.inEU) << c.code;
    EXPECT_EQ(ZORUtil::IsCountryUS(), c.isUS) << c.code;
    EXPECT_EQ(ZORUtil::IsCountryJapan(), c.isJapan) << c.code;
  }
  EXPECT_FALSE(ZORUtil::IsCountryInEU(false, false));
}

TEST_F(ZORDeviceTest, AnswersFactsOfThePhone) {
  engine::Device::facts().appVersion = "0";
  EXPECT_EQ(ZORUtil::versionFull(), "0.0.0");
  engine::Device::facts().systemLevel = 31;
  EXPECT_EQ(ZORUtil::GetAndroidSDKVersionInt(), 31);
  EXPECT_EQ(ZORUtil::AndroidGetVersionCode(), engine::Device::facts().appVersionCode);
  EXPECT_EQ(ZORUtil::GetDeviceId(), "hidden");
  EXPECT_EQ(ZORUtil::GetPersistentDataPath(), engine::Folders::Data());
  EXPECT_EQ(ZORUtil::GetAndroidExternalFilesDirectory(), engine::Folders::Data());
}

TEST_F(ZORDeviceTest, OtherAppsMayBeMissing) {
  EXPECT_FALSE(ZORUtil::ApplicationInstalled(""));
  EXPECT_FALSE(ZORUtil::ApplicationInstalled("com.kestrine.other"));
  EXPECT_FALSE(ZORUtil::LaunchAndroidAppFromBundleId("com.kestrine.other"));
  Phone::Fail("android.content.pm.PackageManager", "getLaunchIntentForPackage", "no manager");
  EXPECT_FALSE(ZORUtil::ApplicationInstalled("com.kestrine.other"));
  Phone::Answer("android.content.pm.PackageManager", "getLaunchIntentForPackage",
                engine::JavaObject::New("android.content.Intent"));
  EXPECT_TRUE(ZORUtil::ApplicationInstalled("com.kestrine.other"));
  EXPECT_TRUE(ZORUtil::LaunchAndroidAppFromBundleId("com.kestrine.other"));
}

TEST_F(ZORDeviceTest, ReadsTextsOfTheEarlierApp) {
  const char* const plugIn = ZORUtil::ZOR_ANDROID_NATIVE_UTILS_CLASS;
  const std::string operation = "GetSharedPreferencesStringSanitized";
  EXPECT_EQ(ZORUtil::GetAndroidSharedPreferencesStringSanitized("file", "absent", "default"), "default");
  Phone::Answer(plugIn, operation, ZORUtil::EncodeStringForAndroidJava("grün"));
  EXPECT_EQ(ZORUtil::GetAndroidSharedPreferencesStringSanitized("file", "key", "default"), "grün");
  Phone::Answer(plugIn, operation, "!");
  EXPECT_EQ(ZORUtil::GetAndroidSharedPreferencesStringSanitized("file", "key", "default"), "");
}

TEST_F(ZORDeviceTest, SupportMailCarriesTheFacts) {
  const std::string info = ZORUtil::GetGeneralCustomerSupportInfo();
  EXPECT_EQ(engine::Split(info, "\n").size(), 9u);
  EXPECT_NE(info.find("\nLanguage=English\nTD=False\nTD UUID=\n"), std::string::npos) << info;

  ZORUtil::OpenEmail("help@example.com", "A + B", "Body");
  ASSERT_EQ(engine::Device::openedLinks().size(), 1u);
  EXPECT_NE(engine::Device::openedLinks()[0].find("A%20%2B%20B"), std::string::npos);

  std::string address = "x://y?v=[appVersion]&m=[deviceModel]&d=[deviceId]";
  engine::Device::facts().model = "A B";
  ZORUtil::ReplaceStringBuilderDataParameters(address);
  EXPECT_EQ(address, "x://y?v=1.0.0&m=A%20B&d=hidden");
}

}  // namespace
}  // namespace ZOR
