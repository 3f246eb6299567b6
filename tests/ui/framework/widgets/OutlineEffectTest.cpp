#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/RawImage.h"
#include "harness/TestCanvas.h"
#include "ui/framework/widgets/ZOROutlineEffect.h"

namespace ZOR {
namespace {

using engine::Color;

struct OutlineEffectTest : TestCanvas {
  OutlineEffectTest() {
    const auto white = engine::Texture::Create(100, 50);
    white->Fill(Color::White);
    white->Apply();
    picture->texture(white);
  }
  // Expects these colours left of the picture, above the picture and in its middle.
  void Expect(const Color& beside, const Color& above, const Color& on) {
    game.Step();
    ExpectNear({395, 500}, beside);
    ExpectNear({500, 555}, above);
    ExpectNear({500, 500}, on);
  }
  void ExpectNear(glm::vec2 place, const Color& color) {
    const Color seen = game.PixelAt(place);
    EXPECT_NEAR(seen.r, color.r, 0.06f) << place.x << ' ' << place.y;
    EXPECT_NEAR(seen.g, color.g, 0.06f) << place.x << ' ' << place.y;
    EXPECT_NEAR(seen.b, color.b, 0.06f) << place.x << ' ' << place.y;
  }

  const engine::Ref<engine::RawImage> picture = Add<engine::RawImage>({400, 450, 200, 100});
  const engine::Ref<ZORRawImageOutlineEffect> effect = picture->object()->AddComponent<ZORRawImageOutlineEffect>();
};

TEST_F(OutlineEffectTest, SurroundsThePicture) {
  const Color red{1.0f, 0.0f, 0.0f, 1.0f}, blue{0.0f, 0.0f, 1.0f, 1.0f};
  effect->outlineColor = red;
  Expect(red, red, Color::White);
  ExpectNear({340, 500}, Color::Black);
  const engine::Color soft = game.PixelAt({372, 500});
  EXPECT_GT(soft.r, 0.1f);
  EXPECT_LT(soft.r, 0.9f);

  picture->color(blue);
  Expect(Color::Black, Color::Black, blue);  // red multiplied by blue is black
  effect->multiplyColorWithTargetColor = false;
  Expect(red, red, blue);

  // When the picture grows a little, its outline is first stretched and drawn again later.
  picture->rectTransform()->SetSize({220, 110});
  game.Run(0.5);
  ExpectNear({385, 500}, red);
  effect->enabled(false);
  game.Step();
  ExpectNear({385, 500}, Color::Black);
}

}  // namespace
}  // namespace ZOR
