#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <functional>
#include <thread>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/render/TextureFiles.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "harness/Game.h"
#include "harness/Memory.h"

namespace engine {
namespace {

const Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// Draws on a screen of 100 by 100 pixels. A pixel is a unit of the world, and the middle of the screen is at 0,0.
struct Drawing : testing::Test {
  Game game{{}, {.width = 100, .height = 100}};
  Ref<Camera> camera = AddCamera();

  static Ref<Camera> AddCamera() {
    const auto object = SceneObject::Create("Main Camera");
    object->transform()->position({0, 0, -100});
    const Ref<Camera> camera = object->AddComponent<Camera>();
    camera->orthographicSize(50);
    camera->backgroundColor(kBlue);
    return camera;
  }

  static std::shared_ptr<Texture> Plain(const Color& color, int size = 8) {
    const auto texture = Texture::Create(size, size);
    texture->Fill(color);
    texture->Apply();
    return texture;
  }

  static Ref<SpriteRenderer> AddSprite(const Color& color, glm::vec3 place, int size = 8) {
    const auto object = SceneObject::Create("Sprite");
    object->transform()->position(place);
    const Ref<SpriteRenderer> renderer = object->AddComponent<SpriteRenderer>();
    renderer->sprite(Sprite::Create(Plain(color, size)));
    return renderer;
  }

  Color At(float x, float y) { return game.PixelAt({50.0f + x, 50.0f + y}); }
};

TEST_F(Drawing, FartherThingsLieBehindUnlessTheirOrderSaysOtherwise) {
  AddSprite(kRed, {0, 0, 1});
  const auto far = AddSprite(kGreen, {2, 0, 5});
  game.Step();
  EXPECT_EQ(At(0, 0), kRed);
  EXPECT_EQ(At(5, 0), kGreen);
  EXPECT_EQ(At(20, 0), kBlue);
  far->sortingOrder(1);
  game.Step();
  EXPECT_EQ(At(0, 0), kGreen);
  far->sortingOrder(0);
  camera->transparencySortAxis({-1, 0, 0});
  game.Step();
  EXPECT_EQ(At(0, 0), kGreen);
  camera->cullingMask(0);
  game.Step();
  EXPECT_EQ(At(0, 0), kBlue);
}

// A frame is drawn only if something has changed since the last one. So the renderer must notice everything that can
// change the picture.
TEST_F(Drawing, EveryVisibleChangeIsDrawn) {
  const auto sprite = AddSprite(kRed, {0, 0, 0});
  const auto texture = sprite->sprite()->texture();
  const auto target = RenderTarget::Create(4, 4);
  const auto material = Material::Create();
  sprite->sharedMaterial(material);
  material->SetTexture("_Other", target);
  const auto isNew = [this] {
    const int before = Stage::Get().picture();
    game.Step();
    return Stage::Get().picture() != before;
  };
  EXPECT_TRUE(isNew());
  EXPECT_FALSE(isNew());
  const uint32_t pixel = 0xff00ff00;
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"a place",
       [&] {
         sprite->transform()->position({1, 0, 0});
       }},
      {"a colour", [&] { sprite->color(kGreen); }},
      {"pixels", [&] { texture->Apply(); }},
      {"a part of a texture", [&] { texture->Upload(4, 4, 1, 1, &pixel); }},
      {"a shared material's value", [&] { material->SetFloat("_Glow", 0.5f); }},
      {"how it is blended", [&] { material->blend(BlendMode::Add); }},
      {"a value for all", [] { Material::Globals().SetFloat("_Wind", 1.0f); }},
      {"the picture in a target", [&] { Graphics::Clear(*target, kRed); }},
      {"the camera", [&] { camera->orthographicSize(40); }},
      {"the background", [&] { camera->backgroundColor(kRed); }},
  };
  for (const auto& [name, change] : changes) {
    change();
    EXPECT_TRUE(isNew()) << name;
    EXPECT_FALSE(isNew()) << name;
  }
}

TEST_F(Drawing, AllocatesNothingWhileNothingHappens) {
  if (!CanCountAllocations()) GTEST_SKIP();
  for (int i = 0; i < 20; ++i) AddSprite(kRed, {i, 0, i});
  for (int i = 0; i < 3; ++i) game.Step();
  const auto idle = [this] {
    for (int i = 0; i < 10; ++i) game.Step();
  };
  EXPECT_EQ(AllocationsOf(idle), 0u);
}

