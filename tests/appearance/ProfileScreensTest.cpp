#include "appearance/profile/ZORAvatarSelectorController.h"
#include "appearance/profile/ZORAvatarSelectorControllerV2.h"
#include "appearance/profile/ZORNicknamePopupController.h"
#include "cards/ZORAvatarDefinition.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "harness/FakeNickname.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

// Characters of the jigsaw puzzles, each with the place of its face in the picture.
struct Hero {
  const char* picture;
  engine::Rect face;
};
const Hero kHeroes[] = {
    {"library/winter", {.237f, .463f, .511f, .511f}}, {"wood/spring", {.210f, .296f, .579f, .579f}},
    {"sill/spring", {.224f, .337f, .539f, .539f}},    {"ice/winter", {.243f, .394f, .509f, .509f}},
    {"bamboo/winter", {.200f, .349f, .600f, .600f}},
};

}  // namespace

class ProfileGame : public ScreenGame {
 public:
  explicit ProfileGame(const engine::Screen::Device& screen = {}, const std::string& language = "EN")
      : ScreenGame(screen, language) {
    app->nicknameManager = name;
    for (const Hero& hero : kHeroes) {
      const auto avatar = engine::Make<ZORAvatarDefinition>();
      const auto id = static_cast<int32_t>(definitions.size());
      avatar->PopulateInfo(10 + id, hero.picture, id);
      avatar->assetBundleName = std::string("puzzles/") + hero.picture;
      avatar->resourceName = "near";
      avatar->uvRect = hero.face;
      definitions.push_back(avatar);
      avatars.push_back(avatar);
    }
  }
  template <class Screen>
  engine::Ref<Screen> Open(const char* path) {
    const auto screen = ui()->InstantiateMultiLayoutUI<Screen>(ZORStringBackedAsset(path));
    screen->onBackButtonPressed = {ui(), [this, screen] { Close(screen); }};
    screen->onDoneButtonPressed = {ui(), [this, screen](int32_t id) {
                                     chosen = id;
                                     Close(screen);
                                   }};
    screen->LoadWithAvatarDefinitions(avatars);
    return screen;
  }
  engine::Ref<ZORAvatarSelectorControllerV2> OpenV2() {
    const auto screen = Open<ZORAvatarSelectorControllerV2>("Resources/screens/profile/AvatarV2");
    screen->SetData(1);
    screen->SetEditNameText(name->name);
    ui()->ShowView(screen);
    Settle();
    return screen;
  }
  void Close(ZAVUIManager::View screen) { ui()->DismissView(screen); }
  static std::string Warning() { return Find("Warning")->GetComponent<engine::Label>()->text(); }

  engine::Ref<StillApp> app = engine::SceneObject::Create("App")->AddComponent<StillApp>();
  std::shared_ptr<FakeNickname> name = engine::Make<FakeNickname>("Bo");
  std::vector<std::shared_ptr<ZORAvatarDefinition>> definitions;
  ZORAvatarCarousel::Avatars avatars;
  int32_t chosen = -1;
};

TEST(ProfileScreensTest, FitEveryScreen) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ProfileGame game(shape, language);
    game.ui()->ShowNicknameUpdate();
    game.Settle();
    game.name->server->duplicateResponseReceived.Trigger();
    game.Step();
    game.Check("nickname");
    game.Tap("Cancel");
    game.Settle();
    game.OpenV2();
    game.Check("avatar");
    game.Tap("Done");
    game.Settle();
    game.ui()->ShowView(game.Open<ZORAvatarSelectorController>("Resources/screens/profile/Avatar"));
    game.Settle();
    game.Check("avatar, plain");
  });
}

TEST(NicknamePopupTest, KeepsANameOnceTheServerAgrees) {
  ProfileGame game;
  const auto popup = game.ui()->ShowNicknameUpdate();
  game.Settle();
  const auto write = [&game](const std::string& text) {
    game.Find("Name")->GetComponent<engine::InputField>()->text(text);
    game.Tap("Update");
  };
  write("");
  EXPECT_EQ(game.Warning(), ZORLocalization::Get(LocKey::ZOR::NO_TEXT_INVALID_ENTRY_MESSAGE));
  write(".");
  EXPECT_EQ(game.Warning(), ZORLocalization::Get(LocKey::ZOR::SELECT_ANOTHER_NICKNAME_MESSAGE));
  write("Ann");
  EXPECT_EQ(game.Warning(), "");
  game.Tap("Update");  // a second tap while the server checks the name
  EXPECT_EQ(game.name->wishes, "Ann ");
  game.name->server->duplicateResponseReceived.Trigger();
  EXPECT_EQ(game.Warning(), ZORLocalization::Get(LocKey::ZOR::DUPLICATE_NICKNAME_MESSAGE));

  write("Ann2");
  // While the server checks "Ann2", the player types on and turns the device.
  game.Find("Name")->GetComponent<engine::InputField>()->text("Ann23");
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  EXPECT_EQ(game.Find("Name")->GetComponent<engine::InputField>()->text(), "Ann23");
  game.name->server->confirmationMessageReceived.Trigger();
  game.Settle();
  EXPECT_EQ(game.name->name, "Ann2");
  EXPECT_FALSE(popup);
}

TEST(AvatarSelectorTest, ChoosesTheAvatarInTheMiddle) {
  ProfileGame game;
  const auto at = [&game](float share) {
    const auto place = game.Find("Pictures")->GetComponent<engine::RectTransform>();
    return game.PlaceOf(place->object()) + glm::vec2((share - 0.5f) * game.ui()->UIToScreenSpace(place->size()).x, 0);
  };
  game.OpenV2();
  game.Tap(at(0.1f));
  game.Settle();
  game.Tap(at(0.1f));  // from the first picture round to the last one
  game.Settle();
  game.SavePicture("avatar, last one");
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Settle();
  game.Tap("Done");
  EXPECT_EQ(game.chosen, 14);
  game.Settle();

  game.OpenV2();
  game.Drag(at(0.8f), at(0.35f), 0.5);
  game.Settle();
  game.Settle();
  game.Tap("Done");
  EXPECT_EQ(game.chosen, 12);
}

TEST(AvatarSelectorTest, OpensAgainAtTheAvatarThatWasChosenLast) {
  ProfileGame game;
  for (int round = 0; round < 2; ++round) {
    game.ui()->ShowView(game.Open<ZORAvatarSelectorController>("Resources/screens/profile/Avatar"));
    game.Settle();
    if (round == 0) {
      const glm::vec2 middle = game.PlaceOf(game.Find("Pictures"));
      game.Drag(middle, middle - glm::vec2(0.3f * static_cast<float>(engine::Screen::width()), 0.0f), 0.5);
      game.Settle();
      game.Settle();
    }
    game.chosen = -1;
    game.Tap("Done");
    EXPECT_EQ(game.chosen, 11) << round;
    game.Settle();
  }
}

}  // namespace ZOR
