#pragma once

#include <cctype>
#include <cmath>
#include <cstdlib>
#include <exception>
#include <optional>

#include "app/ZORUserSettings.h"
#include "cards/ZORLooks.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "harness/Album.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/popups/ZORMessageBoxController.h"

namespace ZOR {

inline std::string Setting(const char* name, const char* otherwise) {
  const char* const value = std::getenv(name);
  return value ? value : otherwise;
}

inline engine::Screen::Device FindScreen(const std::string& name) {
  const std::pair<const char*, engine::Screen::Device> screens[] = {
      {"phone", {}},
      {"small", {.width = 720, .height = 1280, .dpi = 320}},
      {"lying", {.width = 2400, .height = 1080, .dpi = 420, .insets = {0, 60, 0, 110}}},
      {"tablet", {.width = 1536, .height = 2048, .dpi = 264}},
      {"lying-tablet", {.width = 2048, .height = 1536, .dpi = 264}},
      {"window", {.width = 1600, .height = 1000, .dpi = 96}},
      {"square", {.width = 1000, .height = 900, .dpi = 96}},
      {"wide", {.width = 2560, .height = 1080, .dpi = 96}},
  };
  for (const auto& [known, screen] : screens) {
    if (name == known) return screen;
  }
  ADD_FAILURE() << "GAME_SCREEN is one of phone, small, lying, tablet, lying-tablet, window, square, wide";
  return {};
}

inline QuarrowUIManager& Ui() {
  return *QuarrowUIManager::gameInstance();
}

// Saves pictures of everything that players see and read, in the order in which they come to it. This is how to get
// them in German on a tablet, with dark cards:
//
//   GAME_LANGUAGE=DE GAME_SCREEN=tablet GAME_DARK=1 ./check AlbumTest
//
// The pictures are in build/pictures/album, also put together on large sheets.
class AlbumTest : public FreshGame {
 protected:
  static void SetUpTestSuite() {
    std::string folder = "album/" + Setting("GAME_LANGUAGE", "EN");
    if (const std::string name = Setting("GAME_SCREEN", "phone"); name != "phone") folder += " " + name;
    if (isDark) folder += " dark";
    album.emplace(folder);
  }
  static void TearDownTestSuite() { album.reset(); }

  // Ends the game that is open and starts a new one, since only one game can run at a time.
  template <class Kind = AlmostWonGame, class... Arguments>
  Kind& Open(Arguments&&... arguments) {
    game.reset();
    const auto opened = std::make_shared<Kind>(std::forward<Arguments>(arguments)...);
    game = opened;
    if (isDark && QuarrowGameManager::AsGM()) UseDarkCards();
    return *opened;
  }
  static void UseDarkCards() {
    const auto logic = QuarrowGameManager::AsGM()->gameLogic;
    const ZORLooks dark = logic->playCustomizationOptions->GetDarkModeLooks();
    logic->ChangeBackground(dark.background);
    logic->ChangeCardVisuals(dark.cardFace, dark.cardBack, false);
    QuarrowGameManager::AsGM()->baseSettings().isDarkModeEnabled = true;
  }

