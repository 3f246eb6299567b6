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

// The badge of a jigsaw event: the pictures that the player has finished, one, two or three of them. It stands among
// the rewards, and appears large when a picture is done.
class ZOREventHubPuzzleWidget final : public engine::Component {
 public:
  struct PuzzleBadgeContainerInfo {
    int32_t puzzleReward = 0;  // how many pictures it is for
    std::vector<engine::Ref<engine::RawImage>> puzzleBadgeImages;
    std::vector<engine::Ref<engine::Image>> puzzleBadgeBorderImages;  // may be missing
    engine::Ref<engine::SceneObject> container;
    engine::Ref<engine::SceneObject> newKeywordIndicator;

    void Fields(engine::FieldVisitor& fields);
  };

  engine::Ref<engine::RectTransform> containerImage;  // what moves when the badge was earned
  engine::Ref<engine::CanvasGroup> badgeGroup;
  engine::Ref<engine::CanvasGroup> dimmerCanvasGroup;
  engine::Ref<engine::SceneObject> badgeCompleteConfetti;
  engine::Ref<engine::SceneObject> godrays;

  // Shows the container for that many pictures. Shows none if there isn't one for that number.
  void SetBadgeContainer(int32_t argPictures);
  void SetImage(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot);
  void SetImage(const std::shared_ptr<engine::Texture>& argTexture, int32_t argSlot);
  void SetBorderSprite(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot);
  void SetBorderColor(engine::Color argColor, int32_t argSlot);
  void SetNewlyEarned(bool argIsNew);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // An image of the chosen container. Missing where there is none.
  template <class Image>
  engine::Ref<Image> Slot(std::vector<engine::Ref<Image>> PuzzleBadgeContainerInfo::*images, int32_t slot) const;

  std::vector<PuzzleBadgeContainerInfo> jigsawPuzzleBadgeContainerInfo;
  int32_t chosen = -1;
};

}  // namespace ZOR
