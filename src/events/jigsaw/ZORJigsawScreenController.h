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

// The screen with the board on which the player builds the week's puzzles. Won pieces come out of a box, wait beside
// the board, and fly to their place when the player taps them.
//
// All animations can be finished at any moment: the device may be turned, the event may end, or the player may leave.
class ZORJigsawScreenController final : public ZORMultiLayoutScreen<ZORJigsawScreenElements> {
 public:
  void UpdateTimeLeftLabel(const ZORJigsawEventInstance& event);
  void RefreshAwardedPiecesNotifications();
  void OnPiecesSyncedMergedFromCloud();
  // One piece flies from the box to its place beside the board.
  void AnimateJigsawPiecesFromFooterBoxToHolding(int32_t argPiece, int32_t argSlot, int32_t argPendingAtStart,
                                                 const engine::Callback<>& argOnThere);
  // Hides the board while the player tries a winning animation.
  void HideTemporarily();
  void ShowTemporarily();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HidesHUD() const override { return true; }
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
  // What the screen is doing. ShowState sets the buttons accordingly.
  enum class Stage : uint8_t {
    Away,        // not on the screen yet, or on its way out
    Explaining,  // the play button waits until the player has placed a first piece
    Building,    // the player can place pieces
    Moving,      // pieces come out of the box or place themselves, or the last piece lands
    Presenting,  // the box of a new event arrives, or a finished picture becomes a badge
  };

  static engine::Ref<ZORJigsawEventsManager> Manager();
  engine::Ref<ZORJigsawEventInstance> event() const;  // null once the event is over
  engine::Ref<ZORJigsawEventProgressView> board() const;
  void Go(Stage next);
  // While something moves by itself, touches are off.
  bool isMoving() const { return stage == Stage::Moving || stage == Stage::Presenting; }
  bool IsPictureComplete() const;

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
  void LetPlayerBuild();
  void OnPiecePlaced(int32_t puzzle, int32_t piece);
  void OnPlacedPieceLanded();
  void FlyToBoard(int32_t piece, glm::vec3 from, float delay, const engine::Callback<>& onLanded);
  void AutoAnimatePiecesFromAwardedBoxToBoard();
  void AnimateBouncePuzzleBoxUI(float delay, int32_t badge);
  void PlayPuzzlePieceToBoardSounds(float delay);
  glm::vec3 GetPuzzleBoxPosition() const;

  // --- Movements ---
  void Play(std::shared_ptr<ZORTweenerBase> tween) { running.Play(std::move(tween)); }
  void After(float seconds, const engine::Callback<>& work) { running.After(seconds, work); }
  void PlaySound(const ZORAudioHook& sound, float delay);
  void FinishAnimations();
  void FinishMovements();
  void ClearPaper();  // removes the confetti over a finished picture

  // Set in the template.
  engine::Ref<engine::SceneObject> puzzleCompletedEffect;
  engine::Ref<engine::SceneObject> arrivingBox;

  ZORRunningTweens running;
  std::vector<std::shared_ptr<ZORAudioRequest>> sounds;
  std::shared_ptr<ZORAudioRequest> confettiFlutter;  // the sound of confetti, which fades when the player leaves

  Stage stage = Stage::Away;
  ZOREventTimeLeftText timeLeft;
  int32_t currentPuzzleIndexShowing = 0;
  bool isAnyRewardNew = false;
  bool isPuzzleHidden = false;
  glm::vec2 restingPlace{0.0f};      // where the layout stands when the screen doesn't slide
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
