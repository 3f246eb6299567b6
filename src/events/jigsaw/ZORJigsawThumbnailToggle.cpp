#include "events/jigsaw/ZORJigsawThumbnailToggle.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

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
  progressText->object()->SetActive(argIsInProgress);
  if (!argIsInProgress) return;
  const auto masks = static_cast<int32_t>(thumbnailMasks.size());
  const int32_t mask = std::clamp(engine::FloorToInt(static_cast<float>(masks) * argProgress), 0, masks - 1);
  cover->sprite(thumbnailMasks[mask]);
  progressText->text(std::to_string(engine::RoundToInt(argProgress * 100.0f)) + "%");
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
