#include "events/jigsaw/ZORPuzzleDetailController.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerTrigger.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "foundation/ZORResourceDefinition.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;

constexpr float DPI_OF_A_POINT = 160.0f;

}  // namespace

ENGINE_COMPONENT(ZORPuzzleDetailController)
ENGINE_COMPONENT(ZORPuzzleDetailElements)

void ZORPuzzleDetailElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("backButton", backButton);
  fields.Needs("playButton", playButton);
  fields.Needs("previewButton", previewButton);
  fields.Needs("puzzleImage", puzzleImage);
  fields.Needs("puzzleShape", puzzleShape);
  fields.Needs("viewTitleText", viewTitleText);
  fields.Needs("puzzleTitleText", puzzleTitleText);
  fields.Needs("puzzleMainText", puzzleMainText);
  fields.Needs("puzzleNotificationContainer", puzzleNotificationContainer);
  fields.Needs("puzzleNotificationToggle", puzzleNotificationToggle);
  fields.Needs("changePuzzleDraggableRegion", changePuzzleDraggableRegion);
}

void ZORPuzzleDetailController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("changePuzzleDragThreshold", changePuzzleDragThreshold);
  fields("changePuzzleDragDistance", changePuzzleDragDistance);
}

void ZORPuzzleDetailController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORPuzzleDetailElements::backButton, {this, &ZORPuzzleDetailController::Leave});
  WireButton(&ZORPuzzleDetailElements::playButton, {this, [] { PlayButtonPressed(); }});
  WireButton(&ZORPuzzleDetailElements::previewButton, {this, &ZORPuzzleDetailController::PreviewButtonPressed});
  ForEachLayout([this](ZORPuzzleDetailElements& layout) {
    layout.changePuzzleDraggableRegion->On(engine::PointerKind::Drag) +=
        {this, [this](engine::PointerEvent& event) { OnDrag(event); }};
    layout.changePuzzleDraggableRegion->On(engine::PointerKind::EndDrag) +=
        {this, [this](engine::PointerEvent&) { changedPuzzleOnDrag = false; }};
    layout.puzzleNotificationToggle->onValueChanged +=
        {this, [](bool isOn) { ZORPuzzleManager::instance()->SetPuzzlePieceNotificationsEnabled(isOn); }};
  });
}

void ZORPuzzleDetailController::ConfigureWithResourceDefinition(Puzzle argResourceDefinition) {
  if (std::exchange(puzzleResourceDefinition, argResourceDefinition) == argResourceDefinition) return;
  DrawPuzzle();
}

void ZORPuzzleDetailController::DrawPuzzle() {
  const glm::vec2 room =
      currentlyDisplayedElement()->changePuzzleDraggableRegion->object()->rectTransform()->rect().size();
  const int32_t height = engine::RoundToInt(ZAVUIManager::instance()->UIToScreenSpace(room).y);
  picture = ZORPuzzleProgressView::ConvertPuzzleToRenderTexture(*puzzleResourceDefinition, std::max(height, 1));
  StateChanged();
}

void ZORPuzzleDetailController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  DrawPuzzle();
}

void ZORPuzzleDetailController::ShowState(ZORPuzzleDetailElements& layout) {
  const auto manager = ZORPuzzleManager::instance();
  if (!puzzleResourceDefinition || !manager) return;
  const ZORPuzzleDescriptor& descriptor =
      *manager->GetPuzzleDescriptorFromResourceId(puzzleResourceDefinition->UniqueId());
  const auto& progress = manager->currPuzzleProgress();
  const bool isInProgress = puzzleResourceDefinition->IsInProgress && progress;
  const bool canWinToday = manager->CanAwardNewPieceNow();
  layout.puzzleImage->texture(picture.texture);
  layout.puzzleImage->uvRect(picture.uvRect);
  layout.puzzleShape->aspectRatio(static_cast<float>(descriptor.puzzleShape->numPuzzlePieceCols) /
                                  static_cast<float>(descriptor.puzzleShape->numPuzzlePieceRows));
  layout.viewTitleText->text(ZORLocalization::Get(isInProgress ? Key::PUZZLE_IN_PROGRESS : Key::PUZZLE_COMPLETED));
  layout.puzzleTitleText->text(isInProgress
                                   ? ZORLocalization::Get(Key::PUZZLE_NUM_PIECES_EARNED,
                                                          static_cast<int32_t>(progress->completedPieceList.size()),
                                                          progress->puzzleShape().numPieces())
                                   : descriptor.puzzleDescription.Get());
  layout.puzzleMainText->text(ZORLocalization::Get(!isInProgress ? Key::PUZZLE_SET_AS_BACKGROUND_PROMPT
                                                   : canWinToday ? Key::PUZZLE_AVAILABLE_MESSAGE
                                                                 : Key::PUZZLE_UNAVAILABLE_MESSAGE));
  layout.puzzleNotificationContainer->SetActive(isInProgress && !canWinToday);
  layout.puzzleNotificationToggle->SetIsOnWithoutNotify(manager->puzzlePieceNotificationsEnabled());
  layout.playButton->object()->SetActive(isInProgress && canWinToday);
  layout.previewButton->object()->SetActive(!isInProgress);
}

// --- What players do ---

// Returns to the deal in play, or starts a new one.
void ZORPuzzleDetailController::PlayButtonPressed() {
  const auto ui = ZAVUIManager::instance();
  const auto logic = ZORGameLogic::instance();
  if (ui->IsResultsUIShowing()) logic->OnEndGameFlowFinished();
  ui->DismissAllViewsImmediately();
  if (logic->IsGameInProgress()) return;
  logic->SetLastKnownEntryPoint("None");
  logic->DealNewRandomGame();
}

void ZORPuzzleDetailController::PreviewButtonPressed() {
  ZORPuzzleManager::ShowCustomizePreview(puzzleResourceDefinition->UniqueId(), {this, [this] { onPreviewSetCB(); }},
                                         nullptr);
}

// A swipe to the side turns to the next or previous puzzle, only once for each swipe.
void ZORPuzzleDetailController::OnDrag(const engine::PointerEvent& event) {
  const float point = ZORUtil::GetScreenDPI() / DPI_OF_A_POINT;
  const bool isFast = std::abs(event.delta.x) >= changePuzzleDragThreshold * point;
  const bool isFar = std::abs(event.position.x - event.pressPosition.x) > changePuzzleDragDistance * point;
  if (changedPuzzleOnDrag || (!isFast && !isFar) || std::abs(event.delta.x) < std::abs(event.delta.y)) return;
  changedPuzzleOnDrag = true;
  onChangePageCB(puzzleResourceDefinition, event.delta.x < 0.0f);
}

}  // namespace ZOR
