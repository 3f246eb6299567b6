#include "events/jigsaw/ZOREventHubPuzzleWidget.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

ENGINE_COMPONENT(ZOREventHubPuzzleWidget)

void ZOREventHubPuzzleWidget::SetBadgeContainer(int32_t argPictures) {
  chosen = -1;
  for (int32_t i = 0; i < std::ssize(jigsawPuzzleBadgeContainerInfo); i++) {
    const PuzzleBadgeContainerInfo& info = jigsawPuzzleBadgeContainerInfo[i];
    const bool isChosen = info.puzzleReward == argPictures;
    if (isChosen) chosen = i;
    info.container->SetActive(isChosen);
  }
}

template <class Image>
engine::Ref<Image> ZOREventHubPuzzleWidget::Slot(std::vector<engine::Ref<Image>> PuzzleBadgeContainerInfo::*images,
                                                 int32_t slot) const {
  if (chosen < 0) return nullptr;
  const auto& all = jigsawPuzzleBadgeContainerInfo[chosen].*images;
  return slot < 0 || slot >= std::ssize(all) ? nullptr : all[slot];
}

void ZOREventHubPuzzleWidget::SetImage(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot) {
  const auto image = Slot(&PuzzleBadgeContainerInfo::puzzleBadgeImages, argSlot);
  if (!image || !argSprite) return;
  image->texture(argSprite->texture());
  image->uvRect(argSprite->uvRect());
}

void ZOREventHubPuzzleWidget::SetImage(const std::shared_ptr<engine::Texture>& argTexture, int32_t argSlot) {
  if (const auto image = Slot(&PuzzleBadgeContainerInfo::puzzleBadgeImages, argSlot)) image->texture(argTexture);
}

void ZOREventHubPuzzleWidget::SetBorderSprite(const std::shared_ptr<engine::Sprite>& argSprite, int32_t argSlot) {
  if (const auto border = Slot(&PuzzleBadgeContainerInfo::puzzleBadgeBorderImages, argSlot)) border->sprite(argSprite);
}

void ZOREventHubPuzzleWidget::SetBorderColor(engine::Color argColor, int32_t argSlot) {
  if (const auto border = Slot(&PuzzleBadgeContainerInfo::puzzleBadgeBorderImages, argSlot)) border->color(argColor);
}

void ZOREventHubPuzzleWidget::SetNewlyEarned(bool argIsNew) {
  if (chosen < 0) return;
  const auto& mark = jigsawPuzzleBadgeContainerInfo[chosen].newKeywordIndicator;
  if (mark) mark->SetActive(argIsNew);
}

void ZOREventHubPuzzleWidget::PuzzleBadgeContainerInfo::Fields(engine::FieldVisitor& fields) {
  fields("puzzleReward", puzzleReward);
  fields("puzzleBadgeImages", puzzleBadgeImages);
  fields("puzzleBadgeBorderImages", puzzleBadgeBorderImages);
  fields.Needs("container", container);
  fields("newKeywordIndicator", newKeywordIndicator);
}

void ZOREventHubPuzzleWidget::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("containerImage", containerImage);
  fields("badgeGroup", badgeGroup);
  fields("dimmerCanvasGroup", dimmerCanvasGroup);
  fields("badgeCompleteConfetti", badgeCompleteConfetti);
  fields("godrays", godrays);
  fields("jigsawPuzzleBadgeContainerInfo", jigsawPuzzleBadgeContainerInfo);
}

}  // namespace ZOR
