#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "harness/Game.h"

namespace engine {
namespace {

const Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

Ref<Camera> AddCamera(float halfHeight = 50.0f) {
  const auto object = SceneObject::Create("Main Camera");
  object->transform()->position({0, 0, -100});
  const Ref<Camera> camera = object->AddComponent<Camera>();
  camera->orthographicSize(halfHeight);
  return camera;
}

std::shared_ptr<Sprite> Plain(const Color& color, int size = 8) {
  const auto texture = Texture::Create(size, size);
  texture->Fill(color);
  texture->Apply(Pixels::Drop);
  return Sprite::Create(texture);
}

Ref<SpriteRenderer> AddSprite(const Color& color, glm::vec3 place, int size = 8) {
  const auto object = SceneObject::Create("Sprite");
  object->transform()->position(place);
  const Ref<SpriteRenderer> renderer = object->AddComponent<SpriteRenderer>();
  renderer->sprite(Plain(color, size));
  return renderer;
}

TEST(Drawing, FartherThingsLieBehindUnlessTheirOrderSaysOtherwise) {
  Game game({}, {.width = 100, .height = 100});
  const Ref<Camera> camera = AddCamera();
  camera->backgroundColor(kBlue);
  AddSprite(kRed, {0, 0, 1});
  const auto far = AddSprite(kGreen, {2, 0, 5});
  game.Step();
  EXPECT_EQ(game.PixelAt({50, 50}), kRed);
  EXPECT_EQ(game.PixelAt({55, 50}), kGreen);
  EXPECT_EQ(game.PixelAt({70, 50}), kBlue);
  far->sortingOrder(1);
  game.Step();
  EXPECT_EQ(game.PixelAt({50, 50}), kGreen);
  camera->cullingMask(0);
  game.Step();
  EXPECT_EQ(game.PixelAt({50, 50}), kBlue);
}

}  // namespace
}  // namespace engine
