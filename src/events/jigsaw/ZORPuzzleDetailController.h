#pragma once

#include <memory>

#include "events/jigsaw/ZORPuzzleProgressView.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class AspectFitter;
class Label;
class PointerTrigger;
class RawImage;
class Toggle;
struct PointerEvent;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORResourceDefinition;

class ZORPuzzleDetailElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZAVTMPButton> backButton;
  engine::Ref<ZAVTMPButton> playButton;
  engine::Ref<ZAVTMPButton> previewButton;
  engine::Ref<engine::RawImage> puzzleImage;
  engine::Ref<engine::AspectFitter> puzzleShape;
  engine::Ref<engine::Label> viewTitleText;
  engine::Ref<engine::Label> puzzleTitleText;
  engine::Ref<engine::Label> puzzleMainText;
  engine::Ref<engine::SceneObject> puzzleNotificationContainer;
  engine::Ref<engine::Toggle> puzzleNotificationToggle;
  engine::Ref<engine::PointerTrigger> changePuzzleDraggableRegion;

  void Fields(engine::FieldVisitor& fields) override;
};

// One puzzle of the collection at large. The one in progress shows what the player has of it, and leads to the day's
// next piece or to a reminder of tomorrow's; a complete one can become the table's background. A swipe turns to its
// neighbour.
class ZORPuzzleDetailController final : public ZORMultiLayoutScreen<ZORPuzzleDetailElements> {
 public:
  using Puzzle = std::shared_ptr<ZORResourceDefinition>;

  engine::Callback<> onCancelCB;
  engine::Callback<> onPreviewSetCB;
  engine::Callback<Puzzle, bool> onChangePageCB;  // the puzzle that shows, and whether the next one is wanted

  void ConfigureWithResourceDefinition(Puzzle argResourceDefinition);
  void RefreshNotificationToggle() { StateChanged(); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override { DrawPuzzle(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORPuzzleDetailElements& layout) override;
  void Leave() override { onCancelCB(); }

 private:
  void DrawPuzzle();
  void OnDrag(const engine::PointerEvent& event);
  static void PlayButtonPressed();
  void PreviewButtonPressed();

  // In density-independent points: a fast movement of one frame, or a slow one from the press on.
  float changePuzzleDragThreshold = 40.0f;
  float changePuzzleDragDistance = 75.0f;

  Puzzle puzzleResourceDefinition;
  ZORPuzzleProgressView::Picture picture;
  bool changedPuzzleOnDrag = false;
};

}  // namespace ZOR
