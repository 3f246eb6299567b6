/*
 * Puts rectangles on a test canvas, lets the layout helpers arrange them, and compares the result
 * as text, such as "0,150 150x150" for x, y, width and height. Some helpers are expected to act at
 * once, while others get a frame through game.Step first. The last test drags a carousel and waits
 * until it has settled on a card.
 */
#include "engine/core/Format.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchArea.h"
#include "foundation/RectTransformExtensions.h"
#include "harness/SetField.h"
#include "harness/TestCanvas.h"
#include "ui/framework/views/ZORCarouselScroller.h"
#include "ui/framework/views/ZORDynamicGridGroupLayout.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"
#include "ui/framework/widgets/ZORHorizontalLayoutGroupManager.h"
#include "ui/framework/widgets/ZORRectTransformSynchronizer.h"

namespace ZOR {
namespace {

using engine::Ref;

struct LayoutHelperTest : TestCanvas {
  // Returns place and size in canvas units, counted from the canvas's lower left corner.
  std::string PlaceOf(const engine::RectTransform& rectangle) const {
    const engine::Rect place = RectTransformExtensions::GetWorldSpaceRect(rectangle);
    const engine::Rect whole = RectTransformExtensions::GetWorldSpaceRect(*canvas->rectTransform());
    // Measures against the canvas, whose width counts as 1000 units, so the results don't depend
    // on its scale in the world. A quarter of the width gives 250, and rounding removes small
    // errors of the floating-point sums.
    const auto units = [&](float length) { return std::lround(length / whole.width * 1000.0f); };
    return engine::Format("{0},{1} {2}x{3}", units(place.x - whole.x), units(place.y - whole.y), units(place.width),
                          units(place.height));
  }
  std::string Places(const Ref<engine::SceneObject>& parent) const {
    std::string places;
    for (const engine::Transform* child : parent->transform()->children()) {
      if (child->object()->isActive()) places += PlaceOf(*child->rectTransform()) + "; ";
    }
    return places;
  }
};

TEST_F(LayoutHelperTest, GridsFillTheirRectangle) {
  // A constraint of "0" leaves that side free. Two children in at most three columns need only
  // two, each 300 / 2 = 150 wide. Four children need a second row, so cells are 100 x 150 and run
  // from the lower right corner to the left and then up. With two rows given instead, the children
  // fill a column from top to bottom before the next one starts.
  const struct {
    int children;
    const char *columns, *rows, *corner;
    std::string places;
  } cases[] = {
      {2, "3", "0", "UpperLeft", "0,0 150x300; 150,0 150x300; "},
      {4, "3", "0", "LowerRight", "200,0 100x150; 100,0 100x150; 0,0 100x150; 200,150 100x150; "},
      {3, "0", "2", "UpperLeft", "0,150 150x150; 0,0 150x150; 150,150 150x150; "},
  };
  for (const auto& one : cases) {
    const auto object = Add({0, 0, 300, 300});
    for (int i = 0; i < one.children; ++i) Add(object, {});
    const auto grid = object->AddComponent<ZORDynamicGridGroupLayout>();
    SetField(*grid, "columnConstraint", one.columns);
    SetField(*grid, "rowConstraint", one.rows);
    SetField(*grid, "startCorner", one.corner);
    engine::Layout::ForceRebuild(object->rectTransform());
    EXPECT_EQ(Places(object), one.places);
    // One side is free in each case, so the grid has no upper limit, which -1 stands for.
    EXPECT_EQ(grid->maxNumElements(), -1);
  }
}

TEST_F(LayoutHelperTest, WidthIsSharedByActiveChildren) {
  const auto row = Add({0, 0, 900, 100});
  for (int i = 0; i < 3; ++i) Add(row, {0, 0, 10, 100})->rectTransform()->pivot({0.0f, 0.5f});
  row->AddComponent<ZORHorizontalLayoutGroupManager>();
  game.Step();
  EXPECT_EQ(Places(row), "0,0 300x100; 300,0 300x100; 600,0 300x100; ");
  row->transform()->GetChild(0)->object()->SetActive(false);
  // The two remaining children share 900 units, 450 each. No frame passes after the child is
  // switched off, so the row has to react at once.
  EXPECT_EQ(Places(row), "0,0 450x100; 450,0 450x100; ");
}

TEST_F(LayoutHelperTest, FollowersCoverTheirTarget) {
  const auto target = Add({100, 200, 300, 50});
  const auto synchronizer = target->AddComponent<ZORRectTransformSynchronizer>();
  const auto elsewhere = Add({500, 500, 400, 400});
  // The follower's parent is scaled by half, so the follower needs a size of 600 x 100 of its own
  // to cover 300 x 50 units of the canvas.
  elsewhere->transform()->localScale({0.5f, 0.5f, 1.0f});
  const auto follower = Add(elsewhere, {10, 10, 20, 20})->rectTransform();
  const std::string before = PlaceOf(*follower);
  synchronizer->AddFollower(follower);
  EXPECT_EQ(PlaceOf(*follower), "100,200 300x50");
  target->rectTransform()->SetSize({200, 60});
  game.Step();
  // The target keeps its center at 250,225, so its new lower left corner is at 250 - 100 = 150 and
  // 225 - 30 = 195.
  EXPECT_EQ(PlaceOf(*follower), "150,195 200x60");
  // With true as its second argument, the call gives the follower back the place it had before it
  // was added.
  synchronizer->RemoveFollower(follower, true);
  EXPECT_EQ(PlaceOf(*follower), before);
}

TEST_F(LayoutHelperTest, BarsFillFromTheirSide) {
  const auto bar = Add({0, 0, 220, 40});
  const auto fill = Add(bar, {});
  fill->AddComponent<engine::Image>();
  const auto filler = fill->AddComponent<ZORHorizontalFill>();
  SetField(*filler, "minimumWidth", "20");
  filler->FillAmount(0.5f);
  // The amount covers the width above the minimum: 20 + 0.5 * (220 - 20) = 120.
  EXPECT_EQ(Places(bar), "0,0 120x40; ");
  filler->FillAmount(0.0f);
  // An empty bar hides its image, as the minimum width of 20 would otherwise still be seen.
  EXPECT_FALSE(fill->GetComponent<engine::Image>()->enabled());
  filler->FillAmount(1.7f);
  EXPECT_EQ(filler->FillAmount(), 1.0f);
  EXPECT_EQ(Places(bar), "0,0 220x40; ");
  SetField(*filler, "fillDirection", "RightToLeft");
  filler->OnFieldsChanged();
  filler->FillAmount(0.5f);
  game.Step();
  // The fill now keeps to the right edge, so it starts at 220 - 120 = 100.
  EXPECT_EQ(Places(bar), "100,0 120x40; ");
  bar->transform()->rectTransform()->SetSize(engine::Axis::Horizontal, 420.0f);
  game.Step();
  // The amount of 0.5 is kept when the bar grows: 20 + 0.5 * (420 - 20) = 220.
  EXPECT_EQ(filler->rectTransform()->size().x, 220.0f);
}

// Fills a carousel with cells of 200 units. Each cell stores its distance from the middle of the carousel.
class Cards : public engine::Component, public virtual ZAVICarouselScrollerDelegate {
 public:
  int GetNumberOfCells(engine::RecyclingList&) override { return 10; }
  float GetCellViewSize(engine::RecyclingList&, int) override { return 200.0f; }
  Ref<engine::RecyclingListCell> GetCellView(engine::RecyclingList& list, int, int) override {
    return list.GetCellView(card);
  }
  void DecorateCellView(ZORCarouselScroller&, Ref<ZORCarouselScrollerCellView>, float distance, int dataIndex,
                        int) override {
    distances[dataIndex] = distance;
  }
  Ref<engine::RecyclingListCell> card;
  std::map<int, float> distances;
};

TEST_F(LayoutHelperTest, CarouselsComeToRestOnACard) {
  const auto object = Add({0, 0, 1000, 300});
  object->AddComponent<engine::TouchArea>();
  const auto view = object->AddComponent<engine::ScrollView>();
  view->horizontal(true);
  view->vertical(false);
  view->content(Add(object, {0, 0, 1000, 300})->rectTransform());
  const auto cards = Add({})->AddComponent<Cards>();
  cards->card = Add({0, 0, 200, 300})->AddComponent<engine::RecyclingListCell>();
  const auto carousel = object->AddComponent<ZORCarouselScroller>();
  int drags = 0;
  carousel->onDragEndedAction = engine::Callback<>([&drags] { ++drags; });
  // The delegate supplies the number and the sizes of the cells, so it must be set before the data
  // is loaded.
  carousel->carouselDelegate(cards);
  carousel->ReloadData();
  carousel->DecorateActiveCells();
  // Five cells of 200 units fill the width of 1000. Cell 2 has its center at 500, right in the
  // middle. The center of cell 1 is 200 units away, which is 0.4 of half the width.
  EXPECT_NEAR(cards->distances[2], 0.0f, 0.01f);
  EXPECT_NEAR(cards->distances[1], 0.4f, 0.01f);

  game.Drag({700, 150}, {380, 150}, 0.5);
  EXPECT_EQ(drags, 1);
  // After the drag the carousel may still roll on and then move to a card, so both motions must be
  // over before the distances are checked.
  EXPECT_TRUE(game.RunUntil([&] { return !carousel->IsScrolling() && !carousel->IsTweening(); }));
  // Distances have no sign, so the smallest one belongs to the card nearest to the middle. It must
  // be nearly 0, as the carousel may not stop between two cards.
  const auto middle = std::min_element(cards->distances.begin(), cards->distances.end(),
                                       [](const auto& a, const auto& b) { return a.second < b.second; });
  EXPECT_GT(middle->first, 2);
  EXPECT_NEAR(middle->second, 0.0f, 0.01f);
}

}  // namespace
}  // namespace ZOR
