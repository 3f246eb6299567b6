#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
class Label;
class RawImage;
class RectTransform;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORJigsawAnimationParameters;

class ZORJigsawPieceEarnedElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> puzzleImagesContainer;  // grows when the popup opens
  std::vector<engine::Ref<engine::RawImage>> puzzleImages;   // each alone in an object that flies
  engine::Ref<engine::Label> pieceEarnedText;
  engine::Ref<engine::CanvasGroup> doubleText;  // "2X"

  void Fields(engine::FieldVisitor& fields) override;
};

// The pieces that a win has brought: they show, and fly to the events' button one after the other, whose number counts
// them. Then as many again come the same way. The player only watches.
class ZORJigsawPieceEarnedController final : public ZORMultiLayoutScreen<ZORJigsawPieceEarnedElements> {
 public:
  // The callback has to dismiss the popup; it runs once.
  void Configure(engine::Callback<> argCallback);
  bool isTransitioning() const { return _isTransitioning; }  // still on its way in

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  bool HandleBackButtonPressed() override { return false; }

 protected:
  void ShowState(ZORJigsawPieceEarnedElements& layout) override;

 private:
  using Images = std::vector<std::shared_ptr<engine::Texture>>;

  static const ZORJigsawAnimationParameters& Times();
  void ShowPieces();
  void AwardExtraPieces();
  void CollectPieces();
  void FlyPiece(size_t slot);
  void OnPieceLanded(size_t slot);
  void ShowDoubleText();
  void CollectExtraPieces();
  void OnCollectedFinished();

  engine::Callback<> viewDismissCallback;
  ZORRunningTweens running;
  ZORRunningTweens fading;  // pieces that have landed, or will
  Images images;
  Images extraImages;  // of those that come after them
  bool _isTransitioning = false;
  int32_t numberOfPieces = 0;  // with the extra ones
  int32_t piecesLanded = 0;
};

}  // namespace ZOR
