#include <algorithm>
#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <set>
#include <span>

#include "app/ZORLoadingScreenController.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "care/ZORLegalMenus.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerSystem.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/header/ZORHeaderFTUEOverlayController.h"
#include "ui/game/howtoplay/ZAVFTUEHelpController.h"

namespace ZOR {
namespace {

using engine::SceneObject;
using engine::ScreenOrientation;

constexpr const char* kDeal = "AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S";

QuarrowUIManager& Ui() {
  return *QuarrowUIManager::gameInstance();
}

engine::Ref<ZORHeaderFTUEOverlayController> PointAt(ZORHeaderFTUEOverlayElements::OverlayType type) {
  const auto overlay =
      Ui().InstantiateMultiLayoutUI<ZORHeaderFTUEOverlayController>(Ui().prefabDefs().ftueHeaderOverlayPath);
  overlay->SetText(ZORLocalization::GetTranslatedValue(LocKey::ZOR::UI_FTUE_OVERLAY_SETTINGS));
  overlay->SetDismissCallback(engine::Callback<>([overlay] { Ui().DismissView(overlay); }));
  Ui().ShowView(overlay);
  overlay->EnableSpecificOverlay(type);
  return overlay;
}

struct Dialog {
  const char* name;
  void (*open)(TableGame& game);
};
constexpr Dialog kDialogs[] = {
    {"play menu", [](TableGame&) { Ui().ShowPlayMenu(); }},
    {"settings", [](TableGame&) { Ui().ShowSettingsMenu(); }},
    {"legal", [](TableGame&) { ZORLegalMenus::ShowLegalSettings(); }},
    {"statistics", [](TableGame&) { Ui().ShowStatisticsMenu(); }},
    {"how to play, first", [](TableGame&) { Ui().ShowTutorialView(0, false); }},
    {"how to play, last", [](TableGame&) { Ui().ShowTutorialView(2, true); }},
    {"give up", [](TableGame&) { Ui().ShowEndDealMessageBox(); }},
    {"new features", [](TableGame&) { Ui().ShowNewFeaturesPopup(); }},
    {"more games", [](TableGame&) { QuarrowGameManager::AsGM()->ShowMoreGamesPopup(); }},
    {"offline", [](TableGame&) { Ui().ShowNetworkNotAvailableMessageBox(); }},
    {"deal number", [](TableGame&) { Ui().ShowNumberedDealMenu(); }},
    {"new level", [](TableGame&) { Ui().ShowLevelUpDialog(5, "", nullptr); }},
    {"titles", [](TableGame&) { Ui().ShowGenderPickerDialog(nullptr); }},
    {"header", [](TableGame&) { PointAt(ZORHeaderFTUEOverlayElements::OverlayType::Settings); }},
};

// Returns all texts of the open dialog.
std::vector<std::string> Words() {
  std::vector<std::string> words;
  const auto view = Ui().GetTopmostUI().As<engine::Component>();
  for (const auto& label : view->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active)) {
    words.push_back(label->text());
  }
  std::sort(words.begin(), words.end());
  return words;
}

// Describes each button of the open dialog by its text, picture and colours.
std::vector<std::string> Buttons() {
  std::vector<std::string> looks;
  const auto view = Ui().GetTopmostUI().As<engine::Component>();
  for (const auto& button : view->GetComponents<engine::Button>(engine::Scope::Children, engine::Among::Active)) {
    const auto label = button->GetComponentInChildren<engine::Label>();
    const auto image = button->targetGraphic().As<engine::Image>();
    if (!label || !image || !image->sprite()) continue;
    looks.push_back(label->text() + ": " + label->color().ToText() + " on " + image->sprite()->name() + " " +
                    image->color().ToText() + (button->IsInteractable() ? "" : ", off"));
  }
  std::sort(looks.begin(), looks.end());
  return looks;
}

// Runs a few long frames, so that all animations end.
void Settle(TableGame& game) {
  for (int i = 0; i < 6; ++i) game.Step(0.2);
}

TEST(TurnedDialogsTest, NothingIsLostWhenTheDeviceTurns) {
  const bool isWatched = std::getenv("PICTURES");
  std::vector<engine::Screen::Device> shapes = {kScreenShapes[0], kScreenShapes[5]};
  if (isWatched) shapes.assign(kScreenShapes.begin(), kScreenShapes.end() - 1);  // a square window can't be turned
  for (const engine::Screen::Device& shape : shapes) {
    TableGame game(kDeal, shape);
    const bool isUpright = shape.width < shape.height;
    const ScreenOrientation first = isUpright ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
    const ScreenOrientation second = isUpright ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
    for (const Dialog& dialog : kDialogs) {
      dialog.open(game);
      Settle(game);
      const std::vector<std::string> words = Words(), buttons = Buttons();
      const std::string name =
          std::string(dialog.name) + ", " + std::to_string(shape.width) + "x" + std::to_string(shape.height);
      for (const auto& [turn, held] : {std::pair("", first), {", turned", second}, {", turned back", first}}) {
        engine::Screen::Turn(held);
        Settle(game);
        EXPECT_EQ(ScreenGame::Flaws(), "") << name << turn;
        EXPECT_EQ(Words(), words) << name << turn;
        EXPECT_EQ(Buttons(), buttons) << name << turn;
        if (isWatched) game.SavePicture(name + turn);
      }
      Ui().DismissAllViewsImmediately();
      Settle(game);
    }
  }
}

// Returns all texts of the open dialog with their rough places.
std::vector<std::string> Places() {
  std::vector<std::string> places;
  const auto view = Ui().GetTopmostUI().As<engine::Component>();
  for (const auto& label : view->GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active)) {
    const glm::vec2 place = Game::PlaceOf(label->object()) / 4.0f;
    places.push_back(engine::Format("{0} {1},{2}", label->text(), std::lround(place.x), std::lround(place.y)));
  }
  std::sort(places.begin(), places.end());
  return places;
}

