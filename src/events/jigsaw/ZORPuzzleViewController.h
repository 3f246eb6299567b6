#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/DateTime.h"
#include "events/jigsaw/ZORJigsawAnimationParameters.h"
#include "events/jigsaw/ZORPuzzleProgressView.h"
#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class AspectFitter;
class CanvasGroup;
class Label;
class ParticleSystem;
class RawImage;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORAudioRequest;
class ZORPuzzleUpdateResult;

class ZORPuzzleViewElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> puzzleRoom;  // slides in and out
  engine::Ref<engine::CanvasGroup> puzzleGroup;
  engine::Ref<engine::AspectFitter> puzzle;  // as large as puzzleRoom allows
  engine::Ref<engine::RawImage> puzzleImage;
  engine::Ref<engine::RawImage> completeImage;  // covers puzzleImage once the puzzle is finished
  engine::Ref<engine::CanvasGroup> completeGroup;
  engine::Ref<engine::RawImage> newPiece;
  engine::Ref<engine::Label> awardText;
  engine::Ref<engine::ParticleSystem> pieceAwardParticleSystem;
  engine::Ref<engine::ParticleSystem> pieceAwardLandingParticleSystem;
  engine::Ref<engine::CanvasGroup> awardTextGroup;
  engine::Ref<engine::Label> puzzleNameText;  // shown inside the puzzle
  engine::Ref<engine::CanvasGroup> puzzleNameGroup;
  engine::Ref<engine::SceneObject> completeEffect;
  engine::Ref<engine::CanvasGroup> buttonsContainer;
  engine::Ref<ZAVTMPButton> cancelButton;
  engine::Ref<ZAVTMPButton> previewButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows the pieces that a win has brought for the collection of puzzles. Each piece appears large, then flies to its
// place in the puzzle. Players can try a finished puzzle as the table's background at once.
class ZORPuzzleViewController final : public ZORMultiLayoutScreen<ZORPuzzleViewElements> {
 public:
  enum class AwardAnimStage : int32_t { NOT_RUNNING = 0, INTRO = 1, OUTRO_INCOMPLETE = 2, OUTRO_COMPLETE = 3 };

  // Call this before the screen is shown, when the puzzle already has the new pieces. The callback runs once, at the
  // end.
  void Configure(std::shared_ptr<ZORPuzzleUpdateResult> argResult, engine::Callback<> argOnComplete);
  AwardAnimStage awardAnimStage() const { return _awardAnimStage; }
  void AdvanceAnimation(bool isScreenSizeChange);
  float GetPuzzleAwardAnimationDuration() const;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  bool HidesHUD() const override { return true; }
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  bool HandleBackButtonPressed() override { return true; }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORPuzzleViewElements& layout) override;

 private:
  using Stage = AwardAnimStage;
  using Params = ZORJigsawEventAnimationParams;

  void PopPieceIn();
  void HideAwardText();
  void FlyPieceToPuzzle();
  void FlashPiece();
  void StartFinalStageOfAnimations();
  void StartPuzzleCompleteAnimations();
  void ShowWaysOut();
  void Fade(const engine::Ref<engine::CanvasGroup>& group, float from, float to, const Params& params);
  void SlidePuzzleIn(const Params& params, const engine::Callback<>& onComplete);
  void SlidePuzzleOut(const Params& params, const engine::Callback<>& onComplete);
  void SlidePuzzle(bool isIn, const Params& params, const engine::Callback<>& onComplete);
  void SetPuzzleCompleteLoopAudioActive(bool isActive);
  void ShowCustomizePreview();
  void OnAwardAnimationComplete();
  bool IsAwardAnimationOccurring() { return _awardAnimStage != Stage::NOT_RUNNING; }
  void PlayLandingSound() const;
  void PlayParticleSystem(const engine::Ref<engine::ParticleSystem>& effect) const;
  void DrawPuzzle();
  glm::vec3 GetWorldPositionOfPiece(int32_t piece) const;

  // Set in the template.
  Params animPiecePopInParams;
  Params animPuzzleSlideInParams;
  Params animPieceLandingParams;
  Params animPieceFlashParams;
  Params animPuzzleFadeOutBevelsParams;
  Params animPuzzleLightenParams;
  Params animPuzzleDarkenParams;
  Params animShowButtonsParams;
  Params animPuzzleSlideOutParams;
  float piecePopInStartScale = 0.2f;
  float piecePopInEndScale = 3.0f;
  float puzzleSlideOffsetRatio = 0.3f;
  float puzzleLightenAmount = 1.0f;

  std::shared_ptr<ZORPuzzleUpdateResult> result;
  engine::Callback<> awardAnimOnCompleteAction;
  std::optional<ZORPuzzleProgressView> view;
  std::vector<int32_t> piecesToCome;  // the first one is on its way
  std::shared_ptr<engine::Texture> puzzleTexture;
  std::shared_ptr<engine::Texture> pieceTexture;  // null while no new piece shows
  Stage _awardAnimStage = Stage::NOT_RUNNING;
  bool isPuzzleShown = false;
  bool isAwardTextShown = false;
  bool areWaysOutShown = false;
  bool isPuzzleSlideOutAnimating = false;
  engine::DateTime timeOfIntroAdvance;
  ZORRunningTweens running;
  std::shared_ptr<ZORAudioRequest> puzzleCompleteLoopAudioRequest;
};

}  // namespace ZOR
