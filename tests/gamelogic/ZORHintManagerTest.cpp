#include "gamelogic/SmallTable.h"

namespace ZOR {
namespace {

class ZORHintManagerTest : public SmallTableTest {
 protected:
  ZORHintManagerTest() {
    Deal();
    app->settings.isAutoHintsEnabled = true;
  }
  TableHints& hints() { return *logic->hints; }
  std::string Log() { return std::exchange(logic->log, {}); }
};

TEST_F(ZORHintManagerTest, ShowEachMoveOnce) {
  hints().moves = {{0, 1, 1}, {1, 2, 1}};
  logic->PerformHints();
  logic->PerformHints();  // hints are showing already
  EXPECT_EQ(hints().numTimesHintsRequested(), 1);
  hints().Next();
  hints().Next();
  EXPECT_EQ(Log(), "hint0 hint1 cancel ");
  EXPECT_FALSE(hints().ShowingHints());

  hints().moves.clear();
  logic->PerformHints();
  hints().Next();
  EXPECT_EQ(Log(), "hint0 cancel ");
}

TEST_F(ZORHintManagerTest, ATouchEndsThemUnlessItAsksForHints) {
  hints().moves = {{0, 1, 1}};
  logic->PerformHints();
  Log();
  hints().ScheduleCancelHints();
  game.Step();
  EXPECT_EQ(Log(), "");
  game.Step();
  EXPECT_EQ(Log(), "cancel ");

  hints().ScheduleCancelHints();
  logic->PerformHints();
  game.Run(0.2);
  EXPECT_EQ(Log(), "hint0 ");
}

TEST_F(ZORHintManagerTest, HintCardsFollowWhenTheScreenChanges) {
  const auto card = AddCard(0);
  const auto ghost = hints().Show(card, stacks[1]->transform());
  game.Run(0.5);
  stacks[1]->transform()->localPosition({300.0f, 40.0f, 0.0f});
  card->transform()->localScale(glm::vec3(2.0f));
  card->transform()->localPosition({-300.0f, 40.0f, 0.0f});
  hints().ZORHintManager::UpdateHintCardDimensions();
  game.Run(0.5);
  EXPECT_EQ(ghost->transform()->localScale(), glm::vec3(2.0f));
  EXPECT_NEAR(ghost->transform()->localPosition().y, 40.0f, 0.1f);
  game.Run(2.0);
  EXPECT_EQ(ghost->transform()->localPosition(), glm::vec3(300.0f, 40.0f, 5.0f));
}

TEST_F(ZORHintManagerTest, ComeByThemselvesWhenThePlayerDoesNothing) {
  hints().ScheduleAutoHints();
  game.Run(4.0);
  hints().ScheduleAutoHints();
  game.Run(4.5);
  EXPECT_EQ(Log(), "");
  game.Run(1.0);
  EXPECT_EQ(Log(), "auto ");

  const auto card = AddCard(0);
  const int numChildren = card->transform()->childCount();
  hints().HighlightCards({card->object()}, 1.0f, ZORHintManager::PlayStyle::PingPong, true);
  Log();
  game.Run(6.0);
  EXPECT_EQ(Log(), "");  // no hints come while other cards are highlighted
  hints().ClearCardHighlights();
  EXPECT_EQ(card->transform()->childCount(), numChildren);
  game.Run(6.0);
  EXPECT_EQ(Log(), "auto ");
}

}  // namespace
}  // namespace ZOR
