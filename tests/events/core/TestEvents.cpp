#include "events/core/TestEvents.h"

#include <gtest/gtest.h>

#include "cards/ZORDealBase.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZOREventCalendar.h"
#include "goals/ZORGoalsManager.h"
#include "goals/ZORObjectiveHeaderDisplaySO.h"
#include "harness/SetField.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace ZOR {
namespace {

constexpr int kWeeks = 53;

}  // namespace

ENGINE_DEFINITION(TestMovesStat)

// --- Definitions ---

LocString TestEventDefinition::GetEventName() const {
  using enum LocKey::ZOR;
  constexpr LocKey::ZOR NAMES[] = {EVENT_LOCATION_NEUSCHWANSTEIN_CASTLE_TITLE, EVENT_LOCATION_MTFUJI_TITLE,
                                   EVENT_LOCATION_EIFFEL_TOWER_TITLE};
  return NAMES[(static_cast<size_t>(definitionId()) + kind) % 3];
}

ZOREventHubWidgetThemeDefinition TestEventDefinition::GetEventHubTheme() const {
  constexpr uint32_t COLORS[][3] = {
      {0xA5CDF8, 0x6FA9EF, 0x3F82DA}, {0xEBD0A8, 0xD6AE7E, 0xB98D5C}, {0xF7A9A2, 0xE9727A, 0xC94458}};
  const auto color = [](uint32_t hex) {
    const auto part = [hex](int shift) { return static_cast<float>(hex >> shift & 0xFF) / 255.0f; };
    return engine::Color{part(16), part(8), part(0), 1.0f};
  };
  const auto& [back, middle, front] = COLORS[kind % 3];
  return {color(back), color(middle), color(front)};
}

std::shared_ptr<engine::Sprite> TestEventDefinition::GetPicture(std::string_view) const {
  constexpr const char* PICTURES[] = {"ui/awards/puzzle", "ui/awards/star", "ui/awards/trophygold"};
  return engine::Assets::Load<engine::Sprite>(PICTURES[kind % 3]);
}

// --- Deals ---

TestDealEventsManager::TestDealEventsManager() : goal(engine::Make<ZORObjectiveGoal>()) {
  goal->stats.push_back(engine::Make<TestMovesStat>());
  goal->displayFormatString = LocKey::ZOR::DEAL_OBJECTIVE_WIN_DEAL;
  goal->objectiveHeaderDisplaySO = engine::Assets::Load<ZORObjectiveHeaderDisplayBaseSO>("screens/objective/ShowsText");
}

TestMovesStat& TestDealEventsManager::stat() const {
  return *currentDealObjective()->backingGoal()->GetGoalStatOfType<TestMovesStat>();
}

// Each level has an objective with a deal of its own.
TestDealEventsManager::Objective TestDealEventsManager::MakeObjective(int32_t firstDeal) const {
  if (!hasObjectives || !activeEvent()) return nullptr;
  return ZORDealObjectiveBase(firstDeal + activeEvent()->GetEventProgress(), 0).Clone(GoalFinder());
}

// Removes the scene's own events hub, since the test has another one.
class TakesAwayOtherHubs : public engine::Component {
 protected:
  void OnFrame() override {
    for (const auto& hub : engine::Scenes::FindComponents<ZOREventsHubManager>()) {
      if (hub == ZOREventsHubManager::instance()) continue;
      hub->object()->Destroy();
      enabled(false);
    }
  }
};
ENGINE_COMPONENT(TakesAwayOtherHubs)

TestHub::TestHub(Kinds kinds) {
  const auto root = engine::SceneObject::Create("Hub");
  root->SetActive(false);
  if (kinds == Kinds::WholeGame) {
    root->KeepOverSceneLoads();
    root->AddComponent<TakesAwayOtherHubs>();
  }
  std::vector<ZOREventCalendar::Kind> calendar;
  const auto make = [&]<class Manager>(engine::Ref<Manager>& manager, engine::DayOfWeek day, int32_t days) {
    ZOREventDefinitionCollectionSO::Definitions year;
    for (int id = 1; id <= kWeeks; id++) {
      const auto definition = engine::Make<TestEventDefinition>(id, calendar.size());
      definitions.push_back(definition);
      year.push_back(definition.get());
    }
    definitions.push_back(engine::Make<ZOREventDefinitionCollectionSO>(std::move(year)));
    manager = engine::SceneObject::Create("Kind", root->transform())->AddComponent<Manager>();
    SetField(*manager, "eventDefinitionCollection", definitions.back().get());
    calendar.push_back({manager->EVENTS_TYPE_PREFIX(), {.eventRefreshDayOfWeek = day, .eventDurationInDays = days}});
  };
  make(sundays, engine::DayOfWeek::Sunday, 2);
  make(tuesdays, engine::DayOfWeek::Tuesday, 3);
  if (kinds == Kinds::WholeGame) make(deals, engine::DayOfWeek::Sunday, 5);
  if (kinds == Kinds::Season) {
    engine::Ref<TestEventsManager<3>> garden;
    engine::Ref<TestEventsManager<4>> holidays;
    engine::Ref<TestEventsManager<5>> travels;
    engine::Ref<TestEventsManager<6>> souvenirs;
    make(garden, engine::DayOfWeek::Friday, 2);
    make(holidays, engine::DayOfWeek::Sunday, 7);
    make(travels, engine::DayOfWeek::Tuesday, 3);
    make(souvenirs, engine::DayOfWeek::Friday, 4);
  }
  hub = root->AddComponent<ZOREventsHubManager>();
  definitions.push_back(engine::Make<ZOREventCalendar>(std::move(calendar)));
  SetField(*hub, "calendar", definitions.back().get());
  SetField(*hub, "playfieldButtonToastTemplate",
           engine::Assets::LoadTemplate("screens/events/Bubble")->GetComponent<ZORToastController>());
  root->SetActive(true);
}

EventGame::EventGame(const engine::Screen::Device& screen, const Preparation& prepare)
    : AlmostWonGame(Type::Random, screen, [this, &prepare] {
        if (prepare) prepare();
        events = std::make_unique<TestHub>(TestHub::Kinds::WholeGame);
      }) {}

void EventGame::AlmostWin() {
  BeginAt(9'000);  // so that a win brings no new level, whose screen would come first
  Deal(DEAL, logic()->currDealBase()->type());
  ReadObjective();
}

void EventGame::ReadObjective() {
  const auto& header = QuarrowUIManager::gameInstance()->inGameHeader;
  EXPECT_TRUE(RunUntil([&] { return !header->IsObjectiveHeaderAnimationPlaying(); }));
  Run(0.2);
}

void EventGame::WinDeal() {
  // The screen of a reached goal would wait for the player.
  ZORGoalsManager::instance()->SetGoalAnimationsEnabled(false);
  Win();
  Run(1.0);
  Tap(glm::vec2(engine::Screen::size()) * 0.2f);
  EXPECT_TRUE(RunUntil([this] { return !logic()->IsDoingWinningSequence(); }, 30.0));
  Run(1.0);
}

}  // namespace ZOR
