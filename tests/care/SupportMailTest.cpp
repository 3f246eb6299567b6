#include <gtest/gtest.h>

#include <regex>
#include <stdexcept>

#include "care/ZORHelpshiftConfig.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Encoding.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/Phone.h"
#include "engine/device/Reports.h"
#include "engine/device/SupportChat.h"
#include "engine/ui/ScrollView.h"
#include "foundation/ScrollRectExtensions.h"
#include "foundation/ZORPlatformStrings.h"
#include "gamelogic/ZORStatistics.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowHelpShiftProvider.h"
#include "quarrow/QuarrowServiceDataCenter.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using engine::SupportChat;

class SupportMailTest : public testing::Test {
 protected:
  static engine::Ref<engine::SceneObject> SupportRow() {
    for (const auto& row : QuarrowUIManager::gameInstance()->settingsMenu->GetAllListViewEntriesForID("Support")) {
      if (row->object()->isActiveInTree()) return row->object();
    }
    return nullptr;
  }
  void OpenSettings() {
    game.Tap("Settings");
    game.Run(0.6);
  }
  void TapSupport(double seconds = 0.1) {
    const auto row = SupportRow();
    ScrollRectExtensions::AutoPositionToItem(*row->GetComponentInParent<engine::ScrollView>(), *row->rectTransform());
    game.Step();
    game.Press(game.PlaceOf(row));
    game.Run(seconds);
    game.Release();
    game.Run(0.5);
  }
  static std::string ValueOf(const std::string& title) {
    return QuarrowServiceDataCenter().RetrieveHelpshiftData()[title];
  }

  TableGame game{"AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S",
                 {.width = 1080, .height = 2400}};
};

TEST_F(SupportMailTest, SaysWhatSupportHasToKnow) {
  OpenSettings();
  ASSERT_TRUE(SupportRow());
  TapSupport();
  ASSERT_EQ(engine::Device::openedLinks().size(), 1u);
  const std::string link = engine::Device::openedLinks().front();
  const std::string start = "mailto:help@kestrine.example?subject=Quarrow%20Solitaire%20Support&body=";
  ASSERT_EQ(link.substr(0, start.size()), start);
  EXPECT_EQ(link.find_first_of(" \n&", start.size()), std::string::npos);
  // These values differ in each run.
  const std::string report =
      std::regex_replace(engine::PercentDecode(link.substr(start.size())),
                         std::regex("(User Segment|KSID|Winning Animation|System Time) : .*"), "$1 : (own)");
  EXPECT_EQ(report, R"(AB TEST 1 : (None)
AB TEST 2 : (None)
AB TEST 3 : (None)
AB Test User Segment : (own)
ABTests : (No Tests)
Ad Control Mediation Type : 0
Ad Control Version : -Engine3.0.7.1191
Android SDK : 34
Android Version : Android 14 (34)
App Identifier : com.kestrine.quarrow
App Version Full : 1.0.0
Auto Hints : True
Background : 0
Brain Training Event : Brain Training, ID:22
Brain Training Event Progress : Tier: First, Card: 0/8, MiniGame: 0/12
Brain Training Events Enabled : On
Brain Training Events Num Badges : 0
Brand : Kestrine
Card Back : 0
Card Face : 7
Card Spot : 0
Country Code : US
CPU Architecture : x86_64
Current Brain Training Event Deal Seed : N/A
Current Daily Streak : 0
Current Game : Random
Current Travel Event Deal Seed : N/A
Current Version Install Date : 6/4/2025
Dark Mode : Off
Density : 2.63
Device : desktop
Device Model : Desktop
Device Orientation : Portrait
Device Orientation Option : Auto
Don't Keep Activities : Off
Engine Version : 1.0.0
Environment : Prod
Fullscreen : Unavailable
Game Over Prompts : True
Games Played : 0
Goal Animations : On
Goal Notifications : Off
Hard Mode : False
Holiday Event : Tennis Day, ID:22
Holiday Event Progress : 0/40
Holiday Events Enabled : On
Holiday Events Num Badges : 0
IDFA : No IDFA
Install Date : 06/04/2025
Is Migrated Native User : False
Jigsaw Event : N/A
Jigsaw Event Progress : N/A
Jigsaw Events Enabled : On
Jigsaw Events Num Badges : 0
Jigsaw Events Num Puzzles Completed : 0
KSES Session ID : 1
KSID : (own)
Language : English
Last Ad Networks : 
Last Game Played : 
Last Game Score : 
Last Winning Animation : (own)
Manufacturer : Kestrine
Migration Date : N/A
Migration Version : N/A
Reduced Animations : Off
Region Designation : NONE
Royal Garden Event : N/A
Royal Garden Event Progress : N/A
Royal Gardens Completed : 0
Screen DPI : 420.00
Screen Resolution : 1080 x 2400
Screen Size (inches) : 6.27
Sounds : On
Store : Google
System Time : (own)
Travel Event : Vatican City, ID:20
Travel Event Progress : 0/30
Travel Events Enabled : On
Travel Events Num Badges : 0
Treasure Data Session : 
Treasure Data UUID : 
)");
}

