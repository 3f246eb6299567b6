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

// All that can be seen, and all that sees: makes lists of triangles for the graphics device of what stands before the
// cameras.
class Stage {
 public:
  static Stage& Get();

  // Cameras, renderers and masks come and go with their components.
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

  // The frame's picture on the screen. Nothing is done when it would look like the last one. The screen of a simulated
  // device is drawn only for those who look at it, by DrawScreen.
  void DrawFrame();
  // The window's picture was lost: the next frame is drawn in any case.
  void Invalidate() { _isValid = false; }
  // The whole screen, drawn anew.
  void DrawScreen(RenderTarget& target);
  // For tests: where a simulated device shows its frames, as a display would. They take turns; the first one has the
  // latest picture.
  std::vector<std::shared_ptr<RenderTarget>> buffers;
  // What one camera sees, at once.
  void DrawCamera(Camera& camera, Shader* replacement);
  // True while overlays hide all that cameras see, which is then submitted only to get the graphics device ready.
  static inline PerGame<bool> areCamerasCovered;
  int frame() const { return _frame; }
  // Changes with each picture that differs from the one before.
  int picture() const { return _picture; }

  // The camera whose beforeDraw runs, and the list that its listeners may add to.
  const Camera* currentCamera() const { return _currentCamera; }
  DrawList* currentList() const { return _currentList; }
  static Painter PainterOf(DrawList& list, const Camera& camera) { return {list, &camera}; }
  // A list for one picture apart from the frame. It comes from a store of used lists, and so needs no new memory.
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

  DrawList _lists[2];  // of this frame and the last one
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
  PixelBox _differences[kRemembered];  // between the latest pictures shown, by their numbers
};

}  // namespace engine
