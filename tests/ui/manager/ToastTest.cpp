#include "app/ZORLoadingScreenController.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "harness/ScreenGame.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {
namespace {

using ToastType = ZORToastManagerToastType;

struct ToastTest : testing::Test {
  std::shared_ptr<ZORToastConfig> Make(const std::string& text, float seconds = 1.0f) {
    return engine::Make<ZORToastConfig>(text, ToastImages::None, seconds, nullptr,
                                        engine::Callback<>([this, text] { log.push_back(text + " is gone"); }), false,
                                        engine::Callback<>([this, text] { log.push_back(text + " comes"); }));
  }
  std::string Log() { return engine::Join(std::exchange(log, {}), ", "); }

  std::vector<std::string> log;
  ScreenGame game;
  const engine::Ref<QuarrowUIManager> ui = game.ui();
};

TEST_F(ToastTest, ComeOneAfterTheOtherWhileNothingCoversTheGame) {
  ZORLoadingScreenController::isLoadingScreenVisible(true);
  EXPECT_TRUE(ui->EnqueueToast(ToastType::DealInfo, Make("a")));
  EXPECT_TRUE(ui->EnqueueToast(ToastType::DealInfo, Make("a")));
  EXPECT_TRUE(ui->EnqueueToast(ToastType::DailyChallenge, Make("no daily deal")));
  EXPECT_TRUE(ui->EnqueueToast(ToastType::Achievements, Make("no view")));
  EXPECT_TRUE(ui->EnqueueToast(ToastType::DealInfo, Make("b")));
  game.Run(1.0);
  EXPECT_EQ(Log(), "");
  ZORLoadingScreenController::isLoadingScreenVisible(false);
  game.Run(0.5);
  EXPECT_EQ(Log(), "a comes");
  EXPECT_FALSE(ui->EnqueueToast(ToastType::DealInfo, Make("a")));
  game.Run(5.0);
  EXPECT_EQ(Log(), "a is gone, a comes, a is gone, b comes, b is gone");
}

TEST_F(ToastTest, EachShowsForItsWholeTime) {
  for (const char* name : {"a", "b"}) ui->EnqueueToast(ToastType::DealInfo, Make(name, 3.0f));
  ASSERT_TRUE(game.RunUntil([this] { return Log().ends_with("b comes"); }, 10.0));
  game.Run(2.0);
  EXPECT_EQ(Log(), "");
}

// At the start of a day several prompts open one after the other. Notices wait until the last prompt has closed.
TEST_F(ToastTest, WaitUntilTheLastPromptHasClosed) {
  ui->ShowPlayMenu();
  ui->EnqueueToast(ToastType::DealInfo, Make("a"));
  game.Run(1.0);
  ui->DismissAllViewsImmediately();
  game.Run(0.25);
  ui->ShowPlayMenu();
  game.Run(1.0);
  EXPECT_EQ(Log(), "");
  ui->DismissAllViewsImmediately();
  game.Run(0.5);
  EXPECT_EQ(Log(), "a comes");
}

TEST_F(ToastTest, AreDismissedEarlyOnlyIfAllowed) {
  const auto fixed = Make("fixed", 60.0f);
  fixed->canBeDismissedEarly = false;
  const struct {
    std::shared_ptr<ZORToastConfig> config;
    double after;
    bool isForced, goes;
  } cases[] = {{Make("free", 60.0f), 0.1, false, false},
               {Make("free", 60.0f), 1.0, false, true},
               {fixed, 1.0, false, false},
               {fixed, 0.1, true, true}};
  for (const auto& one : cases) {
    ui->EnqueueToast(ToastType::DealInfo, one.config);
    game.Run(one.after);
    ui->DismissCurrentToast(one.isForced);
    game.Run(1.0);
    EXPECT_EQ(Log(), one.config->text + " comes" + (one.goes ? ", " + one.config->text + " is gone" : ""));
    ui->DismissCurrentToast(true);
    game.Run(1.0);
    Log();
  }
}

TEST_F(ToastTest, AreDismissedByType) {
  ui->EnqueueToast(ToastType::DealInfo, Make("first", 60.0f));
  game.Run(1.0);
  for (const char* text : {"x", "y"}) {
    ui->EnqueueToast(ToastType::GoalProgress, Make(text));
    ui->EnqueueToast(ToastType::DealInfo, Make(text));
  }
  ui->DismissToastsOfType(ToastType::GoalProgress);
  EXPECT_FALSE(ui->IsToastOfTypeInToastQueue(ToastType::GoalProgress));
  ui->DismissToastsOfType(ToastType::DealInfo);
  EXPECT_FALSE(ui->IsToastOfTypeInToastQueue(ToastType::DealInfo));
  game.Run(1.0);
  EXPECT_EQ(Log(), "first comes, first is gone");
}

TEST(ToastLooksTest, FitEveryScreen) {
  OnEveryScreen([&](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    game.ui()->EnqueueToast(ToastType::DealInfo,
                            engine::Make<ZORToastConfig>("Gewinnquote dieses Spiels: 34 %", ToastImages::None, 4.0f));
    game.Settle();
    game.Check("toast");
    game.ui()->DismissCurrentToast(true);
    game.Settle();
    const auto tapped = engine::Callback<>([] {});
    game.ui()->EnqueueToast(ToastType::DealInfo,
                            engine::Make<ZORToastConfig>(
                                "Ein neues Ereignis hat begonnen: Sammle unterwegs in jedem Spiel Teile des Bildes",
                                ToastImages::DailyChallenge, 4.0f, tapped, nullptr, true));
    game.Settle();
    game.Check("toast long");
  });
}

}  // namespace
}  // namespace ZOR
