#include "events/jigsaw/ZORPuzzleGalleryController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "appearance/customize/ZORCustomizeItem.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "events/jigsaw/ZORPuzzleProgressView.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORBannerAd.h"
#include "services/ads/ZORInternalBannerAdDefinition.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Puzzle = ZORPuzzleGalleryController::Puzzle;

const ZORCustomizationOptions& Looks() {
  return *ZORGameLogic::instance()->playCustomizationOptions;
}

std::vector<Puzzle> GetAllPuzzleResourceDefinitions() {
  std::vector<Puzzle> puzzles;
  for (const auto& background : Looks().GetCustomizationBackgrounds()) {
    if (background->IsPuzzleUnlockOption() && background->IsOptionAvailableForDeviceType())
      puzzles.push_back(background);
  }
  std::ranges::stable_sort(puzzles, {}, [](const Puzzle& puzzle) { return puzzle->DisplayOrder(); });
  return puzzles;
}

void LogBannerTap() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "PuzzleBannerTap");
}

}  // namespace

ENGINE_COMPONENT(ZORPuzzleGalleryController)
ENGINE_COMPONENT(ZORPuzzleGalleryElements)

void ZORPuzzleGalleryElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("scrollRect", scrollRect);
  fields.Needs("optionsLayout", optionsLayout);
  fields.Needs("optionTemplate", optionTemplate);
  fields.Needs("inProgressText", inProgressText);
  fields.Needs("cancelButton", cancelButton);
}

void ZORPuzzleGalleryController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORPuzzleGalleryElements::cancelButton, {this, &ZORPuzzleGalleryController::Leave});
  const auto manager = ZORPuzzleManager::instance();
  const auto banner = manager ? manager->puzzleGalleryBannerAdDefinition : nullptr;
  ForEachLayout([&banner](ZORPuzzleGalleryElements& layout) {
    ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(layout.scrollRect);
    layout.bannerAd()->object()->SetActive(static_cast<bool>(banner));
    if (banner) layout.bannerAd()->Show(banner, engine::Callback<>(LogBannerTap));
  });
}

// The current puzzle counts as locked until the player has a piece of it.
std::vector<Puzzle> ZORPuzzleGalleryController::GetPuzzles() const {
  const auto manager = ZORPuzzleManager::instance();
  const auto progress = manager->currPuzzleProgress();
  const bool hasBegun = progress && !progress->completedPieceList.empty();
  const int32_t current = manager->GetCustomizationIDForInProgressPuzzle();
  const int32_t inProgressPuzzleId = hasBegun ? current : -1;
  const int32_t nextPuzzleId = progress && !hasBegun ? current : manager->GetCustomizationIDForNextPuzzle();
  std::vector<Puzzle> puzzles;
  for (const Puzzle& puzzle : GetAllPuzzleResourceDefinitions()) {
    puzzle->IsPuzzleGalleryPuzzle = true;
    puzzle->IsInProgress = puzzle->UniqueId() == inProgressPuzzleId;
    puzzle->IsLocked = puzzle->UniqueId() == nextPuzzleId;
    if (puzzle->IsInProgress) {
      puzzle->currProgressAmount = static_cast<int32_t>(progress->completedPieceList.size());
      puzzle->fullProgressAmount = progress->puzzleShape().numPieces();
      puzzles.insert(puzzles.begin(), puzzle);
    } else if (puzzle->IsLocked || puzzle->IsActive()) {
      puzzles.push_back(puzzle);
    }
  }
  return puzzles;
}

void ZORPuzzleGalleryController::ShowState(ZORPuzzleGalleryElements& layout) {
  const auto manager = ZORPuzzleManager::instance();
  if (!manager) return;
  const std::vector<Puzzle> puzzles = GetPuzzles();
  while (layout.items.size() < puzzles.size()) {
    const auto item = engine::Instantiate(layout.optionTemplate, layout.optionsLayout->transform());
    item->itemClicked = {this, &ZORPuzzleGalleryController::HandleItemSelected};
    layout.items.push_back(item);
  }
  const glm::vec2 size = layout.optionsLayout->cellSize();
  for (size_t i = 0; i < layout.items.size(); i++) {
    const bool isThere = i < puzzles.size();
    layout.items[i]->object()->SetActive(isThere);
    if (!isThere) continue;
    layout.items[i]->LoadViewForData(puzzles[i], Looks(), size);
    if (!puzzles[i]->IsInProgress) continue;
    const int32_t height = engine::RoundToInt(ZAVUIManager::instance()->UIToScreenSpace(size).y);
    layout.items[i]->ReplaceImageTexture(
        ZORPuzzleProgressView::ConvertPuzzleToRenderTexture(*puzzles[i], height).texture);
  }
  layout.inProgressText->text(manager->HasIncompletePuzzles()
                                  ? ZORLocalization::Get(LocKey::ZOR::PUZZLE_NUM_UNLOCKED,
                                                         manager->GetNumPuzzlesCompleted(), manager->GetNumPuzzles())
                                  : ZORLocalization::Get(LocKey::ZOR::PUZZLE_ALL_UNLOCKED));
}

void ZORPuzzleGalleryController::ViewWasDismissed() {
  for (const Puzzle& puzzle : GetAllPuzzleResourceDefinitions()) {
    puzzle->IsInProgress = puzzle->IsLocked = puzzle->IsPuzzleGalleryPuzzle = false;
  }
  ZORMultiLayoutScreen::ViewWasDismissed();
}

// --- A chosen puzzle ---

void ZORPuzzleGalleryController::HandleItemSelected(const engine::Ref<ZORCustomizeItem>& item) {
  static const ZORPrompt kLocked{.title = LocKey::ZOR::PUZZLE_IS_LOCKED,
                                 .text = LocKey::ZOR::PUZZLE_CONTINUE_PLAYING,
                                 .image = "Message Box Images/img_ZOR_ui_v5_img_messagebox_puzzle_piece",
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey}};
  const auto ui = ZAVUIManager::instance();
  const std::vector<Puzzle> puzzles = GetPuzzles();
  const auto puzzle =
      std::ranges::find_if(puzzles, [&](const Puzzle& one) { return one.get() == item->Model().get(); });
  if (puzzle == puzzles.end()) return;
  if ((*puzzle)->IsLocked) {
    ui->ShowPrompt(kLocked);
    return;
  }
  ui->ShowPuzzleGalleryDetail(*puzzle, {this, &ZORPuzzleGalleryController::Leave},
                              {this, &ZORPuzzleGalleryController::HandleItemChanged});
}

Puzzle ZORPuzzleGalleryController::HandleItemChanged(const Puzzle& current, bool isPageForward) const {
  const std::vector<Puzzle> puzzles = GetPuzzles();
  const auto shown = std::ranges::find(puzzles, current);
  const bool isLast = isPageForward ? puzzles.end() - shown <= 1 : shown == puzzles.begin();
  if (isLast) return nullptr;
  const Puzzle& next = isPageForward ? *(shown + 1) : *(shown - 1);
  return next->IsLocked ? nullptr : next;
}

}  // namespace ZOR
