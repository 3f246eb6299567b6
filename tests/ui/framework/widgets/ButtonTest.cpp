/*
 * Sends pointer messages straight to several kinds of button and compares the words that their
 * listeners add to a common log. Timers advance only when a test updates them, so a test decides
 * exactly how long a press lasts. Log empties what it returns, which keeps one press from showing
 * up in the check of the next.
 */
#include "engine/core/Clock.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "ui/framework/widgets/ZORButtonVisualDisable.h"
#include "ui/framework/widgets/ZORLongPressTMPButton.h"
#include "ui/framework/widgets/ZORPressReleaseTMPButton.h"

namespace ZOR {
namespace {

class ButtonTest : public FreshGame {
 protected:
  void Run(float seconds) {
    for (float time = 0.0f; time < seconds; time += 0.01f) timers->DoUpdate({0.01f, 0.01f});
  }
  template <class Button>
  engine::Ref<Button> Make() {
    const engine::Ref<Button> button = Add<Button>();
    button->onClick += {button, [this] { log += "click "; }};
    return button;
  }
  // Sends all messages that a button gets when a finger is lifted from it.
  static void Release(engine::Button& button, engine::PointerEvent& event) {
    button.OnPointerUp(event);
    button.OnPointerClick(event);
    button.OnPointerExit(event);
  }
  std::string Log() { return std::exchange(log, {}); }

  const engine::Ref<ZORTimerManager> timers = Add<ZORTimerManager>();
  engine::PointerEvent event;
  std::string log;
};

TEST_F(ButtonTest, ALongPressIsNoClickIfSomethingListensForIt) {
  const auto button = Make<ZORLongPressButton>();
  // Half a second is too short for a long press and 0.8 seconds is enough. Without a listener even
  // the longer press remains a click, and with one it must not count as a click too.
  const struct {
    bool isListening;
    float seconds;
    std::string heard;
  } cases[] = {{false, 0.8f, "click "}, {true, 0.5f, "click "}, {true, 0.8f, "long "}, {true, 1.0f, "long "}};
  for (const auto& one : cases) {
    button->onLongPress.Clear();
    if (one.isListening) button->onLongPress += {button, [this] { log += "long "; }};
    button->OnPointerEnter(event);
    button->OnPointerDown(event);
    Run(one.seconds);
    Release(*button, event);
    EXPECT_EQ(button->controlState(), engine::ControlState::Normal);
    Run(1.0f);  // makes sure that nothing more is logged later
    EXPECT_EQ(Log(), one.heard) << one.seconds;
  }
}

// The finger touched and left the button within a single long frame.
TEST_F(ButtonTest, ATapInALongFrameIsNoLongPress) {
  const auto button = Make<ZORLongPressButton>();
  // The clock moves on before the press, but the timers count the same second after it. By the
  // clock the press has lasted no time at all, so a timer that has run out is not enough to make
  // it a long press.
  engine::Clock::Advance(1.0);
  button->OnPointerDown(event);
  timers->DoUpdate({1.0f, 1.0f});
  Release(*button, event);
  EXPECT_EQ(Log(), "click ");
}

TEST_F(ButtonTest, AHoldEndsWhenTheFingerOrTheButtonLeaves) {
  const auto button = Make<ZORLongPressTMPButton>();
  button->onLongPress += {button, [this] { log += "long "; }};
  button->OnPointerDown(event);
  // A pointer that moved has left the button by itself, which ends the hold.
  event.delta = {3, 0};
  button->OnPointerExit(event);
  Run(1.0f);
  EXPECT_EQ(Log(), "");

  button->OnPointerDown(event);
  event.delta = {0, 0};
  button->OnPointerExit(event);  // the button moved away while the finger rested
  Run(0.8f);
  EXPECT_EQ(Log(), "long ");
  Run(1.0f);

  button->OnPointerDown(event);
  // Switching the button off must end the hold too, or the timer would report a long press on a
  // button that is gone.
  button->object()->SetActive(false);
  Run(1.0f);
  EXPECT_EQ(Log(), "");
}

TEST_F(ButtonTest, EachPressIsReleasedOnce) {
  const auto button = Make<ZORPressReleaseTMPButton>();
  button->onPress += {button, [this] { log += "press "; }};
  button->onRelease += {button, [this] { log += "release "; }};
  // Leaving the button without a press before it must not log a release.
  button->OnPointerExit(event);
  button->OnPointerDown(event);
  // Both the lifted finger and the exit after it could end the press, but the release may be
  // reported once.
  Release(*button, event);
  EXPECT_EQ(Log(), "press release click ");

  button->OnPointerDown(event);
  button->object()->SetActive(false);  // the button disappears while a finger rests on it
  EXPECT_EQ(Log(), "press release ");
}

TEST_F(ButtonTest, AButtonThatLooksDisabledCanBeClicked) {
  const auto button = Make<engine::Button>();
  const auto disable = button->object()->AddComponent<ZORButtonVisualDisable>();
  SetField(*disable, "targetButton", button);

  engine::ColorBlock colors;
  colors.pressed = engine::Color::Black;
  button->colors(colors);
  disable->showDisabled(true);
  // The second call must not take the disabled colors for the original ones, or the last check
  // would not get the original colors back.
  disable->showDisabled(true);
  EXPECT_EQ(button->colors().pressed, colors.disabled);
  button->OnPointerClick(event);
  EXPECT_EQ(Log(), "click ");
  disable->showDisabled(false);
  EXPECT_EQ(button->colors(), colors);
}

}  // namespace
}  // namespace ZOR
