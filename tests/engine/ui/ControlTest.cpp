/*
 * Plays the user: taps, drags, keys and typed text go into the input, frames run, and the tests
 * compare what the controls hold with what their events reported. The fixtures build on each
 * other, from a bare canvas through one text field or one scroll view up to a list of rows in that
 * scroll view. So a size changed in one of them shifts the numbers that the tests of the later
 * ones expect.
 */
#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "harness/TestCanvas.h"

namespace engine {
namespace {

struct Controls : TestCanvas {
  template <class T>
  Ref<T> AddControl(const Rect& place) {
    const auto object = Add(place);
    object->AddComponent<Image>();
    return object->AddComponent<T>();
  }
};

TEST_F(Controls, AButtonsEventCanBeRunEmptiedAndSwapped) {
  const auto button = AddControl<Button>({0, 0, 100, 100});
  std::string heard;
  button->onClick += Callback<>([&heard] { heard += "a"; });
  ClickEvent other;
  other += Callback<>([&heard] { heard += "b"; });
  game.Tap({50, 50});
  // From here on the button says b and the other event says a. So the tap adds b, the trigger adds
  // a, and the cleared button adds nothing: aba.
  std::swap(button->onClick, other);
  game.Tap({50, 50});
  other.Trigger();
  button->onClick.Clear();
  game.Tap({50, 50});
  EXPECT_EQ(heard, "aba");
  std::swap(button->onClick, other);
  button->interactable(false);
  game.Tap({50, 50});
  EXPECT_EQ(heard, "aba");
}

TEST_F(Controls, AGroupLocksAllThatIsBelowIt) {
  const auto group = Add<CanvasGroup>({0, 0, 500, 500});
  const auto object = Add(group->object(), {0, 0, 100, 100});
  object->AddComponent<Image>();
  const auto button = object->AddComponent<Button>();
  group->interactable(false);
  EXPECT_FALSE(button->IsInteractable());
  EXPECT_TRUE(button->interactable());
  EXPECT_EQ(button->controlState(), ControlState::Normal);  // the locked button keeps its look
  button->object()->AddComponent<CanvasGroup>()->ignoresParentGroups(true);
  EXPECT_TRUE(button->IsInteractable());
  group->interactable(true);
  const auto late = Add(group->object(), {0, 0, 10, 10});
  group->enabled(false);
  group->interactable(false);
  EXPECT_TRUE(late->AddComponent<Button>()->IsInteractable()) << "a group that is switched off forbids nothing";
}

TEST_F(Controls, StatesChangeTheirColourInRealTime) {
  const auto button = AddControl<Button>({0, 0, 100, 100});
  ColorBlock colors = button->colors();
  colors.pressed = Color::Black;
  colors.fadeDuration = 0.1f;
  button->colors(colors);
  // The scale is shared by the whole program and is set back at the end, or later tests would
  // stand still. With game time stopped, a fade of 0.1 seconds still has to be about half done
  // after 0.05.
  Clock::timeScale(0);
  game.Press({50, 50});
  game.Run(0.05);
  const float half = button->targetGraphic()->tint().r;
  EXPECT_GT(half, 0.2f);
  EXPECT_LT(half, 0.8f);
  game.Run(0.1);
  EXPECT_EQ(button->targetGraphic()->tint(), Color::Black);
  Clock::timeScale(1);
}

TEST_F(Controls, TogglesReportRealChangesOnly) {
  const auto toggle = AddControl<Toggle>({0, 0, 100, 100});
  std::vector<bool> heard;
  toggle->onValueChanged += Callback<bool>([&heard](bool on) { heard.push_back(on); });
  toggle->isOn(true);
  toggle->isOn(true);
  toggle->SetIsOnWithoutNotify(false);
  game.Tap({50, 50});
  EXPECT_EQ(heard, (std::vector<bool>{true, true}));
}

TEST_F(Controls, InAGroupOneToggleIsOn) {
  const auto group = Add<ToggleGroup>({0, 0, 1, 1});
  const auto a = AddControl<Toggle>({0, 0, 100, 100}), b = AddControl<Toggle>({200, 0, 100, 100});
  std::string heard;
  a->onValueChanged += Callback<bool>([&heard](bool on) { heard += on ? "A" : "a"; });
  b->onValueChanged += Callback<bool>([&heard](bool on) { heard += on ? "B" : "b"; });
  a->group(group);
  b->group(group);
  // The first tap turns a on. The second turns a off before b goes on, and the third changes
  // nothing, which gives AaB.
  for (const float x : {50.0f, 250.0f, 250.0f}) {
    game.Tap({x, 50});
    game.Run(0.5);
  }
  EXPECT_TRUE(b->isOn()) << "the one that is on can't be tapped off";
  EXPECT_EQ(heard, "AaB");
  group->allowsNone(true);
  game.Tap({250, 50});
  EXPECT_FALSE(group->GetFirstOn());
}

TEST_F(Controls, ASliderFollowsTheFinger) {
  const auto slider = AddControl<Slider>({100, 0, 400, 40});
  const auto handle = Add(slider->object(), {0, 0, 40, 40});
  handle->AddComponent<Image>();
  // Writes the handle straight into the field of that name, so the type in the cast must be
  // exactly the field's. The slider learns of it through OnFieldsChanged().
  FieldList fields(*slider);
  *static_cast<Ref<RectTransform>*>(fields.Find("handle")->value) = handle->rectTransform();
  slider->OnFieldsChanged();
  std::vector<float> heard;
  slider->onValueChanged += Callback<float>([&heard](float value) { heard.push_back(value); });
  slider->maxValue(10);
  slider->wholeNumbers(true);
  game.Tap({300, 20});
  EXPECT_EQ(slider->value(), 5);
  slider->SetValueWithoutNotify(2);
  // At value 2 the handle's middle is at 100 + 0.2 * 400 = 180, and it is taken 10 beside that.
  // Moved to 230, the middle comes to 220, which is 3 of 10. The silent 2 isn't reported.
  game.Press({190, 20});
  game.Move({230, 20});
  game.Release();
  EXPECT_EQ(heard, (std::vector<float>{5, 3})) << "taken beside its middle, the handle doesn't jump";
  slider->value(99);
  EXPECT_EQ(slider->value(), 10);
}

struct Typing : Controls {
  Ref<InputField> field = AddControl<InputField>({0, 0, 400, 100});
  void Type(const std::string& text) {
    Input::TextTyped(text);
    game.Step();
  }
  void Press(Key key) {
    Input::KeyPressed(key);
    // Down and up are both reported before a frame runs, so a call is one short stroke.
    Input::KeyReleased(key);
    game.Step();
    game.Step();
  }
};

TEST_F(Typing, FieldsTakeWhatTheirKindAllows) {
  struct Case {
    ContentType type;
    const char *typed, *text;
  };
  // Characters that don't fit are dropped one by one, and the rest stays: a minus counts at the
  // start alone, a comma becomes the decimal point and a second one is left out, and an address
  // keeps its first @. A name gets capitals and single spaces.
  const Case cases[] = {{ContentType::Standard, "h\u00e9 <b>", "h\u00e9 <b>"},
                        {ContentType::IntegerNumber, "-1-2.5x", "-125"},
                        {ContentType::DecimalNumber, "1,2.5", "1.25"},
                        {ContentType::Alphanumeric, "a b_c\u00e91", "abc1"},
                        {ContentType::Name, " anna  maria", "Anna Maria"},
                        {ContentType::EmailAddress, "me@you@x.org ,", "me@youx.org"},
                        {ContentType::Pin, "12a3", "123"}};
  game.Tap({50, 50});
  for (const Case& one : cases) {
    field->text("");
    field->contentType(one.type);
    Type(one.typed);
    EXPECT_EQ(field->text(), one.text);
  }
  field->text("");
  field->contentType(ContentType::Standard);
  // The limit counts characters and not bytes: three of these take six bytes in UTF-8.
  field->characterLimit(3);
  Type("\u00e9\u00e9\u00e9\u00e9");
  EXPECT_EQ(field->text(), "\u00e9\u00e9\u00e9");
  field->text("");
  // Returns the character to put in place of the typed one, so a at position 0 becomes # and b at
  // position 1 stays.
  field->onValidateInput = Function<char32_t(const std::string&, int, char32_t)>(
      [](const std::string&, int position, char32_t c) { return position == 0 ? U'#' : c; });
  Type("ab");
  EXPECT_EQ(field->text(), "#b");
}

TEST_F(Typing, OnlyTheFocusedFieldHearsTheKeyboard) {
  std::string heard;
  field->onValueChanged += Callback<const std::string&>([&heard](const std::string& text) { heard += text + ";"; });
  field->onEndEdit += Callback<const std::string&>([&heard](const std::string& text) { heard += "end " + text + ";"; });
  Type("x");
  game.Tap({50, 50});
  // Typed at once, two letters make one report. Left puts the caret between them, so c lands in
  // the middle and Backspace takes it away again.
  Type("ab");
  Press(Key::Left);
  Type("c");
  Press(Key::Backspace);
  field->SetTextWithoutNotify("silent");
  field->text("silent");
  game.Tap({900, 900});
  Type("y");
  EXPECT_EQ(heard, "ab;acb;ab;end silent;");
}

TEST_F(Typing, ATapSelectsAllSoThatTypingReplacesIt) {
  struct Case {
    int taps;
    std::vector<Key> keys;
    const char *typed, *text;
  };
  const Case cases[] = {// A letter that the field doesn't accept leaves the text as it was.
                        {1, {}, "177", "177"},           {1, {}, "x", "12"},          {1, {Key::Backspace}, "", ""},
                        {1, {Key::Delete}, "3", "3"},    {1, {Key::End}, "3", "123"}, {1, {Key::Left}, "3", "312"},
                        {2, {Key::SelectAll}, "3", "3"}, {2, {Key::End}, "3", "123"}};
  field->contentType(ContentType::IntegerNumber);
  for (const Case& one : cases) {
    field->text("12");
    for (int i = 0; i < one.taps; ++i) game.Tap({50, 50});
    for (const Key key : one.keys) Press(key);
    // Typed one by one: the first digit of 177 replaces the selection, and the others have to
    // follow it instead of replacing it again.
    for (const char* digit = one.typed; *digit; ++digit) Type({*digit});
    EXPECT_EQ(field->text(), one.text) << one.taps << " taps, " << one.keys.size() << " keys, then " << one.typed;
    game.Tap({900, 900});
  }
}

TEST_F(Typing, ShiftSelectsWhatTheCaretPasses) {
  game.Tap({50, 50});
  Type("1234");
  // Held over both strokes, Shift selects 34, which the 5 replaces.
  Input::KeyPressed(Key::Shift);
  for (const Key key : {Key::Left, Key::Left}) Press(key);
  Input::KeyReleased(Key::Shift);
  Type("5");
  EXPECT_EQ(field->text(), "125");
  for (const Key key : {Key::Left, Key::Right}) Press(key);
  Type("6");
  EXPECT_EQ(field->text(), "1256");
}

TEST_F(Typing, WhatIsCopiedCanBePastedElsewhere) {
  Window::Open();
  game.Tap({50, 50});
  Type("one two");
  // End drops the selection; without it the paste would replace the text instead of doubling it.
  for (const Key key : {Key::SelectAll, Key::Copy, Key::End, Key::Paste}) Press(key);
  EXPECT_EQ(field->text(), "one twoone two");
  for (const Key key : {Key::SelectAll, Key::Cut}) Press(key);
  EXPECT_EQ(field->text(), "");
  field->contentType(ContentType::Password);
  Type("secret");
  // Copy and Cut are refused, so the clipboard still holds the text cut before, and the paste puts
  // it in place of the selected password.
  for (const Key key : {Key::SelectAll, Key::Copy, Key::Cut, Key::Paste}) Press(key);
  EXPECT_EQ(field->text(), "one twoone two") << "a password stays in its field";
}

// The view shows 200 of 1000 units, so a position from 0 to 1 covers the 800 that are hidden. The
// members are made before the constructor's body runs, and content after view, which it needs as
// its parent.
struct Scrolling : Controls {
  Scrolling() {
    view->content(content->rectTransform());
    view->normalizedPosition({0, 1});
  }
  Ref<ScrollView> view = AddControl<ScrollView>({0, 0, 300, 200});
  Ref<SceneObject> content = Add(view->object(), {0, 0, 300, 1000});
};

TEST_F(Scrolling, ThePositionRunsFromTheBottomToTheTop) {
  const auto top = content->rectTransform()->anchoredPosition();
  EXPECT_EQ(content->transform()->TransformPoint({0, 500, 0}).y, view->transform()->TransformPoint({0, 100, 0}).y);
  // From 1 to 0.25 is 0.75 * 800 = 600 units.
  view->verticalNormalizedPosition(0.25f);
  EXPECT_NEAR(content->rectTransform()->anchoredPosition().y, top.y + 600, 0.01f);
  EXPECT_NEAR(view->verticalNormalizedPosition(), 0.25f, 1e-5f);
  EXPECT_EQ(view->horizontalNormalizedPosition(), 0) << "all of it is in view";
}

TEST_F(Scrolling, WhatIsPulledTooFarComesBack) {
  game.Press({100, 100});
  for (int y = 100; y > 0; y -= 10) game.Move({100, static_cast<float>(y)});
  EXPECT_GT(view->verticalNormalizedPosition(), 1.01f);
  game.Release();
  game.Run(1);
  EXPECT_NEAR(view->verticalNormalizedPosition(), 1, 1e-3f);
  view->movementType(MovementType::Clamped);
  game.Press({100, 100});
  for (int y = 100; y > 0; y -= 10) game.Move({100, static_cast<float>(y)});
  // The finger is still down here: clamped content doesn't leave its range even while it is
  // pulled.
  EXPECT_NEAR(view->verticalNormalizedPosition(), 1, 1e-3f);
}

TEST_F(Scrolling, TheWheelMovesTheListUnderTheMouse) {
  game.Tap({100, 100});
  Input::Scrolled({0, -1});
  game.Step();
  const float after = view->verticalNormalizedPosition();
  EXPECT_LT(after, 0.95f);
  game.Step();
  EXPECT_EQ(view->verticalNormalizedPosition(), after);
  Input::Scrolled({0, 100});
  game.Step();
  EXPECT_NEAR(view->verticalNormalizedPosition(), 1, 1e-3f) << "never past its end";
  game.Tap({350, 350});
  Input::Scrolled({0, -1});
  game.Step();
  EXPECT_NEAR(view->verticalNormalizedPosition(), 1, 1e-3f) << "the mouse is elsewhere";

  // The mouse is still at (350, 350), outside both views. This one covers the middle of the screen
  // at (500, 500), and so it gets the wheel.
  const Ref<ScrollView> middle = AddControl<ScrollView>({400, 400, 300, 200});
  middle->content(Add(middle->object(), {0, 0, 300, 1000})->rectTransform());
  middle->normalizedPosition({0, 1});
  Input::Scrolled({0, -1});
  game.Step();
  EXPECT_LT(middle->verticalNormalizedPosition(), 0.95f) << "what lies in the middle is meant";
}

TEST_F(Scrolling, APushedListRunsOnAndTellsIt) {
  int moves = 0;
  view->onValueChanged += Callback<glm::vec2>([&moves] { ++moves; });
  game.Drag({100, 50}, {100, 150}, 0.1);
  const float atRelease = view->verticalNormalizedPosition();
  game.Run(0.5);
  EXPECT_LT(view->verticalNormalizedPosition(), atRelease - 0.05f);
  game.Run(5);
  EXPECT_EQ(view->velocity(), glm::vec2(0));
  const int before = moves;
  game.Run(0.1);
  EXPECT_EQ(moves, before);
  // The callback refers to a local counter, which is gone before the fixture is torn down.
  view->onValueChanged.Clear();
}

// Rows are 40 and 60 high by turns, so two take 100 and an even row n starts at n * 50. The source
// makes cells from a template that is switched off, so the template itself isn't seen.
struct Rows : Scrolling {
  struct Source : Component, public virtual RecyclingListDelegate {
    int GetNumberOfCells(RecyclingList&) override { return count; }
    float GetCellViewSize(RecyclingList&, int dataIndex) override { return dataIndex % 2 ? 60 : 40; }
    Ref<RecyclingListCell> GetCellView(RecyclingList& list, int dataIndex, int) override {
      const auto cell = list.GetCellView(cellTemplate);
      cell->object()->name("row " + std::to_string(dataIndex));
      return cell;
    }
    int count = 10000;
    Ref<RecyclingListCell> cellTemplate;
  };

