#include <algorithm>

#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "events/core/ZOREventPlayfieldButtonToastConfig.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawPieceEarnedController.h"
#include "events/jigsaw/ZORJigsawPuzzleAssets.h"
#include "events/jigsaw/ZORPuzzleShape.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

using Manager = ZORJigsawEventsManager;

constexpr int32_t PIECES_OF_UNDECIDED_PLAYERS = 2;

bool AreEventsEnabled() {
  return ZORGameManagerBase::instance()->baseSettings().eventsEnabled;
}

}  // namespace

// --- What a win brings ---

bool Manager::IsPlayingEventDeal() const {
  return IsEventInProgress() && IsOrdinaryDealInPlay();
}

void Manager::OnDealComplete() {
  const auto event = activeEvent();
  if (!event) return;
  // The last celebration was cut short before it could give them.
  if (event->shouldReceiveExtraPiecesAfterReset) AwardExtraPieces(GetNumExtraPiecesToAward());
  piecesPendingNotification =
      event->GetTotalNumPiecesLeft() > 0 ? event->AwardNewPieces(event->numPiecesToAward()) : PieceLists();
  const int32_t extra = GetNumExtraPiecesToAward();
  if (extra == 0) return;
  if (ShouldShowJigsawWinningSequence(false)) {
    event->shouldReceiveExtraPiecesAfterReset = true;  // should the game be closed before they fly
  } else {
    AwardExtraPieces(extra);
  }
}

int32_t Manager::GetTotalNumPiecesLeft() const {
  const auto event = activeEvent();
  return event ? event->GetTotalNumPiecesLeft() : 0;
}

int32_t Manager::GetNumExtraPiecesToAward() const {
  const auto event = activeEvent();
  return event ? std::min(event->GetTotalNumPiecesLeft(), event->numPiecesToAward()) : 0;
}

Manager::PieceLists Manager::AwardExtraPieces(int32_t argExtraPieces) {
  const auto event = activeEvent();
  if (!event) return {};
  event->shouldReceiveExtraPiecesAfterReset = false;
  return event->AwardNewPieces(argExtraPieces);
}

int32_t Manager::NumberOfAwardedPuzzlePiecePending() const {
  size_t count = 0;
  for (const auto& pieces : piecesPendingNotification) count += pieces.size();
  return static_cast<int32_t>(count);
}

std::vector<std::shared_ptr<engine::Texture>> Manager::GetAllPendingAwardedPieceImages() const {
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

std::shared_ptr<engine::Texture> Manager::RenderPuzzlePiecePreviewImage(int32_t argPuzzle, int32_t argPiece) const {
  const auto event = activeEvent();
  const auto puzzle = event ? event->GetPuzzleDataForIndex(argPuzzle) : nullptr;
  const auto* assets = puzzle ? event->GetPuzzleAssetsForIndex(argPuzzle) : nullptr;
  if (!assets || argPiece < 0 || argPiece >= puzzle->GetNumberOfPieces()) return nullptr;
  return assets->RenderPuzzlePiecePreviewImage(
      ZORPuzzleShape::GetImageRect(puzzle->eventPuzzleRows, puzzle->eventPuzzleCols, argPiece),
      puzzle->eventPuzzleLayout[argPiece]);
}

void Manager::UnloadPuzzleImages() const {
  const auto event = activeEvent();
  for (int32_t i = 0; event && i < event->numPuzzles(); i++) {
    if (const auto* assets = event->GetPuzzleAssetsForIndex(i)) assets->UnloadPuzzleImage();
  }
}

// --- Whether the player is shown them ---

bool Manager::ShouldShowJigsawWinningSequence(bool isResultsScreen) const {
  const auto hub = Available<ZOREventsHubManager>();
  const auto event = activeEvent();
  if (!hub || !event) return false;
  if (!isResultsScreen && !(AreEventsEnabled() && IsUserEngagedInEvent())) return false;
  if (hub->AreFeaturesSuppressedByDate() && !hasViewedPuzzleMenu) return false;
  // The last pieces may have completed nothing yet, but the deal that brought them counted.
  if (!IsPlayingEventDeal()) return false;
  if (DealInPlay()->type() == ZORDealBaseType::Tutorial && !event->ShouldShowPlayfieldButtonDuringFTUE()) return false;
  return IsAwardedPuzzlePiecePending();
}

bool Manager::IsUserEngagedInEvent() const {
  const auto event = activeEvent();
  return event && (event->currentPuzzleIndex() > 0 || event->GetEventProgress() > PIECES_OF_UNDECIDED_PLAYERS ||
                   event->engagedWithEventStartedPrompt);
}

bool Manager::IsJigsawPieceEarnedSequencePlaying() const {
  const auto popup = ZAVUIManager::instance()->pieceEarnedController;
  return popup && !popup->isTransitioning() && IsPlayingEventDeal() && IsAwardedPuzzlePiecePending();
}

void Manager::SetBadgeNumberOffset(int32_t argOffset) {
  if (const auto event = activeEvent()) event->SetBadgeNumberOffset(argOffset);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
}

// Videos may be asked for as long as there is something to win.
void Manager::HandleAdParamsReady() {
  const auto ads = ZORAdManager::instance();
  if (ads && GetTotalNumPiecesLeft() > 0 && ads->AreRewardedVideoAdsEnabled()) ads->ActivateRewardedAds();
}

// --- The toast at the events' button ---

bool Manager::ShouldShowJigsawToast() const {
  constexpr float SHARE_OF_PUZZLE = 0.25f;
  const auto event = activeEvent();
  if (!event || !hasSeenEarnedPieceAnimation || !IsPlayingEventDeal() || !AreEventsEnabled()) return false;
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub || !hub->ShouldShowPlayfieldButton()) return false;
  const int32_t waiting = event->GetNumPiecesNotPlaced(), pieces = event->GetNumberOfLevelsInEvent();
  if (waiting == 0) return false;
  return static_cast<float>(waiting) / static_cast<float>(pieces) >= SHARE_OF_PUZZLE ||
         event->GetNumPiecesAwardedForPuzzleIndex(event->currentPuzzleIndex()) == pieces;
}

void Manager::ShowPlayfieldButtonToast() {
  if (!ShouldShowJigsawToast()) return;
  const auto ui = ZAVUIManager::instance();
  ui->EnqueueToast(
      ZORToastManagerToastType::EventPlayfieldButton,
      engine::Make<ZOREventPlayfieldButtonToastConfig>(
          this, ZORLocalization::Get(LocKey::ZOR::JIGSAW_EVENT_PLACE_PIECES),
          engine::Callback<>(ZOREventsHubManager::instance(), &ZOREventsHubManager::HandlePlayfieldButtonPressed),
          engine::Callback<>(ui, &ZAVUIManager::SendBackgroundCameraToBack),
          engine::Callback<>([] { ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawPlayfieldButtonToast); })));
}

}  // namespace ZOR
