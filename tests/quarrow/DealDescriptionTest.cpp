#include "cards/ZORDealDescription.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {
namespace {

using enum ZORDealBaseType;

TEST(DealDescriptionTest, DealsWhatWasAskedForAndEndsTheTutorial) {
  TableGame game("AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C 6C -- AD 2D 3D 4D 5D -- 6D");
  const auto logic = game.logic();
  struct Case {
    ZORDealDescription wanted;
    ZORDealBaseType type;
    int32_t gameId;
    bool isHard;
  };
  const Case cases[] = {{{Random, ""}, Random, 0, false},
                        {{Random, "HardMode"}, Random, 0, true},
                        {{Numbered, "4711"}, Numbered, 4711, false},
                        {{Numbered, ""}, Numbered, 1, false},
                        {{Winning, ""}, Random, 0, false}};
  for (const auto& [wanted, type, gameId, isHard] : cases) {
    logic->DealGameForDealDescription(wanted);
    EXPECT_EQ(logic->currDeal()->type(), type) << engine::NameOf(wanted.dealType) << wanted.dealInfo;
    EXPECT_EQ(logic->currDeal()->gameId(), gameId);
    EXPECT_EQ(logic->currDeal()->hardModeEnabled(), isHard);
  }
}

// It is 4 June 2025, and no server answers.
TEST(DealDescriptionTest, DailyChallengesNeedNoConnection) {
  AlmostWonGame game;
  const auto logic = game.logic();
  const std::pair<const char*, engine::DateTime> cases[] = {
      {"2025-06-01", {2025, 6, 1}}, {"Today", {2025, 6, 4}}, {"", {2025, 6, 4}}, {"2025-06-02", {2025, 6, 2}}};
  for (const auto& [info, day] : cases) {
    logic->DealGameForDealDescription({Daily, info});
    ASSERT_TRUE(engine::Http::Settle());
    game.Run(0.2);
    EXPECT_EQ(logic->currDeal()->type(), Daily) << info;
    EXPECT_EQ(logic->currDeal()->date(), day) << info;
    EXPECT_FALSE(QuarrowUIManager::gameInstance()->IsViewDisplayed()) << info;
  }
  logic->DealNextGame();
  EXPECT_EQ(logic->currDeal()->type(), Daily);
  EXPECT_EQ(logic->currDeal()->date(), engine::DateTime(2025, 6, 3)) << "though that of the 2nd wasn't won";
}

}  // namespace
}  // namespace ZOR
