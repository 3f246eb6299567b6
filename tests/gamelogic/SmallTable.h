#pragma once

#include <gtest/gtest.h>

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "cards/ZORDealBase.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORHintCard.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "harness/ScreenGame.h"
#include "harness/StillApp.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

// A very small game for tests of what all games share. It has three stacks, and each card may lie on every other card.
// The text `log` lists the calls from the shared game logic, such as "undo won ".

struct TableDeal : ZORDealBase {
  explicit TableDeal(Type type = Type::Random) : ZORDealBase(type) { LoadEncodedDealOrder("1121"); }
  std::string GetAnalyticsNameForLayout() const override { return "Table"; }
  std::vector<ZORMoveData> GetSolutionMoves() const override { return {}; }
  int32_t GetNumSolutionMoves() const override { return 5; }
};

struct TableState : ZORGameLogicState {
  std::shared_ptr<ZORDealBase> currDealBase() const override { return deal; }
  void currDealBase(std::shared_ptr<ZORDealBase> value) override { deal = std::move(value); }
  std::shared_ptr<ZORDealBase> deal;
};

struct TablePlayfield : ZORPlayfield {
  void DoFirstUpdate() override {}
  void DoUpdate(ZORTimeVals) override {}
  void AddDealCardsToStacks(const ZORDealBase&) override {}
  void PositionAllCards() override {
    for (const auto& stack : allStacks()) {
      for (const auto& card : stack->cards()) card->transform()->localPosition(stack->GetPositionForCard(card));
    }
  }
  bool UpdatePlayfield() override { return true; }
  ZORPlayfieldPositioner* positioner() const override { return nullptr; }
};

struct TableStack : ZORCardStack {
  glm::vec3 GetPositionForCardIndex(int32_t index) const override {
    return transform()->localPosition() + glm::vec3(0.0f, -30.0f, -1.0f) * static_cast<float>(std::max(index, 0));
  }
  engine::Rect GetHitRect() const override {
    return cards().empty() ? engine::Rect{transform()->position().x - 50, transform()->position().y - 75, 100, 150}
                           : ZORCardStack::GetHitRect();
  }
  bool CanAdd(const Cards& group) const override { return isOpen && ZORCardStack::CanAdd(group); }
  using ZORCardStack::CanAdd;
  bool isOpen = true;
};

struct TableHints : ZORHintManager {
  explicit TableHints(std::string& argLog) : ZORHintManager(nullptr), log(argLog) {}
  void DoFirstUpdate() override {}
  const std::vector<ZORMoveData>& GetUsefulMovesList() override { return moves; }
  void ClearHints() override {
    CleanupHintsObjects();
    hintsActive = autoHintsActive = false;
    cancelHintCountdown = 0;
  }
  void CancelHints() override {
    log += "cancel ";
    ClearHints();
    ScheduleAutoHints();
  }
  void PerformSingleHint(const std::vector<ZORMoveData>&, int32_t index) override {
    log += "hint" + std::to_string(index) + " ";
    shown = index;
  }
  void PerformAutoHint(const std::vector<ZORMoveData>&) override { log += "auto "; }
  void Next() { DoSingleHint(moves, shown + 1); }
  // Moves a hint's copy of the card to the destination in two seconds.
  engine::Ref<ZORHintCard> Show(engine::Ref<ZORCard> card, engine::Ref<engine::Transform> destination) {
    const auto ghost = FetchHintCard(*card);
    hintCardCounterparts.push_back({card, destination});
    MoveCardsToDestinations(2.0f, 0.0f, {ghost}, {destination->localPosition()});
    return ghost;
  }
  float GetAutoHintDelay() const override { return 5.0f; }
  glm::vec2 GetHintGlowScale() const override { return {1.0f, 1.0f}; }
  engine::Rect GetCardRect() const override { return {0, 0, 100, 150}; }

  std::string& log;
  std::vector<ZORMoveData> moves;
  int32_t shown = 0;
};