  // Runs long frames, which make the album faster.
  void Pass(double seconds) {
    constexpr double kFrame = 0.05;
    for (double passed = 0.0; passed < seconds - kFrame * 0.5; passed += kFrame) game->Step(kFrame);
  }
  // A step that fails is reported with its name, and the album goes on.
  template <class Step>
  void Try(const std::string& name, const Step& step) {
    SCOPED_TRACE(name);
    try {
      step();
    } catch (const std::exception& error) {
      ADD_FAILURE() << error.what();
    }
  }
  void Look(const std::string& name) { album->Add(*game, name); }
  void LookAfter(double seconds, const std::string& name) {
    Try(name, [&] {
      Pass(seconds);
      Look(name);
    });
  }
  template <class Step>
  void Show(const std::string& name, const Step& step, double seconds = 1.0) {
    Try(name, [&] {
      step();
      Pass(seconds);
      Look(name);
    });
  }
  // Keeps a picture of what the step opens, and then goes back to the table.
  template <class Step>
  void ShowAlone(const std::string& name, const Step& step) {
    Show(name, step);
    Leave();
  }
  // Shows only the dialog and a little of what is behind it.
  template <class Step>
  void ShowBox(const std::string& name, const Step& step) {
    Try(name, [&] {
      step();
      Pass(0.8);
      const auto dialog = Game::Find("Dialog");
      if (!dialog) return Look(name);
      const auto corners = dialog->rectTransform()->GetWorldCorners();
      const auto place = [&](size_t i) { return glm::vec2(Ui().uiCamera->WorldToScreenPoint(corners[i])); };
      // Some dialogs have a picture above them.
      album->Add(*game, name,
                 engine::Rect::FromCorners(place(0) - glm::vec2(20.0f), place(2) + glm::vec2(20.0f, 90.0f)));
    });
    Leave();
  }
  // Shows a screen and scrolls it to its end.
  template <class Step>
  void ShowAll(const std::string& name, const Step& step) {
    Show(name, step);
    Try(name, [&] {
      while (ScrollOn()) Look(name + ", further down");
    });
    Leave();
  }
  void Leave() {
    Ui().DismissAllViewsImmediately();
    Pass(0.5);
  }
  bool ScrollOn() {
    const auto view = Ui().GetTopmostUI().As<engine::Component>();
    if (!view) return false;
    for (const auto& list : view->GetComponents<engine::ScrollView>(engine::Scope::Children, engine::Among::Active)) {
      if (!list->vertical()) continue;
      const float page = list->viewport()->rect().height;
      const float hidden = list->content()->rect().height - page;
      if (hidden < 0.05f * page || list->verticalNormalizedPosition() < 0.01f) continue;
      const float step = 1.0f / std::ceil(hidden / page - 0.05f);
      list->verticalNormalizedPosition(std::max(0.0f, list->verticalNormalizedPosition() - step));
      Pass(0.3);
      return true;
    }
    return false;
  }
  // Shows all screens that come up by themselves, until the results are open.
  void LookAtAllThatFollows(const std::string& when) {
    for (int i = 0; i < 12 && !Ui().IsResultsUIShowing(); ++i) {
      if (!game->RunUntil([] { return Ui().WillAnyViewBeShowing(); }, 8.0)) game->Tap({30, 300});
      if (Ui().IsResultsUIShowing()) break;
      Pass(2.5);
      Look(when + ", " + NameOfTopmost());
      CloseTopmost();
    }
    LookAfter(1.3, when + ", results");
    Pass(2.0);
    if (Ui().GetTopDisplayedView().As<ZORMessageBoxController>()) Look(when + ", a question");
    Leave();
  }
  // Turns a name such as "GenderPicker(Clone)" into "gender picker".
  static std::string NameOfTopmost() {
    const auto view = Ui().GetTopDisplayedView().As<engine::Component>();
    std::string name;
    for (const char letter : view ? view->name().substr(0, view->name().find('(')) : "table") {
      if (std::isupper(letter) && !name.empty()) name += ' ';
      name += static_cast<char>(std::tolower(letter));
    }
    return name;
  }
  // Closes the topmost screen and refuses what it offers.
  void CloseTopmost() {
    const auto view = Ui().GetTopDisplayedView();
    if (view.As<ZORMessageBoxController>()) {
      game->Tap("Button1");
    } else {
      game->PressKey(engine::Key::Escape);
    }
    Pass(1.0);
    if (Ui().GetTopDisplayedView() != view) return;
    const auto button = view.As<engine::Component>()->GetComponentInChildren<engine::Button>();
    if (button) game->Tap(button->object());
    Pass(1.0);
  }

  static inline const bool isDark = !Setting("GAME_DARK", "").empty();
  static inline std::optional<Album> album;
  const engine::Screen::Device screen = FindScreen(Setting("GAME_SCREEN", "phone"));
  std::shared_ptr<Game> game;
};

}  // namespace ZOR
