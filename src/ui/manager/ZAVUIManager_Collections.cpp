#include "events/jigsaw/ZORPuzzleDetailController.h"
#include "events/jigsaw/ZORPuzzleGalleryController.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenPopups.h"
#include "foundation/ZORAvailable.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/popups/ZORTextBlockMenuController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

// --- The collection of puzzles ---

void ZAVUIManager::ShowPuzzleGallery(const std::string& argAnalyticEventName) {
  if (!Available<ZORPuzzleManager>() || IsShowingUI<ZORPuzzleGalleryController>()) return;
  const auto gallery = InstantiateMultiLayoutUI<ZORPuzzleGalleryController>(prefabDefs().puzzleGalleryPrefab);
  if (!gallery) return;
  gallery->onCancelCB = {this, [this, gallery] { DismissView(gallery); }};
  ShowView(gallery);
  if (!argAnalyticEventName.empty())
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, argAnalyticEventName);
}

void ZAVUIManager::ShowPuzzleGalleryDetail(std::shared_ptr<ZORResourceDefinition> argResourceDefinition,
                                           engine::Callback<> argOnPreviewSet, PuzzlePage argOnChangePage) {
  if (!Available<ZORPuzzleManager>() || IsShowingUI<ZORPuzzleDetailController>()) return;
  const auto detail = InstantiateMultiLayoutUI<ZORPuzzleDetailController>(prefabDefs().puzzleDetailPrefab);
  if (!detail) return;
  detail->ConfigureWithResourceDefinition(std::move(argResourceDefinition));
  detail->onCancelCB = {this, [this, detail] { DismissView(detail); }};
  detail->onPreviewSetCB = {this, [this, detail, argOnPreviewSet] {
                              DismissView(detail);
                              argOnPreviewSet();
                            }};
  detail->onChangePageCB = {detail,
                            [detail, argOnChangePage](std::shared_ptr<ZORResourceDefinition> shown, bool onwards) {
                              const auto next = argOnChangePage(std::move(shown), onwards);
                              if (!next) return;
                              detail->ConfigureWithResourceDefinition(next);
                              ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::windowInSound);
                            }};
  ShowView(detail);
}

// --- The garden ---

// Offers more watering cans before the garden opens. A game without such an offer opens the garden at once.
void ZAVUIManager::ShowExtraCansPopup(const engine::Callback<>& argOnWaterPressed,
                                      engine::Callback<> argOnExtraCansAwarded, int32_t argExtraCans,
                                      bool argShowRVForExtraCans) {
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (!garden || !garden->HasActiveEvent()) return;
  const auto offer =
      InstantiateMultiLayoutUI<ZORRoyalGardenExtraCansController>(prefabDefs().royalGardenExtraCansPromptPath);
  if (!offer) return argOnWaterPressed();
  offer->Configure(argOnWaterPressed, std::move(argOnExtraCansAwarded), argExtraCans, argShowRVForExtraCans);
  ShowView(offer);
}

// --- Something to read ---

engine::Ref<ZORTextBlockMenuController> ZAVUIManager::ShowTextBlockMenu(
    const std::string& argTitle, const std::string& argDescription, const ZORStringBackedAsset& argPrefabReference) {
  const auto menu = InstantiateMultiLayoutUI<ZORTextBlockMenuController>(argPrefabReference);
  if (!menu) return nullptr;
  menu->PopulateText(argTitle, argDescription);
  ShowView(menu);
  return menu;
}

}  // namespace ZOR
