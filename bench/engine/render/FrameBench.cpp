#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/assets/Assets.h"
#include "engine/render/BareProgram.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

// Draws 60 moving rectangles with a picture, once as a scene and once with BareProgram.

namespace {

using namespace engine;

// Width and height are those of the game's window when there is no display.
constexpr int kWidth = 1080, kHeight = 1920, kQuads = 60;
constexpr glm::vec2 kSize{142.0f, 212.0f};

glm::vec2 PlaceOf(int quad, int frame) {
  const float x = static_cast<float>((quad * 151 + frame * (3 + quad % 5)) % kWidth);
  const float y = static_cast<float>((quad * 397 + frame * (2 + quad % 7)) % kHeight);
  return {x, y};
}

std::vector<Rect> RectanglesOf(int frame) {
  std::vector<Rect> rectangles;
  for (int i = kQuads; i-- > 0;) {
    const glm::vec2 place = PlaceOf(i, frame);
    rectangles.push_back(Rect::FromCorners(place - kSize * 0.5f, place + kSize * 0.5f));
  }
  return rectangles;
}

std::shared_ptr<Texture> CardPicture() {
  const auto texture = Texture::Create(static_cast<int>(kSize.x), static_cast<int>(kSize.y));
  for (int y = 0; y < texture->height(); ++y) {
    for (int x = 0; x < texture->width(); ++x) {
      const bool isEdge = x == 0 || y == 0 || x == texture->width() - 1 || y == texture->height() - 1;
      texture->SetPixel(x, y, isEdge ? Color::Clear : Color{x / kSize.x, y / kSize.y, 0.5f, 1.0f});
    }
  }
  texture->Apply(Pixels::Drop);
  return texture;
}

class Scene {
 public:
  Scene() {
    const auto camera = SceneObject::Create("Main Camera");
    camera->transform()->position({kWidth / 2, kHeight / 2, -100});
    camera->AddComponent<Camera>()->orthographicSize(kHeight / 2);
    camera->GetComponent<Camera>()->backgroundColor({0.06f, 0.24f, 0.22f, 1.0f});
    const auto sprite = Sprite::Create(CardPicture());
    for (int i = 0; i < kQuads; ++i) {
      _quads.push_back(SceneObject::Create("Quad")->transform());
      _quads.back()->object()->AddComponent<SpriteRenderer>()->sprite(sprite);
    }
    Move(0);
    for (int i = 0; i < 3; ++i) Frame::Run(1.0 / 60.0);
  }
  ~Scene() { Scenes::CloseAll(); }

  void Move(int frame) {
    for (int i = 0; i < kQuads; ++i) _quads[i]->localPosition({PlaceOf(i, frame), static_cast<float>(i) * 0.1f});
  }

 private:
  std::vector<Ref<Transform>> _quads;
};

void IdleFrame(benchmark::State& state) {
  const Scene scene;
  for (auto _ : state) Frame::Run(1.0 / 60.0);
  glFinish();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

// Draws each frame once as a scene and once with BareProgram, so that a busy machine slows both.
void MovingQuads(benchmark::State& state) {
  Scene scene;
  BareProgram bare({kWidth, kHeight});
  std::vector<double> ours, bares;
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    const auto start = std::chrono::steady_clock::now();
    scene.Move(frame);
    Frame::Run(1.0 / 60.0);
    glFinish();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    state.SetIterationTime(passed.count());
    ours.push_back(passed.count());
    bares.push_back(bare.Draw(RectanglesOf(frame)));
  }
  state.counters["bare_us"] = MedianOf(bares) * 1e6;
  state.counters["us"] = MedianOf(ours) * 1e6;
  state.counters["times_bare"] = MedianOf(ours) / MedianOf(bares);
}
BENCHMARK(MovingQuads)->Unit(benchmark::kMicrosecond)->UseManualTime()->MinTime(3.0);

}  // namespace
