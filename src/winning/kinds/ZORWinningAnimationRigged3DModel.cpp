#include "winning/kinds/ZORWinningAnimationRigged3DModel.h"

#include <algorithm>
#include <cmath>

#include "cards/ZORDeck.h"
#include "engine/animation/AnimationClip.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORLogger.h"
#include "winning/kinds/ZORWinningAnimationRigged3DModelController.h"

namespace ZOR {
namespace {

constexpr float SAFETY_SECONDS = 1.0f;

}  // namespace

// --- One ---

ZORWinningAnimationRigged3DModel::ZORWinningAnimationRigged3DModel(const Model& argModel, engine::Ref<ZORDeck> argDeck,
                                                                   const Rects& rects)
    : ZORWinningAnimationBase(argDeck, rects), model(argModel), animationDuration(model.loopAnimationForTime) {
  if (animationDuration > 0.0f) return;
  animationDuration = model.animationToPlay ? std::min(model.animationToPlay->length(), MAX_CLIP_DURATION) : 0.0f;
}

void ZORWinningAnimationRigged3DModel::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  SetAllCardsVisibility(false, false);
  if (model.modelTemplate) {
    modelInstance = engine::Instantiate(model.modelTemplate, deck->transform()->parent());
    controller = modelInstance->GetComponent<ZORWinningAnimationRigged3DModelController>();
  }
  if (!controller || !model.animationToPlay) {
    ZORLogger::LogError("A winning animation has no model that could play.");
    return Cleanup(true);
  }
  StartAnimationTimer(animationDuration + SAFETY_SECONDS);
  controller->InitializeCardModel();
  controller->RotateAroundY(model.modelYRotation);
  if (centerOnRectParameters()) controller->PositionAndScaleToFitRects(screenRect, playfieldRect);
  if (showsBesideCollectionPopup && controller->animationCamera) controller->animationCamera->depth(0.0f);
  controller->PlayAnimation(model.animationToPlay, animationDuration,
                            WhileItLasts([this] { CancelSequence(true, true); }));
}

void ZORWinningAnimationRigged3DModel::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (argImmediate || !controller) return Cleanup(argPerformCallback);
  controller->PlayOutro(0.0f, WhileItLasts([this, argPerformCallback] { Cleanup(argPerformCallback); }));
}

void ZORWinningAnimationRigged3DModel::Cleanup(bool performCallback) {
  if (modelInstance) modelInstance->Destroy();
  ZORWinningAnimationBase::Cleanup(performCallback);
}

float ZORWinningAnimationRigged3DModel::GetCancelDuration() const {
  if (controller) return controller->GetOutroTime();
  const auto waiting =
      model.modelTemplate ? model.modelTemplate->GetComponent<ZORWinningAnimationRigged3DModelController>() : nullptr;
  return waiting ? waiting->GetOutroTime() : 0.0f;
}

// --- Two ---

ZORWinningAnimationMultipleRigged3DModels::ZORWinningAnimationMultipleRigged3DModels(const Single::Model& left,
                                                                                     const Single::Model& right,
                                                                                     float sensorSize,
                                                                                     engine::Ref<ZORDeck> argDeck,
                                                                                     const Rects& rects)
    : ZORWinningAnimationBase(argDeck, rects),
      winningAnimationRigged3DModels{engine::Make<Single>(left, argDeck, rects),
                                     engine::Make<Single>(right, argDeck, rects)},
      cameraSensorSizeMultiplier(sensorSize) {}

void ZORWinningAnimationMultipleRigged3DModels::isDisplayingPreview(bool isPreview) {
  ZORWinningAnimationBase::isDisplayingPreview(isPreview);
  for (const auto& each : winningAnimationRigged3DModels) each->isDisplayingPreview(isPreview);
}

void ZORWinningAnimationMultipleRigged3DModels::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                           const Rects& rects) {
  ZORWinningAnimationBase::Initialize(foundations, argDeck, rects);
  for (const auto& each : winningAnimationRigged3DModels) each->Initialize(foundations, argDeck, rects);
}

float ZORWinningAnimationMultipleRigged3DModels::GetDuration() const {
  const auto& [left, right] = winningAnimationRigged3DModels;
  return std::min(left->GetDuration(), right->GetDuration());
}

float ZORWinningAnimationMultipleRigged3DModels::GetCancelDuration() const {
  const auto& [left, right] = winningAnimationRigged3DModels;
  return std::max(left->GetCancelDuration(), right->GetCancelDuration());
}

void ZORWinningAnimationMultipleRigged3DModels::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  SetAllCardsVisibility(false, false);
  animationsCompleted = 0;
  completesWithCallback = true;
  for (const auto& each : winningAnimationRigged3DModels) {
    each->centerOnRectParameters(centerOnRectParameters());
    each->showsBesideCollectionPopup = showsBesideCollectionPopup;
    each->StartSequence({this, &ZORWinningAnimationMultipleRigged3DModels::OnModelCompleted});
    if (!isRunning()) return;  // neither model could play
    if (each->GetDuration() <= GetDuration()) continue;
    After(GetDuration() - each->GetCancelDuration(), [each] { each->CancelSequence(true, false); });
  }
  ShowThroughOneCamera();
}

// The left model's camera shows both models, each in the middle of its half of the playfield.
void ZORWinningAnimationMultipleRigged3DModels::ShowThroughOneCamera() {
  const auto left = winningAnimationRigged3DModels[0]->controller,
             right = winningAnimationRigged3DModels[1]->controller;
  if (!left || !right || !left->animationCamera || !right->animationCamera) return;
  engine::Camera& camera = *left->animationCamera;
  camera.sensorSize(camera.sensorSize() * cameraSensorSizeMultiplier);
  right->animationCamera->enabled(false);
  const float width = std::abs(camera.transform()->position().z) * camera.sensorSize().x / camera.focalLength();
  const float quarter = width / 4.0f * playfieldRect.width / screenRect.width;
  left->MoveModel({-quarter, 0.0f, 0.0f});
  right->MoveModel({quarter, 0.0f, 0.0f});
  for (const auto& each : {left, right}) each->SlideFurther(cameraSensorSizeMultiplier);
}

void ZORWinningAnimationMultipleRigged3DModels::OnModelCompleted() {
  if (++animationsCompleted == winningAnimationRigged3DModels.size()) Cleanup(completesWithCallback);
}

// The models leave with an animation, unless the end must be immediate.
void ZORWinningAnimationMultipleRigged3DModels::CancelSequence(bool argPerformCallback, bool argImmediate) {
  completesWithCallback = argPerformCallback;
  for (const auto& each : winningAnimationRigged3DModels) each->CancelSequence(!argImmediate, argImmediate);
  if (argImmediate) Cleanup(argPerformCallback);
}

}  // namespace ZOR