TEST_F(SupportMailTest, AFailingValueLeavesTheOthersInTheMail) {
  engine::Phone::Answer(
      "com.kestrine.advertising.EngineAdControl", "getLastAdNets",
      [](const engine::JavaCall&) -> engine::JavaValue { throw std::runtime_error("no such method"); });
  EXPECT_EQ(ValueOf("Last Ad Networks"), "");
  EXPECT_FALSE(QuarrowServiceDataCenter().RetrieveHelpshiftData().Contains("Language"));
}

// On a phone, players write to support in a chat. A reply may come after they have closed the chat.
TEST_F(SupportMailTest, AReplyInTheChatIsMarkedAndOneTapAway) {
  const auto config = engine::Make<ZORHelpshiftConfig>();
  const auto name = engine::Make<ZORPlatformSchemeStrings>();
  config->apiKey = config->domainName = config->appID = name;
  engine::SceneObject::Create("Chat")->AddComponent<QuarrowHelpShiftProvider>(
      [&](auto& chat) { SetField(chat, "config", engine::Ref<ZORHelpshiftConfig>(config)); });
  game.Run(0.1);
  const auto isMarked = [] { return static_cast<bool>(SupportRow()->GetComponentInChildren<ZORBadge>()); };

  OpenSettings();
  EXPECT_FALSE(isMarked());
  TapSupport();
  ASSERT_EQ(SupportChat::shown().size(), 1u);
  EXPECT_EQ(SupportChat::shown()[0].name, "articles");

  SupportChat::unreadMessages(2);
  game.logic()->onNewDeal.Trigger(game.logic()->currDeal(), false);
  game.Run(0.1);
  EXPECT_TRUE(isMarked());
  TapSupport();
  ASSERT_EQ(SupportChat::shown().size(), 2u);
  EXPECT_EQ(SupportChat::shown()[1].name, "conversation");
  EXPECT_EQ(SupportChat::shown()[1].options["customMetadata"]["tags"].AsText(), "android,new user");
  EXPECT_FALSE(isMarked());

  // After a player has written to support, the game offers notifications of replies.
  for (const char* event : {"conversationStart", "helpshiftSessionEnded"}) SupportChat::Tell(event);
  game.Run(0.5);
  game.Tap("Button2");
  game.Run(0.5);
  EXPECT_EQ(engine::Notifications::permission(), engine::NotificationPermission::Allowed);
}

TEST_F(SupportMailTest, ALongPressWritesAMail) {
  OpenSettings();
  TapSupport(0.8);
  ASSERT_EQ(engine::Device::openedLinks().size(), 1u);
  const auto clicks = engine::Reports::Sent("TreasureData", "Support_Click");
  ASSERT_EQ(clicks.size(), 1u);
  EXPECT_EQ(clicks[0].content["parameter_Type"].AsText(), "EMail");
}

TEST_F(SupportMailTest, IsOfferedOnlyWhereSomebodyAnswers) {
  engine::Assets::Load<ZORPlatformStrings>("settings/SupportAddress")->values[0].productionValue.clear();
  OpenSettings();
  EXPECT_FALSE(SupportRow());
}

TEST_F(SupportMailTest, TagsTellNewAndFrequentPlayers) {
  const auto app = QuarrowGameManager::AsGM();
  const engine::DateTime start = app->freshInstallDateTime();
  const auto tagsAfter = [&](double days) {
    engine::Clock::Hold(start.AddDays(days));
    return ValueOf("tags");
  };
  EXPECT_EQ(tagsAfter(7.0), "android,new user");
  EXPECT_EQ(tagsAfter(7.001), "android");

  const auto play = [&, deal = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random)](int32_t games) {
    for (; games > 0; games--) app->gameLogic->statisticsBase()->UpdateGameStartedStatistics(deal, false);
  };
  play(499);
  EXPECT_EQ(ValueOf("tags"), "android");
  play(1);
  EXPECT_EQ(ValueOf("tags"), "android,high frequency user");
}

TEST_F(SupportMailTest, NamesSoundsAsOffEvenIfTheyAreReduced) {
  QuarrowUserSettings& settings = QuarrowGameManager::AsGM()->gameSettings();
  settings.isReducedAudioEnabled = true;
  EXPECT_EQ(ValueOf("Sounds"), "Reduced");
  settings.isAudioEnabled = false;
  EXPECT_EQ(ValueOf("Sounds"), "Off");
}

}  // namespace
}  // namespace ZOR
