/*
 * Checks by the pixels on a small simulated screen that the genie effect first looks just like the
 * view it replaces and is gone after its animation. The test notes some colors, lets the effect
 * take over the view's picture, switches the view off and compares the colors again.
 */
#include "engine/assets/Assets.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "harness/ScreenGame.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/widgets/ZAVUIGenieEffect.h"

namespace ZOR {
namespace {

using engine::Ref;

TEST(GenieEffectTest, ReplacesTheViewAndDisappears) {
  ScreenGame game({.width = 540, .height = 960});
  const auto make = [&game](const char* path) {
    return engine::Instantiate(engine::Assets::LoadTemplate(path), game.ui()->uiRoot);
  };
  const Ref<engine::SceneObject> view = make("widgets/ButtonGold");
  view->rectTransform()->anchoredPosition({300, 500});
  const Ref<engine::SceneObject> button = make("widgets/ButtonRoundGrey");
  button->rectTransform()->anchoredPosition({-600, -900});
  game.Step();
  const glm::vec2 middle = game.PlaceOf(view);
  const std::vector<glm::vec2> points = {middle, middle + glm::vec2(90, 10), middle + glm::vec2(0, 50)};
  std::vector<engine::Color> before;
  // These colors must be read while the view itself is still on the screen.
  for (const glm::vec2 point : points) before.push_back(game.PixelAt(point));

  const Ref<engine::SceneObject> genie = make("screens/Genie");
  const auto effect = genie->GetComponent<ZAVUIGenieEffect>();
  const Ref<engine::Transform> canvas = effect->SetupEffect(*view->rectTransform(), true);
  EXPECT_EQ(canvas, game.ui()->uiRoot);
  // Setting up the effect must leave no canvas component behind on the view.
  EXPECT_FALSE(view->GetComponent<engine::Canvas>());
  const glm::vec2 size = genie->GetComponent<engine::RawImage>()->texture()->size();
  // The factor is about 0.3107, so 540 x 960 pixels become 167.8 x 298.3 and are rounded down to
  // 167 x 298.
  EXPECT_EQ(size, glm::floor(glm::vec2(540, 960) * 0.7071f * 900.0f / 2048.0f));

  view->SetActive(false);
  game.Step();
  for (size_t i = 0; i < points.size(); ++i) {
    const engine::Color now = game.PixelAt(points[i]);
    // The picture is smaller than the screen, so its colors can match only roughly.
    EXPECT_NEAR(now.r, before[i].r, 0.05f) << i;
    EXPECT_NEAR(now.b, before[i].b, 0.05f) << i;
  }

  int ends = 0;
  const auto tween =
      effect->PlayEffectAnimation(button->rectTransform(), engine::Callback<>([&ends] { ++ends; }), 0.4f);
  // Stops at 0.3 of 0.4 seconds, when the picture has left the middle but the callback has not
  // run.
  game.Run(0.3);
  EXPECT_NE(game.PixelAt(middle), before[0]);
  EXPECT_EQ(ends, 0);
  // Ending the tween early must still run the callback once and hide the image.
  tween->Remove(false, true);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(genie->GetComponent<engine::RawImage>()->enabled());
}

}  // namespace
}  // namespace ZOR
