#include "daily/multiplayer/ZORMultiplayerBarGhostMatchReplayer.h"

#include "account/ZORPlayerIDManager.h"
#include "daily/multiplayer/ZORCountdownView.h"
#include "daily/multiplayer/ZORMultiplayerBarController.h"
#include "daily/multiplayer/ZORMultiplayerManager.h"
#include "engine/net/Http.h"
#include "engine/render/Texture.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORPlatformStrings.h"
#include "harness/FakeNickname.h"
#include "harness/HttpServer.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowUIManager.h"
#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {
namespace {

using State = ZORMultiplayerMatchState;

// Gives the player an id without asking a server.

class PlayerID final : public ZORPlayerIDManager {
 public:
  void GetPlayerIDForUsername(const std::string&, engine::Callback<bool> onFetched) override {
    if (canFetch) Give(77);
    onFetched(canFetch);
  }
  void Give(int32_t id) { _playerID = id; }
  bool canFetch = true;
};

class Matches final : public ZORMultiplayerManager {
 public:
  using ZORMultiplayerManager::OnMultiplayerNicknameSet;

  void PromptForMultiplayerNickname(engine::Callback<>) override { ++prompts; }
  int prompts = 0;

 protected:
  void DoRequestMultiplayerMatch() override { RequestMultiplayerMatch(Parameters{{"mode", "normal"}}); }
};

// A match whose score is the number of moves.
class Race final : public ZORMultiplayerBarGhostMatchReplayer {
 public:
  int32_t own = 0, opponents = 0, results = 0;
  std::string moves;

  void HandlePlayerMove(const ZORMoveData&) override { ++own; }
  void Begin() { _currentMatchState = State::WaitingForMatchDeal; }
  engine::Ref<ZORMultiplayerBarController> bar() const { return multiplayerBar; }

 protected:
  void HandleOpponentMove(const ZORMoveData& move) override {
    ++opponents;
    moves += static_cast<char>('0' + move.fromStackIdx);
    ZORMultiplayerBarGhostMatchReplayer::HandleOpponentMove(move);
  }
  std::shared_ptr<ZORWinningAnimationBase> GetPlayerWonAnimation() override { return nullptr; }
  void ShowResultsScreen(engine::Callback<>) override { ++results; }
  float GetMultiplayerMatchDuration() const override { return 45.0f; }
  int32_t GetPlayersScore() const override { return own; }
  int32_t GetOpponentsScore() const override { return opponents; }
  int32_t GetMaxScore() const override { return 10; }
  engine::Color GetBarColorForScore(int32_t, int32_t) const override { return engine::Color::White; }
  std::shared_ptr<engine::Texture> GetAvatarForPlayer() const override { return nullptr; }
  std::shared_ptr<engine::Texture> GetAvatarForOpponent(const ZORMultiplayerGhostMatch&) const override {
    return nullptr;
  }
  engine::Ref<ZORMultiplayerBarController> CreateMultiplayerBar() override {
    return QuarrowUIManager::gameInstance()->InstantiateMultiLayoutUI<ZORMultiplayerBarController>(
        ZORStringBackedAsset("Resources/scenes/test/MatchBar"));
  }
  engine::Ref<ZORCountdownView> CreateCountdownView() override {
    const auto ui = QuarrowUIManager::gameInstance();
    return engine::Instantiate(
        ZORStringBackedAsset("Resources/scenes/test/Countdown").LoadFromResources<ZORCountdownView>(), ui->uiRoot);
  }
};

const char kMatches[] =
    R"({"matches":[{"matchId":5,"timeScale":1,"gameOptions":"x","opponentDisplayName":"Ann","deckString":"","playTime":9,)"
    R"("source":"daily","platform":"android","opponentMiniMoves":[{"f":1,"o":2,"c":1,"t":-1,"u":102,"s":"1.00"},)"
    R"({"f":2,"o":2,"c":1,"t":-1,"u":102,"s":"1.02"},{"f":3,"o":2,"c":1,"t":-1,"u":102,"s":"5.00"}]}]})";

class GhostMatchTest : public testing::Test {
 protected:
  GhostMatchTest() {
    QuarrowGameManager::AsGM()->nicknameManager = nickname;
    address->values.push_back({.productionValue = server.url("")});
    command->values.push_back({.productionValue = "match"});
    SetField(*matches, "baseURL", address);
    SetField(*matches, "multiplayerRequestURL", command);
    SetField(*matches, "multiplayerReportURL", command);
  }
  // Asks the server for matches. Returns "matches", "none", or an empty text when the request wasn't answered.
  std::string Ask() {
    std::string answer;
    matches->RequestMultiplayerMatch(engine::Callback<std::shared_ptr<ZORMultiplayerGhostMatches>>(
        [&answer](std::shared_ptr<ZORMultiplayerGhostMatches> list) { answer = list ? "matches" : "none"; }));
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(0.1);
    return answer;
  }
  // Replaces the scene's manager for player ids.
  static engine::Ref<PlayerID> GiveIds() {
    ZORPlayerIDManager::instance()->object()->Destroy();
    return engine::SceneObject::Create("Id")->AddComponent<PlayerID>();
  }
  std::shared_ptr<Race> StartRace() {
    const auto race = engine::Make<Race>();
    race->InitializeReplayer(game.logic(), ZORMultiplayerGhostMatches::FromJson(kMatches),
                             engine::Callback<>([this] { ++ended; }), engine::Callback<>([this] { ++left; }));
    race->DealNextMatch();
    return race;
  }

  HttpServer server;
  AlmostWonGame game;
  const std::shared_ptr<FakeNickname> nickname = engine::Make<FakeNickname>("Bo");
  const engine::Ref<PlayerID> id = GiveIds();
  const engine::Ref<Matches> matches = engine::SceneObject::Create("Matches")->AddComponent<Matches>();
  const std::shared_ptr<ZORPlatformStrings> address = engine::Make<ZORPlatformStrings>();
  const std::shared_ptr<ZORPlatformStrings> command = engine::Make<ZORPlatformStrings>();
  int ended = 0, left = 0;
};

TEST_F(GhostMatchTest, AnswersWithoutAPlayableMatchAreRefused) {
  const std::pair<HttpServer::Reply, const char*> cases[] = {
      {{.body = kMatches}, "matches"},
      {{.body = "ERROR 3"}, "none"},
      {{.body = "nonsense"}, "none"},
      {{.status = 500, .body = kMatches}, "none"},
      {{.body = R"({"matches":[]})"}, "none"},
      {{.body = R"({"matches":[{"matchId":1,"opponentDisplayName":"ERROR"}]})"}, "none"},
  };
  for (const auto& [reply, answer] : cases) {
    server.Answer("/match", reply);
    EXPECT_EQ(Ask(), answer) << reply.body;
  }
}

TEST_F(GhostMatchTest, AMatchNeedsANicknameAndAPlayerId) {
  server.Answer("/match", {.body = kMatches});
  nickname->name = ".";
  EXPECT_EQ(Ask(), "");
  EXPECT_EQ(matches->prompts, 1);
  EXPECT_TRUE(matches->handlingMultiplayerPrerequisites());
  EXPECT_TRUE(server.requests().empty());
  nickname->name = "Bo";
  id->canFetch = false;
  EXPECT_EQ(Ask(), "");
  EXPECT_FALSE(matches->handlingMultiplayerPrerequisites());
  id->canFetch = true;
  EXPECT_EQ(Ask(), "matches");

  ZORDictionaryStorage store;
  matches->SaveMyData(store);
  matches->LoadMyData(store);
  ASSERT_TRUE(matches->unfinishedMPMatch());
  EXPECT_EQ(matches->unfinishedMPMatch()->matches[0].opponentMiniMoves[2].s, "5.00");
}

// The opponent waits between two moves as long as in the recording, but at least a tenth of a second. After a long
// frame, the opponent makes all moves that are due.
TEST_F(GhostMatchTest, TheOpponentPlaysAtItsOwnPace) {
  const auto race = StartRace();
  game.Run(1.0);
  EXPECT_FALSE(race->CanCardsBeTouchedRightNow()) << "the countdown";
  game.Run(3.5);
  ASSERT_EQ(race->currentMatchState(), State::WaitingForMatchDeal);
  struct {
    float seconds;
    const char* moves;
  } const frames[] = {{0.99f, ""},  {0.02f, "1"},  {0.08f, "1"}, {0.02f, "12"},
                      {3.9f, "12"}, {0.1f, "123"}, {1.0f, "123"}};
  for (const auto& frame : frames) {
    race->DoUpdate({frame.seconds, frame.seconds});
    EXPECT_EQ(race->moves, frame.moves) << frame.seconds;
  }
  const auto again = StartRace();
  again->Begin();
  again->DoUpdate({10.0f, 10.0f});
  EXPECT_EQ(again->moves, "123");
}

TEST_F(GhostMatchTest, AMatchEndsWithItsTimeAndWinsAreReported) {
  id->Give(77);
  server.Answer("/match", {.body = ""});
  for (const bool isWon : {false, true}) {
    const auto race = StartRace();
    race->Begin();
    race->own = isWon ? 9 : 0;
    race->DoUpdate({44.0f, 0.0f});
    EXPECT_TRUE(race->IsPlayingMatch());
    race->DoUpdate({2.0f, 0.0f});
    EXPECT_TRUE(race->HasMatchEnded());
    EXPECT_EQ(race->GetTimeLeft(), 0.0f);
    EXPECT_TRUE(engine::Http::Settle());
    game.Run(1.0);
    EXPECT_EQ(race->results, 1);
    EXPECT_EQ(server.requests().size(), isWon ? 1u : 0u);
    race->DealNextMatch();
    EXPECT_EQ(left, isWon ? 2 : 1) << "there was only one";
  }
  EXPECT_EQ(ended, 2);
  EXPECT_NE(server.requests()[0].query.find("mi=5"), std::string::npos) << server.requests()[0].query;
}

TEST_F(GhostMatchTest, TheBarMovesOnceAtATimeAndTheCountdownEndsOnce) {
  const auto race = StartRace();
  const auto bar = race->bar();
  game.SavePicture("match-bar");
  int moved = 0;
  const engine::Callback<> onMoved([&moved] { ++moved; });
  bar->ToggleMultiplayerBar(false, onMoved);
  bar->ToggleMultiplayerBar(true, onMoved);
  game.Run(1.0);
  EXPECT_EQ(moved, 1);
  EXPECT_FALSE(bar->isToolbarShowing());
  EXPECT_EQ(bar->currentlyDisplayedElement()->rectTransform()->anchoredPosition().y, -300.0f);

  const auto countdown =
      engine::Instantiate(ZORStringBackedAsset("Resources/scenes/test/Countdown").LoadFromResources<ZORCountdownView>(),
                          QuarrowUIManager::gameInstance()->uiRoot);
  int done = 0;
  countdown->StartCountdown(2, engine::Callback<>([&done] { ++done; }));
  game.Run(1.5);
  EXPECT_EQ(done, 0);
  countdown->ViewWasDismissed();
  game.Run(3.0);
  EXPECT_EQ(done, 1);
}

}  // namespace
}  // namespace ZOR
