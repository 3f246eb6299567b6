#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZOREventPlayfieldButtonToastConfig.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/holiday/HolidayGame.h"
#include "goals/ZORGoal.h"
#include "goals/ZORGoalsManager.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowNumberedDealLabelController.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/header/ZORHintsBannerController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/toasts/ZORGoalProgressToastConfig.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastController.h"
#include "ui/manager/toasts/ZORToastManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

using engine::Rect;

constexpr const char* kDeal = "AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S";

Rect OnScreen(const engine::RectTransform& part, const engine::Camera& camera) {
  const auto corners = part.GetWorldCorners();
  return Rect::FromCorners(camera.WorldToScreenPoint(corners[0]), camera.WorldToScreenPoint(corners[2]));
}

std::vector<Rect> CellsOnScreen(const TableGame& game) {
  const engine::Camera& camera = *game.playfield()->gameCamera();
  const Rect card = game.playfield()->GetCurrentCardRect();
  std::vector<Rect> cells;
  for (const auto& cell : game.playfield()->tableaus()) {
    const glm::vec2 middle = cell->transform()->position();
    cells.push_back(Rect::FromCorners(camera.WorldToScreenPoint(glm::vec3(middle + card.min(), 0.0f)),
                                      camera.WorldToScreenPoint(glm::vec3(middle + card.max(), 0.0f))));
  }
  return cells;
}

void CheckThatNothingOverlaps(const engine::Screen::Device& shape, bool isRightHanded) {
  TableGame game(kDeal, shape);
  const auto ui = QuarrowUIManager::gameInstance();
  ZORGameManagerBase::instance()->SetRightHandMode(isRightHanded);
  // A notice that was already open when the window changed its shape must fit too.
  game.Resize({.width = 1080, .height = 1920});
  ui->EnqueueToast(ZORToastManagerToastType::DealInfo,
                   engine::Make<ZORToastConfig>("This deal is won 95% of the time", ToastImages::None, 60.0f));
  game.Run(0.5);
  game.Resize(shape);
  ui->inGameHeader->SetScoreText("12,860");
  ui->inGameHeader->SetTimeText("1:02:35");
  ui->inGameHeader->SetMovesText("118");
  ZORLocalization::SetLanguage("PL", false);  // Polish has the longest text for a deal's number
  ui->numberedDealLabelController->SetNumberedDealText(ZORLocalization::Get(LocKey::ZOR::DEAL_NUMBER, 10000));
  ui->numberedDealLabelController->SetLabelVisibility(true);
  game.Step();
  const std::string name =
      std::to_string(shape.width) + "x" + std::to_string(shape.height) + (isRightHanded ? "" : ", left-handed");
  game.SavePicture("table, " + name);

  std::vector<std::pair<std::string, Rect>> parts{
      {"toolbar", OnScreen(*ui->toolBar->currentlyDisplayedElement()->rectTransform(), *ui->uiCamera)}};
  for (const auto& stat : ui->inGameHeader->currentlyDisplayedElement()->stats) {
    parts.emplace_back(stat.label->text(), OnScreen(*stat.label->rectTransform(), *ui->uiCamera));
  }
  const auto notice = engine::Scenes::FindObject("Body", engine::Among::Active);
  parts.emplace_back("a notice", OnScreen(*notice->rectTransform(), *ui->uiCamera));
  const Rect number =
      OnScreen(*ui->numberedDealLabelController->currentlyDisplayedElement()->label->rectTransform(), *ui->uiCamera);
  for (const auto& [part, place] : parts) {
    EXPECT_FALSE(number.Overlaps(place)) << name << ": the deal's number lies over " << part;
  }
  parts.emplace_back("the deal's number", number);
  const Rect shuffle = OnScreen(
      *ui->miniShuffleButtonController->currentlyDisplayedElement()->miniShuffleButton->rectTransform(), *ui->uiCamera);
  for (const auto& [part, place] : parts) {
    EXPECT_FALSE(shuffle.Overlaps(place)) << name << ": the mini-shuffle button lies over " << part;
  }
  parts.emplace_back("the mini-shuffle button", shuffle);
  const std::vector<Rect> cells = CellsOnScreen(game);
  for (size_t cell = 0; cell < cells.size(); ++cell) {
    for (const auto& [part, place] : parts) {
      EXPECT_FALSE(cells[cell].Overlaps(place)) << name << ": cell " << cell << " lies under " << part;
    }
  }
}