TEST(TurnedDialogsTest, TurnedDialogsLookAsIfTheyHadBeenOpenedThatWay) {
  TableGame game(kDeal, kScreenShapes[0]);
  const auto open = [&game](const Dialog& dialog, ScreenOrientation held) {
    Ui().DismissAllViewsImmediately();
    engine::Screen::Turn(held);
    Settle(game);
    dialog.open(game);
    game.Run(1.0);
  };
  for (const Dialog& dialog : kDialogs) {
    open(dialog, ScreenOrientation::LandscapeLeft);
    const std::vector<std::string> places = Places();
    open(dialog, ScreenOrientation::Portrait);
    engine::Screen::Turn(ScreenOrientation::LandscapeLeft);
    game.Run(1.0);
    EXPECT_EQ(Places(), places) << dialog.name;
  }
}

// The tutorial's spotlight stays on the button when the device turns, until the player taps.
TEST(TurnedDialogsTest, TheHeadersTutorialPointsAtItsButton) {
  using Type = ZORHeaderFTUEOverlayElements::OverlayType;
  TableGame game(kDeal, kScreenShapes[1]);
  for (const Type type : {Type::Settings, Type::Leaderboard, Type::Calendar}) {
    const auto overlay = PointAt(type);
    Settle(game);
    for (const ScreenOrientation held : {ScreenOrientation::LandscapeLeft, ScreenOrientation::Portrait}) {
      engine::Screen::Turn(held);
      Settle(game);
      const auto header = Ui().inGameHeader->currentlyDisplayedElement();
      const auto button = type == Type::Settings ? header->buttonSettings : header->buttonDealType;
      const auto spot = overlay->currentlyDisplayedElement()->transform()->Find("Shown/Spot");
      EXPECT_LT(glm::distance(game.PlaceOf(spot->object()), game.PlaceOf(button->object())), 1.0f);
    }
    EXPECT_TRUE(Ui().OnAndroidBackButtonPressed());
    EXPECT_TRUE(Ui().IsViewDisplayed(overlay));
    game.Tap({540, 400});
    Settle(game);
    EXPECT_FALSE(overlay);
  }
}

