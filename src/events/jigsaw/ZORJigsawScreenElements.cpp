#include "events/jigsaw/ZORJigsawScreenElements.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawThumbnailToggle.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawScreenElements)

void ZORJigsawScreenElements::RebuildLayout() {
  engine::Canvas::ForceUpdateCanvases();
  const glm::vec2 room = puzzleLayoutGroup->rect().size() * maxPuzzleAreaSpace;
  puzzleContainer->sizeDelta(glm::vec2(std::min(room.x, room.y)));
  engine::Canvas::ForceUpdateCanvases();
}

engine::Ref<ZORJigsawThumbnailToggle> ZORJigsawScreenElements::GetPuzzleToggle(int32_t puzzle) const {
  return puzzleToggleGroup->GetToggleAtIndex(puzzle).As<ZORJigsawThumbnailToggle>();
}

void ZORJigsawScreenElements::ShowPuzzles(const ZORJigsawEventInstance& event, int32_t displayed, bool isCelebrated) {
  if (!puzzleToggleGroup->IsInitialized()) puzzleToggleGroup->Populate(std::vector<std::string>{"", "", ""}, displayed);
  for (int32_t i = 0; i < puzzleToggleGroup->GetActiveToggleSize(); i++) {
    const auto toggle = GetPuzzleToggle(i);
    if (!toggle) continue;
    const int32_t current = event.currentPuzzleIndex();
    if (i >= event.numPuzzles() || i > current) {
      toggle->object()->SetActive(false);
      continue;
    }
    const ZORJigsawPuzzleData& puzzle = *event.GetPuzzleDataForIndex(i);
    const bool isCompleted = i < current || puzzle.rewardCollected || (isCelebrated && puzzle.IsPuzzleCompleted());
    toggle->SetPuzzleImage(event.jigsawDefinition().GetPuzzleThumbnailAtIndex(i));
    toggle->SetProgress(isCompleted, !isCompleted, puzzle.GetPuzzleProgress());
  }
  puzzleToggleGroup->SetToggleActive(displayed);
}

void ZORJigsawScreenElements::SetPlayButton(const std::string& text, bool isEnabled, bool isGold, bool isFlashing) {
  playText->text(text);
  playGoldText->text(text);
  buttonPlay->object()->SetActive(!isGold);
  buttonPlayGold->object()->SetActive(isGold);
  buttonPlay->interactable(isEnabled);
  buttonPlayGold->interactable(isEnabled);
  constexpr ZORImageFlashing FLASH{.fullIntensityValue = 0.8f};
  if (newDealButtonFlasher) newDealButtonFlasher->SetFlashing(isEnabled && isFlashing, FLASH);
}

void ZORJigsawScreenElements::SetAwardedPiecesNotifications(int32_t pieces) {
  if (pieces < 1) {
    ZORBadge::Remove(puzzleBoxObject);
    puzzleBoxButtonAwardedBadge = nullptr;
    return;
  }
  if (!puzzleBoxButtonAwardedBadge) {
    puzzleBoxButtonAwardedBadge = ZORBadge::Attach(puzzleBoxObject);
    if (!puzzleBoxButtonAwardedBadge) return;
    const ZORButtonBadgeOptions& options = puzzleBoxAwardedBadgeOptions;
    puzzleBoxButtonAwardedBadge->SetPosition(options.badgeLocation(), options.pivot(), options.offset());
    puzzleBoxButtonAwardedBadge->SetScale(options.scale());
  }
  puzzleBoxButtonAwardedBadge->SetContent(std::to_string(pieces));
}

void ZORJigsawScreenElements::SetRewardsBadged(bool isBadged) {
  if (!isBadged) return ZORBadge::Remove(badgeButton);
  if (!rewardsBadge) rewardsBadge = ZORBadge::Attach(badgeButton, false);
}

void ZORJigsawScreenElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("headerText", headerText);
  fields.Needs("textCountdownTimer", textCountdownTimer);
  fields.Needs("puzzleLayoutGroup", puzzleLayoutGroup);
  fields.Needs("puzzleContainer", puzzleContainer);
  fields.Needs("puzzleAreaRect", puzzleAreaRect);
  fields.Needs("holdingAreaRect", holdingAreaRect);
  fields("holdingAreaRows", holdingAreaRows);
  fields("maxPuzzleAreaSpace", maxPuzzleAreaSpace);
  fields.Needs("buttonHome", buttonHome);
  fields.Needs("ftueButton", ftueButton);
  fields.Needs("badgeButton", badgeButton);
  fields.Needs("settingsButton", settingsButton);
  fields.Needs("puzzleBoxButton", puzzleBoxButton);
  fields.Needs("buttonPlay", buttonPlay);
  fields.Needs("buttonPlayGold", buttonPlayGold);
  fields.Needs("playText", playText);
  fields.Needs("playGoldText", playGoldText);
  fields("newDealButtonFlasher", newDealButtonFlasher);
  fields.Needs("puzzleBoxObject", puzzleBoxObject);
  fields("puzzleBoxAwardedBadgeOptions", puzzleBoxAwardedBadgeOptions);
  fields.Needs("puzzleCompleteLabel", puzzleCompleteLabel);
  fields.Needs("puzzleToggleGroup", puzzleToggleGroup);
  fields.Needs("autoPlacement", autoPlacement);
  fields.Needs("autoPlacementToggle", autoPlacementToggle);
}

}  // namespace ZOR
