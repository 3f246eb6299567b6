#include "engine/core/Log.h"
#include "engine/device/Phone.h"
#include "engine/scene/Frame.h"
#include "foundation/AndroidAppSetIdProvider.h"
#include "foundation/KSCoreGoogleSheetParser.h"
#include "foundation/ZORAndroidSharedPreferencesReader.h"
#include "foundation/ZOREngineExceptions.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZOROneToOneMap.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORStateMachine.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

using engine::Phone;

class ToolboxTest : public FreshGame {};

TEST_F(ToolboxTest, TheAppSetIdComesFromAnotherThread) {
  AndroidAppSetIdProvider::Initialize();
  Phone::Settle();
  EXPECT_FALSE(AndroidAppSetIdProvider::IsAvailable());
  engine::Frame::Run(0.02);
  ASSERT_TRUE(AndroidAppSetIdProvider::IsAvailable());
  EXPECT_NE(AndroidAppSetIdProvider::AppSetId(), "");
  EXPECT_EQ(AndroidAppSetIdProvider::Scope(), "SCOPE_APP");
}

TEST_F(ToolboxTest, MissingServicesAreAskedForOnce) {
  int asked = 0;
  Phone::Answer("com.google.android.gms.common.GoogleApiAvailability", "isGooglePlayServicesAvailable",
                [&asked](const engine::JavaCall&) { return ++asked; });
  AndroidAppSetIdProvider::Initialize();
  AndroidAppSetIdProvider::Initialize();
  EXPECT_EQ(asked, 1);
}

TEST_F(ToolboxTest, PreferencesOfTheEarlierApp) {
  const ZORAndroidSharedPreferencesReader reader("Rights");
  const engine::JavaObject editor = ZORUtil::GetAndroidSharedPreferences("Rights").Call<engine::JavaObject>("edit");
  editor.Call<engine::JavaObject>("putInt", "number", 5);
  EXPECT_TRUE(reader.Contains("number"));
  EXPECT_EQ(reader.GetInt("number", 0), 5);
  EXPECT_EQ(reader.GetString("absent", "default"), "default");
  EXPECT_THROW(reader.GetBool("number", false), engine::JavaError);
}

TEST_F(ToolboxTest, StringsByStoreAndEnvironment) {
  using Android = ZORPlatformTypeAndroid;
  ZORPlatformSchemeStrings strings;
  EXPECT_EQ(strings.value(), "");
  strings.platformSchemeStrings = {
      {.value = "a", .platformTypeAndroid = Android::Google, .environmentType = ZOREnvironmentType::Prod},
      {.value = "b"}};
  EXPECT_EQ(strings.value(), "a");
  EXPECT_EQ(strings.GetValue(ZORPlatformTypeiOS::Free, Android::Amazon, ZOREnvironmentType::Prod), "b");
  strings.platformSchemeStrings.pop_back();
  EXPECT_EQ(strings.GetValue(ZORPlatformTypeiOS::Free, Android::Amazon, ZOREnvironmentType::Prod), "a");

  ZORPlatformStrings address;
  address.values = {{ZORPlatform::iOS, "ios"}, {ZORPlatform::Android, "android"}};
  EXPECT_EQ(address.platformValue(), "android");
}

TEST_F(ToolboxTest, NestedExceptionsAreLoggedOneByOne) {
  struct Nest {
    static void Throw(int depth) {
      if (depth == 0) throw std::runtime_error("innermost");
      try {
        Throw(depth - 1);
      } catch (...) {
        std::throw_with_nested(std::runtime_error("level " + std::to_string(depth)));
      }
    }
  };
  int errors = 0, reports = 0;
  std::string message;
  ZORLogger::onErrorLogged() += engine::Callback<const std::string&>([&errors] { ++errors; });
  ZORLogger::onExceptionLogged() +=
      engine::Callback<const std::exception_ptr&>([&](const std::exception_ptr& exception) {
        ++reports;
        message = engine::TextOf(exception).message;
      });
  try {
    Nest::Throw(12);
  } catch (...) {
    ZORLogger::LogException("Name", "Reason");
  }
  EXPECT_EQ(errors, 10 + 1);
  EXPECT_EQ(reports, 1);
  EXPECT_NE(message.find("level 12 : Name : Reason"), std::string::npos) << message;
}

TEST_F(ToolboxTest, ExceptionsThatTheEngineCatchesAreReported) {
  std::string reported;
  ZORLogger::onExceptionLogged() += engine::Callback<const std::exception_ptr&>(
      [&](const std::exception_ptr& exception) { reported += engine::TextOf(exception).message + "\n"; });
  ReportExceptionsOfEngine();
  engine::Guard("A button", [] { throw std::runtime_error("broken"); });
  engine::Format("{0} {1} {2}", 17, "typed");
  engine::Frame::Run(0.02);
  EXPECT_NE(reported.find("broken : A button"), std::string::npos) << reported;
  EXPECT_NE(reported.find("Bad format"), std::string::npos) << reported;
  EXPECT_NE(reported.find("17"), std::string::npos) << reported;
  EXPECT_EQ(reported.find("typed"), std::string::npos) << reported;
}

TEST_F(ToolboxTest, StatesEnterAndLeave) {
  static std::string heard;
  struct Stubborn : ZORState {
    void DoFirstUpdate() override { heard += "in "; }
    void DoExit() override { heard += "out "; }
    bool CanExit() override { return false; }
  };
  heard.clear();
  ZORStateMachine machine;
  EXPECT_TRUE(machine.SwitchToState<Stubborn>());
  EXPECT_FALSE(machine.SwitchToState<Stubborn>());
  machine.ForceSwitchToState(machine.currentState());
  machine.ForceSwitchToState(nullptr);
  machine.DoUpdate(ZORTimeVals::ONE);
  EXPECT_EQ(heard, "in out ");
}

TEST_F(ToolboxTest, PairsAreUniqueOnBothSides) {
  ZOROneToOneMap<int, std::string> map;
  EXPECT_TRUE(map.Add(1, "x"));
  EXPECT_FALSE(map.Add(1, "y") || map.Add(2, "x"));
  EXPECT_EQ(map.GetFirst("x"), 1);
  EXPECT_EQ(map.GetSecond(2), "");
  EXPECT_THROW(map.RemoveFirst(2), std::out_of_range);
  map.RemoveSecond("x");
  EXPECT_TRUE(map.Add(1, "y"));
}

TEST_F(ToolboxTest, SheetsKeepTheirColumns) {
  const auto comma =
      KSCoreGoogleSheetParser(SheetFormat::CSV).Parse("a, b ,c\r\n\"1,\n\"\"x\"\"\",,3,4\n\n5\n\"\"\n \n");
  ASSERT_EQ(comma.size(), 3u);
  EXPECT_EQ(*comma[0].Find("a"), "1,\n\"x\"");
  EXPECT_EQ(*comma[0].Find("c"), "3");
  EXPECT_EQ(comma[1].size(), 1u);
  EXPECT_EQ(*comma[2].Find("a"), "");
  const auto tabs = KSCoreGoogleSheetParser(SheetFormat::TSV).Parse("\tname\tvalue\n\t\t7\nx\ty\n");
  ASSERT_EQ(tabs.size(), 2u);
  EXPECT_EQ(*tabs[0].Find("value"), "7");
  EXPECT_EQ(*tabs[1].Find("name"), "y");
  EXPECT_TRUE(KSCoreGoogleSheetParser(SheetFormat::CSV).Parse("").empty());
}

}  // namespace
}  // namespace ZOR
