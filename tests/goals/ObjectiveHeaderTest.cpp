#include "goals/ZORObjectiveHeaderElements.h"

#include "cards/ZORDealBase.h"
#include "engine/assets/Assets.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "events/core/TestEvents.h"
#include "events/core/ZOREventsHubManager.h"
#include "goals/ZAVIObjectiveEventManager.h"
#include "goals/ZORGoalLibrary.h"
#include "goals/ZORObjectiveGoal.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHeaderController.h"

namespace ZOR {
namespace {

using HeaderType = ZORObjectiveHeaderElements::ObjectiveHeaderType;

// Events whose deals have objectives. `heard` lists the sounds that the header has played.
class TestObjectiveEvents final : public ZOREventManagerOf<TestObjectiveEvents, TestEvent>,
                                  public virtual ZAVIObjectiveEventManager {
 public:
  std::string heard;

  bool IsEventDeal(const ZORDealBase& deal) const override { return deal.type() == ZORDealBaseType::WeeklyEvent; }
  void ShowEventView(const std::string&) override {}
  bool IsEventViewDisplayed() const override { return false; }
  void PlayObjectiveHeaderIntroInAudio() override { heard += "in "; }
  void PlayObjectiveHeaderIntroUpAudio() override { heard += "up "; }
  void PlayObjectiveVictorySound() override { heard += "won "; }
  bool ShouldShowObjectiveWinningSequence() const override { return true; }
  float GetObjectiveWinningSequenceDelay() const override { return 0.5f; }

 protected:
  std::string EVENTS_TYPE_PREFIX() const override { return "TestObjectives"; }
};

std::shared_ptr<ZORObjectiveGoal> Goal(const char* like, const char* shownAs) {
  const auto daily = engine::Assets::Load<ZORGoal>(like);
  const auto goal = engine::Make<ZORObjectiveGoal>();
  goal->displayFormatString = daily->displayFormatString;
  goal->stats = daily->stats;
  goal->objectiveHeaderDisplaySO = engine::Assets::Load<ZORObjectiveHeaderDisplayBaseSO>(shownAs);
  return goal;
}

// A deal with an objective, one tap before its win.
class EventDeal : public AlmostWonGame {
 public:
  engine::Ref<TestObjectiveEvents> events;

  EventDeal() : AlmostWonGame(Type::WeeklyEvent) {
    ZOREventsHubManager::instance()->object()->Destroy();  // the scene's own events aren't needed
    const auto root = engine::SceneObject::Create("Events");
    root->SetActive(false);
    events = engine::SceneObject::Create("Kind", root->transform())->AddComponent<TestObjectiveEvents>();
    SetField(*events, "eventDefinitionCollection", definitions.get());
    const auto hub = root->AddComponent<ZOREventsHubManager>();
    root->SetActive(true);
    hub->DoFirstUpdate();
    AskAgain();
  }
  void AskAgain() {
    header().SetHeaderContentMode(HeaderContentMode::Objective);
    header().ConfigureObjectiveDisplay(Goal("goals/WinDeals2WithoutUndo", "screens/objective/ShowsCount"),
                                       HeaderType::Normal, false);
    Step();
  }
  static ZORHeaderController& header() { return *QuarrowUIManager::gameInstance()->inGameHeader; }

  static float Height() { return PlaceOf(Find("Ways")).y / static_cast<float>(engine::Screen::size().y); }