struct TableLogic : ZORGameLogic {
  std::span<const ZORCardSuit> supportedSuits() const override { return ZORCard::blackSuits; }
  engine::Ref<ZORPlayfield> playfieldBase() const override { return playfield; }
  engine::Ref<ZORHintManager> hintManagerBase() const override { return hints; }
  engine::Ref<ZORStatistics> statisticsBase() const override { return statistics; }
  ZORGameLogicState& playerLogicStateBase() const override { return *player; }
  ZORGameLogicState& replayLogicStateBase() const override { return *shown; }
  void UpdateGameTimeLabel(bool) override {}

  bool CanMoveBeMade(const ZORMoveData& move) const override { return move.numCards > 0; }
  void OnMoveCannotBePerformed(const ZORMoveData&, OnMoveAttempted callback) override { callback(); }
  void PerformUndo() override {
    log += "undo ";
    ZORGameLogic::PerformUndo();
  }
  bool IsOutOfMoves() const override { return isOutOfMoves; }
  bool HasGameBeenWon() const override { return false; }
  int32_t CalculateGameScore() override { return 0; }
  bool CanUserDisableOutOfMovesDetection() const override { return true; }

  void DealNextGame() override { log += "next "; }
  void DealNewRandomGame() override { log += "random "; }
  void PrepareUIForNewDeal(std::shared_ptr<ZORDealBase>, bool) override {}
  void AnimateCardsIntoDealPosition() override {
    log += "animate ";
    ZORGameLogic::AnimateCardsIntoDealPosition();
  }
  void HandleDealFinished() override {
    if (gameState() == State::Dealing) log += "dealt ";
    ZORGameLogic::HandleDealFinished();
  }
  AdForDeal ShouldShowAdForDeal(const ZORDealBase& deal, bool isReplay) override {
    return wantsAd ? AdForDeal{true, ""} : ZORGameLogic::ShouldShowAdForDeal(deal, isReplay);
  }
  void OnGameLost() override {
    log += "lost ";
    ZORGameLogic::OnGameLost();
  }

  bool IsWaitingOnAnimationForGameWon() const override { return isWinPending; }
  void HandleDataForGameWon() override {
    ZORGameLogic::HandleDataForGameWon();
    isWinPending = false;
  }
  std::shared_ptr<ZORGameWonResult> GetGameWonResults(std::shared_ptr<ZORDealBase>) override {
    log += "won ";
    if (statisticsFail) throw std::runtime_error("statistics");
    return engine::Make<ZORGameWonResult>(ZORGameWonFigures{.score = 7});
  }
  void ReportNewDealOrSolution(const ZORGameLogicState&, const ZORGameWonResult&) override {}
  void QueueWinningSequences(const std::shared_ptr<ZORDealBase>&, const ZORDailyChallengeResults&) override {
    log += "steps ";
  }
  std::string GetGameWonMessage(bool, const ZORGameWonResult&) const override { return {}; }
  std::string GetLeaderboardRankMessage(const ZORGameWonResult&, const ZORDealBase&) const override { return {}; }
  void ConfigureResultsScreen(const ZORGameWonResult&, ZORResultsController&) override {}

  void LoadGameInProgress(ZAVIStorageReader&) override {}
  void LoadDeal(ZAVIStorageReader&) override {}
  void LoadStatistics(ZAVIStorageReader&) override {}
  bool ResumeSavedGame() override { return false; }

  using ZORGameLogic::ScheduleOutOfMovesCheck;

  std::string log;
  engine::Ref<ZORPlayfield> playfield;
  std::shared_ptr<TableHints> hints = engine::Make<TableHints>(log);
  std::shared_ptr<ZORStatistics> statistics = engine::Make<ZORStatistics>(ZORStatistics::Records());
  std::shared_ptr<TableState> player = std::make_shared<TableState>(), shown = std::make_shared<TableState>();
  bool isOutOfMoves = false, isWinPending = false, wantsAd = false, statisticsFail = false;
};

