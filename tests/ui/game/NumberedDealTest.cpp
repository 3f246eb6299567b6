#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include "cards/ZORDealDescription.h"
#include "engine/device/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ServerDeals.h"
#include "harness/FreshGame.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

using Numbered = QuarrowNumberedDealsManager;

TEST(NumberedDealTest, LooksRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    const auto numberedDeals = engine::SceneObject::Create("Numbered Deals")->AddComponent<Numbered>();
    game.ui()->ShowNumberedDealMenu();
    game.Settle();
    game.Check("numbered deal, first");
    game.ui()->DismissAllViewsImmediately();

    for (int32_t number = 9000; number < 9100; number += 3) numberedDeals->MarkDealAsWon(number);
    game.ui()->ShowNumberedDealMenu();
    game.ui()->GetShowingUI<ZORNumberedDealSelectorController>()->Ask("", nullptr, nullptr);
    game.Settle();
    game.Check("numbered deal, wrong");
  });
}

// Chooses numbered deals in the play menu by touch, as a player does.
class NumberedDealInGame : public testing::Test {
 protected:
  void Press(const char* button) {
    game.Tap(button);
    game.Run(0.5);
  }
  void Open() {
    game.RunUntil([this] { return game.logic()->CanCardsBeTouchedRightNow(); });
    Press("Play");
    Press("NumberedDeal");
  }
  void Write(const std::string& number) {
    game.Tap("Input");
    game.PressKey(engine::Key::End);
    for (int i = 0; i < 5; ++i) game.PressKey(engine::Key::Backspace);
    game.Game::Type(number);
  }
  void Ask(const HttpServer& server) {
    address->values.push_back({.productionValue = server.url("")});
    command->values.push_back({.productionValue = "deal"});
    Numbered::instance()->baseURL = address;
    Numbered::instance()->winningDealsRequestURL = command;
  }
  static engine::Ref<ZORNumberedDealSelectorController> Popup() {
    return QuarrowUIManager::gameInstance()->GetShowingUI<ZORNumberedDealSelectorController>();
  }
  static bool CanDeal() { return Game::Find("Deal")->GetComponent<engine::Button>()->interactable(); }

  const std::shared_ptr<ZORPlatformStrings> address = engine::Make<ZORPlatformStrings>();
  const std::shared_ptr<ZORPlatformStrings> command = engine::Make<ZORPlatformStrings>();
  TableGame game{"AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D"};
};

TEST_F(NumberedDealInGame, DealsTheNumberAndOffersTheNextOne) {
  for (const auto& [offered, written] : {std::pair("1", "41"), {"42", "10000"}, {"1", "1"}}) {
    Open();
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Popup()->GetInputFieldText(), offered);
    Write(written);
    Press("Deal");
    EXPECT_FALSE(QuarrowUIManager::gameInstance()->IsViewDisplayed());
    EXPECT_EQ(std::to_string(game.logic()->currDeal()->gameId()), written);
    EXPECT_EQ(game.logic()->currDeal()->type(), ZORDealBaseType::Numbered);
    EXPECT_EQ(game.logic()->currDeal()->GetEncodedDealOrder(),
              QuarrowDeal::CreateNumberedDeal(game.logic()->currDeal()->gameId())->GetEncodedDealOrder());
  }
  game.logic()->DealNewRandomGame();
  EXPECT_EQ(game.logic()->currDeal()->type(), ZORDealBaseType::Random) << "who chooses deals needs no lessons";
}

TEST_F(NumberedDealInGame, AcceptsOnlyExistingNumbers) {
  const auto deal = game.logic()->currDeal();
  Open();
  const auto menu = QuarrowUIManager::gameInstance()->playMenu->GetComponent<engine::CanvasGroup>();
  EXPECT_EQ(menu->alpha(), 0.0f) << "its edges would show round the popup";
  const std::pair<const char*, bool> cases[] = {{"0", false},  {"10000", true}, {"10001", false}, {"", false},
                                                {"-5", false}, {"7", true},     {"100001", true}};
  for (const auto& [written, isRight] : cases) {
    Write(written);
    EXPECT_EQ(CanDeal(), isRight) << written;
    EXPECT_EQ(!Game::Find("Error"), isRight) << written;
  }
  EXPECT_EQ(Popup()->GetInputFieldText(), "10000") << "a sixth digit has no room";

  Write("");
  Press("Deal");
  QuarrowUIManager::gameInstance()->OnAndroidBackButtonPressed();
  game.Run(0.5);
  EXPECT_TRUE(Popup());
  Press("Cancel");
  EXPECT_FALSE(Popup());
  EXPECT_TRUE(Game::Find("NumberedDeal")) << "the play menu is still there";
  EXPECT_EQ(menu->alpha(), 1.0f);
  EXPECT_EQ(game.logic()->currDeal(), deal);
}

