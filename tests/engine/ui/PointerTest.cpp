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
  // Writes down what reaches an object: "a down", "a click".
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
  // Something has just changed, wherever the finger is.
  void ExpectNoTapAtOnce() {
    for (const bool counts : {false, true}) {
      game.Run(0.3);
      game.Tap({300, 300});
      EXPECT_EQ(Take(), counts ? Lines{"table click"} : Lines{});
    }
  }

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

TEST_F(Pointers, TheKeyOfALabelTouchesTheScreenThere) {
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
  game.Run(0.2);
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 1) << "its second half";
  game.Run(0.5);
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 2);
  view->velocity({0, 5000});
  game.Run(0.4);
  game.Tap({150, 150});
  EXPECT_EQ(clicks, 2) << "the list has just run to its end";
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

TEST_F(Pointers, TheTopmostThatTakesTouchesIsMet) {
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

TEST_F(Pointers, WhatComesSoonAfterAClickIsNotWhatItAskedFor) {
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "button");
  const auto view = AddImage(canvas->object(), {200, 200, 100, 100}, "view");
  Listen(button, {Click});
  Listen(view, {Click});
  view->SetActive(false);
  game.Tap({50, 50});
  Take();
  game.Run(0.1);
  view->SetActive(true);
  PointerSystem::current()->ComeUp();
  game.Run(0.3);
  game.Tap({250, 250});
  EXPECT_EQ(Take(), Lines{});
  game.Run(0.15);
  game.Tap({250, 250});
  EXPECT_EQ(Take(), Lines{}) << "the other half of a double click";
  game.Run(0.2);
  game.Tap({250, 250});
  EXPECT_EQ(Take(), Lines{"view click"});
}

// Also one that the click has brought, as an undo that costs a level.
TEST_F(Pointers, NobodyReadsAQuestionAtOnce) {
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "button");
  const auto answer = AddImage(canvas->object(), {200, 200, 100, 100}, "answer");
  Listen(answer, {Click});
  answer->SetActive(false);
  button->AddComponent<PointerTrigger>()->On(Click) += Callback<PointerEvent&>([answer](PointerEvent&) {
    answer->SetActive(true);
    PointerSystem::current()->ComeUp();
    PointerSystem::current()->Ask();
  });
  for (const bool isTwice : {false, true}) {  // who taps twice looks up after that
    answer->SetActive(false);
    game.Run(1.0);
    game.Tap({50, 50});
    game.Run(0.3);
    game.Tap(isTwice ? glm::vec2(50) : glm::vec2(250));
    EXPECT_EQ(Take(), Lines{});
    for (const bool isRead : {!isTwice, true}) {
      game.Run(0.3);
      game.Tap({250, 250});
      EXPECT_EQ(Take(), isRead ? Lines{"answer click"} : Lines{});
    }
  }
}

TEST_F(Pointers, ASecondTapIsNotForWhatTheFirstOneOpenedOrLaidBare) {
  const auto opener = AddImage(canvas->object(), {0, 0, 100, 100}, "opener");
  const auto view = AddImage(canvas->object(), {0, 0, 500, 500}, "view");
  const auto closer = AddImage(view, {0, 0, 100, 100}, "closer");
  Listen(opener, {Down, Click});
  Listen(view, {Down, Click});
  Listen(closer, {Down, Click});
  const auto show = [view](bool shows) {
    return Callback<PointerEvent&>([=](PointerEvent&) {
      view->SetActive(shows);
      shows ? PointerSystem::current()->ComeUp() : PointerSystem::current()->GoAway();
    });
  };
  opener->GetComponent<PointerTrigger>()->On(Click) += show(true);
  closer->GetComponent<PointerTrigger>()->On(Click) += show(false);
  view->SetActive(false);
  for (const char* name : {"opener", "closer", "opener"}) {
    const Lines once = {std::string(name) + " down", std::string(name) + " click"};
    game.Tap({50, 50});
    EXPECT_EQ(Take(), once);
    game.Run(0.3);
    game.Tap({60, 50});
    EXPECT_EQ(Take(), Lines{}) << "after " << name;
    game.Run(0.2);
  }
  game.Run(0.5);
  game.Tap({50, 50});
  Take();
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{});
  game.Run(0.5);
  closer->SetActive(false);
  view->SetActive(false);
  game.Tap({50, 50});
  Take();
  game.Step(2.0);  // it has much to load
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{});
  view->SetActive(false);
  game.Run(0.5);
  game.Tap({50, 50});
  game.Tap({300, 300});
  EXPECT_EQ(Take(), (Lines{"opener down", "opener click", "view down", "view click"}))
      << "a quick player knows the way";
}

