#pragma once

#include <glm/vec2.hpp>
#include <memory>

#include "cards/ZORCardStack.h"
#include "cards/ZORCardValues.h"
#include "engine/core/Callback.h"
#include "quarrow/QuarrowBoard.h"

namespace engine {
class Material;
}

namespace ZOR {

class QuarrowPlayfield;
class ZORTweenerBase;

// One of the 28 cells of the board. A cell holds one card at most. An empty cell is a gap and can show which card fits.
// The rules are in QuarrowBoard.
class QuarrowTableauCardStack final : public ZORCardStack {
 public:
  static constexpr engine::Color GAP_IMAGE_COLOR = engine::Color::White;
  static constexpr float GAP_IMAGE_FADE_DURATION = 0.25f;

  void Init(engine::Ref<QuarrowPlayfield> argPlayfield) { playfield = argPlayfield; }

  int32_t row() const { return QuarrowBoard::Row(stackIndex()); }
  int32_t column() const { return QuarrowBoard::Column(stackIndex()); }

  bool CanAdd(engine::Ref<ZORCard> card) const override;
  bool CanAdd(const Cards& cardGroup) const override;
  // The result depends on the card in this cell, not on the argument.
  bool CanRemove(engine::Ref<ZORCard> card) const override;
  bool CanRemove(const Cards& cardGroup) const override;
  bool IsLocked(QuarrowLoneAces loneAces) const;

  engine::Rect GetHitRect() const override;

  // --- Gap guides ---

  // Shows a picture of which card fits into the gap, or hides the picture if the cell isn't a gap.
  void UpdateGapImage(bool animate);
  void HideGapImage(bool animate);
  // Hides the gap's picture if the latest move has changed which card fits. The new picture appears when the moved card
  // has landed.
  void HideGapImageIfUpdateRequired(bool animate);
  // The rank of the card that fits into the gap. Returns Seven if no card fits (the highest card is a Six), and None if
  // the cell shows no such hint.
  ZORCardRank GetDesiredRankForGapImage() const;

  // Created by the first call.
  engine::Ref<ZORCardStackBackground> gapImage();
  void SetGapImage(std::shared_ptr<engine::Material> material, glm::vec2 size, const engine::Rect& uvRect);

 protected:
  void OnWake() override;

 private:
  void ShowGapImage(ZORCardRank rank, bool animate);
  void CancelGapImageTweener();
  void FadeGapImage(const engine::Color& from, const engine::Color& to, engine::Callback<> onComplete);
  void CleanUpGapImage();

  engine::Ref<QuarrowPlayfield> playfield;
  engine::Ref<ZORCardStackBackground> _gapImage;
  bool gapImageShowing = false;
  ZORCardRank gapImageRank = ZORCardRank::None;
  std::shared_ptr<ZORTweenerBase> gapImageTweener;
};

}  // namespace ZOR
