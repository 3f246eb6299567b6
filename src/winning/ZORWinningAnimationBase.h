#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "winning/ZORWinningStep.h"

namespace ZOR {

class ZORCard;
class ZORCardStack;
class ZORDeck;

// Where a winning animation plays, in the world of the table.
struct ZORWinningAnimationRects {
  engine::Rect playfield;  // that it fills
  engine::Rect screen;     // that the camera shows
  engine::Rect card;       // around 0,0
};

// The cards celebrate a win. Each kind moves them in its own way; here is what all have in common: the cards, the room
// that they have, a limit of time, and the screen round them, which makes way meanwhile.
//
// Kinds begin after the StartSequence of this class, and tidy up before its Cleanup.
class ZORWinningAnimationBase : public ZORWinningStep {
 public:
  using Cards = std::vector<engine::Ref<ZORCard>>;
  using Foundations = std::vector<engine::Ref<ZORCardStack>>;
  using Rects = ZORWinningAnimationRects;

  ZORWinningAnimationBase(engine::Ref<ZORDeck> argDeck, const Rects& rects);

  bool isRunning() const { return _isRunning; }
  bool canBeSkipped() const final { return _canBeSkipped; }
  void canBeSkipped(bool can) { _canBeSkipped = can; }
  bool canBeAutoSkipped() const final { return true; }
  // Seconds; none when 0.
  float timeLimit() const { return _timeLimit; }
  void timeLimit(float seconds) { _timeLimit = seconds; }
  // One that is tried out in a menu leaves the rest of the screen alone.
  virtual bool isDisplayingPreview() const { return _isDisplayingPreview; }
  virtual void isDisplayingPreview(bool isPreview) { _isDisplayingPreview = isPreview; }
  // Whether a figure stands in the middle of its room, wherever it was drawn.
  virtual bool centerOnRectParameters() const { return _centerOnRectParameters; }
  virtual void centerOnRectParameters(bool center) { _centerOnRectParameters = center; }
  // Whether it starts together with the banner of a quick victory.
  bool ignoreAnimationDelay() const { return _ignoreAnimationDelay; }

  // Whether kinds that sort the cards by rank begin with the Aces.
  bool sortCardsAceToKing = false;
  // Whether the cards are drawn in front of the popup for a new animation, which covers the table.
  bool showsBesideCollectionPopup = false;

  // For the table as it is now, before it starts.
  virtual void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void StartSequence(engine::Callback<> argOnComplete) override;
  bool HidesHUD() const override { return true; }
  void CancelSequence(bool argPerformCallback, bool argImmediate) override = 0;
  void SkipSequence() final;
  // What it is made of, for diagnostics.
  virtual std::string GetAdditionalDescription() const { return {}; }

 protected:
  void isRunning(bool running) { _isRunning = running; }
  void ignoreAnimationDelay(bool ignores) { _ignoreAnimationDelay = ignores; }
  virtual bool HasTimeLimit() const { return _timeLimit > 0.0f; }
  // Seconds that the cards need to leave when they aren't stopped at once.
  virtual float GetCancelDuration() const { return 0.0f; }
  // The end of every animation.
  virtual void Cleanup(bool performCallback);
  // Ends it for certain, should nothing else do so.
  void StartAnimationTimer(float duration);

  void SetAllCardsVisibility(bool argVisibility, bool argShadowVisibility);
  void ResetAllCardsRotation();
  void ResetAllCardsScaleToNormal();
  void FlipAllCardsToFront();
  // Lays the cards on each other in their order: the first one lowest, or the last one if not ascending.
  void ReorderZValues(bool ascending);
  void SortCardsByRank();
  void SortCardsBySuit();
  // Beyond the upper left corner, for cards of their normal size.
  glm::vec2 GetExitPosition() const;
  // A length in pixels of a phone, larger on screens that are larger than any phone's.
  float PhonePixels(float length) const;

  engine::Ref<ZORDeck> deck;
  Cards cards;  // the deck's, in the order that the kind needs
  engine::Rect playfieldRect;
  engine::Rect screenRect;
  engine::Rect cardRect;
  bool isPortrait = false;

 private:
  void SetUp(engine::Ref<ZORDeck> newDeck, const Rects& rects);
  bool WinningAnimationFrameRateBlocker() const { return true; }
  void BringWaitingCardsToSides();
  void LetTableFade();
  void PutCardsRight();

  bool _isRunning = false;
  bool _canBeSkipped = true;
  float _timeLimit = 0.0f;
  bool _isDisplayingPreview = false;
  bool _centerOnRectParameters = false;
  bool _ignoreAnimationDelay = false;
  engine::Ref<engine::SceneObject> fadingTable;
};

}  // namespace ZOR