TEST_F(Pointers, NoSecondPressAnswersAQuestionBeforeItIsRead) {
  std::string clicked;
  const auto add = [&](const Ref<SceneObject>& parent, const Rect& place, const char* name) {
    const auto button = AddImage(parent, place, name)->AddComponent<Button>();
    button->onClick += Callback<>([&clicked, name] { clicked = name; });
    return button;
  };
  const auto opener = add(canvas->object(), {0, 0, 400, 100}, "opener");
  const auto question = add(canvas->object(), {0, 0, 500, 500}, "question")->object();
  const auto yes = add(question, {0, 0, 400, 100}, "yes");
  add(question, {400, 0, 100, 100}, "no");
  for (const auto& button : {opener, yes}) SetField(*button->object()->AddComponent<KeyShortcut>(), "keys", "Return");
  opener->onClick += Callback<>([question] {
    question->SetActive(true);
    PointerSystem::current()->ComeUp();
    PointerSystem::current()->Ask();
  });
  const auto press = [&](std::optional<glm::vec2> place) {
    clicked = "";
    place ? game.Tap(*place) : game.PressKey(Key::Return);
    game.Step();
    return clicked;
  };
  struct Case {
    const char* what;
    std::optional<glm::vec2> first, second;  // or Enter
    bool isBesideBetween;
    const char* clicks;
  };
  constexpr glm::vec2 kLeft{50, 50}, kRight{350, 50}, kNo{450, 50}, kBeside{300, 300};
  const Case cases[] = {
      {"two fingers on a wide button", kLeft, kRight, false, ""},
      {"a tap beside it", kLeft, kLeft, true, ""},
      {"a tap beside it between two keys", std::nullopt, std::nullopt, true, ""},
      {"who knows the way", kLeft, kNo, false, "no"},
  };
  for (const auto& [what, first, second, isBesideBetween, clicks] : cases) {
    question->SetActive(false);
    game.Run(1.0);
    EXPECT_EQ(press(first), "opener") << what;
    game.Run(0.5);
    if (isBesideBetween) EXPECT_EQ(press(kBeside), "question") << what;
    game.Run(0.2);
    EXPECT_EQ(press(second), clicks) << what;
    game.Run(0.3);
    EXPECT_NE(press(second), "") << what;
  }
  question->SetActive(false);
  game.Run(1.0);
  EXPECT_EQ(press(std::nullopt), "opener");
  game.Step(1.5);
  game.Run(0.1);
  EXPECT_EQ(press(std::nullopt), "") << "the screen stood still";
  game.Run(1.0);
  PointerSystem::ComeUpUnasked();
  game.Run(0.35);
  EXPECT_EQ(press(std::nullopt), "");
  game.Run(0.15);
  EXPECT_EQ(press(std::nullopt), "") << "the other half of a double Enter";
  game.Run(0.3);
  EXPECT_EQ(press(std::nullopt), "yes");
  game.Run(1.0);
  EXPECT_EQ(press(kLeft), "yes");
  game.Run(1.0);
  question->SetActive(false);
  EXPECT_EQ(press(kLeft), "opener");
  game.Run(0.4);
  PointerSystem::ComeUnderLastPress();
  game.Run(0.5);
  EXPECT_EQ(press(kLeft), "") << "what came up below the question gives no time back";
  game.Run(1.0);
  PointerSystem::ComeUpUnasked();
  game.Run(0.35);
  EXPECT_EQ(press(kLeft), "");
  game.Run(0.15);
  EXPECT_EQ(press(kRight), "") << "the other thumb";
  EXPECT_EQ(press(kNo), "no") << "another button";
}