TEST(HudOverTableTest, NoCardLiesUnderIt) {
  std::vector<engine::Screen::Device> shapes = kScreenShapes;
  // The added shapes are windows and unfolded phones.
  shapes.insert(shapes.end(), {{900, 900, 96}, {1280, 1024, 96}, {1812, 2176, 370}, {2076, 2152, 390}});
  for (const engine::Screen::Device& shape : shapes) {
    CheckThatNothingOverlaps(shape, true);
    if (shape.width > shape.height) CheckThatNothingOverlaps(shape, false);
  }
}

TEST(HudOverTableTest, NoNoticeOfGoalsCoversACard) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    TableGame game(kDeal, shape);
    const auto goal = ZORGoalsManager::instance()->GetActiveGoalAtIndex(2);
    goal->currentGoalState(ZORGoal::GoalState::Achieved);
    const std::pair<ZORToastManagerToastType, std::shared_ptr<ZORToastConfig>> notices[] = {
        {ZORToastManagerToastType::GoalProgress,
         engine::Make<ZORGoalProgressToastConfig>("Goal reached!", 3, goal, 60.0f, nullptr)},
        {ZORToastManagerToastType::NewGoals, engine::Make<ZORToastConfig>("New goals!", ToastImages::None, 60.0f)}};
    for (const auto& [type, notice] : notices) {
      const auto ui = QuarrowUIManager::gameInstance();
      ui->EnqueueToast(type, notice);
      game.Run(0.5);
      const Rect body =
          OnScreen(*engine::Scenes::FindObject("Body", engine::Among::Active)->rectTransform(), *ui->uiCamera);
      for (const Rect& cell : CellsOnScreen(game)) {
        EXPECT_FALSE(cell.Overlaps(body)) << shape.width << "x" << shape.height << ": " << notice->text;
      }
      ui->DismissCurrentToast(true);
      game.Run(1.0);
    }
  }
}

// The bar of a holiday challenge needs extra room for its flame. The last of these shapes leaves the least room for the
// bar.
TEST(HudOverTableTest, AChallengeCoversNoCardAndNoNoticeCoversIt) {
  std::vector<engine::Screen::Device> shapes = kScreenShapes;
  shapes.insert(shapes.end(), {{1812, 2176, 370}, {2076, 2152, 390}, {1600, 1000, 96}});
  for (const engine::Screen::Device& shape : shapes) {
    HolidayGame game(shape);
    game.PlayLevel(game.event().challengeLevels().front());
    const std::string name = std::to_string(shape.width) + "x" + std::to_string(shape.height);
    ASSERT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("Body")); }, 20.0)) << name;
    game.Run(0.5);
    game.SavePicture("challenge, " + name);
    const auto place = [&](const char* part) {
      return OnScreen(*Game::Find(part)->rectTransform(), *game.ui()->uiCamera);
    };
    EXPECT_FALSE(place("Challenge").Overlaps(place("Body"))) << name;
    for (const Rect& cell : CellsOnScreen(game)) EXPECT_FALSE(place("Challenge").Overlaps(cell)) << name;
  }
}

// Shows the text in the speech bubble beside the events button.
void LetEventSay(const std::string& text, engine::Callback<> onTapped = nullptr) {
  const auto hub = ZOREventsHubManager::instance();
  hub->RemoveEventLockoutForNewUsers();
  hub->UpdatePlayfieldButton();
  QuarrowUIManager::gameInstance()->EnqueueToast(
      ZORToastManagerToastType::EventPlayfieldButton,
      engine::Make<ZOREventPlayfieldButtonToastConfig>(ZORBrainTrainingEventsManager::instance(), text,
                                                       std::move(onTapped)));
}

// Shows a speech bubble and returns its place as soon as the bubble takes touches.
glm::vec2 AwaitBubble(TableGame& game) {
  LetEventSay("Train your brain!");
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("Area")); }));
  game.Run(1.0);
  return Game::PlaceOf(Game::Find("Area"));
}

// The speech bubble may only touch the lower edge of cards, where the cards reach down to the events button.
TEST(HudOverTableTest, AnEventsBubbleHidesNoCard) {
  for (const engine::Screen::Device& shape : kScreenShapes) {
    for (const bool isRightHanded : {true, false}) {
      TableGame game(kDeal, shape, TableGame::Type::Random);
      ZORGameManagerBase::instance()->SetRightHandMode(isRightHanded);
      const auto ui = QuarrowUIManager::gameInstance();
      LetEventSay("Train your brain!\nEach row you complete earns a point.");
      game.Run(1.0);
      const std::string name = std::to_string(shape.width) + "x" + std::to_string(shape.height);
      game.SavePicture("what an event says, " + name + (isRightHanded ? "" : ", left-handed"));
      EXPECT_EQ(ScreenGame::Flaws(), "") << name;
      const auto bubble = Game::Find("Area");
      ASSERT_TRUE(bubble) << name;
      const Rect body = OnScreen(*bubble->rectTransform(), *ui->uiCamera);
      for (const Rect& cell : CellsOnScreen(game)) {
        const Rect card = Rect::FromCorners(cell.min() + glm::vec2(0.0f, cell.size().y / 8.0f), cell.max());
        EXPECT_FALSE(card.Overlaps(body)) << name;
      }
    }
  }
}

