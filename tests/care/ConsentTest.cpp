#include "PrivacyService.h"
#include "care/ZORUserDataRightsConsentHandler.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "quarrow/QuarrowGameManager.h"

namespace ZOR {
namespace {

using Flags = ZORUserDataRightsFlags;

// A new player who starts a game with a privacy service.
class NewPlayer : public Game {
 public:
  explicit NewPlayer(const char* country, const engine::Screen::Device& screen = {.width = 720, .height = 1280},
                     const char* scene = "scenes/Start")
      : Game(scene, screen, [country] {
          service.BecomeTheOneThatIsAsked();
          engine::Device::facts().country = country;
        }) {
    Run(0.5);
  }

  static std::string Text() {
    const auto text = Find("Text");
    return text ? text->GetComponent<engine::Label>()->text().substr(0, 14) : "nothing";
  }
  // Taps a linked word in the text.
  void TapLink(const std::string& id) {
    const auto label = Find("Text")->GetComponent<engine::Label>();
    const engine::Rect room = label->rectTransform()->rect();
    for (float y = room.y; y < room.yMax(); y += 20.0f) {
      for (float x = room.x; x < room.xMax(); x += 20.0f) {
        const glm::vec2 place(label->transform()->TransformPoint({x, y, 0.0f}));
        if (label->FindLink(place, nullptr) == id) return Tap(place);
      }
    }
    ADD_FAILURE() << "no link " << id;
  }
  void Press(const char* button) {
    Tap(button);
    Run(0.5);
  }
  // Returns whether the game behind the consent screen starts within three seconds.
  bool Plays() {
    return RunUntil([] { return QuarrowGameManager::AsGM() && QuarrowGameManager::AsGM()->isInitialized(); }, 3.0);
  }

  // The service must exist longer than the game, because it answers the game's last requests.
  static inline PrivacyService service;
};

class ConsentTest : public FreshGame {};

TEST_F(ConsentTest, EuropeansGetPastItOnlyByAccepting) {
  {
    NewPlayer player("DE");
    EXPECT_EQ(player.Text(), "Before you pla");
    player.Press("Button2");
    EXPECT_EQ(player.Text(), "Without your c");
    EXPECT_TRUE(ZORUserDataRightsConsentHandler::didShowInitialRevokePopup());
    // The first half of a double tap leads back to the first page. The second half must not accept the terms there.
    player.Tap("Button1");
    player.Tap(player.PlaceOf(player.Find("Button1")));
    player.Run(0.5);
    EXPECT_EQ(player.Text(), "Before you pla");
    EXPECT_FALSE(Flags::HasUserConsented());
    EXPECT_FALSE(player.Plays());
    player.Press("Button1");
    EXPECT_TRUE(player.Plays());
    EXPECT_FALSE(player.Find("ConsentPopup"));
  }
  NewPlayer again("DE");
  EXPECT_TRUE(again.Plays()) << "asked once";
}

TEST_F(ConsentTest, CaliforniansCanOptOutOnTheWay) {
  const auto privacyString = [] {
    return engine::Phone::Calls("", "SetDefaultSharedPreferencesString").back().Argument<std::string>(1);
  };
  for (const bool optsOut : {true, false}) {
    NewPlayer player("US");
    player.TapLink("CCPA");
    player.Run(0.5);
    EXPECT_EQ(player.Text(), "Choose OK to o");
    if (!optsOut) player.Press("Button2");
    player.Press("Button1");
    EXPECT_TRUE(player.Plays());
    EXPECT_EQ(Flags::CCPA_HasUserOptedOut(), optsOut);
    EXPECT_EQ(privacyString(), optsOut ? "1YYN" : "1YNN");
    engine::Preferences::DeleteAll();
  }
}

TEST_F(ConsentTest, OtherPlayersAreOnlyInformed) {
  NewPlayer player("AU");
  engine::Assets::Load<ZORPlatformStrings>("settings/LegalPages")->values = {
      {.productionValue = "https://legal.example"}};
  player.TapLink("PP");
  player.Run(0.5);
  EXPECT_EQ(engine::Device::openedLinks().back(), "https://legal.example/privacy.html");
  player.Press("Button1");
  EXPECT_TRUE(player.Plays()) << player.Text();
}

TEST_F(ConsentTest, LooksRightEverywhere) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    for (const bool isLegacy : {false, true}) {
      for (const char* country : {"DE", "US", "AU"}) {
        NewPlayer player(country, shape, isLegacy ? "scenes/test/OldConsent" : "scenes/Start");
        const auto look = [&](const char* page) {
          const auto dialog = player.Find("Dialog");
          ASSERT_TRUE(dialog);
          const engine::Rect safe = engine::Screen::safeArea();
          const auto corners = dialog->rectTransform()->GetWorldCorners();
          EXPECT_TRUE(safe.Contains(glm::vec2(corners[0])) && safe.Contains(glm::vec2(corners[2]))) << page;
          player.SavePicture(engine::Format("consent {0} {1} {2}, {3}x{4}", country, page, isLegacy ? "legacy" : "",
                                            engine::Screen::width(), engine::Screen::height()));
        };
        look("first");
        if (country == std::string("DE")) player.Press("Button2");
        if (country == std::string("US")) player.TapLink("CCPA");
        player.Run(0.5);
        look("second");
      }
    }
  }
}

}  // namespace
}  // namespace ZOR
