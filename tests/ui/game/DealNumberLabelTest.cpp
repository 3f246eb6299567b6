#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "harness/ScreenGame.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/game/header/ZORDealNumberLabelController.h"

namespace ZOR {
namespace {

engine::Ref<ZORDealNumberLabelController> ShowLabel(ScreenGame& game) {
  const auto label = game.ui()->InstantiateMultiLayoutUI<ZORDealNumberLabelController>(
      game.ui()->prefabDefs().dealNumberLabelControllerPath);
  label->object()->SetActive(true);
  game.ui()->dealNumberLabelController = label;
  label->SetDealNumberText("Deal 4711");
  label->SetToggleVisibility(false, true, false);
  game.Settle();
  return label;
}

TEST(DealNumberLabelTest, KeepsClearOfRoundedCorners) {
  const struct {
    int width, height;
    bool isMoved;
  } cases[] = {{1080, 1920, true}, {2160, 1080, true}, {1920, 1080, false}};
  for (const auto& c : cases) {
    ScreenGame game({.width = c.width, .height = c.height});
    const auto label = ShowLabel(game);
    const float left = label->currentlyDisplayedElement()->label->rectTransform()->offsetMin().x;
    EXPECT_EQ(left == 100.0f, c.isMoved) << c.width;
    EXPECT_EQ(label->GetLabelHeight(), 90.0f);
  }
}

TEST(DealNumberLabelTest, ShowsOnlyInLandscape) {
  ScreenGame game;
  const auto label = ShowLabel(game);
  const auto alpha = [&] { return game.Find("Strip")->GetComponent<engine::CanvasGroup>()->alpha(); };
  EXPECT_EQ(alpha(), 0.0f);
  engine::Screen::Simulate(engine::Screen::Device{.width = 1920, .height = 1080});
  game.Settle();
  EXPECT_EQ(alpha(), 1.0f);
  EXPECT_EQ(label->currentlyDisplayedElement()->label->text(), "Deal 4711");
}

}  // namespace
}  // namespace ZOR