  Rows() {
    source->cellTemplate = Add(canvas->object(), {0, 0, 300, 50}, "cell")->AddComponent<RecyclingListCell>();
    source->cellTemplate->object()->SetActive(false);
    list->dataDelegate(source);
    list->ReloadData();
  }
  std::string Shown() const {
    std::string names;
    for (const auto& cell : list->activeCells()) names += std::to_string(cell->dataIndex()) + " ";
    return names;
  }
  Ref<Source> source = SceneObject::Create("Source")->AddComponent<Source>();
  Ref<RecyclingList> list = view->object()->AddComponent<RecyclingList>();
};

TEST_F(Rows, OnlyThoseInViewHaveCells) {
  EXPECT_EQ(Shown(), "0 1 2 3 4 ");
  list->JumpToDataIndex(5000);
  // Row 5000 starts at 5000 * 50. Four rows fill the 200 units, and the fifth begins right at the
  // edge and counts as shown.
  EXPECT_EQ(list->scrollPosition(), 250000);
  EXPECT_EQ(Shown(), "5000 5001 5002 5003 5004 ");
  list->JumpToDataIndex(9999);
  // Row 9999 can't get to the top, since scrolling ends at 500000 - 200 = 499800, where the last
  // four rows fill the view.
  EXPECT_EQ(list->scrollPosition(), list->ScrollSize());
  EXPECT_EQ(Shown(), "9996 9997 9998 9999 ");
  EXPECT_LE(content->transform()->childCount(), 10);
  game.Drag({100, 50}, {100, 30}, 0.1);
  game.Run(1);
  EXPECT_NE(Shown(), "9996 9997 9998 9999 ");
}

TEST_F(Rows, ALoopHasNoEndAndSnapsToARow) {
  source->count = 6;
  list->snap.tween.seconds = 0.1f;
  std::vector<int> snapped;
  list->scrollerSnapped =
      Callback<RecyclingList&, int, int>([&snapped](RecyclingList&, int, int data) { snapped.push_back(data); });
  list->loop(true);
  list->snapping(true);
  EXPECT_EQ(Shown(), "0 1 2 3 4 ");
  // Puts the middle of row 5, at 270 of 300 units, into the middle of the view, which then runs
  // from 170 to 370 and shows rows 3 to 5 and, past the end, 0 and 1. Forward that is 170 units,
  // backward 130.
  list->JumpToDataIndex(5, {.viewOffset = 0.5f, .cellOffset = 0.5f, .tween = {0.2f, nullptr}});
  EXPECT_TRUE(list->IsTweening());
  game.Run(0.3);
  EXPECT_FALSE(list->IsTweening());
  EXPECT_EQ(Shown(), "3 4 5 0 1 ") << "the nearest way leads backwards over the start";
  for (int i = 0; i < 8; ++i) game.Drag({100, 20}, {100, 180}, 0.1);
  game.Run(3);
  EXPECT_FALSE(list->IsScrolling());
  ASSERT_FALSE(snapped.empty());
  const auto cell = list->GetCellViewAtDataIndex(snapped.back());
  ASSERT_TRUE(cell);
  EXPECT_NEAR(cell->transform()->position().y, view->transform()->position().y, 0.01f) << "in the middle";
}

}  // namespace
}  // namespace engine
