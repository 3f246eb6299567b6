/*
 * Renders small scenes and reads single pixels back to check how a canvas places, orders, clips
 * and sharpens what it shows. A test puts rectangles below the fixture's canvas, runs a frame so
 * that its changes reach the picture, and compares colours on both sides of the expected edges.
 * Rectangles and pixels share one scale, 1000 units for 1000 pixels, until a scaler or a scale
 * factor changes it.
 */
#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/render/Graphics.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScreenSpace.h"
#include "harness/Memory.h"
#include "harness/TestCanvas.h"

namespace engine {
namespace {

const Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

struct Canvases : TestCanvas {
  Ref<Image> AddImage(const Ref<SceneObject>& parent, const Rect& place, const Color& color) {
    const auto image = Add(parent, place)->AddComponent<Image>();
    image->color(color);
    return image;
  }
  Ref<Image> AddImage(const Rect& place, const Color& color) { return AddImage(canvas->object(), place, color); }

  // Makes a picture of three by three squares, each with another colour.
  static std::shared_ptr<Texture> Squares(int size) {
    const auto texture = Texture::Create(size * 3, size * 3, {.filter = FilterMode::Point});
    for (int y = 0; y < size * 3; ++y) {
      for (int x = 0; x < size * 3; ++x) {
        // Integer division gives the square's column and row. Red grows with the column and green
        // with the row, while blue stays 1: with size 10, pixel (25, 5) gets (1, 0, 1).
        texture->SetPixel(x, y, {static_cast<float>(x / size) * 0.5f, static_cast<float>(y / size) * 0.5f, 1, 1});
      }
    }
    texture->Apply();
    return texture;
  }
};

TEST_F(Canvases, FillTheViewOfTheirCamera) {
  const auto scaler = canvas->object()->AddComponent<CanvasScaler>();
  // The view is square, so fitting the width of 2048 makes the canvas 2048 high too, whatever the
  // reference height.
  scaler->referenceResolution({2048, 2732});
  game.Step();
  EXPECT_EQ(canvas->rectTransform()->size(), glm::vec2(2048));
  for (const float fieldOfView : {0.0f, 40.0f}) {
    if (fieldOfView > 0) {
      camera->orthographic(false);
      camera->fieldOfView(fieldOfView);
      camera->transform()->eulerAngles({10, 20, 30});
    }
    game.Step();
    const auto corners = canvas->rectTransform()->GetWorldCorners();
    const glm::vec3 first = camera->WorldToScreenPoint(corners[0]), third = camera->WorldToScreenPoint(corners[2]);
    EXPECT_NEAR(first.x, 0, 0.01f);
    EXPECT_NEAR(first.y, 0, 0.01f);
    EXPECT_NEAR(third.x, 1000, 0.01f);
    EXPECT_NEAR(third.y, 1000, 0.01f);
    EXPECT_NEAR(third.z, 100, 0.01f);
    // 750 of 1000 pixels is 1536 of 2048 units; local points count from the middle at 1024, which
    // leaves 512.
    const auto middle = ScreenPointToLocal(*canvas->rectTransform(), {750, 500}, camera);
    EXPECT_NEAR(middle->x, 512, 0.1f);
  }
}

TEST_F(Canvases, AreSortedByDistanceAmongOtherObjects) {
  AddImage({0, 0, 1000, 500}, kRed);
  const auto texture = Texture::Create(1, 1);
  texture->Fill(kGreen);
  texture->Apply();
  const auto card = SceneObject::Create("Card")->AddComponent<SpriteRenderer>();
  card->sprite(Sprite::Create(texture));
  card->transform()->localScale(glm::vec3(100));
  // The canvas lies 100 in front of the camera, so 150 is behind it and 50 before it.
  card->transform()->position({0, 0, 150});
  game.Step();
  EXPECT_EQ(game.PixelAt({500, 400}), kRed) << "the canvas is nearer";
  EXPECT_EQ(game.PixelAt({500, 600}), kGreen);
  card->transform()->position({0, 0, 50});
  game.Step();
  EXPECT_EQ(game.PixelAt({500, 400}), kGreen);
  canvas->sortingOrder(1);
  game.Step();
  EXPECT_EQ(game.PixelAt({500, 400}), kRed);
}

TEST_F(Canvases, DrawInTheOrderOfTheTreeHoweverTheyAreGathered) {
  const auto texture = Squares(1);
  const auto other = AddImage({0, 0, 100, 100}, kRed);
  const auto pictured = AddImage({50, 0, 100, 100}, kBlue);
  // The sprite is the texture's last pixel, which is white, so the tint alone gives the colour.
  // Its texture differs from the plain images around it; if those were drawn together, an overlap
  // at 75 or 125 could come out wrong.
  pictured->sprite(Sprite::Create(texture, {2, 2, 1, 1}));
  AddImage({100, 0, 100, 100}, kGreen);
  game.Step();
  EXPECT_EQ(game.PixelAt({75, 50}), kBlue);
  EXPECT_EQ(game.PixelAt({125, 50}), kGreen);
  other->transform()->SetAsLastSibling();
  game.Step();
  EXPECT_EQ(game.PixelAt({75, 50}), kRed);
}

TEST_F(Canvases, ALayerOfItsOwnIsDrawnApart) {
  AddImage({0, 0, 100, 100}, kRed);
  const auto view = AddImage({0, 0, 100, 100}, kGreen);
  // This canvas takes the view and its child out of the outer one, so the layer of this one object
  // decides for both.
  view->object()->AddComponent<Canvas>();
  AddImage(view->object(), {50, 0, 50, 100}, kBlue);
  camera->cullingMask(1u << 13);
  game.Step();
  EXPECT_EQ(game.PixelAt({25, 50}), Color::Black);
  view->object()->layer(13);
  game.Step();
  EXPECT_EQ(game.PixelAt({25, 50}), kGreen);
  EXPECT_EQ(game.PixelAt({75, 50}), kBlue) << "children are drawn on the layer of their canvas";
}

TEST_F(Canvases, GroupsFadeAndMasksCut) {
  const auto window = Add({100, 100, 200, 200});
  window->AddComponent<RectMask>();
  const auto turned = Add(window, {0, 0, 200, 200});
  // The turned square is a diamond around (200, 200) that reaches about 141 along the axes. (105,
  // 200) is 95 away and inside; (105, 105) counts 95 + 95 = 190 and is outside; (90, 200) is
  // within the diamond but beyond the window's edge at 100.
  turned->transform()->localEulerAngles({0, 0, 45});
  turned->AddComponent<RectMask>();
  const auto inside = AddImage(turned, {-500, -500, 2000, 2000}, kRed);
  game.Step();
  EXPECT_EQ(game.PixelAt({200, 200}), kRed);
  EXPECT_EQ(game.PixelAt({105, 200}), kRed);
  EXPECT_EQ(game.PixelAt({105, 105}), Color::Black) << "outside of the turned one";
  EXPECT_EQ(game.PixelAt({90, 200}), Color::Black) << "outside of the straight one";
  inside->maskable(false);
  game.Step();
  EXPECT_EQ(game.PixelAt({90, 200}), kRed);

  const auto outer = window->AddComponent<CanvasGroup>();
  turned->AddComponent<CanvasGroup>()->alpha(0.5f);
  // Nested groups multiply, 0.5 * 0.5 = 0.25, and a change to the outer one has to reach what lies
  // below the inner one.
  outer->alpha(0.5f);
  game.Step();
  EXPECT_NEAR(game.PixelAt({200, 200}).r, 0.25f, 0.01f);
}

TEST_F(Canvases, AMaskHasTheShapeOfItsPicture) {
  const auto shape = Texture::Create(30, 30);  // only the right half is filled
  for (int y = 0; y < 30; ++y) {
    for (int x = 15; x < 30; ++x) shape->SetPixel(x, y, Color::White);
  }
  shape->Apply();
  const auto frame = AddImage({100, 100, 300, 300}, Color::White);
  // The borders stay 10 wide and the texture's middle third stretches from 110 to 390. The filled
  // part starts at its pixel 15, halfway through that third, so the mask lets things through from
  // x = 250 on.
  frame->sprite(Sprite::Create(shape, {0, 0, 30, 30}, {.borders = {10, 10, 10, 10}}));
  frame->type(ImageType::Sliced);
  frame->object()->AddComponent<Mask>()->showsGraphic(false);
  AddImage(frame->object(), {-50, -50, 1000, 1000}, kGreen);
  game.Step();
  EXPECT_EQ(game.PixelAt({200, 250}), Color::Black);
  EXPECT_EQ(game.PixelAt({300, 250}), kGreen);
  EXPECT_EQ(game.PixelAt({395, 395}), kGreen);
  EXPECT_EQ(game.PixelAt({405, 250}), Color::Black);
}

TEST_F(Canvases, SlicedPicturesKeepTheirCornersAndTiledOnesRepeat) {
  const auto image = AddImage({0, 0, 300, 100}, Color::White);
  image->sprite(Sprite::Create(Squares(10), {0, 0, 30, 30}, {.borders = {10, 10, 10, 10}}));
  image->type(ImageType::Sliced);
  game.Step();
  EXPECT_EQ(game.PixelAt({5, 5}), (Color{0, 0, 1, 1}));
  EXPECT_EQ(game.PixelAt({15, 5}).ToText(), "#8000FFFF");
  EXPECT_EQ(game.PixelAt({285, 85}).ToText(), "#8080FFFF");
  EXPECT_EQ(game.PixelAt({295, 95}), Color::White);
  // Two borders of 10 don't fit into a width of 10 and shrink to 5, the upper and lower ones with
  // them. So y = 8 is in the middle row, with green at a half; a border still 10 high would show
  // no green.
  image->rectTransform()->SetInsetFromEdge(Edge::Left, 0, 10);
  game.Step();
  EXPECT_EQ(game.PixelAt({2, 8}).ToText(), "#0080FFFF") << "borders too wide shrink on both axes";

  image->rectTransform()->SetInsetFromEdge(Edge::Left, 0, 300);
  // Tiles are 30 wide: (65, 35) is 5 into its tile on both axes, like (5, 5), and 295 is 25 into
  // the last one, in the third column.
  image->sprite(Sprite::Create(Squares(10)));
  image->type(ImageType::Tiled);
  game.Step();
  EXPECT_EQ(game.PixelAt({5, 5}), game.PixelAt({65, 35}));
  EXPECT_EQ(game.PixelAt({295, 5}), (Color{1, 0, 1, 1}));
  image->type(ImageType::Filled);
  image->fillAmount(0.25f);
  image->fillMethod(FillMethod::Radial);
  game.Step();
  EXPECT_EQ(game.PixelAt({200, 90}).b, 1);
  EXPECT_EQ(game.PixelAt({200, 10}), Color::Black);
  EXPECT_EQ(game.PixelAt({100, 90}), Color::Black);
}

// Takes a picture of a single view between two frames. For that moment, another camera shows the canvas.
TEST_F(Canvases, CanBePhotographedAtOnce) {
  const auto view = AddImage({600, 600, 200, 100}, kGreen);
  AddImage({0, 0, 500, 500}, kRed);
  game.Step();
  const auto photographer = SceneObject::Create("Photographer")->AddComponent<Camera>();
  photographer->CopyFrom(*camera);
  photographer->backgroundColor(Color::Clear);
  photographer->cullingMask(1u << 13);
  photographer->enabled(false);
  const auto apart = view->object()->AddComponent<Canvas>();
  view->object()->layer(13);
  canvas->worldCamera(photographer);
  // The canvas becomes 1000 / 5 = 200 units wide, as wide as the view. At two units for a pixel of
  // the photo, the view covers the whole width and the rows 25 to 75, so y = 80 shows the
  // background.
  canvas->scaleFactor(5);
  const glm::vec2 place = view->rectTransform()->anchoredPosition();
  view->transform()->localPosition(glm::vec3(0));
  const auto photo = RenderTarget::Create(100, 100);
  photographer->targetTexture(photo);
  photographer->Render();
  EXPECT_EQ(Graphics::Snapshot(*photo)->GetPixel(50, 50), kGreen);
  EXPECT_EQ(Graphics::Snapshot(*photo)->GetPixel(50, 80), Color::Clear);
  EXPECT_EQ(Graphics::Snapshot(*photo)->GetPixel(2, 50), kGreen) << "200 units fill a canvas that is 200 wide";

  // What was borrowed goes back before the next frame, which would otherwise draw the view with
  // another layer, scale or place.
  view->object()->layer(0);
  apart->Destroy();
  canvas->worldCamera(camera);
  canvas->scaleFactor(1);
  view->rectTransform()->anchoredPosition(place);
  photographer->object()->Destroy();
  game.Step();
  EXPECT_EQ(game.PixelAt({700, 650}), kGreen);
  EXPECT_EQ(game.PixelAt({100, 100}), kRed);
}

TEST_F(Canvases, ALabelInTheWorldIsSharpAtTheSizeThatItHas) {
  const auto object = SceneObject::Create("Sign", nullptr, SceneObject::Shape::Rectangle);
  object->transform()->position({0, 0, 10});
  object->rectTransform()->SetSize({4, 2});
  const auto sign = object->AddComponent<Label>();
  sign->fontSize(2);
  sign->text("I");
  game.Run(0.1);
  // The orthographic size is half the view's height in world units, so this is pixels per unit.
  // The sign stands at the middle of the picture, hence the 500 below.
  const float pixels = 1000 / (2 * camera->orthographicSize());
  const Rect letter = sign->textBounds();
  const float edge = 500 + letter.xMax() * pixels;
  EXPECT_GT(game.PixelAt({edge - 3, 500}).r, 0.95f);
  EXPECT_LT(game.PixelAt({edge + 2, 500}).r, 0.05f);
}

TEST_F(Canvases, LinesAreAsThickEverywhere) {
  for (const float thickness : {0.4f, 1.4f, 1.6f, 2.4f}) {
    for (int i = 0; i < 5; ++i) {
      const float y = 100.0f + 20.2f * static_cast<float>(i);
      const auto line = AddImage({0, y, 100, thickness}, kRed);
      game.Step();
      float sum = 0.0f;
      int touched = 0;
      for (float at = y - 5.0f; at < y + 8.0f; ++at) {
        const float red = game.PixelAt({50, at}).r;
        sum += red;
        touched += red > 0.0f;
      }
      // 0.4 and 1.4 give one pixel, 1.6 and 2.4 give two. A sum equal to the number of touched
      // pixels means that each is fully red, though y starts at five different fractions of a
      // pixel.
      const float expected = std::max(1.0f, std::round(thickness));
      EXPECT_EQ(sum, expected) << thickness << " at " << y;
      EXPECT_EQ(touched, static_cast<int>(expected)) << "whole pixels alone";
      line->object()->Destroy();
    }
  }
}

// An animation may write nearly the same values in each frame after its end. The text must be drawn sharply all the
// same.
TEST_F(Canvases, TextIsSharpAfterAnAnimation) {
  const auto label = Add<Label>({100, 100, 800, 400});
  label->fontSize(300);
  label->text("I");
  for (int frame = 0; frame < 40; ++frame) {
    // The scale is at 1 from about frame 14 on; after that just the angle flickers, by an amount
    // too small to see.
    const float scale = std::min(1.0f, 0.3f + 0.05f * static_cast<float>(frame));
    label->transform()->localScale({scale, scale, 1.0f});
    label->transform()->localEulerAngles({0, 0, frame % 2 == 0 ? 0.0f : 1e-5f});
    game.Step();
  }
  const float edge = 500 + label->textBounds().xMax();
  EXPECT_GT(game.PixelAt({edge - 3, 300}).r, 0.95f);
  EXPECT_LT(game.PixelAt({edge + 2, 300}).r, 0.05f);
}

// Throws in the layout pass as well as in the drawing pass, so either one has to contain the
// failure and go on with the next part.
struct BrokenPicture final : Image {
  void OnDraw(GraphicMesh&) override { throw std::runtime_error("no paint"); }
  void Measure(Axis) override { throw std::runtime_error("no ruler"); }
};

TEST_F(Canvases, APartThatFailsLeavesTheOthersAlone) {
  const auto row = Add({0, 0, 200, 100});
  const auto layout = row->AddComponent<HorizontalLayout>();
  layout->expandsChildWidth(true);
  layout->expandsChildHeight(true);
  SceneObject::Create("Broken", row->transform())->AddComponent<BrokenPicture>();
  SceneObject::Create("Whole", row->transform())->AddComponent<Image>()->color(kRed);
  SceneObject::Create("Without a rectangle")->AddComponent<Label>()->text("nowhere");
  game.Run(0.1);
  EXPECT_EQ(game.PixelAt({150, 50}), kRed);
}

TEST_F(Canvases, AnIdleFrameAllocatesNothing) {
  if (!CanCountAllocations()) GTEST_SKIP();
  for (int i = 0; i < 20; ++i) AddImage({i * 10.0f, 0, 20, 20}, kRed);
  Add<Label>({0, 100, 300, 100})->text("idle <color=red>frames</color>");
  // The first frames may still build meshes and letters, so they have to be over before the
  // counting starts.
  game.Run(0.1);
  game.Step();
  EXPECT_EQ(AllocationsOf([this] { game.Step(); }), 0u);
}

}  // namespace
}  // namespace engine