 private:
  const std::shared_ptr<TestEventDefinition> definition = engine::Make<TestEventDefinition>(1, 0);
  const std::shared_ptr<ZOREventDefinitionCollectionSO> definitions =
      engine::Make<ZOREventDefinitionCollectionSO>(ZOREventDefinitionCollectionSO::Definitions{definition.get()});
};

TEST(ObjectiveHeaderTest, TheObjectiveShowsInTheMiddleAndRisesToItsPlace) {
  EventDeal game;
  const float resting = EventDeal::Height();
  EXPECT_GT(resting, 0.9f);
  game.header().PlayObjectiveIntroAnimation(1.0f);
  game.Run(1.5);
  EXPECT_NEAR(EventDeal::Height(), 0.5f, 0.02f);
  EXPECT_EQ(game.events->heard, "in ");
  // A tap ends the introduction early.
  game.Tap(glm::vec2(engine::Screen::size()) * glm::vec2(0.5f, 0.3f));
  game.Run(1.0);
  EXPECT_FALSE(game.header().IsObjectiveHeaderAnimationPlaying());
  EXPECT_FLOAT_EQ(EventDeal::Height(), resting);
  EXPECT_EQ(game.events->heard, "in up ");
}

TEST(ObjectiveHeaderTest, ButtonsAboveTheDarkTableAreDarkToo) {
  EventDeal game;
  const auto darkness = [] { return 1.0f - EventDeal::header().currentlyDisplayedElement()->besideObjective->alpha(); };
  for (const engine::Screen::Device& shape : {kScreenShapes[1], kScreenShapes[4]}) {
    game.Resize(shape);
    game.header().PlayObjectiveIntroAnimation(1.0f);
    game.Run(1.5);
    EXPECT_GT(darkness(), 0.5f);
    game.Run(4.0);
    EXPECT_EQ(darkness(), 0.0f);
  }
  game.header().PlayObjectiveIntroAnimation(1.0f);
  game.Run(1.5);
  game.Tap("Settings");
  game.Run(1.0);
  EXPECT_TRUE(QuarrowUIManager::gameInstance()->IsViewDisplayed()) << "they can be tapped all the time";
}

TEST(ObjectiveHeaderTest, TheNextDealIsNotDark) {
  EventDeal game;
  game.header().PlayObjectiveIntroAnimation(1.0f);
  game.Run(1.0);
  game.logic()->DealNewRandomGame();
  game.Run(0.1);
  EXPECT_FALSE(game.header().IsObjectiveHeaderAnimationPlaying());
}

TEST(ObjectiveHeaderTest, TheCelebrationBeginsWithTheObjective) {
  EventDeal game;
  game.Win();
  EXPECT_TRUE(game.RunUntil([] { return static_cast<bool>(Game::Find("Completed")); }));
  EXPECT_NEAR(EventDeal::Height(), 0.5f, 0.05f);
  // When the device turns, the objective disappears and the words of the win follow.
  game.Resize({.width = 1920, .height = 1080});
  EXPECT_FALSE(game.header().IsObjectiveHeaderAnimationPlaying());
  EXPECT_FALSE(Game::Find("Completed"));
  EXPECT_TRUE(game.RunUntil([&game] { return !game.logic()->IsDoingWinningSequence(); }, 30.0));
  QuarrowUIManager::gameInstance()->DismissAllViewsImmediately();
  game.Run(1.0);
  EXPECT_FALSE(Game::Find("Ways"));
  game.AskAgain();
  EXPECT_TRUE(Game::Find("Ways")) << "the next deal asks for something, too";
}

// Checks both kinds of bars with long texts on all shapes of screens.
TEST(ObjectiveHeaderTest, FitsEveryScreen) {
  const auto showBar = [](HeaderType type, const std::shared_ptr<ZORObjectiveGoal>& goal) {
    EventDeal::header().ConfigureObjectiveDisplay(goal, type, false);
    EventDeal::header().ForEachLayout([type](ZORHeaderElements& view) {
      const bool isChallenge = type == HeaderType::Challenge;
      for (const auto& child :
           view.objectiveHeaderElements->object()->GetComponents<engine::RectTransform>(engine::Scope::Children)) {
        if (child->object()->name() == "Plain") child->object()->SetActive(!isChallenge);
        if (child->object()->name() == "Challenge") child->object()->SetActive(isChallenge);
      }
    });
  };
  TableGame game("AH 2H 3H 4H -- 6C 5S AS 2S 5D 3C 3D 6H -- AD 5C -- 4S 5H 2C 6D AC 4D 6S 2D -- 4C 3S");
  EventDeal::header().SetHeaderContentMode(HeaderContentMode::Objective);
  for (const char* language : {"EN", "DE", "JA"}) {
    ZORLocalization::SetLanguage(language, false);
    for (const auto& shape : kScreenShapes) {
      game.Resize(shape);
      const std::string screen =
          std::string(language) + " " + std::to_string(shape.width) + "x" + std::to_string(shape.height);
      for (const char* goal : {"WinWithUndos", "WinInTime", "WinWithoutUndo"}) {
        const bool isChallenge = std::string_view(goal) == "WinWithoutUndo";
        showBar(isChallenge ? HeaderType::Challenge : HeaderType::Normal,
                ZORGoalLibrary::CreateRuntimeGoalFromTemplate(
                    *engine::Assets::Load<ZORObjectiveGoal>(std::string("events/goals/") + goal)));
        game.Run(0.2);
        const std::string name = goal + (" " + screen);
        EXPECT_EQ(ScreenGame::Flaws(), "") << name;
        game.SavePicture(name);
      }
    }
  }
}

}  // namespace
}  // namespace ZOR
