#pragma once

#include <memory>
#include <vector>

#include "engine/core/PerGame.h"
#include "engine/render/DrawList.h"
#include "engine/render/PictureDifference.h"

namespace engine {

class Camera;
class Renderer;
class RenderTarget;
class SpriteMask;

// Knows all cameras and renderers, and makes the lists of triangles that the graphics device draws.
class Stage {
 public:
  static Stage& Get();

  // Active cameras, renderers and masks call Enter and Leave to be in the lists below.
  template <class T>
  static void Enter(std::vector<T*>& all, T* one) {
    one->_index = static_cast<int>(all.size());
    all.push_back(one);
  }
  template <class T>
  static void Leave(std::vector<T*>& all, T* one) {
    if (one->_index < 0) return;
    all[one->_index] = all.back();
    all[one->_index]->_index = one->_index;
    all.pop_back();
    one->_index = -1;
  }
  std::vector<Camera*> cameras;
  std::vector<Renderer*> renderers;
  std::vector<SpriteMask*> masks;

  // Draws the frame and shows it. Does nothing when the picture would look like the last one. Without `buffers`, a
  // simulated device doesn't draw its frames; DrawScreen does so on request.
  void DrawFrame();
  // Makes the next frame draw the whole picture, because the window has lost it.
  void Invalidate() { _isValid = false; }
  // Draws the whole screen into a target.
  void DrawScreen(RenderTarget& target);
  // For tests: the targets in which a simulated device shows its frames, as a display would. They take turns, and the
  // first one has the latest picture.
  std::vector<std::shared_ptr<RenderTarget>> buffers;
  // Draws what one camera sees, at once.
  void DrawCamera(Camera& camera, Shader* replacement);
  // True while overlays hide everything that cameras see.
  static inline PerGame<bool> areCamerasCovered;
  int frame() const { return _frame; }
  // A number that changes with each picture that differs from the last one.
  int picture() const { return _picture; }

  // The camera whose beforeDraw runs, and the list that its listeners may add to.
  const Camera* currentCamera() const { return _currentCamera; }
  DrawList* currentList() const { return _currentList; }
  static Painter PainterOf(DrawList& list, const Camera& camera) { return {list, &camera}; }
  // Lends a list for a picture that isn't part of the frame. The list is kept afterwards, so that the next picture
  // needs no new memory.
  class Borrowed {
   public:
    Borrowed();
    ~Borrowed();
    Borrowed(const Borrowed&) = delete;
    DrawList& operator*() const { return *_list; }
    DrawList* operator->() const { return _list.get(); }

   private:
    std::unique_ptr<DrawList> _list;
  };

 private:
  struct Seen {
    int sortingOrder;
    float distance;
    uint64_t id;
    Renderer* renderer;
  };

  void ShowFrame(const DrawList& list, const PixelBox& difference);
  void CollectScreen(DrawList& list);
  void Collect(DrawList& list, Camera& camera, Shader* replacement);
  void CollectMasks(DrawList& list, const Camera& camera);
  void CollectOverlays(DrawList& list);
  void DrawSeen(DrawList& list, const Camera* camera);

  DrawList _lists[2];  // this frame's and the last frame's, in turn
  std::vector<std::unique_ptr<DrawList>> _spare;
  std::vector<Camera*> _order;
  std::vector<Seen> _seen;
  const Camera* _currentCamera = nullptr;
  DrawList* _currentList = nullptr;
  int _frame = 0;
  int _picture = 0;
  bool _isValid = false;
  glm::ivec2 _size{0};
  static constexpr int kRemembered = 4;
  int _shown = 0;
  PixelBox _differences[kRemembered];  // changes between the latest pictures shown; picture n is at n % kRemembered
};

}  // namespace engine
