#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Stage.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Label.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapNodeButtonBase.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapScrollerElement.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapPlayer.h"
#include "events/sagamap/ZORSagaMapStars.h"
#include "harness/Memory.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using State = ZORSagaMapNodeState;

// Opens the scene for trying maps, with a coast of 30 levels and a winter land of 50.
class MapGame : public Game {
 public:
  static constexpr size_t COAST = 0, WINTER = 1;

  explicit MapGame(const engine::Screen::Device& screen = {.width = 1080, .height = 1920})
      : Game("scenes/test/Maps", screen) {
    EXPECT_TRUE(RunUntil([this] { return player() && player()->world(); }, 10.0));
    Run(1.0);
  }
  engine::Ref<ZORSagaMapPlayer> player() const { return engine::Scenes::FindComponent<ZORSagaMapPlayer>(); }
  engine::Ref<ZOREventsHubSagaMapWorldSpaceController> world() const { return player()->world(); }
  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller() const { return world()->scroller(); }

  void Open(size_t map, int32_t level) {
    player()->maps[map].level = level;
    player()->Open(map);
    Run(0.5);
  }
  void Turn(const engine::Screen::Device& screen) {
    engine::Screen::Simulate(screen);
    Run(0.2);
  }
  void GoTo(int32_t level) {
    world()->UpdateSagaMapCurrentLevel(level);
    world()->SetSagaMapToLevel(level);
  }
  float HeightOf(int32_t level) const { return scroller()->GetNodeForLevel(level)->transform()->position().y; }
  State StateOf(int32_t level) const { return scroller()->GetNodeForLevel(level)->activeButton()->currentState(); }
  bool IsInputEnabled() const { return ZAVUIManager::instance()->IsInputEnabled(); }
};

// --- On every screen ---

void ExpectTheCurrentLevelAtTheSameHeight(MapGame& game) {
  for (int32_t level = 2; level <= 28; ++level) {
    game.GoTo(level);
    EXPECT_NEAR(game.HeightOf(level), -1.5f, 0.01f) << "level " << level;
  }
  // Near the ends of the road, the current level can't be in the middle, but it must not lie under a bar.
  const float edge = game.world()->sagaMapCamera()->orthographicSize() * 0.65f;
  for (const int32_t level : {1, 29, 30}) {
    game.GoTo(level);
    EXPECT_LT(std::abs(game.HeightOf(level)), edge) << "level " << level;
  }
}

// Moves the map from end to end by finger and wheel, and checks that no place in the view is empty.
void ExpectLandEverywhere(MapGame& game, glm::vec2 screen) {
  constexpr float LAND_ABOVE_THE_LAST_TILE = 14.0f;
  const engine::Rect view = game.scroller()->scrollRect();
  const auto look = [&] {
    const auto& lowest = *game.scroller()->spawnedElements().front();
    const auto& highest = *game.scroller()->spawnedElements().back();
    const float end = highest.currentIndex() == 10 ? LAND_ABOVE_THE_LAST_TILE : 0.0f;
    EXPECT_LE(lowest.transform()->position().y - lowest.heightFromCenterToBot(), view.y + 0.01f);
    EXPECT_GE(highest.transform()->position().y + highest.heightFromCenterToTop() + end, view.yMax() - 0.01f);
  };
  game.GoTo(1);
  for (int i = 0; i < 40; ++i) {
    game.Drag(screen * glm::vec2(0.1f, 0.7f), screen * glm::vec2(0.1f, 0.3f), 0.1);
    game.Step();
    look();
  }
  game.Run(3.0);
  look();
  ASSERT_TRUE(game.scroller()->GetNodeForLevel(30));
  EXPECT_LT(std::abs(game.HeightOf(30)), view.yMax());
  for (int i = 0; i < 60; ++i) {
    engine::Input::TouchMoved(0, screen * 0.5f);
    engine::Input::Scrolled({0.0f, -1.0f});
    game.Step();
    look();
  }
  EXPECT_NEAR(game.HeightOf(1), -1.5f, 0.01f);
}

