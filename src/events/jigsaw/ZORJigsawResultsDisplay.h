#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "ui/game/results/ZAVIResultsEventDisplay.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZORImageFlasher;

// What the results say of the jigsaw: how many pieces wait, and the way to the board.
class ZORJigsawResultsDisplay final : public engine::Component, public virtual ZAVIResultsEventDisplay {
 public:
  void Configure(std::shared_ptr<engine::Sprite> argPicture, engine::Callback<> argOnPressed, int32_t argCount,
                 bool argIsDailyChallenge) override;
  void SetPieceCount(int32_t argPieceCount);
  void SetSubheaderText(const std::string& text) override;
  void SetDailyChallengeSubheaderText(const std::string& text) override;
  // Only one button asks for attention: this one, or that of the next deal.
  bool IsButtonFlashing() const;
  void SetButtonFlashing(bool isFlashing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> puzzlePieceImage;
  engine::Ref<engine::RectTransform> pieceBackground;  // carries the number
  engine::Ref<engine::Label> subHeaderLabel;
  engine::Ref<engine::Label> dailyChallengeSubHeaderLabel;
  std::vector<engine::Ref<engine::Button>> buildJigsawButtons;
  engine::Ref<ZORImageFlasher> buildJigsawFlasher;
  engine::Ref<ZORImageFlasher> nextLevelButtonFlasher;
  bool isButtonFlashing = false;
};

}  // namespace ZOR
