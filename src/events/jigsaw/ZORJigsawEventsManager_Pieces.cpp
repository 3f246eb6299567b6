#include <algorithm>

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEarnedAnimationSequence.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawPieceEarnedController.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"
#include "events/jigsaw/ZORJigsawResultsScreenElement.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr int32_t PIECES_OF_UNDECIDED_PLAYERS = 2;

}  // namespace

// --- What a win brings ---

void ZORJigsawEventsManager::OnDealComplete() {
  const auto event = activeEvent();
  if (!event) return;
  // If the last win's celebration was cut short, its extra pieces are still to be given out.
  if (event->shouldReceiveExtraPiecesAfterReset) AwardExtraPieces(GetNumExtraPiecesToAward());
  piecesPendingNotification =
      event->GetTotalNumPiecesLeft() > 0 ? event->AwardNewPieces(event->numPiecesToAward()) : PieceLists();
  const int32_t extra = GetNumExtraPiecesToAward();
  if (extra == 0) return;
  if (ShouldShowJigsawWinningSequence(false)) {
    event->shouldReceiveExtraPiecesAfterReset = true;  // in case the game is closed before the extra pieces fly
  } else {
    AwardExtraPieces(extra);
  }
}

int32_t ZORJigsawEventsManager::GetTotalNumPiecesLeft() const {
  const auto event = activeEvent();
  return event ? event->GetTotalNumPiecesLeft() : 0;
}

int32_t ZORJigsawEventsManager::GetNumExtraPiecesToAward() const {
  const auto event = activeEvent();
  return event ? std::min(event->GetTotalNumPiecesLeft(), event->numPiecesToAward()) : 0;
}

ZORJigsawEventsManager::PieceLists ZORJigsawEventsManager::AwardExtraPieces(int32_t argExtraPieces) {
  const auto event = activeEvent();
  if (!event) return {};
  event->shouldReceiveExtraPiecesAfterReset = false;
  return event->AwardNewPieces(argExtraPieces);
}

int32_t ZORJigsawEventsManager::NumberOfAwardedPuzzlePiecePending() const {
  size_t count = 0;
  for (const auto& pieces : piecesPendingNotification) count += pieces.size();
  return static_cast<int32_t>(count);
}

std::vector<std::shared_ptr<engine::Texture>> ZORJigsawEventsManager::GetAllPendingAwardedPieceImages() const {
  std::vector<std::shared_ptr<engine::Texture>> images;
  const auto event = activeEvent();
  if (!event) return images;
  int32_t puzzle = event->currentPuzzleIndex();
  for (const auto& pieces : piecesPendingNotification) {
    for (auto piece = pieces.rbegin(); piece != pieces.rend(); ++piece) {
      images.push_back(RenderPuzzlePiecePreviewImage(puzzle, *piece));
    }
    puzzle++;
  }
  return images;
}

std::shared_ptr<engine::Texture> ZORJigsawEventsManager::RenderPuzzlePiecePreviewImage(int32_t argPuzzle,
                                                                                       int32_t argPiece) const {
  const auto event = activeEvent();
  const auto puzzle = event ? event->GetPuzzleDataForIndex(argPuzzle) : nullptr;
  const auto* assets = puzzle ? event->GetPuzzleAssetsForIndex(argPuzzle) : nullptr;
  if (!assets || argPiece < 0 || argPiece >= puzzle->GetNumberOfPieces()) return nullptr;
  return assets->RenderPuzzlePiecePreviewImage(
      ZORPuzzleShape::GetImageRect(puzzle->eventPuzzleRows, puzzle->eventPuzzleCols, argPiece),
      puzzle->eventPuzzleLayout[argPiece]);
}

void ZORJigsawEventsManager::UnloadPuzzleImages() const {
  const auto event = activeEvent();
  for (int32_t i = 0; event && i < event->numPuzzles(); i++) {
    if (const auto* assets = event->GetPuzzleAssetsForIndex(i)) assets->UnloadPuzzleImage();
  }
}

void ZORJigsawEventsManager::ForceAddPiecesToPuzzle(int32_t argPieces) {
  const auto event = activeEvent();
  for (int32_t i = 0; event && i < argPieces && !event->IsEventCompleted(); i++) {
    event->PlacePendingPiece(event->AwardNewPiece(event->currentPuzzleIndex()));
  }
}

// --- Showing the won pieces ---