TEST(MapTest, FitsEveryScreen) {
  MapGame game;
  for (const engine::Screen::Device& shape : kScreenShapes) {
    const std::string name = engine::Format("map {0}x{1}", shape.width, shape.height);
    SCOPED_TRACE(name);
    game.Turn(shape);
    ExpectTheCurrentLevelAtTheSameHeight(game);
    ExpectLandEverywhere(game, {shape.width, shape.height});
    for (const char* language : {"EN", "DE", "JA"}) {
      ZORLocalization::SetLanguage(language, false);
      game.Open(MapGame::COAST, 12);
      EXPECT_EQ(ScreenGame::Flaws(), "") << language;
      game.SavePicture(name + " " + language);
    }
  }
}

TEST(MapTest, WithDarkCardsDuskFallsOnTheLandAndWindowsAreLit) {
  MapGame game;
  game.Open(MapGame::COAST, 5);
  const glm::vec2 level = game.PlaceOf(game.Find("Level 3")) + glm::vec2(-30, 0), ground = level + glm::vec2(-120, 120);
  const auto brightness = [&game](glm::vec2 place) {
    const engine::Color color = game.PixelAt(place);
    return color.r + color.g + color.b;
  };
  const auto litWindows = [&game] {
    int count = 0;
    const glm::vec2 house = game.PlaceOf(game.Find("chapel"));
    for (int x = -70; x <= 70; x += 2) {
      for (int y = -100; y <= 100; y += 2) {
        const engine::Color color = game.PixelAt(house + glm::vec2(x, y));
        count += color.r > 0.98f && color.g < 0.92f && color.b < 0.65f;
      }
    }
    return count;
  };
  const float day = brightness(ground), road = brightness(level);
  EXPECT_EQ(litWindows(), 0);
  engine::Material::Globals().SetFloat("_Dusk", 1.0f);
  game.Step();
  EXPECT_LT(brightness(ground), day * 0.5f);
  EXPECT_FLOAT_EQ(brightness(level), road);
  EXPECT_GT(litWindows(), 20);
}

TEST(MapTest, LandReachesTheEdgesOfTheWidestWindow) {
  MapGame game({.width = 3440, .height = 1080, .dpi = 96});
  float left = 0.0f, right = 0.0f;
  for (const auto& picture : game.world()->GetComponents<engine::SpriteRenderer>(engine::Scope::Children)) {
    if (picture->name() != "Ground") continue;
    left = std::min(left, picture->bounds().min().x);
    right = std::max(right, picture->bounds().max().x);
  }
  const float edge = game.world()->sagaMapCamera()->orthographicSize() * game.world()->sagaMapCamera()->aspect();
  EXPECT_LE(left, -edge);
  EXPECT_GE(right, edge);
}

TEST(MapTest, MapsMayHaveAnyNumberOfLevels) {
  MapGame game;
  for (const int32_t numLevels : {3, 4, 5, 31, 32, 1000}) {
    game.player()->maps[MapGame::WINTER].numLevels = numLevels;
    for (const int32_t level : {1, numLevels - 1, numLevels}) {
      game.Open(MapGame::WINTER, level);
      EXPECT_EQ(game.StateOf(level), State::Unlocked);
      EXPECT_LT(std::abs(game.HeightOf(level)), 7.5f) << level << " of " << numLevels;
      EXPECT_FALSE(game.scroller()->GetNodeForLevel(numLevels + 1));
    }
  }
  const auto number = game.Find("Level 1000")->GetComponentInChildren<engine::Label>();
  EXPECT_EQ(number->text(), "1,000");
}

// The test awards the stars itself. This game never does, but the company's other games do.
TEST(MapTest, StarsStandOverALevelUntilAnotherOneComesThere) {
  MapGame game;
  game.Open(MapGame::COAST, 5);
  const auto node = game.scroller()->GetNodeForLevel(4);
  const auto shown = [&] {
    std::string stars;
    const auto all = engine::Scenes::FindComponent<ZORSagaMapStars>()->transform();
    for (int32_t i = 0; i < all->childCount(); i++) {
      const auto star = all->GetChild(i);
      if (star->object()->isActive())
        stars += engine::Format("{0} {1}, ", star->object()->name(), star->localPosition().x);
    }
    return stars;
  };
  struct Case {
    int32_t rewarded, visible;
    const char* stars;
  };
  for (const auto& [rewarded, visible, stars] : {Case{1, 1, "Center 0, "},
                                                 {1, 2, "Center 0, "},  // only one star was awarded
                                                 {2, 1, "Left -0.75, "},
                                                 {2, 2, "Left -0.75, Right 0.75, "},
                                                 {3, 2, "Left -1.5, Center 0, "},
                                                 {0, 3, "Left -1.5, Center 0, Right 1.5, "}}) {
    node->SetStarsRewardedCount(rewarded);
    node->SetNumStarsVisible(visible);
    EXPECT_EQ(shown(), stars) << rewarded << " " << visible;
  }
  game.SavePicture("map stars");
  node->SetLevelData(9);
  EXPECT_EQ(shown(), "");
}

