#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/render/Screen.h"

namespace engine {
class SceneObject;
class Texture;
enum class Key : int32_t;
// Lets failed tests print a colour.
inline void PrintTo(const Color& color, std::ostream* out) {
  *out << color.ToText();
}

}  // namespace engine

// Runs the game in a test, on a simulated screen of any size. The game's clock starts on 4 June 2025 at noon, UTC, and
// only moves when the test runs frames.
//
//   Game game("scenes/Main", {.width = 1080, .height = 1920});
//   game.Tap({540, 200});
//   game.Run(1.0);
//   game.Tap("Play");
//   game.SavePicture("menu");
class Game {
 public:
  // Runs before the scene opens, for example to set what the phone answers or to write files that the game will find.
  //
  //   Game game("scenes/Main", {}, [] { engine::Phone::Answer(ADS, "getAdparamInt", 3); });
  using Preparation = std::function<void()>;
  // Without a scene, the game starts with an empty world.
  explicit Game(const std::string& scene = {}, const engine::Screen::Device& screen = {},
                const Preparation& prepare = nullptr);
  ~Game();
  Game(const Game&) = delete;
  Game& operator=(const Game&) = delete;

  void Open(const std::string& scene);

  // Step runs a single frame. Run runs as many frames as fit into the time.
  void Step(double seconds = 1.0 / 60.0);
  void Run(double seconds);
  // Runs frames until the condition is true. Returns false when that takes longer than so many seconds of game time.
  bool RunUntil(const std::function<bool()>& condition, double seconds = 10.0);
  // Like RunUntil, but waits in real time, for conditions that depend on other threads or servers. Returns false after
  // a minute.
  bool WaitUntil(const std::function<bool()>& condition);

  // Makes the test fail when the game logs an error, unless the error contains one of these texts.
  static void FailOnErrors(const std::vector<std::string>& exceptions = {});

  // Touches of the screen, in pixels from the lower left corner. Each of these functions also runs the frames it needs.
  void Press(glm::vec2 position, int finger = 0);
  void Move(glm::vec2 position, int finger = 0);
  void Release(int finger = 0);
  void Tap(glm::vec2 position);
  void Drag(glm::vec2 from, glm::vec2 to, double seconds = 0.2);
  // Returns the topmost active object of that name, or null.
  static engine::Ref<engine::SceneObject> Find(std::string_view name);
  // Returns where the middle of the object is on the screen, in pixels.
  static glm::vec2 PlaceOf(engine::Ref<engine::SceneObject> object);
  void Tap(engine::Ref<engine::SceneObject> object) { Tap(PlaceOf(object)); }
  // Taps the topmost active object of that name. The test fails when there is none.
  void Tap(const char* name);

  // Presses a key and releases it. Escape is the back key of a phone.
  void PressKey(engine::Key key);
  void Type(const std::string& text);

  // Returns a picture of the screen after the last frame. Frames are only drawn when a test asks for their picture,
  // which keeps tests fast.
  std::shared_ptr<engine::Texture> Picture();
  engine::Color PixelAt(glm::vec2 position);
  // Saves build/pictures/NAME.png when the environment variable PICTURES is set.
  void SavePicture(const std::string& name);

 private:
  const std::string _folder;
  const bool _ownsFolder;
  glm::vec2 _fingers[10];
  std::shared_ptr<engine::Texture> _picture;
};