// A second quick tap neither closes the screen that the first tap opened nor deals twice.
TEST_F(NumberedDealInGame, ADoubleTapCountsOnce) {
  const int32_t before = game.logic()->numGamesEverStarted();
  for (const char* button : {"Play", "NumberedDeal", "Deal"}) {
    const glm::vec2 place = Game::PlaceOf(Game::Find(button));
    game.Tap(place);
    game.Run(0.1);
    game.Tap(place);
    game.Run(0.5);
  }
  EXPECT_EQ(game.logic()->currDeal()->type(), ZORDealBaseType::Numbered);
  EXPECT_EQ(game.logic()->numGamesEverStarted(), before + 1);
  EXPECT_FALSE(QuarrowUIManager::gameInstance()->IsViewDisplayed());
}

// The server answers slowly while the player keeps tapping.
TEST_F(NumberedDealInGame, WhileTheServerIsAskedNothingElseCanBeDone) {
  HttpServer server;
  std::atomic<bool> isReady = false;
  server.Answer("/deal", [&isReady](const HttpServer::Request&) {
    while (!isReady) std::this_thread::yield();
    return HttpServer::Reply{.body = ServerDeals::Answer(12)};
  });
  Ask(server);
  const int32_t before = game.logic()->numGamesEverStarted();
  Open();
  Write("12");
  Press("Deal");
  for (const char* button : {"Deal", "Cancel"}) Press(button);
  game.PressKey(engine::Key::Escape);
  game.Resize({.width = 1920, .height = 1080});
  EXPECT_TRUE(Popup());
  EXPECT_EQ(game.logic()->numGamesEverStarted(), before);
  isReady = true;
  ASSERT_TRUE(engine::Http::Settle());
  game.Run(0.5);
  EXPECT_EQ(server.requests().size(), 1u);
  EXPECT_EQ(game.logic()->numGamesEverStarted(), before + 1);
  EXPECT_EQ(game.logic()->currDeal()->gameId(), 12);
  EXPECT_FALSE(QuarrowUIManager::gameInstance()->IsViewDisplayed());
}

// The server's deal has leaderboards. When the server's answer is missing or invalid, the deal comes from the game's
// own file.
TEST_F(NumberedDealInGame, TheServersCopyIsDealtIfThereIsOne) {
  HttpServer server;
  Ask(server);
  const std::pair<HttpServer::Reply, bool> cases[] = {{{.body = ServerDeals::Answer(12)}, true},
                                                      {{.body = ServerDeals::Answer(13)}, false},
                                                      {{.body = "nonsense"}, false},
                                                      {{.status = 500}, false},
                                                      {{.hangUp = true}, false}};
  const std::string own = QuarrowDeal::CreateNumberedDeal(12)->GetEncodedDealOrder();
  for (const auto& [reply, isServers] : cases) {
    server.Answer("/deal", reply);
    const auto before = game.logic()->currDeal();
    int numDealt = 0;
    game.logic()->DealNumberedGame(12, engine::Callback<bool>([&numDealt](bool isDealt) { numDealt += isDealt; }));
    EXPECT_EQ(game.logic()->currDeal(), before) << "until the server has answered";
    ASSERT_TRUE(game.WaitUntil([&numDealt] { return numDealt > 0; }));
    game.Run(0.1);
    EXPECT_EQ(numDealt, 1);
    const auto deal = game.logic()->currDeal();
    EXPECT_EQ(deal->gameId(), 12) << reply.body;
    EXPECT_EQ(deal->GetEncodedDealOrder() != own, isServers) << reply.body;
    EXPECT_EQ(deal->CanViewLeaderboard(), isServers);
  }
}

using NumberedDealsTest = FreshGame;

