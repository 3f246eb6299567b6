#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <vector>

#include "cards/ZORCardStack.h"
#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVIUpdatable.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZORBackground;
class ZORBackgroundDefinition;
class ZORCardBackDefinition;
class ZORCardFaceDefinition;
class ZORCardLoader;
class ZORCardShadowDefinition;
class ZORCardStackBackgroundDefinition;
class ZORDealBase;
class ZORDeck;
class ZORGenericTweener;
class ZORPlayfieldPositioner;
enum class PivotPreset : int32_t;
enum class ZORLayoutOrientations : int32_t;

// The card table: its camera, background, deck and stacks. A unit of its world is a pixel of the screen, with 0,0 in
// the middle and y up. Where stacks stand, a positioner says for each way to hold the device. The game logic drives it.
class ZORPlayfield : public engine::Component, public virtual ZAVIUpdatable {
 public:
  ZORPlayfield();
  ~ZORPlayfield() override;

  engine::Ref<engine::Camera> gameCamera() const { return _gameCamera; }
  engine::Ref<ZORBackground> background() const { return _background; }
  engine::Ref<ZORDeck> deck() const { return _deck; }
  // What belongs to the game, and in it the stacks.
  engine::Ref<engine::SceneObject> gameplayFolder() const { return _gameplayFolder; }
  engine::Ref<engine::SceneObject> tableausFolder() const { return _tableausFolder; }

  // Moves name stacks by their place in this list.
  const std::vector<engine::Ref<ZORCardStack>>& allStacks() const { return _allStacks; }
  void allStacks(std::vector<engine::Ref<ZORCardStack>> stacks);
  // Missing when there is none.
  engine::Ref<ZORCardStack> GetCardStackAtIndex(int32_t argStackIndex) const;
  engine::Ref<ZORCard> GetTopCardOnStack(int32_t argStackIndex) const;

  void DoFirstUpdate() override = 0;
  void DoUpdate(ZORTimeVals timeVals) override;

  // --- Cards ---

  virtual void InitializeDeck(engine::Ref<ZORCardLoader> argLoader, std::span<const ZORCardSuit> suits,
                              std::span<const ZORCardRank> ranks);
  // Gives all cards their pictures, after these have changed.
  virtual void RebuildDeckVisuals(const ZORCardFaceDefinition& argFace, const ZORCardBackDefinition& argBack,
                                  const ZORCardShadowDefinition& argShadow);
  virtual void SetCardVisibility(bool argShowCards);
  // Of a card at scale 1, whose height is 1.
  virtual float GetCardWidthHeightRatio() const { return 2.0f / 3.0f; }
  // What lies under the cards.
  virtual void ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> spotDefinition) {}

  // All cards wait face down below the screen.
  virtual void PrepareCardsForDeal();
  virtual void AddDealCardsToStacks(const ZORDealBase& deal) = 0;
  // Puts every card where it belongs, at once.
  virtual void PositionAllCards() = 0;
  virtual void ClearAllStacks();
  virtual void DestroyAllStacks();

  // For winning animations.
  virtual std::vector<engine::Ref<ZORCardStack>> GetWinningAnimationFoundationCardStacks() const { return {}; }
  virtual std::vector<engine::Ref<ZORCard>> GetUnusedCards() const { return {}; }

  // --- The screen ---

  // Of the way in which the device is held; null before the first update.
  virtual ZORPlayfieldPositioner* positioner() const = 0;
  virtual ZORPlayfieldPositioner* GetPositionerForOrientation(ZORLayoutOrientations argOrientation) const;

  // Fits everything to the screen. False while there is no positioner.
  virtual bool UpdatePlayfield();
  void UpdateCameraOrthographicSize();
  void SetCameraOrthographicSize(float orthographicSize);

  // What the camera shows; what header and toolbar leave of it; what a winning animation fills; a card around 0,0.
  engine::Rect GetCameraRect() const;
  virtual engine::Rect GetPlayfieldRect() const;
  virtual engine::Rect GetWinningRect() const;
  engine::Rect GetCurrentCardRect() const;
  bool IsPortrait() const;
  // In pixels of the screen.
  virtual glm::vec2 GetCardSizePixelsForOrientation(ZORLayoutOrientations argOrientation) const;

  // Where a button of the screen may float over the table.
  virtual glm::vec2 GetUIButtonPlayfieldPosition() const;
  virtual PivotPreset GetUIButtonPlayfieldPivot() const;
  float GetWorldYToolbarTogglePosition() const;

  // --- The background ---

  void ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground);
  // Fades from one to the other.
  void TransitionBackground(const ZORBackgroundDefinition& oldBackground,
                            engine::Ref<ZORBackgroundDefinition> newBackground, float argDuration);
  void CancelBackgroundTransition();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the scene.
  engine::Ref<engine::Camera> _gameCamera;
  engine::Ref<ZORBackground> _background;
  engine::Ref<ZORDeck> _deck;
  engine::Ref<engine::SceneObject> _gameplayFolder;
  engine::Ref<engine::SceneObject> _tableausFolder;

  std::vector<engine::Ref<ZORCardStack>> _allStacks;
  std::shared_ptr<ZORGenericTweener> fadeBackgroundTweener;  // takes the old background away
};

}  // namespace ZOR
