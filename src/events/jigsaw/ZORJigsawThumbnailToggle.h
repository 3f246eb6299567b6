#pragma once

#include <memory>
#include <vector>

#include "ui/framework/widgets/ZORToggle.h"

namespace engine {
class RawImage;
}

namespace ZOR {

class ZORTweenerBase;

// One of the event's puzzles over the board: its thumbnail, covered as far as the player still has to build it.
class ZORJigsawThumbnailToggle final : public ZORToggle {
 public:
  // Without a picture it doesn't show.
  void SetPuzzleImage(const std::shared_ptr<engine::Sprite>& argThumbnail);
  // Shows once the puzzle before it is finished.
  void SetProgress(bool argIsCompleted, bool argIsInProgress, float argProgress);
  // Fades out the percentage of a puzzle that has just been finished. Missing when there is none.
  std::shared_ptr<ZORTweenerBase> GetTextFadeOutTweener();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::RawImage> thumbnail;
  engine::Ref<engine::Image> cover;
  std::vector<std::shared_ptr<engine::Sprite>> thumbnailMasks;  // what still covers it, less and less
  engine::Ref<engine::Label> progressText;
  engine::Ref<engine::SceneObject> completedMark;

  std::shared_ptr<ZORTweenerBase> textFadeOutTweener;
};

}  // namespace ZOR
