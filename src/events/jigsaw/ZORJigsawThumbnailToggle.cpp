#include "events/jigsaw/ZORJigsawThumbnailToggle.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr float TEXT_FADE_SECONDS = 0.3f;

}  // namespace

ENGINE_COMPONENT(ZORJigsawThumbnailToggle)

void ZORJigsawThumbnailToggle::SetPuzzleImage(const std::shared_ptr<engine::Sprite>& argThumbnail) {
  object()->SetActive(argThumbnail != nullptr);
  if (!argThumbnail) return;
  thumbnail->texture(argThumbnail->texture());
  thumbnail->uvRect(argThumbnail->uvRect());
}

void ZORJigsawThumbnailToggle::SetProgress(bool argIsCompleted, bool argIsInProgress, float argProgress) {
  object()->SetActive(argIsCompleted || argIsInProgress);
  completedMark->SetActive(argIsCompleted);
  cover->object()->SetActive(!argIsCompleted);
  if (!argIsInProgress) {
    if (!textFadeOutTweener) progressText->object()->SetActive(false);
    return;
  }
  if (textFadeOutTweener) std::exchange(textFadeOutTweener, nullptr)->Remove(true, false);
  progressText->object()->SetActive(true);
  progressText->GetComponent<engine::CanvasGroup>()->alpha(1.0f);
  const auto masks = static_cast<int32_t>(thumbnailMasks.size());
  const int32_t mask = std::clamp(engine::FloorToInt(static_cast<float>(masks) * argProgress), 0, masks - 1);
  cover->sprite(thumbnailMasks[mask]);
  progressText->text(
      ZORLocalization::ToPercent(static_cast<float>(engine::RoundToInt(argProgress * 100.0f)) / 100.0f, 0));
}

std::shared_ptr<ZORTweenerBase> ZORJigsawThumbnailToggle::GetTextFadeOutTweener() {
  if (textFadeOutTweener || !progressText->object()->isActiveInTree()) return nullptr;
  return textFadeOutTweener =
             ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, progressText->GetComponent<engine::CanvasGroup>(),
                                                        {.duration = TEXT_FADE_SECONDS,
                                                         .easing = ZORTweenerBase::TweenEasing::IOSEaseOut,
                                                         .onComplete = {this, [this] {
                                                                          textFadeOutTweener = nullptr;
                                                                          progressText->object()->SetActive(false);
                                                                        }}});
}

void ZORJigsawThumbnailToggle::Fields(engine::FieldVisitor& fields) {
  ZORToggle::Fields(fields);
  fields.Needs("thumbnail", thumbnail);
  fields.Needs("cover", cover);
  fields.Needs("thumbnailMasks", thumbnailMasks);
  fields.Needs("progressText", progressText);
  fields.Needs("completedMark", completedMark);
}

}  // namespace ZOR
