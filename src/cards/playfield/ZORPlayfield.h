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

// The card table: its camera, background, deck and stacks. A unit of the table's world is a pixel of the screen, with
// 0,0 in the middle and y up. ZORPlayfieldPositioner decides where the stacks stand.
class ZORPlayfield : public engine::Component, public virtual ZAVIUpdatable {
 public:
  ZORPlayfield();
  ~ZORPlayfield() override;

  engine::Ref<engine::Camera> gameCamera() const { return _gameCamera; }
  engine::Ref<ZORBackground> background() const { return _background; }
  engine::Ref<ZORDeck> deck() const { return _deck; }
  // gameplayFolder is the parent of all objects of the card game, tableausFolder that of the card stacks.
  engine::Ref<engine::SceneObject> gameplayFolder() const { return _gameplayFolder; }
  engine::Ref<engine::SceneObject> tableausFolder() const { return _tableausFolder; }

  // Saved moves refer to a stack by its index in this list.
  const std::vector<engine::Ref<ZORCardStack>>& allStacks() const { return _allStacks; }
  void allStacks(std::vector<engine::Ref<ZORCardStack>> stacks);
  // Null when there is no such stack or card.
  engine::Ref<ZORCardStack> GetCardStackAtIndex(int32_t argStackIndex) const;
  engine::Ref<ZORCard> GetTopCardOnStack(int32_t argStackIndex) const;

  void DoFirstUpdate() override = 0;
  void DoUpdate(ZORTimeVals timeVals) override;

  // --- Cards ---

  virtual void InitializeDeck(engine::Ref<ZORCardLoader> argLoader, std::span<const ZORCardSuit> suits,
                              std::span<const ZORCardRank> ranks);
  // Puts the pictures of these looks on all cards.
  virtual void RebuildDeckVisuals(const ZORCardFaceDefinition& argFace, const ZORCardBackDefinition& argBack,
                                  const ZORCardShadowDefinition& argShadow);
  virtual void SetCardVisibility(bool argShowCards);
  virtual float GetCardWidthHeightRatio() const { return 2.0f / 3.0f; }
  // Changes the pictures of the spots under the cards.
  virtual void ChangeCardSpotBackground(engine::Ref<ZORCardStackBackgroundDefinition> spotDefinition) {}

  // Puts all cards face down below the screen, where they wait to be dealt.
  virtual void PrepareCardsForDeal();
  virtual void AddDealCardsToStacks(const ZORDealBase& deal) = 0;
  // Puts every card on its place, without an animation.
  virtual void PositionAllCards() = 0;
  virtual void ClearAllStacks();
  virtual void DestroyAllStacks();

  // Games with foundations override these functions for their winning animations. This game has no foundations.
  virtual std::vector<engine::Ref<ZORCardStack>> GetWinningAnimationFoundationCardStacks() const { return {}; }
  virtual std::vector<engine::Ref<ZORCard>> GetUnusedCards() const { return {}; }

  // --- The screen ---

  // The positioner for the present orientation of the device, or null before DoFirstUpdate.
  virtual ZORPlayfieldPositioner* positioner() const = 0;
  virtual ZORPlayfieldPositioner* GetPositionerForOrientation(ZORLayoutOrientations argOrientation) const;

  // Fits the table to the size of the screen. Returns false while there is no positioner.
  virtual bool UpdatePlayfield();
  void UpdateCameraOrthographicSize();
  void SetCameraOrthographicSize(float orthographicSize);

  engine::Rect GetCameraRect() const;             // everything that the camera shows
  virtual engine::Rect GetPlayfieldRect() const;  // the room that header and toolbar leave free
  virtual engine::Rect GetWinningRect() const;    // the room for winning animations
  engine::Rect GetCurrentCardRect() const;        // the size of a card, as a rectangle around 0,0
  bool IsPortrait() const;
  virtual glm::vec2 GetCardSizePixelsForOrientation(ZORLayoutOrientations argOrientation) const;

  // Where the user interface may put a floating button over the table.
  virtual glm::vec2 GetUIButtonPlayfieldPosition() const;
  virtual PivotPreset GetUIButtonPlayfieldPivot() const;
  float GetWorldYToolbarTogglePosition() const;

  // --- The background ---

  void ChangeBackground(engine::Ref<ZORBackgroundDefinition> newBackground);
  // Fades from the old background to the new one.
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
  std::shared_ptr<ZORGenericTweener> fadeBackgroundTweener;  // fades the old background out
};

}  // namespace ZOR
