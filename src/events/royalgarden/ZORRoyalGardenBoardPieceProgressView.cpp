#include "events/royalgarden/ZORRoyalGardenBoardPieceProgressView.h"

#include <algorithm>

#include "app/AreAnimationsReduced.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {

ENGINE_COMPONENT(ZORRoyalGardenBoardPieceProgressView)

void ZORRoyalGardenBoardPieceProgressView::OnWake() {
  engine::Component::OnWake();
  progressViewButton->onClick += {this, [this] { onPressed(); }};
}

void ZORRoyalGardenBoardPieceProgressView::Show(int32_t argShapeIndex) {
  pieceShapeIndex = argShapeIndex;
  const auto manager = ZORRoyalGardenEventsManager::instance();
  const auto event = manager->activeEvent();
  const auto& shapes = manager->royalGardenDefinition().shapes();
  const bool isThere = event && argShapeIndex >= 0 && argShapeIndex < std::ssize(shapes);
  object()->SetActive(isThere);
  if (!isThere) return;

  const auto& garden = event->gardenGameData();
  const auto pieces = garden.GetAllGamePiecesForShapeIndex(argShapeIndex);
  const auto found = std::count_if(pieces.begin(), pieces.end(),
                                   [&](const auto* piece) { return garden.IsPieceFullyRevealed(*piece); });
  const bool isComplete = found == std::ssize(pieces);
  for (size_t i = 0; i < backgroundShapeImages.size(); i++) backgroundShapeImages[i]->SetActive(i + 1 < pieces.size());
  progressLabel->text(engine::Format("{0}/{1}", found, pieces.size()));
  progressLabel->object()->SetActive(!isComplete);
  completionCheckmark->object()->SetActive(isComplete);

  const ZORRoyalGardenShape& shape = shapes[argShapeIndex];
  const ZORRoyalGardenCell size = shape.GetSize();
  const auto blossom = manager->royalGardenDefinition().GetBlossomForShapeIndex(argShapeIndex);
  size_t used = 0;
  shape.ForEachCellInShape([&](int32_t x, int32_t y) {
    if (used >= shapeImages.size()) return;
    const auto& image = shapeImages[used++];
    image->sprite(blossom);
    image->rectTransform()->parent()->rectTransform()->anchoredPosition(
        {(static_cast<float>(x) - static_cast<float>(size.x - 1) * 0.5f) * cellSize,
         (static_cast<float>(size.y - 1) * 0.5f - static_cast<float>(y)) * cellSize});
  });
  for (size_t i = 0; i < shapeImages.size(); i++) {
    shapeImages[i]->rectTransform()->parent()->object()->SetActive(i < used);
  }
}

void ZORRoyalGardenBoardPieceProgressView::PlayFullyRevealedTween() {
  const auto& times = ZORRoyalGardenEventsManager::instance()->screenAnimationParams();
  ZORScaleTweener::GetPooledTween(
      glm::vec3(times.progressViewCheckmarkScaleInAmount), glm::vec3(1.0f), completionCheckmark->transform(), false,
      {.duration = times.progressViewCheckmarkScaleInDuration, .easing = times.progressViewCheckmarkScaleInTweenEasing})
      ->Start();
  ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, completionCheckmark,
                                             {.duration = times.progressViewCheckmarkFadeInDuration})
      ->Start();
  if (AreAnimationsReduced()) return;
  pieceProgressCompleteParticleBurst->object()->SetActive(true);
  pieceProgressCompleteParticleBurst->Play();
}

void ZORRoyalGardenBoardPieceProgressView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("progressViewButton", progressViewButton);
  fields.Needs("shapeImages", shapeImages);
  fields("backgroundShapeImages", backgroundShapeImages);
  fields.Needs("progressLabel", progressLabel);
  fields.Needs("completionCheckmark", completionCheckmark);
  fields.Needs("pieceProgressCompleteParticleBurst", pieceProgressCompleteParticleBurst);
  fields("cellSize", cellSize);
}

}  // namespace ZOR
