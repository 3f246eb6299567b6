#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/manager/badges/ZORButtonBadgeOptions.h"

namespace engine {
class Button;
class Label;
class RectTransform;
class Toggle;
}  // namespace engine

namespace ZOR {

class ZORBadge;
class ZORImageFlasher;
class ZORJigsawEventInstance;
class ZORJigsawThumbnailToggle;
class ZORToggleGroup;

// Everything around the puzzle, for one shape of screen. The pieces lie in puzzleAreaRect and holdingAreaRect, where
// nothing else may take touches.
class ZORJigsawScreenElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::Label> headerText;
  engine::Ref<engine::Label> textCountdownTimer;

  engine::Ref<engine::RectTransform> puzzleLayoutGroup;  // the room for the board
  engine::Ref<engine::RectTransform> puzzleContainer;    // the board, as large as puzzleLayoutGroup allows
  engine::Ref<engine::RectTransform> puzzleAreaRect;
  engine::Ref<engine::RectTransform> holdingAreaRect;
  int32_t holdingAreaRows = 1;
  glm::vec2 maxPuzzleAreaSpace{1.0f};  // the share of puzzleLayoutGroup that the board may fill

  engine::Ref<engine::Button> buttonHome;
  engine::Ref<engine::Button> ftueButton;
  engine::Ref<engine::Button> badgeButton;
  engine::Ref<engine::Button> settingsButton;
  engine::Ref<engine::Button> puzzleBoxButton;
  // Only one of the two play buttons shows: the gold one when no piece is left to place.
  engine::Ref<engine::Button> buttonPlay;
  engine::Ref<engine::Button> buttonPlayGold;
  engine::Ref<engine::Label> playText;
  engine::Ref<engine::Label> playGoldText;
  engine::Ref<ZORImageFlasher> newDealButtonFlasher;

  engine::Ref<engine::RectTransform> puzzleBoxObject;

  engine::Ref<engine::Label> puzzleCompleteLabel;
  engine::Ref<ZORToggleGroup> puzzleToggleGroup;
  engine::Ref<engine::SceneObject> autoPlacement;
  engine::Ref<engine::Toggle> autoPlacementToggle;

  // Makes the board the largest square that fits, and updates the layout at once.
  void RebuildLayout();
  // The current puzzle counts as finished only once its celebration has begun.
  void ShowPuzzles(const ZORJigsawEventInstance& event, int32_t displayed, bool isCelebrated);
  engine::Ref<ZORJigsawThumbnailToggle> GetPuzzleToggle(int32_t puzzle) const;
  void SetPlayButton(const std::string& text, bool isEnabled, bool isGold, bool isFlashing);
  void SetAwardedPiecesNotifications(int32_t pieces);
  void SetRewardsBadged(bool isBadged);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORButtonBadgeOptions puzzleBoxAwardedBadgeOptions;
  engine::Ref<ZORBadge> puzzleBoxButtonAwardedBadge;
  engine::Ref<ZORBadge> rewardsBadge;
};

}  // namespace ZOR
