#include "foundation/ZORWorldSpaceButton2D.h"

#include "engine/device/Input.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

class ZORWorldSpaceButton2DTest : public FreshGame {
 protected:
  void SetUp() override {
    engine::Screen::Simulate(engine::Screen::Device{.insets = {0.0f, 50.0f, 0.0f, 0.0f}});
    button = Add<ZORWorldSpaceButton2D>();
    Hear(button->onPointerDownEvent, 'd');
    Hear(button->onPointerUpEvent, 'u');
    Hear(button->onPointerClickEvent, 'c');
    Hear(button->onPointerDownWhileNotInteractable, 'D');
    Hear(button->onPointerUpWhileNotInteractable, 'U');
    button->onPointerClickWhileNotInteractable += {button, [this] { heard += 'C'; }};
  }
  void TearDown() override { engine::Screen::Simulate(std::nullopt); }

  void Hear(ZORWorldSpaceButton2D::PositionEvent& event, char name) {
    event += {button, [this, name] { heard += name; }};
  }
  // Tells the button of a tap directly, without the pointer system.
  std::string Tap(
      glm::vec2 position, const std::function<void()>& meanwhile = [] {}) {
    heard.clear();
    engine::PointerEvent event;
    event.position = position;
    engine::Input::TouchBegan(0, position);
    engine::Input::Step();
    button->OnPointerDown(event);
    meanwhile();
    engine::Input::TouchEnded(0, position);
    engine::Input::Step();
    button->OnPointerUp(event);
    button->OnPointerClick(event);
    return heard;
  }

  engine::Ref<ZORWorldSpaceButton2D> button;
  std::string heard;
};

TEST_F(ZORWorldSpaceButton2DTest, ClicksUnlessCancelledOrSwitchedOff) {
  EXPECT_EQ(Tap({100, 100}), "duc");
  EXPECT_EQ(Tap({100, 100}, [this] { button->CancelButtonClick(); }), "du");
  EXPECT_EQ(Tap({100, 100}), "duc");
  button->CancelButtonClick();
  EXPECT_EQ(Tap({100, 100}), "duc") << "as after a map was scrolled";

  engine::PointerEvent event;
  const auto leave = [&] { button->OnPointerExit(event); };
  EXPECT_EQ(Tap({100, 100}, leave), "duc");
  button->cancelOnPointerExit = true;
  EXPECT_EQ(Tap({100, 100}, leave), "du");
  EXPECT_EQ(Tap({100, 100}), "duc");

  button->SetInteractable(false);
  EXPECT_EQ(Tap({100, 100}), "DUC");
}

TEST_F(ZORWorldSpaceButton2DTest, TouchesOutsideTheSafeAreaDontCount) {
  EXPECT_EQ(Tap({100, 49}), "");
  EXPECT_EQ(Tap({100, 50}), "duc");
}

TEST_F(ZORWorldSpaceButton2DTest, ColoursFollowTheStateButForPressed) {
  const auto sprite = Add<engine::SpriteRenderer>();
  engine::ColorBlock colors;
  colors.disabled = {0.5f, 0.5f, 0.5f, 1.0f};
  colors.multiplier = 0.5f;
  button->targetSprites.push_back({sprite, colors});
  button->SetButtonState(ZORButtonState::Disabled);
  button->SetButtonState(ZORButtonState::Pressed);
  EXPECT_EQ(button->currentButtonState(), ZORButtonState::Disabled);
  EXPECT_EQ(sprite->color().r, 0.25f);
}

}  // namespace
}  // namespace ZOR
