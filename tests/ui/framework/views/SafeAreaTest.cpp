#include "engine/scene/RectTransform.h"
#include "engine/ui/LinearLayout.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "harness/StillUI.h"
#include "ui/framework/views/ZORAspectRatioScaler.h"
#include "ui/framework/views/ZORSafeAreaOffset.h"
#include "ui/framework/views/ZORSafeAreaPadding.h"

namespace ZOR {
namespace {

using engine::Ref;
using engine::Screen;

// One pixel of this screen is two canvas units.
class SafeAreaTest : public FreshGame {
 protected:
  SafeAreaTest() {
    Screen::Simulate(Screen::Device{.width = 1024, .height = 2048, .insets = {0, 10, 0, 50}});
    ui = StillUI::Create();
  }
  ~SafeAreaTest() override { Screen::Simulate(std::nullopt); }

  Ref<engine::SceneObject> Make() {
    const auto object = engine::SceneObject::Create("Part", ui->uiRoot);
    object->SetActive(false);
    object->rectTransform()->anchorMin({0, 0});
    object->rectTransform()->anchorMax({1, 1});
    object->rectTransform()->sizeDelta({0, 0});
    return object;
  }

  Ref<StillUI> ui;
};

TEST_F(SafeAreaTest, EdgesMoveOutOfTheWayAndBack) {
  const auto part = Make();
  const auto offset = part->AddComponent<ZORSafeAreaOffset>();
  SetField(*offset, "offsetOptions", "Top|Bottom");
  SetField(*offset, "invertOffset", "Bottom");
  part->rectTransform()->offsetMin({0, 5});
  part->SetActive(true);
  EXPECT_EQ(part->rectTransform()->offsetMax(), glm::vec2(0, -100));
  EXPECT_EQ(part->rectTransform()->offsetMin(), glm::vec2(0, -15));

  Screen::Turn(engine::ScreenOrientation::LandscapeLeft);
  ui->uiRoot->SetSize(ZAVUIManager::GetCanvasSize());
  ui->HandleScreenResize();
  EXPECT_EQ(part->rectTransform()->offsetMax(), glm::vec2(0, 0));
  part->SetActive(false);
  EXPECT_EQ(part->rectTransform()->offsetMin(), glm::vec2(0, 5));
}

TEST_F(SafeAreaTest, OnlyWhatLiesOutsideMoves) {
  const auto part = Make();
  const auto offset = part->AddComponent<ZORSafeAreaOffset>();
  SetField(*offset, "offsetOptions", "Top|Bottom|Left|Right");
  SetField(*offset, "useOverlapMode", "true");
  part->rectTransform()->offsetMax({0, -70});   // the notch is 100 units high, so it overlaps this part by 30
  part->rectTransform()->offsetMin({0, 4000});  // far above the lower edge of the screen
  part->SetActive(true);
  EXPECT_EQ(part->rectTransform()->offsetMax(), glm::vec2(0, -100));
  EXPECT_EQ(part->rectTransform()->offsetMin(), glm::vec2(0, 4000));
}

TEST_F(SafeAreaTest, LayoutsArePadded) {
  const auto part = Make();
  const auto layout = part->AddComponent<engine::VerticalLayout>();
  layout->padding({.left = 1, .right = 2, .top = 3, .bottom = 4});
  SetField(*part->AddComponent<ZORSafeAreaPadding>(), "paddingOptions", "Top");
  part->SetActive(true);
  EXPECT_EQ(layout->padding(), (engine::Padding{1, 2, 103, 4}));
  part->SetActive(false);
  EXPECT_EQ(layout->padding(), (engine::Padding{1, 2, 3, 4}));
}

TEST_F(SafeAreaTest, DrawingsFitIntoTheirParent) {
  const auto frame = engine::SceneObject::Create("Frame", ui->uiRoot)->rectTransform();
  frame->SetSize({300, 300});
  const auto drawing = engine::SceneObject::Create("Drawing", frame);
  drawing->rectTransform()->SetSize({200, 100});
  const auto scaler = drawing->AddComponent<ZORAspectRatioScaler>();
  EXPECT_EQ(drawing->transform()->localScale().x, 1.5f);
  frame->SetSize({600, 200});
  scaler->ForceRecalculate();
  EXPECT_EQ(drawing->transform()->localScale().x, 2.0f);
}

}  // namespace
}  // namespace ZOR