// On upright tablets the speech bubble covers the upper edge of the "Shuffle" button.
TEST(HudOverTableTest, AnEventsBubbleIgnoresATapMeantForAButton) {
  for (const double seconds : {0.0, 0.3, 0.6, 1.0}) {
    SCOPED_TRACE(seconds);
    TableGame game(kDeal, {.width = 1536, .height = 2048, .dpi = 264}, TableGame::Type::Random);
    const auto ui = QuarrowUIManager::gameInstance();
    bool isAnswered = false;
    LetEventSay("Train your brain!", engine::Callback<>([&isAnswered] { isAnswered = true; }));
    ASSERT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("Area")); }));
    game.Run(seconds);
    const glm::vec2 bubble = Game::PlaceOf(Game::Find("Area"));
    EXPECT_EQ(ui->IsScreenPointBlockedByUI(bubble), seconds == 1.0) << "a card may lie there";
    const Rect shuffle = OnScreen(*Game::Find("Shuffle")->rectTransform(), *ui->uiCamera);
    game.Tap({shuffle.center().x, shuffle.max().y - shuffle.size().y * 0.05f});
    game.Run(1.0);
    EXPECT_EQ(isAnswered, seconds == 1.0);
    EXPECT_EQ(game.logic()->GetNumMiniShufflesUsed(), isAnswered ? 0 : 1);
  }
}

TEST(HudOverTableTest, AnEventsBubbleFollowsAPhoneThatUnfolds) {
  constexpr engine::Screen::Device kFolded{.width = 2176, .height = 906, .dpi = 370};
  for (const engine::Screen::Device& unfolded : {engine::Screen::Device{.width = 1812, .height = 2176, .dpi = 370},
                                                 {.width = 2176, .height = 1812, .dpi = 370}}) {
    TableGame game(kDeal, kFolded, TableGame::Type::Random);
    LetEventSay("Train your brain!");
    game.Run(2.0);
    game.Resize(unfolded);
    game.Run(1.0);
    const ZORLayout& now = ZAVUIManagerBase::currentLayout();
    EXPECT_EQ(now.device, ZORLayoutDevices::Tablet);
    game.SavePicture("unfolded, " + std::to_string(unfolded.width));
    const auto isDrawnFor = [&now](const auto& view) {
      return ZORLayout::IsMatch(view->currentlyDisplayedElement()->layoutType(), now);
    };
    const auto hub = ZOREventsHubManager::instance();
    EXPECT_TRUE(isDrawnFor(hub->eventsPlayfieldButton().As<ZOREventsPlayfieldButtonController>()));
    EXPECT_TRUE(isDrawnFor(hub->GetPlayfieldButtonToast()));
  }
}

TEST(HudOverTableTest, ATapBesideAnEventsBubbleClosesTheBubble) {
  TableGame game(kDeal, {.width = 1536, .height = 2048, .dpi = 264}, TableGame::Type::Random);
  const auto ui = QuarrowUIManager::gameInstance();
  const glm::vec2 bubble = AwaitBubble(game);
  EXPECT_TRUE(ui->IsScreenPointBlockedByUI(bubble));
  game.Tap({768, 1024});
  game.Run(0.3);
  EXPECT_FALSE(ui->IsScreenPointBlockedByUI(bubble));
}

// On most screens, hints and notices appear in the same place.
TEST(HudOverTableTest, AHintReplacesANotice) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D 6D --");
  bool isGone = false;
  QuarrowUIManager::gameInstance()->EnqueueToast(
      ZORToastManagerToastType::DealInfo,
      engine::Make<ZORToastConfig>("notice", ToastImages::None, 60.0f, nullptr,
                                   engine::Callback<>([&isGone] { isGone = true; })));
  game.Run(1.0);
  EXPECT_FALSE(isGone);
  game.logic()->hintManager()->PerformHints();
  game.Run(1.0);
  EXPECT_TRUE(isGone);
}