TEST(MapTest, TheNextLevelGlowsAgainAfterItsGlowHasRunOut) {
  MapGame game;
  game.GoTo(5);
  game.Run(0.5);
  const auto button = game.scroller()->GetNodeForLevel(5)->activeButton();
  for (int time = 1; time <= 2; ++time) {
    button->ToggleHighestLevelEffect(true, false);
    game.Run(0.3);
    const auto glow = button->GetComponentInChildren<engine::ParticleSystem>();
    ASSERT_TRUE(glow);
    EXPECT_GT(glow->particleCount(), 0) << time;
    button->ToggleHighestLevelEffect(false, false);
    game.Run(0.1);
    EXPECT_GT(glow->particleCount(), 0) << "the ring under way still runs out";
    game.Run(3.0);
    EXPECT_EQ(glow->particleCount(), 0);
  }
}

TEST(MapTest, SomeRoadsNeverEnd) {
  MapGame game;
  SetField(*game.scroller(), "isInfinite", "true");
  game.world()->SetSagaMapConfigData(game.world()->sagaMapConfigData());
  game.GoTo(1000);
  EXPECT_TRUE(game.scroller()->GetNodeForLevel(1000));
  EXPECT_TRUE(game.scroller()->GetPathSegmentStartingAtLevel(1000));
  EXPECT_NEAR(game.HeightOf(1000), -1.5f, 0.01f) << "in the middle of the road";
}

TEST(MapTest, OnlyOneFingerMovesIt) {
  MapGame game;
  game.GoTo(14);
  const float before = game.HeightOf(14);
  game.Press({200, 900}, 0);
  game.Press({800, 1400}, 1);
  game.Move({800, 500}, 1);
  game.Release(1);
  EXPECT_FLOAT_EQ(game.HeightOf(14), before);
  game.Move({200, 980}, 0);
  EXPECT_NEAR(game.HeightOf(14) - before, 80.0f / 82.76f, 0.01f);
  game.Release(0);
}

TEST(MapTest, ATapPlaysTheLevelAndAFingerThatMovesDoesNot) {
  MapGame game;
  const glm::vec2 level = game.PlaceOf(game.Find("Level 1"));
  game.Drag(level, level + glm::vec2(0, 200));
  game.Run(3.0);
  EXPECT_EQ(game.player()->map().level, 1);
  game.Tap("Level 2");
  EXPECT_EQ(game.player()->map().level, 1);
  game.Tap("Level 1");
  EXPECT_EQ(game.player()->map().level, 2);
}

void ExpectACardBesideTheRoad(const MapGame& game, int32_t level, const char* face) {
  const auto node = game.scroller()->GetNodeForLevel(level);
  ASSERT_TRUE(node);
  const auto card = node->activeButton()->transform()->Find(face);
  EXPECT_TRUE(card->object()->isActive()) << level;
  EXPECT_GT(glm::distance(glm::vec2(card->position()), glm::vec2(node->transform()->position())), 1.2f) << level;
}

TEST(MapTest, PicturesLieBesideTheRoadWhereverItIsSeen) {
  MapGame game;
  game.Open(MapGame::WINTER, 24);
  ExpectACardBesideTheRoad(game, 26, "Back");
  const auto glideTo = [&game](int32_t level, float from, float to) {
    for (int i = 0; i < 60 && !game.scroller()->GetNodeForLevel(level); ++i) game.Drag({100, from}, {100, to}, 0.1);
  };
  glideTo(5, 700, 1300);
  ExpectACardBesideTheRoad(game, 5, "Front");
  glideTo(47, 1300, 700);
  ExpectACardBesideTheRoad(game, 47, "Back");
}

