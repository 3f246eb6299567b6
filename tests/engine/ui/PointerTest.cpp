#include "engine/ui/PointerSystem.h"

#include "engine/render/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/KeyShortcut.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PointerTrigger.h"
#include "engine/ui/ScrollView.h"
#include "harness/SetField.h"
#include "harness/TestCanvas.h"

namespace engine {
namespace {

struct Pointers : TestCanvas {
  // Notes the events that reach the object, such as "a down" or "a click".
  void Listen(const Ref<SceneObject>& object, std::vector<PointerKind> kinds) {
    static constexpr const char* kNames[] = {"down",     "up",    "click", "enter", "exit",
                                             "possible", "begin", "drag",  "end"};
    const auto trigger = object->AddComponent<PointerTrigger>();
    for (const PointerKind kind : kinds) {
      const std::string line = object->name() + " " + kNames[static_cast<int>(kind)];
      trigger->On(kind) += Callback<PointerEvent&>([this, line] { heard.push_back(line); });
    }
  }
  Ref<SceneObject> AddImage(const Ref<SceneObject>& parent, const Rect& place, std::string name) {
    const auto object = Add(parent, place, std::move(name));
    object->AddComponent<Image>();
    return object;
  }
  std::vector<std::string> Take() { return std::exchange(heard, {}); }

  using Lines = std::vector<std::string>;
  std::vector<std::string> heard;
  using enum PointerKind;
};

TEST_F(Pointers, EachKindGoesToTheNearestThatHandlesIt) {
  const auto outer = AddImage(canvas->object(), {0, 0, 500, 500}, "outer");
  const auto inner = AddImage(outer, {100, 100, 100, 100}, "inner");
  Listen(outer, {Down, Click, Enter, Exit});
  Listen(inner, {Down, Up});
  game.Tap({150, 150});
  EXPECT_EQ(Take(), (Lines{"outer enter", "inner down", "inner up", "outer click", "outer exit"}));
  game.Tap({400, 400});
  EXPECT_EQ(Take(), (Lines{"outer enter", "outer down", "outer click", "outer exit"}));
  game.Tap({600, 600});
  EXPECT_EQ(Take(), Lines{});
}

TEST_F(Pointers, AClickNeedsPressAndReleaseOnTheSameObject) {
  Listen(AddImage(canvas->object(), {0, 0, 100, 100}, "a"), {Down, Up, Click});
  Listen(AddImage(canvas->object(), {200, 0, 100, 100}, "b"), {Down, Up, Click});
  game.Press({50, 50});
  game.Move({250, 50});
  game.Release();
  EXPECT_EQ(Take(), (Lines{"a down", "a up"})) << "the pressed one keeps the finger";
  game.Press({50, 50});
  game.Move({250, 50});
  game.Move({60, 50});
  game.Release();
  EXPECT_EQ(Take(), (Lines{"a down", "a up", "a click"}));
}

TEST_F(Pointers, AKeyClicksOnlyWhatAFingerCould) {
  const auto add = [this](const Rect& place) {
    const auto button = AddImage(canvas->object(), place, "button")->AddComponent<Button>();
    SetField(*button->object()->AddComponent<KeyShortcut>(), "keys", "Undo, U");
    return button;
  };
  int clicks = 0;
  const auto press = [&](Key key) {
    clicks = 0;
    game.PressKey(key);
    game.Step();
    return clicks;
  };
  const auto button = add({0, 0, 100, 100});
  button->onClick += Callback<>([&clicks] { ++clicks; });
  EXPECT_EQ(press(Key::Undo), 1);
  EXPECT_EQ(press(Key::U), 1);
  EXPECT_EQ(press(Key::H), 0);
  button->interactable(false);
  EXPECT_EQ(press(Key::U), 0);
  button->interactable(true);
  const auto dialog = AddImage(canvas->object(), {0, 0, 500, 500}, "dialog");
  EXPECT_EQ(press(Key::U), 0);
  dialog->SetActive(false);
  const auto other = add({200, 0, 100, 100});
  EXPECT_EQ(press(Key::U), 0) << "nobody knows which of the two is meant";
  other->object()->SetActive(false);
  EXPECT_EQ(press(Key::U), 1);
}

TEST_F(Pointers, TheShortcutOfALabelTouchesTheScreenThere) {
  SetField(*Add({100, 100, 100, 100})->AddComponent<KeyShortcut>(), "keys", "Return");
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "below"), {Down, Click});
  game.PressKey(Key::Return);
  for (int i = 0; i < 3; ++i) game.Step();
  EXPECT_EQ(Take(), (Lines{"below down", "below click"}));
  EXPECT_EQ(Input::mousePosition(), glm::vec2(150, 150));
}

