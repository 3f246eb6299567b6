#include "engine/ui/ScrollView.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ScrollRectExtensions.h"
#include "foundation/ZORUtil.h"
#include "harness/FreshGame.h"
#include "harness/StillApp.h"
#include "harness/StillUI.h"

namespace ZOR {
namespace {

using engine::Rect;
using engine::RectTransform;
using engine::Screen;

// The canvas has 2048 by 4096 units on a screen of half as many pixels. For the camera, a unit of the world is a pixel.
class ScreenRectangleTest : public FreshGame {
 protected:
  void SetUp() override {
    Screen::Simulate(Screen::Device{.width = 1024, .height = 2048, .insets = {0.0f, 50.0f, 0.0f, 100.0f}});
    camera = Add<engine::Camera>("Camera");
    camera->orthographicSize(1024.0f);
    Add<StillApp>()->gameCamera = camera;
    ui = StillUI::Create();
    ui->uiCamera = camera;
    ui->uiRoot->localScale({0.5f, 0.5f, 1.0f});
  }
  void TearDown() override { Screen::Simulate(std::nullopt); }

  engine::Ref<RectTransform> Make(glm::vec2 position, glm::vec2 size, engine::Ref<engine::Transform> parent) {
    const auto rectangle = engine::SceneObject::Create("Part", parent)->rectTransform();
    rectangle->anchoredPosition(position);
    rectangle->SetSize(size);
    return rectangle;
  }

  engine::Ref<engine::Camera> camera;
  engine::Ref<StillUI> ui;
};

void ExpectNear(const Rect& is, const Rect& expected) {
  EXPECT_NEAR(is.x, expected.x, 0.01f);
  EXPECT_NEAR(is.y, expected.y, 0.01f);
  EXPECT_NEAR(is.width, expected.width, 0.01f);
  EXPECT_NEAR(is.height, expected.height, 0.01f);
}

TEST_F(ScreenRectangleTest, TheSameRectangleInEachSpace) {
  const auto part = Make({100.0f, 200.0f}, {200.0f, 100.0f}, ui->uiRoot);
  ExpectNear(RectTransformExtensions::GetWorldSpaceRect(*part), {0, 75, 100, 50});
  ExpectNear(RectTransformExtensions::GetWorldRect(*part), {0, -125, 100, 50});
  ExpectNear(RectTransformExtensions::GetCanvasSpaceRect(*part), {0, -250, 200, 100});
  ExpectNear(RectTransformExtensions::GetScreenSpaceRect(*part, *camera), {512, 1099, 100, 50});
  ExpectNear(RectTransformExtensions::GetScreenSpaceRect(*part), {0, -125, 100, 50});
  ExpectNear(RectTransformExtensions::GetWorldSpaceRectRelativeToCamera(*part, *camera, *camera), {0, 75, 100, 50});
}

TEST_F(ScreenRectangleTest, PresetsSetAnchorsAndPivots) {
  const auto part = Make({}, {10.0f, 10.0f}, ui->uiRoot);
  RectTransformExtensions::SetAnchor(*part, AnchorPreset::StretchAll);
  RectTransformExtensions::SetAnchor(*part, AnchorPreset::BottomStretch);
  EXPECT_EQ(part->anchorMin(), glm::vec2(0.0f));
  EXPECT_EQ(part->anchorMax(), glm::vec2(1.0f));
  RectTransformExtensions::SetPivot(*part, PivotPreset::TopCenter);
  EXPECT_EQ(part->pivot(), glm::vec2(0.5f, 1.0f));
}

TEST_F(ScreenRectangleTest, ANewPivotLeavesTheRectangleWhereItIs) {
  const auto part = Make({0, 0}, {100, 50}, ui->uiRoot);
  part->localPosition({10, 10, 0});
  const Rect before = RectTransformExtensions::GetWorldSpaceRect(*part);
  RectTransformExtensions::SetPivotAndKeepPosition(*part, {0, 0});
  EXPECT_EQ(part->localPosition(), glm::vec3(-40, -15, 0));
  EXPECT_EQ(RectTransformExtensions::GetWorldSpaceRect(*part), before);
}

TEST_F(ScreenRectangleTest, AligningMovesOnePivotOntoTheOther) {
  const auto part = Make({100.0f, 200.0f}, {200.0f, 100.0f}, ui->uiRoot);
  const auto target = Make({-300.0f, -400.0f}, {80.0f, 60.0f}, ui->uiRoot);
  part->position(part->position() + RectTransformExtensions::AlignToContainer(*part, *target, PivotPreset::TopLeft,
                                                                              PivotPreset::BottomRight));
  const glm::vec3 mine = part->GetWorldCorners()[1], theirs = target->GetWorldCorners()[3];
  EXPECT_NEAR(mine.x, theirs.x, 0.01f);
  EXPECT_NEAR(mine.y, theirs.y, 0.01f);
}

TEST_F(ScreenRectangleTest, AFullScreenPartKeepsToTheSafeArea) {
  const auto part = Make({}, {}, ui->uiRoot);
  part->anchorMin({0.0f, 0.0f});
  part->anchorMax({1.0f, 1.0f});
  ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(*part);
  ExpectNear(RectTransformExtensions::GetScreenSpaceRect(*part, *camera), Screen::safeArea());
  ExpectNear(ZORUtil::GetSafeAreaInWorldSpace(), RectTransformExtensions::GetWorldSpaceRect(*part));
}

TEST_F(ScreenRectangleTest, ScrollsToAnItem) {
  const auto view = Make({}, {200.0f, 200.0f}, ui->uiRoot)->object()->AddComponent<engine::ScrollView>();
  const auto content = Make({}, {200.0f, 1000.0f}, view->transform());
  content->anchorMin({0.5f, 1.0f});
  content->anchorMax({0.5f, 1.0f});
  content->pivot({0.5f, 1.0f});
  content->anchoredPosition({});
  view->content(content);
  const auto first = Make({0.0f, 450.0f}, {200.0f, 100.0f}, content);
  const auto last = Make({0.0f, -450.0f}, {200.0f, 100.0f}, content);
  EXPECT_TRUE(ScrollRectExtensions::isItemVisible(*view, *first));
  EXPECT_FALSE(ScrollRectExtensions::isItemVisible(*view, *last));

  EXPECT_EQ(ScrollRectExtensions::GetAnchoredPositionToScrollToItem(*view, *last).x, 0.0f);
  ScrollRectExtensions::AutoPositionToItem(*view, *last);
  EXPECT_FALSE(ScrollRectExtensions::isItemVisible(*view, *first));
  EXPECT_TRUE(ScrollRectExtensions::isItemVisible(*view, *last));
  EXPECT_TRUE(ScrollRectExtensions::IsItemVisibleAtVerticalCorners(*view, *last, true));
  EXPECT_GE(view->verticalNormalizedPosition(), 0.0f);

  // Scrolling only a part of the way, as lerpFactor says, needs a starting position.
  const float there = content->anchoredPosition().y;
  EXPECT_EQ(ScrollRectExtensions::AutoPositionToItem(*view, *last, {.lerpFactor = 0.5f}).y, there);
  EXPECT_LT(
      ScrollRectExtensions::AutoPositionToItem(*view, *last, {.startingPosition = glm::vec2(0), .lerpFactor = 0.5f}).y,
      there);

  ScrollRectExtensions::ResetToTop(*view);
  EXPECT_TRUE(ScrollRectExtensions::isItemVisible(*view, *first));
}

}  // namespace
}  // namespace ZOR
