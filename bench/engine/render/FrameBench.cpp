#include <SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

// A frame of 60 moving rectangles with a picture, once as a scene and once as the barest program that shows the same.

namespace {

using namespace engine;

// The size that the window has without a display.
constexpr int kWidth = 1080, kHeight = 1920, kQuads = 60;
constexpr glm::vec2 kSize{142.0f, 212.0f};

glm::vec2 PlaceOf(int quad, int frame) {
  const float x = static_cast<float>((quad * 151 + frame * (3 + quad % 5)) % kWidth);
  const float y = static_cast<float>((quad * 397 + frame * (2 + quad % 7)) % kHeight);
  return {x, y};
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

// What SDL and OpenGL need at the least, in a window and context of its own.
class BareProgram {
 public:
  BareProgram() : _outerWindow(SDL_GL_GetCurrentWindow()), _outerContext(SDL_GL_GetCurrentContext()) {
    _window = SDL_CreateWindow("", 0, 0, kWidth, kHeight, SDL_WINDOW_OPENGL);
    _context = SDL_GL_CreateContext(_window);
    uint32_t names[4];
    glGenVertexArrays(1, &names[0]);
    glBindVertexArray(names[0]);
    glGenBuffers(1, &names[1]);
    glBindBuffer(GL_ARRAY_BUFFER, names[1]);
    glVertexAttribPointer(0, 4, GL_FLOAT, false, sizeof(glm::vec4), nullptr);
    glEnableVertexAttribArray(0);
    glGenTextures(1, &names[2]);
    glBindTexture(GL_TEXTURE_2D, names[2]);
    const std::vector<uint32_t> pixels(static_cast<size_t>(kSize.x * kSize.y), 0xff808080);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, static_cast<int>(kSize.x), static_cast<int>(kSize.y), 0, GL_RGBA,
                 GL_UNSIGNED_BYTE, pixels.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    const uint32_t program = glCreateProgram();
    glAttachShader(program, Compile(GL_VERTEX_SHADER,
                                    "#version 300 es\nlayout(location = 0) in vec4 v; out vec2 uv;\n"
                                    "void main() { gl_Position = vec4(v.xy, 0.0, 1.0); uv = v.zw; }"));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER,
                                    "#version 300 es\nprecision highp float; uniform sampler2D t; in vec2 uv;\n"
                                    "out vec4 color; void main() { color = texture(t, uv); }"));
    glLinkProgram(program);
    glUseProgram(program);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glViewport(0, 0, kWidth, kHeight);
    SDL_GL_MakeCurrent(_outerWindow, _outerContext);
  }
  ~BareProgram() {
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
  }

  // Answers its seconds.
  double Draw(int frame) {
    SDL_GL_MakeCurrent(_window, _context);
    const auto start = std::chrono::steady_clock::now();
    _vertices.clear();
    for (int i = kQuads; i-- > 0;) {
      const glm::vec2 place = PlaceOf(i, frame);
      for (const glm::vec2 part : {glm::vec2{0, 0}, {0, 1}, {1, 1}, {0, 0}, {1, 1}, {1, 0}}) {
        const glm::vec2 corner = (place + kSize * (part - 0.5f)) / glm::vec2(kWidth, kHeight) * 2.0f - 1.0f;
        _vertices.emplace_back(corner, part);
      }
    }
    glClearColor(0.06f, 0.24f, 0.22f, 1.0f);
    glClear(GL_COLOR_BUFFER_BIT);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(_vertices.size() * sizeof(glm::vec4)), _vertices.data(),
                 GL_STREAM_DRAW);
    glDrawArrays(GL_TRIANGLES, 0, static_cast<int>(_vertices.size()));
    glFinish();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    SDL_GL_MakeCurrent(_outerWindow, _outerContext);
    return passed.count();
  }

 private:
  static uint32_t Compile(GLenum stage, const char* source) {
    const uint32_t shader = glCreateShader(stage);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    return shader;
  }

  SDL_Window* _outerWindow;
  SDL_GLContext _outerContext;
  SDL_Window* _window;
  SDL_GLContext _context;
  std::vector<glm::vec4> _vertices;
};

double MedianOf(std::vector<double>& values) {
  std::nth_element(values.begin(), values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2), values.end());
  return values[values.size() / 2];
}

// Frame by frame in turn, so that whatever else the machine does slows both.
void MovingQuads(benchmark::State& state) {
  Scene scene;
  BareProgram bare;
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
    bares.push_back(bare.Draw(frame));
  }
  state.counters["bare_us"] = MedianOf(bares) * 1e6;
  state.counters["us"] = MedianOf(ours) * 1e6;
  state.counters["times_bare"] = MedianOf(ours) / MedianOf(bares);
}
BENCHMARK(MovingQuads)->Unit(benchmark::kMicrosecond)->UseManualTime()->MinTime(3.0);

// The table as a player sees it: cloth, 28 places, 24 cards with their shadows. One card moves.
void CardTable(benchmark::State& state) {
  const auto camera = SceneObject::Create("Main Camera");
  camera->transform()->position({0, 0, -100});
  camera->AddComponent<Camera>()->orthographicSize(kHeight / 2);
  camera->GetComponent<Camera>()->clearFlags(ClearFlags::Depth);
  const std::string bundles = "AssetBundles/Android/";
  const auto add = [&bundles](const std::string& picture, glm::vec3 place, glm::vec2 size) {
    const auto object = SceneObject::Create("Sprite");
    const auto renderer = object->AddComponent<SpriteRenderer>();
    renderer->sprite(Assets::Load<Sprite>(bundles + picture));
    object->transform()->position(place);
    object->transform()->localScale(glm::vec3(size / renderer->size(), 1.0f));
    return object;
  };
  add("backgrounds/felt.bundle/felt", {0, 0, 90}, {kHeight, kHeight});
  Ref<SceneObject> card;
  for (int i = 0; i < 28; ++i) {
    const glm::vec3 place{static_cast<float>(i % 7 - 3) * 151.0f, static_cast<float>(i / 7) * -256.0f + 500.0f, 0.0f};
    add("3x/spots.bundle/spot", place + glm::vec3(0, 0, 50), {142, 212});
    if (i % 7 == 0) continue;
    add("shadow.bundle/shadow", place + glm::vec3(0, 0, 20), {180, 250});
    const std::string name = std::string(1, "sdch"[i / 7]) + std::to_string(i % 7 + 6);
    card = add("3x/phone/cards.bundle/card_" + name, place, {142, 212});
    card->GetComponent<SpriteRenderer>()->sharedMaterial(Assets::Load<Material>("materials/card"));
  }
  for (int i = 0; i < 3; ++i) Frame::Run(1.0 / 60.0);
  glFinish();
  const auto usedCpu = [] { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; };
  const double before = usedCpu();
  for (auto _ : state) {
    card->transform()->localPosition(card->transform()->localPosition() + glm::vec3(0.5f, 0.0f, 0.0f));
    Frame::Run(1.0 / 60.0);
    glFinish();
  }
  // Drawn by software, a frame keeps all cores busy.
  state.counters["cpu_us"] = (usedCpu() - before) / static_cast<double>(state.iterations()) * 1e6;
  Scenes::CloseAll();
}
BENCHMARK(CardTable)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace
