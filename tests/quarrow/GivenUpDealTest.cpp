#include <gtest/gtest.h>

#include "daily/ZORDailyChallengesManager.h"
#include "daily/challenges/ZORDailyChallengesController.h"
#include "engine/ui/Label.h"
#include "foundation/ZORDateTime.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"

namespace ZOR {
namespace {

class GivenUpDealTest : public testing::Test {
 protected:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }

  void GiveUp(AlmostWonGame& game) {
    ui()->ShowPlayMenu();
    game.Run(1.0);
    game.Tap("GiveUp");
    game.Run(1.0);
    game.SavePicture("give up");
    game.Tap("Button2");
    game.Run(1.5);
  }
};

// The menu for the next deal is there before the old one has ended.
TEST_F(GivenUpDealTest, LeavesNothingToGiveUp) {
  AlmostWonGame game;
  GiveUp(game);
  game.SavePicture("given up");
  EXPECT_FALSE(game.logic()->IsGameInProgress());
  EXPECT_TRUE(Game::Find("RandomDeal"));
  EXPECT_FALSE(Game::Find("GiveUp"));
}

TEST_F(GivenUpDealTest, CountsAsALossOnlyTheFirstTime) {
  AlmostWonGame game;
  for (const bool isReplay : {false, true}) {
    if (isReplay) game.logic()->DealReplay();
    ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
    ui()->ShowEndDealMessageBox();
    const auto box = ui()->GetShowingUI<ZORMessageBoxController>();
    EXPECT_EQ(box->currentlyDisplayedElement()->mainText->object()->isActive(), !isReplay);
    game.Run(1.0);
    game.SavePicture("give up a replay");
    game.Tap("Button1");
    game.Run(1.0);
  }
}

TEST_F(GivenUpDealTest, CanBeChosenInTheCalendarLikeOneThatWasNeverDealt) {
  AlmostWonGame game;
  ZORDailyChallengesManager::instance()->hasViewedDailyChallengeMenu = true;
  game.logic()->DealDailyChallenge(ZORDateTime::Now());
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->CanCardsBeTouchedRightNow(); }));
  GiveUp(game);
  game.SavePicture("given up, daily");
  const auto calendar = ui()->GetShowingUI<ZORDailyChallengesController>();
  ASSERT_TRUE(calendar);
  EXPECT_EQ(calendar->currentlyDisplayedElement()->playButton->label->text(), ZORLocalization::Get(LocKey::ZOR::PLAY));
}

}  // namespace
}  // namespace ZOR
