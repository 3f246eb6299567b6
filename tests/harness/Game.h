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
// How failed tests show a colour.
inline void PrintTo(const Color& color, std::ostream* out) {
  *out << color.ToText();
}

}  // namespace engine

// A game as a player has it, for tests: a scene on a screen of any size, without a display, whose time only moves when
// the test says so: it begins on 4 June 2025 at noon, UTC. Everything of it is gone when this object ends, state of
// classes included. Its files go too, unless the test derives from FreshGame, which keeps them for the next game.
//
//   Game game("scenes/Main", {.width = 1080, .height = 1920});
//   game.Tap({540, 200});
//   game.Run(1.0);
//   game.Tap("Play");
//   game.SavePicture("menu");
class Game {
 public:
  // Without a scene the world is empty, for tests that build their own objects. The preparation runs in the new game,
  // before its scene opens: for what the phone answers, or for files that stand there already.
  //
  //   Game game("scenes/Main", {}, [] { engine::Phone::Answer(ADS, "getAdparamInt", 3); });
  using Preparation = std::function<void()>;
  explicit Game(const std::string& scene = {}, const engine::Screen::Device& screen = {},
                const Preparation& prepare = nullptr);
  ~Game();
  Game(const Game&) = delete;
  Game& operator=(const Game&) = delete;

  void Open(const std::string& scene);

  // One frame, or as many as fit into some seconds of the game.
  void Step(double seconds = 1.0 / 60.0);
  void Run(double seconds);
  // Frames until it holds. False when it didn't within so many seconds of the game.
  bool RunUntil(const std::function<bool()>& condition, double seconds = 10.0);
  // The same for what other threads and servers do: no faster than a player's screen, since a busy machine takes its
  // time. False after a minute.
  bool WaitUntil(const std::function<bool()>& condition);

  // From now on what the game logs as an error fails the test, unless it holds one of these words.
  static void FailOnErrors(const std::vector<std::string>& exceptions = {});

  // Fingers, in pixels from the lower left. Each of these runs the frames that it needs.
  void Press(glm::vec2 position, int finger = 0);
  void Move(glm::vec2 position, int finger = 0);
  void Release(int finger = 0);
  void Tap(glm::vec2 position);
  void Drag(glm::vec2 from, glm::vec2 to, double seconds = 0.2);
  // The topmost object of that name that is active. Missing when there is none.
  static engine::Ref<engine::SceneObject> Find(std::string_view name);
  // The middle of an object as its camera shows it, in pixels.
  static glm::vec2 PlaceOf(engine::Ref<engine::SceneObject> object);
  void Tap(engine::Ref<engine::SceneObject> object) { Tap(PlaceOf(object)); }
  // Fails the test when nothing has that name.
  void Tap(const char* name);

  // A key of a keyboard, down and up again; Escape is the phone's back key. Text goes to the field that was tapped.
  void PressKey(engine::Key key);
  void Type(const std::string& text);

  // What the screen shows after the last frame. It is drawn when a test looks, so frames that nobody sees are fast.
  std::shared_ptr<engine::Texture> Picture();
  engine::Color PixelAt(glm::vec2 position);
  // For looking: build/pictures/NAME.png, when the environment variable PICTURES is set.
  void SavePicture(const std::string& name);

 private:
  const std::string _folder;
  const bool _ownsFolder;
  glm::vec2 _fingers[10];
  std::shared_ptr<engine::Texture> _picture;
};
