#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "harness/ScreenGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "ui/game/toolbar/ZORToolbarController.h"

namespace ZOR {
namespace {

template <class List>
auto OneOf(const List& list, engine::Random& random) {
  return list[random.Next(0, static_cast<int32_t>(list.size()))];
}

// Taps random cards and buttons, even during animations, and sometimes turns the device or leaves the game. The deal
// starts one move before a win.
class ChildsGame : public AlmostWonGame {
 public:
  explicit ChildsGame(int32_t seed) : random(seed) {}

  void Act() {
    const int32_t what = random.Next(0, 100);
    if (what < 45) {
      const auto moves = GetUsefulMovesList(logic()->GetBoard());
      if (!moves.empty()) Touch("a card", playfield()->tableaus()[OneOf(moves, random).from]->object());
    } else if (what < 80) {
      const auto button = OneOf(engine::Scenes::FindComponents<engine::Button>(engine::Among::Active), random);
      Touch(button->name(), button->object());
    } else if (what < 90) {
      did += ", turn";
      Resize(OneOf(kScreenShapes, random));
    } else if (what < 95) {
      did += ", back";
      ui()->OnAndroidBackButtonPressed();
    } else {
      did += ", leave";
      engine::Frame::Pause(true);
      Step();
      engine::Frame::Pause(false);
    }
    Run(random.NextFloat(0.0f, random.Next(0, 3) ? 0.1f : 1.5f));
  }
  // Returns whether the player can do something: answer an open view or play a card.
  bool CanGoOn() const {
    return ui()->IsViewDisplayed() ? !ui()->IsViewAnimating()
                                   : ui()->IsToolbarButtonsActive() && ui()->toolBar->IsToolbarShowing();
  }

  std::string did;

 private:
  static engine::Ref<QuarrowUIManager> ui() { return QuarrowUIManager::gameInstance(); }
  void Touch(const std::string& what, engine::Ref<engine::SceneObject> object) {
    did += ", " + what;
    Tap(object);
  }

  engine::Random random;
};

TEST(RandomTouches, LeaveTheGamePlayable) {
  for (int32_t seed = 0; seed < 2; ++seed) {
    ChildsGame game(seed);
    std::string errors;
    const engine::Callback<engine::LogLevel, const std::string&> listener(
        [&errors](engine::LogLevel level, const std::string& text) {
          if (level == engine::LogLevel::Error) errors += text + "\n";
        });
    engine::LogLines() += listener;
    for (int i = 0; i < 50; ++i) game.Act();
    EXPECT_TRUE(game.RunUntil([&game] { return game.CanGoOn(); }, 25.0)) << "after" << game.did;
    EXPECT_EQ(errors, "") << "after" << game.did;
    engine::LogLines() -= listener;
  }
}

}  // namespace
}  // namespace ZOR