// --- Somebody taps twice where once is enough ---

std::string OpenViews() {
  std::string names = QuarrowGameManager::AsGM()->gameLogic->IsGameInProgress() ? "deal" : "";
  for (const auto& view : engine::Scenes::FindComponents<ZORMultiLayoutUIBase>(engine::Among::Active)) {
    const auto shown = view.As<ZAVIPresentableUIView>();
    if (shown && Ui().IsViewDisplayed(shown)) names += ", " + view->name();
  }
  return names;
}

// Taps a button first once and then twice in quick succession. Returns the open screens if the second tap changed them.
std::string SecondTapOn(TableGame& game, const Dialog& dialog, const std::function<engine::Ref<SceneObject>()>& find) {
  std::string once;
  for (const bool isTwice : {false, false, true}) {  // the first visit may show an introduction, so it doesn't count
    Ui().DismissAllViewsImmediately();
    game.Run(0.6);
    dialog.open(game);
    game.Run(1.0);
    const auto button = find();
    if (!button) return {};
    const glm::vec2 place = Game::PlaceOf(button);
    game.Tap(place);
    game.Run(0.2);
    if (isTwice) game.Tap(place);
    game.Run(1.2);
    if (isTwice) return OpenViews() == once ? "" : OpenViews() + " instead of " + once;
    const auto pointers = engine::PointerSystem::current();
    if (button && pointers && pointers->CanClick(*button)) return {};  // the player may want to tap this button twice
    once = OpenViews();
  }
  return {};
}

TEST(SecondTapTest, PressesNothingThatTheFirstTapRevealed) {
  TableGame game(kDeal);
  for (const auto& [dialog, button] : {std::pair(Dialog{"table", [](TableGame&) {}}, "Play"),
                                       {Dialog{"calendar", [](TableGame&) { Ui().ShowDailyChallengesUI(); }}, "Close"},
                                       {kDialogs[1], "Done"}}) {
    EXPECT_EQ(SecondTapOn(game, dialog, [button] { return Game::Find(button); }), "") << dialog.name;
  }
}

// The back key does nothing while touches are disabled, for example during the animation that brings another deal.
TEST(SecondTapTest, EscapeDoesNothingWhileTouchesAreOff) {
  TableGame game(kDeal);
  Ui().ShowSettingsMenu();
  game.Run(1.0);
  const std::string open = OpenViews();
  Ui().DisableInput();
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_EQ(OpenViews(), open);
  Ui().EnableInput();
  game.Run(1.0);

  ZORLoadingScreenController::isLoadingScreenVisible(true);
  game.PressKey(engine::Key::Escape);
  game.Run(1.0);
  EXPECT_EQ(OpenViews(), open) << "nobody has seen it";
}

// --- Every screen in other languages: ./check EveryScreen lists what a person should judge ---

constexpr Dialog kScreens[] = {
    {"calendar", [](TableGame&) { Ui().ShowDailyChallengesUI(); }},
    {"trophies", [](TableGame&) { Ui().ShowTrophyRoom(); }},
    {"streak", [](TableGame&) { Ui().ShowDailyStreakHub(DailyStreakHubEntryPoint::PlayMenu); }},
    {"goals", [](TableGame&) { Ui().ShowGoalsUI(nullptr, false); }},
    {"looks",
     [](TableGame&) {
       Ui().ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, ZORCustomizationType::CardFace);
     }},
    {"leaderboard", [](TableGame&) { Ui().ShowLocalLeaderboard(0); }},
    {"quit", [](TableGame&) { Ui().ShowQuitPopup(); }},
    {"events", [](TableGame&) { ZOREventsHubManager::instance()->ShowEventsHub(); }},
    {"badges", [](TableGame&) { ZOREventsHubManager::instance()->ShowEventsRewardCollection(); }},
};

