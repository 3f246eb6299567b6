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

// Shows one puzzle of the collection. For an unfinished puzzle, players can play for the day's piece or ask for a
// reminder of tomorrow's. A finished puzzle can become the table's background.
class ZORPuzzleDetailController final : public ZORMultiLayoutScreen<ZORPuzzleDetailElements> {
 public:
  using Puzzle = std::shared_ptr<ZORResourceDefinition>;

  engine::Callback<> onCancelCB;
  engine::Callback<> onPreviewSetCB;
  // Gets the puzzle that shows, and whether to go on to the next puzzle or back to the previous one.
  engine::Callback<Puzzle, bool> onChangePageCB;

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

  // A swipe turns the page after changePuzzleDragThreshold within one frame, or after changePuzzleDragDistance since
  // the press. Both are in density-independent points.
  float changePuzzleDragThreshold = 40.0f;
  float changePuzzleDragDistance = 75.0f;

  Puzzle puzzleResourceDefinition;
  ZORPuzzleProgressView::Picture picture;
  bool changedPuzzleOnDrag = false;
};

}  // namespace ZOR