TEST_F(Drawing, AMeshIsDrawnWithEachOfItsMaterials) {
  const auto add = [](const Color& color) {
    const auto material = Material::Create();
    material->color(color);
    return material;
  };
  const auto mesh = Mesh::Create();
  mesh->vertices({{-10, -10, 0}, {-10, 10, 0}, {10, 10, 0}, {10, -10, 0}});
  mesh->triangles({0, 1, 2, 0, 2, 3});
  mesh->RecalculateBounds();
  const auto object = SceneObject::Create("Mesh");
  object->AddComponent<MeshFilter>()->sharedMesh(mesh);
  object->AddComponent<MeshRenderer>()->sharedMaterials({add(kRed), add(kGreen.WithAlpha(0.5f))});
  const auto copy = Instantiate(object);
  copy->transform()->position({30, 0, 0});
  game.Step();
  for (const float x : {0.0f, 30.0f}) EXPECT_NEAR(At(x, 0).g, 0.5f, 0.01f) << x;
  EXPECT_NEAR(At(0, 0).r, 0.5f, 0.01f);
}

TEST_F(Drawing, ShowsOneSideOfACardAtATime) {
  const auto card = SceneObject::Create("Card");
  const auto mesh = Mesh::Create();
  for (const float side : {-10.0f, 10.0f}) {  // the front, then the mirrored back
    for (const auto& [x, y] : {std::pair{1, -1}, std::pair{1, 1}, std::pair{-1, 1}, std::pair{-1, -1}}) {
      mesh->vertices().push_back({side * static_cast<float>(x), y * 10, 0});
      mesh->colors().push_back(side < 0 ? kRed : kGreen);
    }
  }
  mesh->triangles({0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7});
  mesh->RecalculateBounds();
  card->AddComponent<MeshFilter>()->sharedMesh(mesh);
  card->AddComponent<MeshRenderer>()->sharedMaterial(Assets::Load<Material>("materials/test/card"));
  game.Step();
  EXPECT_EQ(At(0, 0), kRed);
  card->transform()->localEulerAngles({0, 180, 0});
  game.Step();
  EXPECT_EQ(At(0, 0), kGreen);
}

TEST_F(Drawing, BonesCarryTheVerticesOfAMeshFromAFile) {
  const std::string folder = testing::TempDir() + "skinned";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "/flag.xml") << R"(<Mesh vertices="-5 0 0  -5 10 0  5 10 0  5 0 0" triangles="0 1 2 0 2 3"
      colors="1 0 0 1  1 0 0 1  1 0 0 1  1 0 0 1" bones="0 0 0 0  1 0 0 0  1 0 0 0  0 0 0 0"
      weights="1 0 0 0  1 0 0 0  1 0 0 0  1 0 0 0"
      bindPoses="1 0 0 0  0 1 0 0  0 0 1 0  0 0 0 1   1 0 0 0  0 1 0 0  0 0 1 0  0 -10 0 1"/>)";
  Assets::Folders().push_back(folder);
  const auto flag = SceneObject::Create("Flag");
  const auto foot = SceneObject::Create("Foot", flag->transform());
  const auto top = SceneObject::Create("Top", foot->transform());
  top->transform()->localPosition({0, 10, 0});
  const auto renderer = flag->AddComponent<SkinnedMeshRenderer>();
  renderer->sharedMesh(Assets::Load<Mesh>("flag"));
  renderer->bones({foot->transform(), top->transform()});
  Assets::Folders().pop_back();
  game.Step();
  EXPECT_EQ(At(0, 8), kRed);
  EXPECT_EQ(At(0, 15), kBlue);
  top->transform()->localPosition({10, 20, 0});
  game.Step();
  EXPECT_EQ(At(9, 18), kRed);
  EXPECT_EQ(At(-4, 8), kBlue);
}