bool DoesNothing(engine::Button& button) {
  const engine::FieldList fields(button);
  const engine::Field& message = *fields.Find("message");
  return button.IsInteractable() && button.onClick.empty() && message.type->print(message.value).empty();
}

// Opens every screen in that language. Returns all texts, and all buttons that do nothing.
std::set<std::string> Walk(engine::SystemLanguage language) {
  std::set<std::string> lines;
  const auto look = [&lines](const std::string& screen) {
    const engine::SceneObject& root = *Ui().uiRoot->object();
    for (const auto& label : root.GetComponents<engine::Label>(engine::Scope::Children, engine::Among::Active)) {
      if (std::ranges::any_of(label->text(), [](char c) { return std::isalpha(c); })) {
        lines.insert(screen + ": " + label->text());
      }
    }
    for (const auto& button : root.GetComponents<engine::Button>(engine::Scope::Children, engine::Among::Active)) {
      if (DoesNothing(*button)) lines.insert(screen + ": the button " + button->name() + " does nothing");
    }
  };
  for (const int day : {4, 7, 9}) {  // each of these days has other events
    AlmostWonGame game(AlmostWonGame::Type::Random, {}, [&] {
      engine::Clock::Hold({2026, 3, day, 12});
      engine::Device::facts().language = language;
    });
    const auto leave = [&game] {
      Ui().DismissAllViewsImmediately();
      game.Run(0.5);
    };
    for (const auto& dialogs : {std::span<const Dialog>(kDialogs), std::span<const Dialog>(kScreens)}) {
      for (const Dialog& dialog : dialogs) {
        dialog.open(game);
        game.Run(1.0);
        look(dialog.name);
        leave();
      }
    }
    game.Deal(game.DEAL, AlmostWonGame::Type::Random);
    game.WinToResults();
    look("results");
    leave();
    const auto hub = ZOREventsHubManager::instance();
    for (const auto& event : hub->GetActiveEvents()) {
      hub->HandleEventSelected(event);
      game.Run(4.0);
      look(event->eventDefinition()->name());
      leave();
    }
  }
  return lines;
}

TEST(EveryScreenTest, DISABLED_ReadsTheSameInEnglish) {
  using engine::SystemLanguage;
  const std::set<std::string> english = Walk(SystemLanguage::English);
  for (const auto& [name, language] :
       {std::pair("German", SystemLanguage::German), {"Japanese", SystemLanguage::Japanese}}) {
    for (const std::string& line : Walk(language)) {
      if (english.contains(line)) std::printf("%s, %s\n", name, line.c_str());
    }
  }
}

TEST(SecondTapTest, DISABLED_OnEachButtonOfEveryScreen) {
  TableGame game(kDeal);
  const auto sweep = [&game](const Dialog& dialog) {
    for (size_t i = 0, count = 1; i < count; ++i) {
      std::string name;
      const auto find = [&]() -> engine::Ref<SceneObject> {
        const auto buttons = Ui().uiRoot->GetComponents<engine::Button>(engine::Scope::Children, engine::Among::Active);
        count = buttons.size();
        if (i >= count || !engine::PointerSystem::current()->CanClick(*buttons[i]->object())) return nullptr;
        if (name.empty()) name = buttons[i]->name();
        // null if another button is here now, since each deal may bring other buttons
        return buttons[i]->name() == name ? buttons[i]->object() : nullptr;
      };
      const std::string led = SecondTapOn(game, dialog, find);
      EXPECT_EQ(led, "") << dialog.name << ", " << name;
    }
  };
  for (const Dialog& dialog : kDialogs) sweep(dialog);
  for (const Dialog& dialog : kScreens) sweep(dialog);
  sweep({"table", [](TableGame&) {}});
}

}  // namespace
}  // namespace ZOR