TEST_F(Pointers, AListThatScrollsTakesTheFingerFromItsButton) {
  const auto view = AddImage(canvas->object(), {0, 0, 300, 300}, "view")->AddComponent<ScrollView>();
  const auto content = Add(view->object(), {0, -700, 300, 1000}, "content");
  view->content(content->rectTransform());
  const auto button = AddImage(content, {0, 800, 300, 100}, "button")->AddComponent<Button>();
  int clicks = 0;
  button->onClick += Callback<>([&clicks] { ++clicks; });
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 1);

  game.Press({150, 150});
  EXPECT_EQ(button->controlState(), ControlState::Pressed);
  game.Move({150, 155});
  EXPECT_EQ(button->controlState(), ControlState::Pressed) << "not far enough for a drag";
  game.Move({150, 180});
  EXPECT_EQ(button->controlState(), ControlState::Normal);
  game.Move({150, 155});
  game.Release();
  EXPECT_EQ(clicks, 1) << "still over the button, but it had lost the finger";

  view->velocity({0, 1000});
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 1) << "a tap that stops a running list";
  game.Run(0.3);
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 2);
}

TEST_F(Pointers, ATouchThatUnlocksAButtonDoesNotPressIt) {
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "button")->AddComponent<Button>();
  int clicks = 0;
  button->onClick += Callback<>([&clicks] { ++clicks; });
  button->interactable(false);
  game.Press({50, 50});
  button->interactable(true);
  game.Release();
  EXPECT_EQ(clicks, 0);
  game.Tap({50, 50});
  EXPECT_EQ(clicks, 1);
}

TEST_F(Pointers, ADragOfThePressedObjectItselfLeavesItsClick) {
  Listen(AddImage(canvas->object(), {0, 0, 100, 100}, "a"), {Down, Up, Click, BeginDrag, Drag, EndDrag});
  game.Press({20, 20});
  game.Move({80, 20});
  game.Release();
  EXPECT_EQ(Take(), (Lines{"a down", "a begin", "a drag", "a up", "a click", "a end"}));
}

TEST_F(Pointers, TheTopmostObjectThatTakesTouchesIsHit) {
  const auto below = AddImage(canvas->object(), {0, 0, 100, 100}, "below");
  const auto above = AddImage(canvas->object(), {0, 0, 100, 100}, "above");
  Listen(below, {Click});
  Listen(above, {Click});
  const auto tap = [this] {
    game.Tap({50, 50});
    game.Run(0.5);
  };
  tap();
  above->GetComponent<Image>()->takesTouches(false);
  tap();
  above->GetComponent<Image>()->takesTouches(true);
  const auto group = above->AddComponent<CanvasGroup>();
  group->blocksTouches(false);
  tap();
  group->blocksTouches(true);
  above->transform()->SetAsFirstSibling();
  tap();
  EXPECT_EQ(Take(), (Lines{"above click", "below click", "below click", "below click"}));
}