TEST_F(Drawing, KeepsTheBordersOfSlicedSprites) {
  const auto texture = Texture::Create(6, 6);
  texture->Fill(kRed);
  for (int y = 2; y < 4; ++y) {
    for (int x = 2; x < 4; ++x) texture->SetPixel(x, y, kGreen);
  }
  texture->Apply();
  texture->filterMode(FilterMode::Point);
  const auto sprite = AddSprite(kRed, {0, 0, 0});
  sprite->sprite(Sprite::Create(texture, {0, 0, 6, 6}, {.borders = glm::vec4(2)}));
  sprite->size({40, 20});
  for (const SpriteDrawMode mode : {SpriteDrawMode::Sliced, SpriteDrawMode::Tiled}) {
    sprite->drawMode(mode);
    game.Step();
    EXPECT_EQ(At(-19, 0), kRed);
    EXPECT_EQ(At(-17, 0), kGreen);
    EXPECT_EQ(At(16, 7), kGreen);
    EXPECT_EQ(At(16, 9), kRed);
    EXPECT_EQ(At(21, 0), kBlue);
  }
}

TEST_F(Drawing, MasksBySpritesAndTrails) {
  const auto inside = AddSprite(kRed, {0, 0, 0}, 40), outside = AddSprite(kGreen, {0, 0, 1}, 60);
  inside->maskInteraction(SpriteMaskInteraction::VisibleInsideMask);
  outside->maskInteraction(SpriteMaskInteraction::VisibleOutsideMask);
  const auto mask = SceneObject::Create("Mask");
  mask->AddComponent<SpriteMask>()->sprite(Sprite::Create(Plain(Color::White, 10)));
  game.Step();
  EXPECT_EQ(At(0, 0), kRed);
  EXPECT_EQ(At(10, 0), kGreen);

  mask->GetComponent<SpriteMask>()->sprite(nullptr);
  const auto trail = mask->AddComponent<TrailRenderer>();
  trail->startWidth(8);
  trail->endWidth(8);
  trail->endColor(Color::White);
  mask->transform()->position({-15, 10, 0});
  game.Step();
  trail->Clear();
  game.Step();
  mask->transform()->position({15, 10, 0});
  game.Step();
  EXPECT_EQ(At(0, 10), kRed);
  EXPECT_EQ(At(0, 0), kGreen);
}

TEST_F(Drawing, CamerasDrawIntoTargetsAndBehindThemselves) {
  AddSprite(kRed, {0, 0, 0});
  const auto target = RenderTarget::Create(50, 50);
  camera->enabled(false);
  camera->targetTexture(target);
  camera->beforeDraw += Callback<Camera&>([picture = Plain(kGreen)] {
    Graphics::DrawTexture(nullptr, {0, 0, 25, 50}, picture);
  });
  camera->Render();
  const auto seen = Graphics::Snapshot(*target);
  EXPECT_EQ(seen->GetPixel(25, 25), kRed);
  EXPECT_EQ(seen->GetPixel(10, 25), kGreen);
  EXPECT_EQ(seen->GetPixel(40, 25), kBlue);

  const auto white =
      Shader::Create("white", "#state alphaOnly blend=None\n#fragment\nvoid main() { color = vec4(0.0); }");
  camera->clearFlags(ClearFlags::Nothing);
  camera->beforeDraw.Clear();
  camera->RenderWithShader(white);
  const auto after = Graphics::Snapshot(*target);
  EXPECT_EQ(after->pixels()[(25 * 50 + 25) * 4], 255) << "the colour stays";
  EXPECT_EQ(after->pixels()[(25 * 50 + 25) * 4 + 3], 0) << "the alpha changes";
}

TEST_F(Drawing, OnlyWhatIsNewIsDrawnAgain) {
  const auto moving = AddSprite(kRed, {-20, 0, 0});
  AddSprite(kGreen, {-20, 20, 0});
  const auto buffer = RenderTarget::Create(100, 100, RenderTarget::Depth::WithDepth);
  Stage::Get().buffers = {buffer};
  const auto colorAt = [&](float x, float y) {
    return Graphics::Snapshot(*buffer)->GetPixel(50 + static_cast<int>(x), 50 + static_cast<int>(y));
  };
  game.Step();
  EXPECT_EQ(colorAt(-20, 0), kRed);
  EXPECT_EQ(colorAt(-20, 20), kGreen);
  Graphics::DrawTexture(buffer.get(), {0, 0, 100, 100}, Plain(kRed));  // stays wherever the next frame draws nothing
  moving->transform()->position({0, 0, 0});
  game.Step();
  EXPECT_EQ(colorAt(0, 0), kRed);
  EXPECT_EQ(colorAt(-20, 0), kBlue);
  EXPECT_EQ(colorAt(-20, 20), kRed);
  EXPECT_EQ(colorAt(30, -30), kRed);
  Stage::Get().Invalidate();
  game.Step();
  EXPECT_EQ(colorAt(-20, 20), kGreen);
  EXPECT_EQ(colorAt(30, -30), kBlue);
  Stage::Get().buffers.clear();
}