bool ZORJigsawEventsManager::IsUserEngagedInEvent() const {
  const auto event = activeEvent();
  return event && (event->currentPuzzleIndex() > 0 || event->GetEventProgress() > PIECES_OF_UNDECIDED_PLAYERS ||
                   event->engagedWithEventStartedPrompt);
}

void ZORJigsawEventsManager::AddWinningSequences(WinningSequences& sequences) {
  if (!activeEvent()) return;
  if (ShouldShowJigsawWinningSequence(false)) sequences.push_back(ZORJigsawEarnedAnimationSequence::Create());
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
}

bool ZORJigsawEventsManager::IsJigsawPieceEarnedSequencePlaying() const {
  const auto popup = ZAVUIManager::instance()->pieceEarnedController;
  return popup && !popup->isTransitioning() && IsPlayingEventDeal() && IsAwardedPuzzlePiecePending();
}

// Switches on rewarded videos while the event has pieces left to win.
void ZORJigsawEventsManager::HandleAdParamsReady() {
  const auto ads = ZORAdManager::instance();
  if (GetTotalNumPiecesLeft() > 0 && ads->AreRewardedVideoAdsEnabled()) ads->ActivateRewardedAds();
}

// --- The results ---

bool ZORJigsawEventsManager::ConfigureResultsCenterpiece(ZORResultsController& results) {
  if (!ShouldShowJigsawWinningSequence(true) || ZAVUIManager::instance()->ShouldUseJigsawResultsScreenElement()) {
    return false;
  }
  ConfigureJigsawResults(results);
  return true;
}

void ZORJigsawEventsManager::ConfigureJigsawResults(ZORResultsController& results) {
  const auto event = activeEvent();
  results.ConfigureJigsawEventResults(event->eventIcon(), {this, &ZORJigsawEventsManager::OnResultsButtonPressed},
                                      event->GetNumPiecesNotPlaced(), DealInPlay()->type() == ZORDealBaseType::Daily);
  ClearPendingAwardedPiece();
}

void ZORJigsawEventsManager::ConfigureResultsScreen(ZORResultsController& results) {
  const auto ui = ZAVUIManager::instance();
  if (!ui->ShouldUseJigsawResultsScreenElement()) return;
  if (!activeEvent() || !IsPlayingEventDeal() || IsEventSuppressed()) return;
  using Element = ZORJigsawResultsScreenElement;
  const auto templates = ZAVUIManager::LoadPrefabOptions<Element>(ui->prefabDefs().resultsScreenJigsawPrefabPaths);
  if (templates.empty()) return;
  results.AttachCustomContent<Element>(ZORResultsController::ModularContentSection::Stats,
                                       ZORResultsController::ModularContentPlacement::After, templates);
  ClearPendingAwardedPiece();
}

void ZORJigsawEventsManager::OnResultsButtonPressed() {
  const auto ui = ZAVUIManager::instance();
  if (const auto tray = ui->resultsScreenCrossPromoTray) tray->CloseCrossPromoTray(true);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::playYourJigsawButton);
  const engine::Callback<> showBoard(this, [] {
    ZORGameLogic::instance()->OnEndGameFlowFinished();
    ZORJigsawResultsScreenElement::ShowJigsawScreenFromResults("ResultsScreen");
  });
  if (!ShouldShowExtraPiecesPopup()) return showBoard();
  ui->ShowExtraPiecesPopup(showBoard, showBoard, GetNumExtraPiecesToAward(), ShouldShowRVForExtraPieces());
}

// --- The toast at the events' button ---

bool ZORJigsawEventsManager::ShouldShowJigsawToast() const {
  constexpr float SHARE_OF_PUZZLE = 0.25f;
  if (!hasSeenEarnedPieceAnimation || !CanRemindOfSupply()) return false;
  const auto event = activeEvent();
  const int32_t waiting = event->GetNumPiecesNotPlaced(), pieces = event->GetNumberOfLevelsInEvent();
  if (waiting == 0) return false;
  return static_cast<float>(waiting) / static_cast<float>(pieces) >= SHARE_OF_PUZZLE ||
         event->GetNumPiecesAwardedForPuzzleIndex(event->currentPuzzleIndex()) == pieces;
}

void ZORJigsawEventsManager::ShowPlayfieldButtonToast() {
  if (!ShouldShowJigsawToast()) return;
  RemindOfSupply(ZORLocalization::Get(LocKey::ZOR::JIGSAW_EVENT_PLACE_PIECES),
                 engine::Callback<>([] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawPlayfieldButtonToast); }));
}

}  // namespace ZOR