TEST(MapTest, TheMarkOnTheBadgesButtonStaysWhenTheDeviceTurns) {
  MapGame game;
  game.Open(MapGame::COAST, 10);
  const auto marks = [] {
    const auto marks = engine::Scenes::FindComponent<ZOREventsHubSagaMapScreenController>()->GetComponents<ZORBadge>(
        engine::Scope::Children, engine::Among::Active);
    return marks.size();
  };
  game.player()->Win();
  game.Run(1.0);
  game.Turn({.width = 1920, .height = 1080});
  EXPECT_EQ(marks(), 1u) << "the badge has landed there";
  game.Turn({.width = 1080, .height = 1920});
  EXPECT_EQ(marks(), 1u);
  ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
  game.Run(0.5);
  game.Tap("Rewards");
  game.Turn({.width = 1920, .height = 1080});
  EXPECT_EQ(marks(), 0u);
}

// --- The way to the next level ---

TEST(MapTest, AWonLevelLeadsToTheNext) {
  MapGame game;
  for (int32_t level = 1; level < 12; ++level) {
    game.player()->Win();
    EXPECT_EQ(game.StateOf(level + 1), State::Locked);
    EXPECT_FALSE(game.IsInputEnabled());
    ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
    EXPECT_EQ(game.StateOf(level), State::Achieved);
    EXPECT_EQ(game.StateOf(level + 1), State::Unlocked);
    EXPECT_LT(std::abs(game.HeightOf(level + 1)), 4.0f);
  }
}

// Whenever the device turns, the map must still reach from edge to edge of the screen.
TEST(MapTest, FillsTheViewWhenTheDeviceIsTurnedWhileALevelIsUnlocked) {
  MapGame game({.width = 1920, .height = 1080});
  const auto edge = [](const auto& tile, float share) {
    const float y = tile->transform()->localPosition().y;
    return share > 0.0f ? y + tile->heightFromCenterToTop() : y - tile->heightFromCenterToBot();
  };
  for (int32_t level = 1; level < 30; level++) {
    SCOPED_TRACE(level);
    for (const double moment : {0.1, 1.2, 2.0}) {
      game.Open(MapGame::COAST, level);
      game.player()->Win();
      game.Run(moment);
      game.Turn({.width = 1080, .height = 1920});
      const auto& tiles = game.scroller()->spawnedElements();
      const engine::Rect view = game.scroller()->scrollRect();
      EXPECT_LE(edge(tiles.front(), -1.0f), view.y + 0.01f);
      const bool isEndInView = static_cast<bool>(game.scroller()->GetNodeForLevel(30));
      EXPECT_TRUE(isEndInView || edge(tiles.back(), 1.0f) >= view.yMax() - 0.01f);
      ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
      game.Turn({.width = 1920, .height = 1080});
    }
  }
}

TEST(MapTest, AnUnlockCanBeInterrupted) {
  MapGame game;
  const engine::Screen::Device upright{.width = 1080, .height = 1920}, lying{.width = 1920, .height = 1080};
  const auto expectWhole = [&game](int32_t level) {
    EXPECT_TRUE(game.IsInputEnabled());
    EXPECT_EQ(game.world()->currentDisplayedLevel(), level);
    EXPECT_EQ(game.StateOf(level), State::Unlocked);
    EXPECT_EQ(game.StateOf(level - 1), State::Achieved);
    EXPECT_FALSE(game.world()->isUnlockNextLevelTransitionInProgress());
  };
  // Unlocks a plain level, a level with a picture, and a level behind a badge.
  for (const int32_t level : {7, 13, 20}) {
    for (double moment = 0.05; moment < 7.0; moment += 1.1) {
      SCOPED_TRACE(engine::Format("level {0}, after {1} s", level, moment));
      game.Open(MapGame::WINTER, level);
      game.player()->Win();
      game.Run(moment);
      game.Tap({540, 900});
      game.Turn(lying);
      game.Turn(upright);
      ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
      expectWhole(level + 1);

      game.Open(MapGame::WINTER, level);
      game.player()->Win();
      game.Run(moment);
      game.player()->Close();
      game.Run(0.3);
      EXPECT_TRUE(game.IsInputEnabled());
      game.Open(MapGame::WINTER, level + 1);
      expectWhole(level + 1);
    }
  }
}

// --- Barriers ---