// Many texts share a texture. When one text changes, only its part of the screen is drawn again.
TEST_F(Drawing, OnlyThePartOfATextureIsNewThatWasUploaded) {
  const auto shared = Texture::Create(40, 20);
  shared->Fill(kGreen);
  shared->Apply(Pixels::Drop);
  for (const float x : {0.0f, 20.0f}) {
    const auto object = SceneObject::Create("Half");
    object->transform()->position({x * 2 - 20, 0, 0});
    object->AddComponent<SpriteRenderer>()->sprite(Sprite::Create(shared, {x, 0, 20, 20}, {}));
  }
  const auto buffer = RenderTarget::Create(100, 100, RenderTarget::Depth::WithDepth);
  Stage::Get().buffers = {buffer};
  const auto colorAt = [&](int x) { return Graphics::Snapshot(*buffer)->GetPixel(50 + x, 50); };
  game.Step();
  game.Step();
  EXPECT_EQ(colorAt(-20), kGreen);
  Graphics::DrawTexture(buffer.get(), {0, 0, 100, 100}, Plain(kBlue));  // stays wherever the next frame draws nothing
  const std::vector<uint32_t> red(10 * 10, 0xff0000ff);
  shared->Upload(25, 5, 10, 10, red.data());
  game.Step();
  EXPECT_EQ(colorAt(20), kRed);
  EXPECT_EQ(colorAt(-20), kBlue);
  shared->Upload(5, 5, 10, 10, red.data());
  game.Step();
  EXPECT_EQ(colorAt(-20), kRed);
  Stage::Get().buffers.clear();
}

TEST_F(Drawing, PacksTexturesAndReadsThemBack) {
  const auto target = RenderTarget::Create(8, 4);
  Graphics::Clear(*target);
  const auto half = Plain({1, 1, 1, 0.5f}, 2), red = Plain(kRed, 2);
  Graphics::DrawTexture(target.get(), {0, 0, 2, 2}, half);
  // Drawing a second time replaces the pixels and doesn't blend them.
  Graphics::DrawTexture(target.get(), {0, 0, 2, 2}, half);
  Graphics::DrawTexture(target.get(), {6, 2, 2, 2}, red);
  const auto atlas = Texture::Create(1, 1);
  atlas->Resize(8, 4);
  Graphics::ReadPixels(*target, {0, 0, 8, 4}, *atlas);
  atlas->Apply(Pixels::Drop);
  EXPECT_FALSE(atlas->isReadable());

  const auto copy = Texture::FromImage(atlas->EncodeToPng(), {}, Pixels::Keep);
  ASSERT_TRUE(copy);
  EXPECT_NEAR(copy->GetPixel(1, 1).a, 0.5f, 0.01f);
  EXPECT_NEAR(copy->GetPixel(1, 1).r, 1.0f, 0.01f);
  EXPECT_EQ(copy->GetPixel(7, 3), kRed);
  EXPECT_EQ(copy->GetPixel(3, 1), Color::Clear);
}

TEST(Textures, KeepTheirPictureInEveryFormat) {
  const Game game;
  const auto source = Texture::Create(16, 8);
  source->Fill({0.2f, 0.6f, 1.0f, 1.0f});
  source->SetPixel(0, 0, kRed);
  source->Apply();
  const auto fromJpeg = Texture::FromImage(source->EncodeToJpeg(95), {}, Pixels::Keep);
  ASSERT_TRUE(fromJpeg);
  EXPECT_NEAR(fromJpeg->GetPixel(12, 4).g, 0.6f, 0.03f);

  for (const TextureFormat format : {TextureFormat::RGBA8, TextureFormat::RGB8, TextureFormat::BGRA8,
                                     TextureFormat::RG8, TextureFormat::RGBAHalf, TextureFormat::RGHalf}) {
    const auto texture = Texture::FromImage(source->EncodeToPng(), {.format = format, .mipMaps = true});
    const auto target = RenderTarget::Create(
        16, 8, RenderTarget::Depth::None, {.format = format == TextureFormat::BGRA8 ? TextureFormat::RGBA8 : format});
    Graphics::Blit(texture, *target);
    const Color seen = Graphics::Snapshot(*target)->GetPixel(12, 4),
                corner = Graphics::Snapshot(*target)->GetPixel(0, 0);
    EXPECT_NEAR(seen.r, 0.2f, 0.01f) << static_cast<int>(format);
    EXPECT_NEAR(seen.g, 0.6f, 0.01f) << static_cast<int>(format);
    EXPECT_NEAR(corner.r, 1.0f, 0.01f) << static_cast<int>(format);
    EXPECT_NEAR(corner.g, 0.0f, 0.01f) << static_cast<int>(format);
  }
}

