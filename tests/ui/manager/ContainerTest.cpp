#include "engine/render/Camera.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "harness/ScreenGame.h"
#include "harness/SetField.h"
#include "harness/StillApp.h"
#include "ui/manager/containers/ZOROrientationAnchors.h"
#include "ui/manager/containers/ZORToggleableAnchorContainer.h"
#include "ui/manager/containers/ZORToggleableContainer.h"

namespace ZOR {
namespace {

using engine::Ref;

// A bar of 200 x 100 units in the middle of a frame of 1000 x 1000 units.
struct ContainerTest : testing::Test {
  ContainerTest() {
    engine::SceneObject::Create("App")->AddComponent<StillApp>()->gameCamera = engine::Camera::main();
    game.Settle();
  }

  template <class Container>
  Ref<Container> Make() {
    const Ref<engine::SceneObject> frame = engine::SceneObject::Create("Frame", game.ui()->uiRoot);
    frame->rectTransform()->SetSize({1000, 1000});
    bar = engine::SceneObject::Create("Bar", frame->transform())->rectTransform();
    bar->SetSize({200, 100});
    group = bar->object()->AddComponent<engine::CanvasGroup>();
    const Ref<Container> container = bar->object()->AddComponent<Container>();
    SetField(*container, "fadeCanvasGroup", group);
    return container;
  }

  ScreenGame game;
  Ref<engine::RectTransform> bar;
  Ref<engine::CanvasGroup> group;
  int arrivals = 0;
  const engine::Callback<> arrived{[this] { ++arrivals; }};
};

TEST_F(ContainerTest, SlidesFromPointToPoint) {
  const auto container = Make<ZORToggleableContainer>();
  SetField(*container, "hideParameters.localPivot", "BottomLeft");
  SetField(*container, "hideParameters.targetPivot", "TopRight");
  SetField(*container, "hideParameters.constraint", "Vertical");
  container->SetVisibility(false, true, arrived);
  game.Run(0.1);
  EXPECT_GT(bar->localPosition().y, 10);
  EXPECT_LT(bar->localPosition().y, 500);
  EXPECT_EQ(arrivals, 0);
  bar->localPosition({33, 0, 0});  // the container only moves the bar up and down, so the test may move it sideways
  game.Run(0.3);
  EXPECT_EQ(arrivals, 1);
  EXPECT_NEAR(bar->localPosition().x, 33, 0.1f);
  EXPECT_NEAR(bar->localPosition().y, 550, 0.1f);
  EXPECT_EQ(group->alpha(), 0.0f);

  game.ui()->needsToTriggerSizeChange = true;
  container->SetVisibility(true, true, arrived);
  EXPECT_NEAR(bar->localPosition().y, 0, 0.1f);
  EXPECT_EQ(group->alpha(), 1.0f);
  EXPECT_EQ(arrivals, 2);
}

TEST_F(ContainerTest, TurnsRoundWhereItIs) {
  const auto container = Make<ZORToggleableAnchorContainer>();
  container->SetVisibility(true, true, arrived);
  EXPECT_EQ(arrivals, 1);
  container->SetVisibility(false, true, arrived);
  game.Run(0.1);
  const float away = bar->localPosition().y;
  EXPECT_GT(away, 10);
  EXPECT_LT(away, 90);
  container->SetVisibility(true, true, arrived);
  EXPECT_NEAR(bar->localPosition().y, away, 0.1f);
  game.Run(0.3);
  EXPECT_NEAR(bar->localPosition().y, 0, 0.1f);
  EXPECT_EQ(arrivals, 2);
  container->SetVisibility(false, false, arrived);
  EXPECT_NEAR(bar->localPosition().y, 100, 0.1f);  // the bar has moved by its own height
  EXPECT_EQ(group->alpha(), 0.0f);
}

}  // namespace
}  // namespace ZOR