TEST(HudOverTableTest, EveryHintFitsItsBanner) {
  TableGame game(kDeal, kScreenShapes.front());
  const auto ui = QuarrowUIManager::gameInstance();
  ui->hintBanner->object()->SetActive(true);
  for (const char* language : {"EN", "DE", "JA"}) {
    ZORLocalization::SetLanguage(language, false);
    const std::string card = game.Card("6H")->FormatToTMPLabel(false);
    for (const std::string& hint :
         {ZORLocalization::Get(LocKey::Game::HINT_MOVE_ACES),
          ZORLocalization::Get(LocKey::Game::HINT_MOVE_CARD, card, card),
          ZORLocalization::Get(LocKey::Game::HINT_SHUFFLE), ZORLocalization::Get(LocKey::Game::HINT_TAP_GLOWING),
          ZORLocalization::Get(LocKey::Game::TUTORIAL_NO_MOVES), ZORLocalization::Get(LocKey::ZOR::MOVE_X_OF_Y, 3, 4),
          ZORLocalization::Get(LocKey::ZOR::NO_USEFUL_MOVES_DETECTED)}) {
      ui->hintBanner->SetHintText(hint);
      ui->PositionHintBanner();
      game.Step();
      EXPECT_EQ(ScreenGame::Flaws(), "") << hint;
      EXPECT_EQ(ui->hintBanner->currentlyDisplayedElement()->hintLabel->lineCount(), 1) << hint;
      game.SavePicture("hint, " + hint);
    }
  }
}

// The "Shuffle" button and the events button fade out and in while toolbar and header slide.
TEST(HudOverTableTest, ButtonsOnTheTableComeAndGoSoftly) {
  TableGame game(kDeal, {}, TableGame::Type::Random);
  const auto ui = QuarrowUIManager::gameInstance();
  const auto events = ZOREventsHubManager::instance()->eventsPlayfieldButton().As<ZOREventsPlayfieldButtonController>();
  const auto check = [&](float least, float most) {
    for (const engine::Ref<engine::CanvasGroup>& button : {ui->miniShuffleButtonController->currentlyDisplayedElement()
                                                               ->miniShuffleButton->GetComponent<engine::CanvasGroup>(),
                                                           events->currentlyDisplayedElement()->visibility}) {
      EXPECT_TRUE(least <= button->alpha() && button->alpha() <= most) << button->name() << " " << button->alpha();
    }
  };
  check(1.0f, 1.0f);
  for (const bool isQuick : {false, true}) {
    ui->ShowReplayControls();
    game.Step();
    events->SetButtonVisible(false);
    game.Run(0.125);
    check(0.1f, 0.9f);
    if (!isQuick) game.Run(0.5);
    ui->HideReplayControls();
    if (!isQuick) game.Run(0.125), check(0.1f, 0.9f);
    game.Run(0.5);
    check(1.0f, 1.0f);
  }
}

TEST(HudOverTableTest, TheDealsNumberIsAboveTheToolbarWhenBothComeBack) {
  TableGame game(kDeal);
  const auto ui = QuarrowUIManager::gameInstance();
  const auto label = ui->numberedDealLabelController;
  const auto height = [&] {
    return OnScreen(*label->currentlyDisplayedElement()->label->rectTransform(), *ui->uiCamera).y;
  };
  label->SetLabelVisibility(true);
  game.Run(0.5);
  const float heightAboveToolbar = height();
  ui->ShowReplayControls();
  game.Run(0.5);
  label->UpdateLayout();  // runs whenever the window changes
  ui->HideReplayControls();
  game.Run(0.5);
  EXPECT_FLOAT_EQ(height(), heightAboveToolbar);
}

TEST(HudOverTableTest, AnIdleFrameOfTheWholeGameAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  TableGame game(kDeal);
  const auto twoFrames = [&game] {
    game.Step();
    game.Step();
  };
  game.Run(2.0);
  EXPECT_EQ(AllocationsOf(twoFrames), 0u);
  QuarrowUIManager::gameInstance()->ShowPlayMenu();  // also shows the experience bar
  game.Run(2.0);
  EXPECT_EQ(AllocationsOf(twoFrames), 0u);

  QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
  QuarrowUIManager::gameInstance()->OnLocalLeaderboardButtonPressed();
  game.Run(2.0);
  EXPECT_EQ(AllocationsOf(twoFrames), 0u);
  QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();

  QuarrowUIManager::gameInstance()->inGameHeader->SetScoreText("a text that is too long for its owner");
  EXPECT_GT(AllocationsOf(twoFrames), 0u);  // proves that allocations are counted at all
}

}  // namespace
}  // namespace ZOR
