#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class RawImage;
class RectTransform;
class Sprite;
class Texture;
}  // namespace engine

namespace ZOR {

// The badge of a jigsaw event. It shows the one to three pictures that the player has finished. It stands among the
// rewards, and appears large when a picture is finished.
class ZOREventHubPuzzleWidget final : public engine::Component {
 public:
  struct PuzzleBadgeContainerInfo {
    int32_t puzzleReward = 0;  // how many pictures this badge has
    std::vector<engine::Ref<engine::RawImage>> puzzleBadgeImages;
    std::vector<engine::Ref<engine::Image>> puzzleBadgeBorderImages;  // may be missing
    engine::Ref<engine::SceneObject> container;
    engine::Ref<engine::SceneObject> newKeywordIndicator;

    void Fields(engine::FieldVisitor& fields);
  };

  engine::Ref<engine::RectTransform> containerImage;  // flies to the rewards' button when the badge is earned
  engine::Ref<engine::CanvasGroup> badgeGroup;
  engine::Ref<engine::CanvasGroup> dimmerCanvasGroup;
  engine::Ref<engine::SceneObject> badgeCompleteConfetti;
  engine::Ref<engine::SceneObject> godrays;

  // Shows the container that is made for this number of pictures, or none if there is no such container.
  void SetBadgeContainer(int32_t argPictures);
  void SetImage(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot);
  void SetImage(const std::shared_ptr<engine::Texture>& argTexture, int32_t argSlot);
  void SetBorderSprite(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot);
  void SetBorderColor(engine::Color argColor, int32_t argSlot);
  void SetNewlyEarned(bool argIsNew);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Returns the image with this number in the visible container, or null if there is no such image.
  template <class Image>
  engine::Ref<Image> Slot(std::vector<engine::Ref<Image>> PuzzleBadgeContainerInfo::*images, int32_t slot) const;

  std::vector<PuzzleBadgeContainerInfo> jigsawPuzzleBadgeContainerInfo;
  int32_t chosen = -1;
};

}  // namespace ZOR