TEST(MapTest, ABarrierOpensInTimeAndByAnOffer) {
  MapGame game;
  game.player()->barrierSeconds = 12.0f;
  game.Open(MapGame::COAST, 12);
  EXPECT_EQ(game.world()->GetBlockerLevel(), 13);
  game.player()->Win();
  ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
  EXPECT_TRUE(game.world()->IsLevelBlocked(13));
  EXPECT_TRUE(game.Find("Plate"));
  ASSERT_TRUE(game.RunUntil([&game] { return !game.world()->IsLevelBlocked(13); }, 12.0));
  game.Run(2.0);
  EXPECT_EQ(game.world()->GetBlockerLevel(), 25);

  game.player()->barrierSeconds = 1e6f;
  game.Open(MapGame::COAST, 24);
  game.player()->Win();
  ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
  game.Run(0.5);
  game.Tap("Play");
  game.Run(2.0);
  EXPECT_FALSE(game.world()->IsLevelBlocked(25));
  EXPECT_EQ(game.world()->GetBlockerLevel(), -1);
}

TEST(MapTest, ABarrierOpensWhileThePlayerLooksAhead) {
  MapGame game;
  game.player()->barrierSeconds = 20.0f;
  game.Open(MapGame::COAST, 12);
  game.player()->Win();
  ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
  for (int i = 0; i < 20 && game.scroller()->GetNodeForLevel(13); ++i) game.Drag({100, 700}, {100, 1300}, 0.1);
  ASSERT_TRUE(game.world()->IsLevelBlocked(13));
  EXPECT_TRUE(game.RunUntil([&game] { return !game.world()->IsLevelBlocked(13); }, 20.0));
}

TEST(MapTest, ABarriersTimeRunsWhileTheMapIsClosed) {
  MapGame game;
  game.player()->barrierSeconds = 13 * 3600;  // the barrier opens after midnight
  game.Open(MapGame::COAST, 12);
  game.player()->Win();
  ASSERT_TRUE(game.RunUntil([&game] { return game.IsInputEnabled(); }, 10.0));
  game.player()->Close();
  game.Run(0.5);

  engine::Clock::Hold(engine::DateTime(2025, 6, 3, 12));  // the player has set the clock back
  game.Open(MapGame::COAST, 13);
  EXPECT_TRUE(game.world()->IsLevelBlocked(13));
  EXPECT_TRUE(game.Find("Plate"));
  game.player()->Close();
  game.Run(0.5);

  engine::Clock::Hold(engine::DateTime(2025, 6, 5, 2));
  game.Open(MapGame::COAST, 13);
  game.Run(2.0);
  EXPECT_FALSE(game.world()->IsLevelBlocked(13));
  EXPECT_EQ(game.world()->GetBlockerLevel(), 25);
}

// --- What it costs ---

TEST(MapTest, AGlidingMapAllocatesNothingUntilATileComes) {
  if (!CanCountAllocations()) GTEST_SKIP();
  MapGame game;
  game.GoTo(14);
  game.Run(8.0);
  EXPECT_EQ(AllocationsOf([&game] { game.Step(); }), 0u);
  game.Drag({200, 900}, {200, 1500}, 0.2);
  game.Drag({200, 1500}, {200, 900}, 0.2);
  size_t withoutTile = 0;
  for (int i = 0; i < 40; ++i) {
    const int32_t tile = game.scroller()->spawnedElements().front()->currentIndex();
    const float height = game.HeightOf(14);
    const size_t allocations = AllocationsOf([&game] { game.Step(); });
    if (game.scroller()->spawnedElements().front()->currentIndex() != tile) break;
    EXPECT_NE(game.HeightOf(14), height);
    withoutTile += allocations;
  }
  EXPECT_EQ(withoutTile, 0u);
}

// A frame is drawn only when something has moved, which is seldom on a map at rest.
TEST(MapTest, AnIdleMapIsSeldomDrawn) {
  MapGame game;
  game.Run(5.0);
  const int before = engine::Stage::Get().picture();
  game.Run(20.0);
  EXPECT_LT(engine::Stage::Get().picture() - before, 20 * 60 / 2);
}

TEST(MapTest, ManyVisitsLeaveNothingBehind) {
  MapGame game;
  const auto visit = [&game] {
    for (const size_t map : {MapGame::COAST, MapGame::WINTER}) game.Open(map, 20);
  };
  for (int i = 0; i < 5; ++i) visit();
  const size_t roots = engine::Scenes::Roots().size(), before = BytesKept(game);
  for (int i = 0; i < 20; ++i) visit();
  EXPECT_EQ(engine::Scenes::Roots().size(), roots);
  // The stand-ins for the phone keep all reports, so some growth is normal. Maps that stayed in memory would take more
  // than ten times as much.
  EXPECT_LT(BytesKept(game), before + 900'000);
}

}  // namespace
}  // namespace ZOR
