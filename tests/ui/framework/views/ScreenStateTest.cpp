/*
 * Checks that a screen with one drawing per orientation shows the same state in whichever drawing
 * is on display. The screen keeps the title and the written text in members of its own and copies
 * them into a drawing through ShowState, so neither drawing owns the state. The tests turn the
 * simulated device, step the game, and compare the displayed drawing with the one that was left.
 */
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "harness/ScreenGame.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {
namespace {

using engine::Ref;
using engine::SceneObject;

// A screen with a title, a text field and a long list.
class Notes : public ZORPresentedElement {
 public:
  void Build(ZORLayoutOrientations orientation) {
    _layoutType.orientation = orientation;
    title = Part("Title", transform())->AddComponent<engine::Label>();
    field = Part("Field", transform())->AddComponent<engine::InputField>();
    list = Part("List", transform())->AddComponent<engine::ScrollView>();
    list->rectTransform()->SetSize({800.0f, 600.0f});
    const auto rows = Part("Rows", list->transform());
    // The rows are 3000 units high in a list of 600 units, so the list has 2400 units to scroll
    // and its position can be told apart after a turn.
    rows->rectTransform()->SetSize({800.0f, 3000.0f});
    list->content(rows->rectTransform());
  }

  Ref<engine::Label> title;
  Ref<engine::InputField> field;
  Ref<engine::ScrollView> list;

 private:
  static Ref<SceneObject> Part(const char* name, const Ref<engine::Transform>& parent) {
    return SceneObject::Create(name, parent, SceneObject::Shape::Rectangle);
  }
};

class NotesScreen : public ZORMultiLayoutScreen<Notes> {
 public:
  // Fills layoutPrefabs with both drawings before the base class's Init runs, so that a drawing
  // can be on display as soon as Init returns. Keep then ties the input field of the drawings to
  // the written member, which is how typed text outlives a turn.
  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override {
    for (const auto orientation : {ZORLayoutOrientations::Portrait, ZORLayoutOrientations::Landscape}) {
      const auto drawing = SceneObject::Create("Drawing", transform(), SceneObject::Shape::Rectangle);
      layoutPrefabs.push_back(drawing->AddComponent<Notes>());
      layoutPrefabs.back()->Build(orientation);
    }
    ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
    Keep(&Notes::field, written);
  }
  void SetTitle(const std::string& text) { Set(title, text); }

  std::string written;

 protected:
  // Setting the field's text without a notification keeps a mere display of the state from
  // counting as new input.
  void ShowState(Notes& layout) override {
    layout.title->text(title);
    layout.field->SetTextWithoutNotify(written);
  }

 private:
  std::string title = "untitled";
};

TEST(ScreenStateTest, TurningTheDeviceShowsTheSameState) {
  ScreenGame game;
  const auto screen =
      SceneObject::Create("Notes", game.ui()->uiRoot, SceneObject::Shape::Rectangle)->AddComponent<NotesScreen>();
  screen->Init(ZAVUIManager::currentLayout(), game.ui()->supportedLayouts());
  const auto upright = screen->currentlyDisplayedElement();
  EXPECT_EQ(upright->title->text(), "untitled");

  game.ui()->ShowView(screen);
  screen->SetTitle("Errands");
  upright->field->text("Bread");
  upright->list->verticalNormalizedPosition(0.25f);
  game.Step();

  // The device turns while the screen is still opening. Its landscape layout was never shown before.
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Step();
  const auto lying = screen->currentlyDisplayedElement();
  // Stops the test here if the drawing did not change, since the checks below would then compare a
  // drawing with itself.
  ASSERT_NE(lying, upright);
  EXPECT_EQ(lying->title->text(), "Errands");
  EXPECT_EQ(lying->field->text(), "Bread");
  // ShowState writes no scroll position, so this value has to be carried over from the drawing
  // that was left.
  EXPECT_NEAR(lying->list->verticalNormalizedPosition(), 0.25f, 0.001f);

  lying->field->text("Bread, milk");
  screen->SetTitle("Today");
  EXPECT_EQ(upright->title->text(), "Errands") << "written when it is seen";
  engine::Screen::Turn(engine::ScreenOrientation::Portrait);
  game.Settle();
  EXPECT_EQ(screen->currentlyDisplayedElement(), upright);
  EXPECT_EQ(upright->title->text(), "Today");
  EXPECT_EQ(upright->field->text(), "Bread, milk");
  EXPECT_EQ(screen->written, "Bread, milk");
}

TEST(ScreenStateTest, OpensInTheCurrentOrientation) {
  ScreenGame game;
  const auto screen =
      SceneObject::Create("Notes", game.ui()->uiRoot, SceneObject::Shape::Rectangle)->AddComponent<NotesScreen>();
  screen->Init(ZAVUIManager::currentLayout(), game.ui()->supportedLayouts());
  const auto upright = screen->currentlyDisplayedElement();
  engine::Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  game.Step();
  EXPECT_EQ(screen->currentlyDisplayedElement(), upright) << "nobody sees it yet";
  game.ui()->ShowView(screen);
  // ShowView itself must choose the drawing for the current orientation, as no step follows it.
  EXPECT_NE(screen->currentlyDisplayedElement(), upright);
}

}  // namespace
}  // namespace ZOR