// The second tap counts if the first one has changed nothing under the finger. An arrow, for example, turns two pages.
TEST_F(Pointers, TheSecondHalfOfADoubleTapPressesNothingNew) {
  const auto below = AddImage(canvas->object(), {0, 0, 500, 500}, "below");
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "button");
  Listen(below, {Down, Click});
  Listen(button, {Click});
  struct Case {
    const char* what;
    Callback<> change;
    double pause;
    glm::vec2 second;
    Lines heard;
  };
  const glm::vec2 place = button->rectTransform()->anchoredPosition();
  const Callback<> nothing([] {}), leaves([button] { button->SetActive(false); }),
      moves([=] { button->rectTransform()->anchoredPosition(place + glm::vec2(20, 0)); }),
      opens([] { PointerSystem::current()->ComeUp(); });  // a view opens
  const Lines pressed{"below down", "below click"}, again{"button click"};
  for (const auto& [what, change, pause, second, heard] :
       {Case{"an arrow", nothing, 0.1, {52, 50}, again},
        {"a cross", leaves, 0.1, {52, 50}, {}},
        {"a card", moves, 0.1, {52, 50}, {}},
        {"a menu", opens, 0.1, {52, 50}, {}},
        {"who means it", leaves, 0.35, {52, 50}, pressed},
        {"who means something else", leaves, 0.0, {300, 300}, pressed},
        {"who knows the way", opens, 0.0, {300, 300}, pressed}}) {
    button->SetActive(true);
    button->rectTransform()->anchoredPosition(place);
    game.Run(1.0);
    game.Tap({50, 50});
    EXPECT_EQ(Take(), Lines{"button click"}) << what;
    change();
    game.Run(pause);
    game.Press(second);
    EXPECT_EQ(Input::touches().empty(), heard.empty()) << what << ": nobody else hears of it";
    game.Release();
    EXPECT_EQ(Take(), heard) << what;
  }
}

TEST_F(Pointers, AViewThatComesByItselfTakesNoPressAtOnce) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "view"), {Click});
  PointerSystem::current()->ComeUp();
  for (const bool counts : {false, true}) {
    game.Run(0.3);
    game.Tap({300, 300});
    EXPECT_EQ(Take(), counts ? Lines{"view click"} : Lines{});
  }
}

TEST_F(Pointers, WhatAMaskHidesCantBeTouched) {
  const auto window = Add({0, 0, 100, 100});
  window->AddComponent<RectMask>();
  Listen(AddImage(window, {0, 0, 300, 100}, "row"), {Click});
  game.Tap({50, 50});
  game.Tap({150, 50});
  EXPECT_EQ(Take(), Lines{"row click"});
}

TEST_F(Pointers, ObjectsOfTheWorldAreTouchedWhereNoControlIs) {
  const auto stone = SceneObject::Create("stone");
  stone->transform()->position(camera->ScreenToWorldPoint({200, 200, 50}));
  const auto shape = stone->AddComponent<BoxCollider2D>();
  shape->size(glm::vec2(2.0f * camera->orthographicSize() * 0.1f));
  Listen(stone, {Down, Click});
  game.Tap({200, 200});
  EXPECT_EQ(Take(), (Lines{"stone down", "stone click"}));
  AddImage(canvas->object(), {150, 150, 100, 100}, "panel");
  game.Tap({200, 200});
  EXPECT_EQ(Take(), Lines{});
}

TEST_F(Pointers, SwitchingThemOffLetsGoOfWhatIsPressed) {
  Listen(AddImage(canvas->object(), {0, 0, 100, 100}, "a"), {Down, Up, Click});
  const auto system = PointerSystem::current()->object();
  game.Press({50, 50});
  system->SetActive(false);
  game.Release();
  game.Tap({50, 50});
  EXPECT_EQ(Take(), (Lines{"a down", "a up"}));
  system->SetActive(true);
  game.Tap({50, 50});
  EXPECT_EQ(Take(), (Lines{"a down", "a up", "a click"}));
}

TEST_F(Pointers, SwitchingThemOffWhileOneIsPressedEndsItsEvents) {
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "a");
  Listen(button, {Down, Up, Click, PossibleDrag});
  const auto system = PointerSystem::current()->object();
  button->GetComponent<PointerTrigger>()->On(Down) += Callback<PointerEvent&>([system] { system->SetActive(false); });
  game.Tap({50, 50});
  EXPECT_EQ(Take(), (Lines{"a down", "a up"}));
}

TEST_F(Pointers, AnObjectThatDestroysItselfWhenPressedEndsItsEvents) {
  const auto bubble = AddImage(canvas->object(), {0, 0, 100, 100}, "bubble");
  Listen(bubble, {Up, Click});
  bubble->GetComponent<PointerTrigger>()->On(Down) += Callback<PointerEvent&>([bubble] { bubble->Destroy(); });
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{});
}

}  // namespace
}  // namespace engine
