#pragma once

#include <memory>
#include <vector>

#include "ui/framework/widgets/ZORToggle.h"

namespace engine {
class RawImage;
}

namespace ZOR {

class ZORTweenerBase;

// The thumbnail of one puzzle, above the board. A cover hides the share that the player still has to build.
class ZORJigsawThumbnailToggle final : public ZORToggle {
 public:
  // Hides the toggle if there is no picture.
  void SetPuzzleImage(const std::shared_ptr<engine::Sprite>& argThumbnail);
  // Hides the toggle of a puzzle that hasn't begun.
  void SetProgress(bool argIsCompleted, bool argIsInProgress, float argProgress);
  // Returns a tween that fades out the percentage of a finished puzzle. Null if no percentage shows.
  std::shared_ptr<ZORTweenerBase> GetTextFadeOutTweener();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RawImage> thumbnail;
  engine::Ref<engine::Image> cover;
  std::vector<std::shared_ptr<engine::Sprite>> thumbnailMasks;  // pictures for the cover, from full to almost nothing
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> completedMark;

  std::shared_ptr<ZORTweenerBase> textFadeOutTweener;
};

}  // namespace ZOR
