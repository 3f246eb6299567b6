#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "events/core/ZORSupplyEarnedScreen.h"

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
  std::vector<engine::Ref<engine::RawImage>> puzzleImages;   // each in a parent object of its own, which flies
  engine::Ref<engine::Label> pieceEarnedText;
  engine::Ref<engine::CanvasGroup> doubleText;  // "2X"

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows the pieces that a win has brought. They fly to the events' button one after the other. Then the extra pieces do
// the same.
class ZORJigsawPieceEarnedController final : public ZORSupplyEarnedScreen<ZORJigsawPieceEarnedElements> {
 public:
  void Configure(engine::Callback<> argCallback);

  void ViewWillBeShown() override;
  void ViewWasShown() override;
  bool HandleBackButtonPressed() override { return false; }

 protected:
  void ShowState(ZORJigsawPieceEarnedElements& layout) override;
  float ShowAllCollected() override;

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

  ZORRunningTweens fading;  // pieces fade out while they fly
  Images images;
  Images extraImages;          // of the extra pieces, which are shown later
  int32_t numberOfPieces = 0;  // includes the extra pieces
  int32_t piecesLanded = 0;
};

}  // namespace ZOR