// The finger may have rested on it, and the next one comes down at its other end.
TEST_F(Pointers, AQuestionThatACardBringsTakesNoTapOnThatCardAtOnce) {
  const auto card = SceneObject::Create("card");
  card->transform()->position(camera->ScreenToWorldPoint({200, 200, 50}));
  card->AddComponent<BoxCollider>()->size(glm::vec3(2.0f * camera->orthographicSize() * 0.2f));
  const auto question = AddImage(canvas->object(), {0, 0, 500, 500}, "question");
  Listen(question, {Click});
  Listen(AddImage(question, {350, 0, 150, 500}, "beside"), {Click});
  question->SetActive(false);
  game.Press({110, 200});
  game.Run(1.0);
  game.Release();
  question->SetActive(true);
  PointerSystem::current()->Ask();
  game.Run(0.7);
  game.Tap({290, 200});
  EXPECT_EQ(Take(), Lines{});
  game.Tap({400, 200});
  EXPECT_EQ(Take(), Lines{"beside click"}) << "it isn't on the card";
  game.Run(0.3);
  game.Tap({290, 200});
  EXPECT_EQ(Take(), Lines{"question click"});
}

TEST_F(Pointers, TheNextButtonAtOnePlaceHardlyWaits) {
  const auto next = AddImage(canvas->object(), {0, 0, 100, 100}, "next");
  const auto done = AddImage(canvas->object(), {0, 0, 100, 100}, "done");
  Listen(next, {Click});
  Listen(done, {Click});
  done->SetActive(false);
  next->GetComponent<PointerTrigger>()->On(Click) += Callback<PointerEvent&>([=](PointerEvent&) {
    next->SetActive(false);
    done->SetActive(true);
  });
  game.Tap({50, 50});
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{"next click"});
  game.Run(0.3);
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{"done click"});
}

TEST_F(Pointers, QuickTapsAreHeardWhereNothingHasChanged) {
  Listen(AddImage(canvas->object(), {0, 0, 50, 100}, "less"), {Click});
  Listen(AddImage(canvas->object(), {50, 0, 50, 100}, "more"), {Click});
  for (const float x : {35.0f, 35.0f, 65.0f, 65.0f, 35.0f}) game.Tap({x, 50});
  EXPECT_EQ(Take(), (Lines{"less click", "less click", "more click", "more click", "less click"}));
  game.Run(0.3);
  for (const float x : {48.0f, 52.0f}) game.Tap({x, 50});
  EXPECT_EQ(Take(), Lines{"less click"}) << "a double tap at the edge means one button";
}

TEST_F(Pointers, ADoubleClickOpensNothingTwice) {
  const auto opener = AddImage(canvas->object(), {0, 0, 100, 100}, "opener");
  Listen(opener, {Click});
  bool isSwitch = false;
  // Slides in from outside the screen.
  opener->GetComponent<PointerTrigger>()->On(Click) += Callback<PointerEvent&>([&isSwitch](PointerEvent&) {
    if (isSwitch) PointerSystem::TakePress();
    PointerSystem::current()->ComeUp();
  });
  for (const bool takesPress : {false, true}) {
    isSwitch = takesPress;
    game.Tap({50, 50});
    game.Tap({50, 50});
    EXPECT_EQ(Take(), Lines{"opener click"}) << isSwitch;
    game.Run(0.5);
  }
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{"opener click"});
}

TEST_F(Pointers, WhatAKeysButtonOpensOrClosesTakesNoTapAtOnce) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  const auto button = AddImage(canvas->object(), {0, 0, 100, 100}, "button");
  Listen(button, {Click});
  for (const auto change : {&PointerSystem::GoAway, &PointerSystem::ComeUp}) {
    PointerSystem::current()->Click(*button, Key::Return);
    (*PointerSystem::current().*change)();
    Take();
    ExpectNoTapAtOnce();
    game.Run(1.0);
  }
}

