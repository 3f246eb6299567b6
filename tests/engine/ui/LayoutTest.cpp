#include "engine/ui/Layout.h"

#include "engine/ui/AspectFitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayout.h"
#include "engine/ui/SizeFitter.h"
#include "harness/TestCanvas.h"

namespace engine {
namespace {

struct Layouts : TestCanvas {
  Ref<LayoutElement> AddRow(const Ref<SceneObject>& parent, float width, float height) {
    const auto element = Add(parent, {0, 0, 10, 10})->AddComponent<LayoutElement>();
    element->preferredWidth(width);
    element->preferredHeight(height);
    return element;
  }

  // Returns the component's place, measured from the upper left corner of its parent.
  static Rect PlaceOf(const Ref<Component>& component) {
    const RectTransform& own = *component->rectTransform();
    const Rect above = own.parent().As<RectTransform>()->rect();
    const glm::vec2 corner = glm::vec2(own.localPosition()) + glm::vec2(own.rect().x, own.rect().yMax());
    return {corner.x - above.x, above.yMax() - corner.y, own.size().x, own.size().y};
  }
};

TEST_F(Layouts, RowsShareOutWhatIsLeftAndHiddenOnesTakeNoRoom) {
  const auto column = Add<VerticalLayout>({0, 0, 400, 500});
  column->padding({10, 20, 30, 40});
  column->spacing(5);
  const auto first = AddRow(column->object(), 100, 50);
  const auto second = AddRow(column->object(), 100, 60);
  const auto hidden = AddRow(column->object(), 100, 999);
  const auto last = AddRow(column->object(), 900, 70);
  hidden->object()->SetActive(false);
  second->flexibleHeight(1);
  game.Step();
  EXPECT_EQ(PlaceOf(first), (Rect{10, 30, 100, 50}));
  EXPECT_EQ(PlaceOf(second), (Rect{10, 85, 100, 500 - 30 - 40 - 10 - 50 - 70}));
  EXPECT_EQ(PlaceOf(last), (Rect{10, 500 - 40 - 70, 370, 70})) << "wider than the column";

  hidden->object()->SetActive(true);
  hidden->preferredHeight(20);
  game.Step();
  EXPECT_EQ(PlaceOf(hidden), (Rect{10, 500 - 40 - 70 - 5 - 20, 100, 20}));
}

TEST_F(Layouts, WhatHasTooLittleRoomShrinksToItsMinimum) {
  const auto row = Add<HorizontalLayout>({0, 0, 150, 50});
  const auto left = AddRow(row->object(), 100, 50), right = AddRow(row->object(), 100, 50);
  left->minWidth(20);
  game.Step();
  EXPECT_FLOAT_EQ(PlaceOf(left).width, 20 + 80 * (150.0f - 20) / 180);
  EXPECT_FLOAT_EQ(PlaceOf(right).width, 100 * (150.0f - 20) / 180);
  row->rectTransform()->SetSize(Axis::Horizontal, 10);
  game.Step();
  EXPECT_EQ(PlaceOf(left).width, 20);
  EXPECT_EQ(PlaceOf(right).width, 0);
}

// A list is as high as its boxes, and a box as high as its contents. One box holds a text of several lines.
TEST_F(Layouts, NestedOnesAreRightAtOnceAfterAForcedRebuild) {
  const auto list = Add<VerticalLayout>({0, 0, 300, 10});
  list->object()->AddComponent<SizeFitter>()->verticalFit(FitMode::PreferredSize);
  list->expandsChildWidth(true);
  const auto box = Add(list->object(), {0, 0, 10, 10})->AddComponent<VerticalLayout>();
  box->padding({10, 10, 10, 10});
  const auto text = Add(box->object(), {0, 0, 10, 10})->AddComponent<Label>();
  text->fontSize(20);
  text->text("one");
  const auto after = AddRow(list->object(), 30, 30);

  Layout::ForceRebuild(list->rectTransform());
  const float oneLine = text->rectTransform()->size().y;
  EXPECT_GT(oneLine, 20);
  EXPECT_EQ(box->rectTransform()->size().x, 300);
  EXPECT_EQ(box->rectTransform()->size().y, oneLine + 20);
  EXPECT_EQ(list->rectTransform()->size().y, oneLine + 20 + 30);

  text->text("words that take more than a single line of this small box, surely");
  Layout::ForceRebuild(list->rectTransform());
  EXPECT_EQ(text->lineCount(), 3);
  EXPECT_NEAR(text->rectTransform()->size().y, 3 * oneLine, 1);
  EXPECT_EQ(PlaceOf(after).y, text->rectTransform()->size().y + 20);
}

TEST_F(Layouts, ARectangleThatStretchesBetweenTwoLayoutsPassesItsSizeOn) {
  const auto outer = Add<VerticalLayout>({0, 0, 200, 200});
  const auto cell = AddRow(outer->object(), 200, 100);
  const auto inside = Add(cell->object(), {})->AddComponent<HorizontalLayout>();
  inside->rectTransform()->anchorMin(glm::vec2(0));
  inside->rectTransform()->anchorMax(glm::vec2(1));
  inside->rectTransform()->offsetMin(glm::vec2(0));
  inside->rectTransform()->offsetMax(glm::vec2(0));
  inside->expandsChildWidth(true);
  const auto left = AddRow(inside->object(), 0, 10), right = AddRow(inside->object(), 0, 10);
  game.Step();
  EXPECT_EQ(PlaceOf(right), (Rect{100, 0, 100, 10}));
  cell->preferredWidth(80);
  game.Step();
  EXPECT_EQ(PlaceOf(right), (Rect{40, 0, 40, 10}));
  EXPECT_EQ(PlaceOf(left).width, 40);
}

TEST_F(Layouts, GridsFillFromAnyCorner) {
  const auto grid = Add<GridLayout>({0, 0, 350, 300});
  grid->cellSize({100, 50});
  grid->spacing({10, 20});
  std::vector<Ref<LayoutElement>> cells;
  for (int i = 0; i < 5; ++i) cells.push_back(AddRow(grid->object(), 1, 1));
  game.Step();
  EXPECT_EQ(PlaceOf(cells[2]), (Rect{220, 0, 100, 50}));
  EXPECT_EQ(PlaceOf(cells[4]), (Rect{110, 70, 100, 50}));
  grid->startCorner(Corner::LowerRight);
  game.Step();
  EXPECT_EQ(PlaceOf(cells[0]), (Rect{220, 70, 100, 50}));
  EXPECT_EQ(PlaceOf(cells[3]), (Rect{220, 0, 100, 50}));
  grid->constraint(GridConstraint::FixedRowCount);
  grid->constraintCount(1);
  game.Step();
  EXPECT_EQ(Layout::PreferredSize(*grid->rectTransform(), Axis::Horizontal), 540);
}

TEST_F(Layouts, AspectFittersFollowTheirParent) {
  const auto frame = Add({0, 0, 300, 200});
  const auto picture = Add(frame, {0, 0, 10, 10})->AddComponent<AspectFitter>();
  picture->aspectRatio(2);
  picture->aspectMode(AspectMode::FitInParent);
  EXPECT_EQ(picture->rectTransform()->size(), glm::vec2(300, 150));
  frame->rectTransform()->SetSize({300, 100});
  EXPECT_EQ(picture->rectTransform()->size(), glm::vec2(200, 100));
  picture->aspectMode(AspectMode::EnvelopeParent);
  EXPECT_EQ(picture->rectTransform()->size(), glm::vec2(300, 150));
}

}  // namespace
}  // namespace engine