TEST_F(NumberedDealsTest, AWonDealIsFollowedByTheNextAndStaysSolved) {
  {
    AlmostWonGame game;
    const auto logic = game.logic();
    logic->DealNumberedGame(4711);
    logic->FinishDealAnimationImmediately();
    game.Run(0.5);
    const auto label = Game::Find("Number");
    ASSERT_TRUE(label);
    EXPECT_EQ(label->GetComponent<engine::Label>()->text(), "Deal 4711");
    logic->OnGameWon();
    EXPECT_FALSE(logic->gameWonResultBase()->winningDealLeaderboardResults) << "nobody else's results are known";
    ASSERT_TRUE(game.RunUntil([&] { return QuarrowUIManager::gameInstance()->IsResultsUIShowing(); }, 60.0));
    logic->DealNextGame();
    EXPECT_EQ(logic->currDeal()->gameId(), 4712);
    // A deal that a goal asks for doesn't change which numbered deal comes next.
    logic->DealGameForDealDescription({ZORDealBaseType::Numbered, "500"});
    EXPECT_EQ(logic->currDeal()->gameId(), 500);
    logic->DealNextGame();
    EXPECT_EQ(logic->currDeal()->gameId(), 4713);
    // Hard mode has its own deal for each number.
    QuarrowGameManager::AsGM()->SetHardModeEnabled(true);
    logic->DealNextGame();
    EXPECT_EQ(logic->currDeal()->gameId(), 4714);
    EXPECT_TRUE(logic->currDeal()->hardModeEnabled());
  }
  Restart();
  Game game("scenes/Main");
  game.Run(0.5);
  EXPECT_EQ(Numbered::instance()->wonDealsString(), "4711");
}

// The phone ends the game while the game shows the solution of a deal. The player then starts the game again with the
// files that were saved at that moment.
TEST_F(NumberedDealsTest, ASolutionThatWasCutShortLeavesNoDealInPlay) {
  const std::filesystem::path files = root, kept = root + " kept";
  {
    AlmostWonGame game;
    game.logic()->DealNumberedGame(77);
    game.logic()->FinishDealAnimationImmediately();
    game.logic()->ReplaySolutionForCurentDeal();
    game.Run(4.0);
    EXPECT_GT(game.logic()->totalMovesMade(), 0);
    QuarrowGameManager::AsGM()->SavePreferences({.force = true});
    std::filesystem::copy(files, kept, std::filesystem::copy_options::recursive);
  }
  std::filesystem::remove_all(files);
  std::filesystem::rename(kept, files);
  Restart();
  Game game("scenes/Main");
  game.Run(1.0);
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  EXPECT_FALSE(logic->IsGameInProgress());
  EXPECT_FALSE(logic->IsGameBeingReplayed());
  EXPECT_EQ(Numbered::instance()->GetStateForNumberedDeal(77), Numbered::NumberedDealState::NeverPlayed);
  logic->DealReplay();
  EXPECT_EQ(logic->currDeal()->gameId(), 77);
}

TEST_F(NumberedDealsTest, ListsTheWonNumbers) {
  const auto numberedDeals = Add<Numbered>();
  EXPECT_EQ(numberedDeals->wonDealsString(), "");
  for (const int32_t number : {9, 3, 1, 2, 5, 4}) numberedDeals->MarkDealAsWon(number);
  numberedDeals->MarkDealAsDealt(6);
  numberedDeals->MarkDealAsDealt(9);
  EXPECT_EQ(numberedDeals->wonDealsString(), "1-5, 9");
  for (int32_t number = 1; number < 200; number += 2) numberedDeals->MarkDealAsWon(number + 1000);
  EXPECT_EQ(numberedDeals->wonDealsString(), "1-5, 9, 1001, 1003, 1005, 1007, 1009, 1011, ...");
  numberedDeals->SetWonDealRangeCharacterLimit(14);
  EXPECT_EQ(numberedDeals->wonDealsString(), "1-5, ...");
  numberedDeals->SetWonDealRangeCharacterLimit(-1);
  EXPECT_TRUE(numberedDeals->wonDealsString().ends_with(", 1197, 1199"));
}

TEST_F(NumberedDealsTest, SavesWhichDealsWerePlayed) {
  ZORDictionaryStorage store;
  store.SetString("NUMBERED_DEAL_STATES", "5,2|nonsense|8,x|9,1|");
  store.SetInt("NUMBERED_DEAL_LAST_NUMBER_DEALT", 41);
  const auto numberedDeals = Add<Numbered>();
  numberedDeals->MarkDealAsWon(1);
  numberedDeals->LoadMyData(store);
  EXPECT_EQ(numberedDeals->GetStateForNumberedDeal(5), Numbered::NumberedDealState::Won);
  EXPECT_EQ(numberedDeals->GetStateForNumberedDeal(9), Numbered::NumberedDealState::Dealt);
  EXPECT_EQ(numberedDeals->GetNextDealNumber(), 42);
  ZORDictionaryStorage again;
  numberedDeals->SaveMyData(again);
  EXPECT_EQ(again.GetString("NUMBERED_DEAL_STATES", ""), "5,2|9,1|");
  EXPECT_EQ(again.GetInt("NUMBERED_DEAL_LAST_NUMBER_DEALT", 0), 41);
}

}  // namespace
}  // namespace ZOR