// The frame that hears of the second tap begins late, though the finger came in time.
TEST_F(Pointers, ASecondTapIsKnownOnAPhoneThatStandsStill) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  game.Tap({50, 50});
  PointerSystem::current()->GoAway();
  Take();
  game.Run(0.3);
  Input::TouchBegan(0, {50, 50});
  Input::TouchEnded(0, {50, 50});
  game.Step(0.3);
  EXPECT_EQ(Take(), Lines{});
}

TEST_F(Pointers, AViewThatLeavesAfterItsClickTakesTheNextTapWithIt) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  for (const double later : {0.4, 0.8}) {
    game.Tap({50, 50});
    game.Run(later);
    PointerSystem::current()->GoAway();
    Take();
    game.Run(0.2);
    game.Tap({60, 50});
    EXPECT_EQ(Take(), Lines{}) << later;
    game.Tap({300, 300});
    EXPECT_EQ(Take(), Lines{"table click"});
    game.Run(0.3);
    game.Tap({50, 50});
    EXPECT_EQ(Take(), Lines{"table click"});
    game.Run(0.5);
  }
}

TEST_F(Pointers, ASecondTapOnAViewOnItsWayOutIsNotForWhatLiesBelow) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  const auto view = AddImage(canvas->object(), {0, 0, 100, 100}, "view");  // that takes no more clicks
  game.Tap({50, 50});
  view->SetActive(false);
  game.Run(0.1);
  game.Tap({60, 50});
  EXPECT_EQ(Take(), Lines{});
  game.Run(0.3);
  game.Tap({60, 50});
  EXPECT_EQ(Take(), Lines{"table click"});
}

// He taps its own button, too, as long as it is still there.
TEST_F(Pointers, AViewThatAKeyClosesTakesTheNextTapWithIt) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  PointerSystem::current()->ChangeByKey();
  game.Run(0.3);
  game.Tap({300, 300});
  EXPECT_EQ(Take(), Lines{"table click"}) << "the key closed nothing";
  game.Run(1.0);
  for (const bool isLate : {false, true}) {
    if (!isLate) PointerSystem::current()->GoAway();
    PointerSystem::current()->ChangeByKey();
    game.Step();
    if (isLate) PointerSystem::current()->GoAway();
    ExpectNoTapAtOnce();
    game.Run(1.0);
  }
}

// Who opens the game by a double tap on its icon.
TEST_F(Pointers, WhoComesBackMeansNothingAtOnce) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "table"), {Click});
  Frame::Pause(true);
  Frame::Pause(false);
  game.Run(0.3);
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{});
  game.Run(0.3);
  game.Tap({50, 50});
  EXPECT_EQ(Take(), Lines{"table click"});
}

TEST_F(Pointers, AViewInPlaceOfOneThatLeftByItselfWasNotAskedFor) {
  Listen(AddImage(canvas->object(), {0, 0, 500, 500}, "view"), {Click});
  game.Tap({50, 50});
  game.Run(1.0);
  Take();
  PointerSystem::current()->GoAway();
  PointerSystem::current()->ComeUp();
  game.Run(0.3);
  game.Tap({300, 300});
  EXPECT_EQ(Take(), Lines{});
  game.Run(0.3);
  game.Tap({300, 300});
  EXPECT_EQ(Take(), Lines{"view click"});
}

TEST_F(Pointers, WhatAMaskHidesIsNotMet) {
  const auto window = Add({0, 0, 100, 100});
  window->AddComponent<RectMask>();
  Listen(AddImage(window, {0, 0, 300, 100}, "row"), {Click});
  game.Tap({50, 50});
  game.Tap({150, 50});
  EXPECT_EQ(Take(), Lines{"row click"});
}

TEST_F(Pointers, ObjectsOfTheWorldAreMetWhereNoControlIs) {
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
