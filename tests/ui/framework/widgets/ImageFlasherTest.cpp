#include "engine/assets/Assets.h"
#include "engine/render/Material.h"
#include "engine/ui/Image.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/widgets/ZORImageFlasher.h"

namespace ZOR {
namespace {

using engine::Color;

TEST_F(FreshGame, ImagesFlashAndRest) {
  const auto tweens = Add<ZORTweenManager>();
  const auto image = Add<engine::Image>();
  const auto flasher = image->object()->AddComponent<ZORImageFlasher>();
  flasher->SetFlashing(true);  // there is no graphic yet that could flash
  EXPECT_FALSE(image->material());
  SetField(*flasher, "graphic", image);
  SetField(*flasher, "material", "materials/flash");

  const auto added = [&] { return image->material()->GetColor(ZORImageFlasher::COLOR_ADD_PROPERTY_NAME).r; };
  const auto run = [&](float seconds) {
    for (float time = 0.0f; time < seconds - 0.005f; time += 0.01f) tweens->DoUpdate({0.01f, 0.01f});
  };
  flasher->SetFlashing(true);
  flasher->SetFlashing(true);
  run(0.31f);
  EXPECT_NEAR(added(), 0.9f, 0.05f);  // after a fifth of the cycle
  run(0.35f);
  EXPECT_EQ(added(), 0.0f);
  run(1.15f);
  EXPECT_NEAR(added(), 0.9f, 0.05f);  // at the same point of the next cycle
  flasher->SetFlashing(false);
  run(0.1f);
  EXPECT_EQ(image->material()->GetColor(ZORImageFlasher::COLOR_ADD_PROPERTY_NAME), Color::Clear);
}

}  // namespace
}  // namespace ZOR