TEST(Textures, DroppedPixelsLeaveTheMemory) {
  const Game game;
  Texture::Create(1, 1)->Upload(0, 0, 1, 1, "rgba");  // opens the graphics device, which takes memory itself
  const size_t before = BytesInUse();
  const auto texture = Texture::Create(2048, 2048);
  texture->Apply(Pixels::Drop);
  texture->Upload(0, 0, 1, 1, "rgba");
  EXPECT_LT(BytesInUse() - before, texture->memorySize() * 3 / 2);  // only the graphics device's copy is left
}

TEST(Textures, LargeOnesFromFilesLeaveTheMemoryWhileNobodySeesThem) {
  Game game;
  const auto texture = Assets::Load<Texture>("ui/jigsaw/pieces");
  const auto target = RenderTarget::Create(64, 64);
  const auto draw = [&] {
    Graphics::Blit(texture, *target);
    const auto shown = Graphics::Snapshot(*target);
    return std::vector(shown->pixels().begin(), shown->pixels().end());
  };
  const auto rest = [&](double seconds) {
    game.Run(seconds);
    Assets::UnloadUnused();
    Graphics::Blit(nullptr, *target);
    Graphics::Snapshot(*target);
    game.Step();
    return BytesInUse();
  };
  rest(0.0);
  const size_t before = rest(0.0);
  const auto picture = draw();
  EXPECT_GT(rest(1.0), before + texture->memorySize() / 2);
  EXPECT_LT(rest(10.0), before + texture->memorySize() / 2);
  TextureFiles::DecodeAhead(*texture);  // the picture is read, but never shown
  size_t inUse = rest(10.0);
  for (int i = 0; i < 500 && inUse >= before + texture->memorySize() / 2; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));  // another thread may still be reading the picture
    inUse = rest(10.0);
  }
  EXPECT_LT(inUse, before + texture->memorySize() / 2);
  EXPECT_EQ(draw(), picture);
}

TEST_F(Drawing, WithoutAMaterialTheDefaultIsUsed) {
  std::string errors;
  LogLines() += Callback<LogLevel, const std::string&>([&errors](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) errors += line;
  });
  const auto missing = Assets::Load<Material>("materials/nowhere");
  EXPECT_NE(errors.find("materials/nowhere.xml"), std::string::npos) << errors;
  AddSprite(kRed, {-20, 0, 0})->material(missing);
  AddSprite(kRed, {0, 0, 0})->material(nullptr);
  AddSprite(kRed, {20, 0, 0})->material(Material::CopyOf(nullptr));
  game.Step();
  for (const float x : {-20.0f, 0.0f, 20.0f}) EXPECT_EQ(At(x, 0), kRed) << x;
}

TEST(Textures, BrokenOnesAreReportedAndNeverFatal) {
  const Game game;
  int errors = 0;
  LogLines() +=
      Callback<LogLevel, const std::string&>([&errors](LogLevel level) { errors += level == LogLevel::Error; });
  EXPECT_FALSE(Texture::FromImage("not a picture"));
  EXPECT_FALSE(Texture::FromFile("/nowhere.png"));
  const auto shader = Shader::Create("broken", "#fragment\nvoid main() { color = nothing; }");
  ASSERT_TRUE(shader);
  EXPECT_FALSE(shader->isSupported());
  const auto texture = Texture::Create(2, 2);
  texture->Apply(Pixels::Drop);
  texture->SetPixel(0, 0, kRed);
  EXPECT_EQ(errors, 4);
}

}  // namespace
}  // namespace engine
