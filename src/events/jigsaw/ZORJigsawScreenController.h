#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZOREventTimeLeftText.h"
#include "events/jigsaw/ZORJigsawScreenElements.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace ZOR {

class ZORAudioHook;
class ZORAudioRequest;
class ZOREventHubPuzzleWidget;
class ZORJigsawEventInstance;
class ZORJigsawEventProgressView;
class ZORJigsawEventsManager;
class ZORTweenerBase;

// The board on which the player builds the week's pictures. Won pieces come out of a box, wait beside the board, and
// fly to their place at a tap. It tells the event what the player does, and the pieces' view how they move.
//
// Whatever moves here can be ended at any moment, with all that follows from it: the device may be turned, the event
// may end, and the player may leave.
class ZORJigsawScreenController final : public ZORMultiLayoutScreen<ZORJigsawScreenElements> {
 public:
  void UpdateTimeLeftLabel(const ZORJigsawEventInstance& event);
  void RefreshAwardedPiecesNotifications();
  void OnPiecesSyncedMergedFromCloud();
  // One piece flies from the box to its place beside the board.
  void AnimateJigsawPiecesFromFooterBoxToHolding(int32_t argPiece, int32_t argSlot, int32_t argPendingAtStart,
                                                 const engine::Callback<>& argOnThere);
  // While another scene takes the place of the board.
  void HideTemporarily();
  void ShowTemporarily();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override { return false; }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORJigsawScreenElements& layout) override;
  void OnEnable() override;

 private:
  // Movements during which touches are off. Touches count again when the last of these has ended.
  enum Busy : uint8_t { PresentingBox = 1, FillingHoldingArea = 2, PlacingByItself = 4, PlacingLast = 8, Earning = 16 };

  static engine::Ref<ZORJigsawEventsManager> Manager();
  engine::Ref<ZORJigsawEventInstance> event() const;  // missing once it is over
  engine::Ref<ZORJigsawEventProgressView> board() const;
  void SetBusy(Busy what, bool isBusy);

  // --- First steps ---
  void ResetPuzzleView();
  void ShowPuzzle();
  void HandleEventPuzzleViewed();
  void HandleEventPuzzleViewedFlow();
  void PresentPuzzleBox();
  void ShowPuzzleEventFTUE(bool isFirstViewing, const engine::Callback<>& onDismissed);
  bool AttemptToShowPiecePointer();
  void DismissPiecePointer();

  // --- Buttons ---
  void OnPuzzleBoxPressed();
  void OnPuzzleChanged(int32_t puzzle);
  void OnPlayButtonClicked();
  void HomeButtonPressed();
  void OnBadgeButtonPressed();
  void ShowSettings();
  void OnAutoPlacementToggleValueChanged(bool isOn);

  // --- A finished picture ---
  void OnPuzzleCompleted();
  bool AttemptToCompleteCurrentPuzzle();
  void ShowPuzzleEarnedAnimation(int32_t puzzle);
  void PrepareNextThumbnail();
  void OnPuzzleEarned();
  void ShowNextPuzzle();

  // --- Pieces: ZORJigsawScreenController_Pieces.cpp ---
  void HandleTransferOfPiecesFromPuzzleBox();
  void OnPiecesTransferred();
  void OnPiecePlaced(int32_t puzzle, int32_t piece);
  void OnPlacedPieceLanded();
  void FlyToBoard(int32_t piece, glm::vec3 from, float delay, const engine::Callback<>& onLanded);
  void AutoAnimatePiecesFromAwardedBoxToBoard();
  void OnAllPiecesPlaced();
  void AnimateBouncePuzzleBoxUI(float delay, int32_t badge);
  void PlayPuzzlePieceToBoardSounds(float delay);
  glm::vec3 GetPuzzleBoxPosition() const;

  // --- Movements ---
  void Play(std::shared_ptr<ZORTweenerBase> tween) { running.Play(std::move(tween)); }
  void After(float seconds, const engine::Callback<>& work) { running.After(seconds, work); }
  void PlaySound(const ZORAudioHook& sound, float delay);
  void FinishAnimations();
  void FinishMovements();
  void ClearPaper();  // the confetti over a finished picture

  // Set in the template.
  engine::Ref<engine::SceneObject> puzzleCompletedEffect;
  engine::Ref<engine::SceneObject> arrivingBox;

  ZORRunningTweens running;
  std::vector<std::shared_ptr<ZORAudioRequest>> sounds;
  std::shared_ptr<ZORAudioRequest> confettiFlutter;  // fades when the player leaves
  uint8_t busy = 0;

  // What the layout shows.
  ZOREventTimeLeftText timeLeft;
  int32_t currentPuzzleIndexShowing = 0;
  bool isBoxVisible = true;
  bool isPlayEnabled = true;
  bool isPictureComplete = false;
  bool isAnyRewardNew = false;

  bool isShowing = false;
  bool isPuzzleHidden = false;
  glm::vec2 restingPlace{0.0f};      // of the layout, while the screen doesn't slide
  glm::vec3 roomForThumbnail{0.0f};  // how far the other thumbnails slide aside
  size_t soundPieceCounter = 0;
  int32_t puzzlePiecesAutoPlacedCounter = 0;
  bool puzzlePieceTapped = false;
  engine::Ref<engine::SceneObject> presentedBox;
  engine::Ref<engine::SceneObject> piecePointer;
  engine::Ref<engine::SceneObject> puzzleCompletedEffectInstance;
  engine::Ref<ZOREventHubPuzzleWidget> earnedPuzzleWidget;
};

}  // namespace ZOR
