#include "harness/Game.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <unicode/locid.h>
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stage.h"
#include "engine/render/Texture.h"
#include "engine/scene/Frame.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/localisation/ZORLocalization.h"

using engine::Input;

namespace {

constexpr double kFrame = 1.0 / 60.0;

// The environment variable GAME_LANGUAGE, such as PT-BR, runs any test in that language.
void UseLanguage(const std::string& code) {
  using ZOR::ZORLocalization;
  icu::Locale place(code.c_str());
  UErrorCode status = U_ZERO_ERROR;
  place.addLikelySubtags(status);
  engine::DeviceFacts& phone = engine::Device::facts();
  phone.country = place.getCountry();
  for (const auto& [name, language] : NamesOf(phone.language)) {
    if (ZORLocalization::ConvertEngineLocaleToLocalization(language) != code) continue;
    phone.language = language;
    return;
  }
  // No language of the phone selects this language in the game, so the language is stored as the player's own choice.
  engine::Preferences::SetString(ZORLocalization::LANGUAGE_SAVE_KEY, code);
}

}  // namespace

Game::Game(const std::string& scene, const engine::Screen::Device& screen, const Preparation& prepare)
    : _folder(testing::TempDir() + "quarrow" + std::to_string(getpid())),
      _ownsFolder(!std::filesystem::exists(_folder)) {
  engine::PerGameBase::ResetAll();
  engine::Folders::MoveTo(_folder);
  engine::Clock::Hold(engine::DateTime(2025, 6, 4, 12));
  engine::Clock::zone("UTC");
  engine::Screen::Simulate(screen);
  if (const char* language = std::getenv("GAME_LANGUAGE")) UseLanguage(language);
  if (prepare) prepare();
  if (!scene.empty()) Open(scene);
}

Game::~Game() {
  engine::Scenes::CloseAll();
  engine::PerGameBase::ResetAll();
  if (_ownsFolder) std::filesystem::remove_all(_folder);
}

void Game::Open(const std::string& scene) {
  EXPECT_TRUE(engine::Scenes::Load(scene)) << scene;
}

void Game::Step(double seconds) {
  _picture = nullptr;
  engine::Frame::Run(seconds);
}

void Game::Run(double seconds) {
  RunUntil([] { return false; }, seconds);
}

bool Game::RunUntil(const std::function<bool()>& condition, double seconds) {
  for (double passed = 0.0; passed < seconds - kFrame * 0.5; passed += kFrame) {
    if (condition()) return true;
    Step(kFrame);
  }
  return condition();
}

bool Game::WaitUntil(const std::function<bool()>& condition) {
  using Clock = std::chrono::steady_clock;
  const auto end = Clock::now() + std::chrono::minutes(1);
  while (!condition()) {
    if (Clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::duration<double>(kFrame));
    Step(kFrame);
  }
  return true;
}

void Game::FailOnErrors(const std::vector<std::string>& exceptions) {
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [exceptions](engine::LogLevel level, const std::string& line) {
        const auto isMeant = [&line](const std::string& words) { return line.find(words) != std::string::npos; };
        if (level == engine::LogLevel::Error && std::ranges::none_of(exceptions, isMeant)) ADD_FAILURE() << line;
      });
}

void Game::Press(glm::vec2 position, int finger) {
  _fingers[finger] = position;
  Input::TouchBegan(finger, position);
  Step();
}

void Game::Move(glm::vec2 position, int finger) {
  _fingers[finger] = position;
  Input::TouchMoved(finger, position);
  Step();
}

void Game::Release(int finger) {
  Input::TouchEnded(finger, _fingers[finger]);
  Step();
}

void Game::Tap(glm::vec2 position) {
  Press(position);
  Release();
}

void Game::Drag(glm::vec2 from, glm::vec2 to, double seconds) {
  Press(from);
  const int steps = std::max(1, static_cast<int>(seconds * 60.0));
  for (int i = 1; i <= steps; ++i) Move(glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps)));
  Release();
}

engine::Ref<engine::SceneObject> Game::Find(std::string_view name) {
  const auto all = engine::Scenes::FindComponents<engine::Transform>(engine::Among::Active);
  const auto topmost = std::find_if(all.rbegin(), all.rend(), [name](const auto& one) { return one->name() == name; });
  return topmost == all.rend() ? nullptr : (*topmost)->object();
}

void Game::Tap(const char* name) {
  const auto object = Find(name);
  ASSERT_TRUE(object) << "nothing active is called " << name;
  Tap(object);
}

void Game::PressKey(engine::Key key) {
  Input::KeyPressed(key);
  Input::KeyReleased(key);
  Step();
}

void Game::Type(const std::string& text) {
  Input::TextTyped(text);
  Step();
}

glm::vec2 Game::PlaceOf(engine::Ref<engine::SceneObject> object) {
  engine::Ref<engine::Camera> camera = engine::Camera::main();
  glm::vec3 middle = object->transform()->position();
  if (const auto canvas = object->GetComponentInParent<engine::Canvas>()) {
    const auto rectangle = object->rectTransform();
    middle = rectangle->TransformPoint({rectangle->rect().center(), 0.0f});
    if (canvas->isOverlay()) return middle;
    if (const auto own = canvas->rootCanvas()->worldCamera()) camera = own;
  } else if (const auto renderer = object->GetComponent<engine::Renderer>()) {
    middle = renderer->bounds().center;
  }
  return camera->WorldToScreenPoint(middle);
}

std::shared_ptr<engine::Texture> Game::Picture() {
  if (!_picture) _picture = engine::Graphics::CaptureScreen();
  return _picture;
}

engine::Color Game::PixelAt(glm::vec2 position) {
  return Picture()->GetPixel(static_cast<int>(position.x), static_cast<int>(position.y));
}

void Game::SavePicture(const std::string& name) {
  if (!std::getenv("PICTURES")) return;
  std::filesystem::create_directories("build/pictures");
  std::ofstream("build/pictures/" + name + ".png", std::ios::binary) << Picture()->EncodeToPng();
}