struct TableApp : StillApp {
  engine::Ref<ZORGameLogic> gameLogicBase() const override { return logic; }
  std::vector<engine::Ref<ZORCardStack>> GetAllStacksArray() const override { return logic->allStacks(); }
  void PauseGameplayTimer() override { logic->PauseGameplayTimerIfNeeded(); }
  void SaveMyData(ZAVIStorageWriter& writer) override { logic->SaveMyData(writer); }
  engine::Ref<TableLogic> logic;
};

struct TableAudio : ZORAudioManager {
  engine::Ref<ZORCoreAudioHooks> coreAudioHooks() const override { return hooks; }
  std::shared_ptr<ZORCoreAudioHooks> hooks = engine::Make<ZORCoreAudioHooks>();
};

// Updates the touch input and the game logic in each frame, as the root object of the whole game does.
struct TableBeat : engine::Component {
  void OnFrame() override {
    const ZORTimeVals times{engine::Clock::deltaTime(), engine::Clock::unscaledDeltaTime()};
    ZORTouchInputManager::instance()->DoUpdate(times);
    ZORGameManagerBase::instance()->gameLogicBase()->DoUpdate(times);
  }
};

class SmallTableTest : public testing::Test {
 protected:
  template <class T>
  static engine::Ref<T> Add(std::string name = "Object", engine::Ref<engine::Transform> parent = nullptr) {
    return engine::SceneObject::Create(std::move(name), parent)->template AddComponent<T>();
  }

  SmallTableTest() : app(Add<TableApp>()), logic(Add<TableLogic>()), input(Add<ZORTouchInputManager>()) {
    app->logic = logic;
    app->settings.isAudioEnabled = false;
    app->settings.isAutoHintsEnabled = false;
    app->gameCamera = Add<engine::Camera>();
    app->gameCamera->transform()->localPosition({0.0f, 0.0f, -100.0f});
    app->gameCamera->orthographicSize(engine::Screen::size().y * 0.5f);
    Add<TableAudio>();
    Add<ZORStorageManager>();
    logic->playfield = Add<TablePlayfield>();
    for (int i = 0; i < 3; ++i) stacks.push_back(Add<TableStack>());
    for (int i = 0; i < 3; ++i) stacks[i]->transform()->localPosition({200.0f * static_cast<float>(i - 1), 0.0f, 0.0f});
    logic->playfield->allStacks({stacks.begin(), stacks.end()});
    Add<TableBeat>();
  }

  // Deals and waits until all cards have arrived.
  void Deal(std::shared_ptr<ZORDealBase> deal = engine::Make<TableDeal>()) {
    logic->DealGame(deal, false);
    game.Run(0.1);
    logic->FinishDealAnimationImmediately();
    logic->log.clear();
  }
  // Adds a new card on top of the stack.
  engine::Ref<ZORCard> AddCard(int stack, ZORCardRank rank = ZORCardRank::Ace) {
    const auto card = Add<ZORCard>("Card");
    card->SetCardGeometry(ZORMeshComponents::AddTo(*card->object()));
    card->SetShadowGeometry(ZORMeshComponents::AddTo(*engine::SceneObject::Create("Shadow", card->transform())));
    ZORUtil::SetQuadMeshSize(*card->cardComponents().filter->sharedMesh(), 100.0f, 150.0f);
    card->object()->AddComponent<engine::BoxCollider>()->size({100.0f, 150.0f, 1.0f});
    card->Init(rank, ZORCardSuit::Spades);
    stacks[stack]->AddAlways(card);
    card->transform()->localPosition(stacks[stack]->GetPositionForCard(card));
    return card;
  }
  glm::vec2 PlaceOf(const engine::Ref<ZORCard>& card) const {
    return glm::vec2(app->gameCamera->WorldToScreenPoint(card->transform()->position()));
  }

  ScreenGame game;
  engine::Ref<TableApp> app;
  engine::Ref<TableLogic> logic;
  engine::Ref<ZORTouchInputManager> input;
  std::vector<engine::Ref<TableStack>> stacks;
};

}  // namespace ZOR
