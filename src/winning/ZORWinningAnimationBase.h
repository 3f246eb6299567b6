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

// Where a winning animation takes place, in world coordinates.
struct ZORWinningAnimationRects {
  engine::Rect playfield;  // the part of the screen that the animation fills
  engine::Rect screen;     // the part of the world that the camera shows
  engine::Rect card;       // the size of a card, as a rectangle around 0,0
};

// The step after a win in which the cards celebrate. This class prepares the cards and the screen, and ends the
// animation after its time limit. Derived classes move the cards.
//
// An override of StartSequence calls the function of this class first. An override of Cleanup calls the function of
// this class last.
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
  // In seconds. 0 means no limit.
  float timeLimit() const { return _timeLimit; }
  void timeLimit(float seconds) { _timeLimit = seconds; }
  // A preview in a menu doesn't change header and toolbar.
  virtual bool isDisplayingPreview() const { return _isDisplayingPreview; }
  virtual void isDisplayingPreview(bool isPreview) { _isDisplayingPreview = isPreview; }
  // Whether the animation is moved to the middle of the playfield. Otherwise it stays where its file has placed it.
  virtual bool centerOnRectParameters() const { return _centerOnRectParameters; }
  virtual void centerOnRectParameters(bool center) { _centerOnRectParameters = center; }
  // Whether the animation starts together with the banner of a quick victory.
  bool ignoreAnimationDelay() const { return _ignoreAnimationDelay; }

  // Whether animations that sort the cards by rank begin with the Aces.
  bool sortCardsAceToKing = false;
  // Whether the cards are drawn in front of the popup that announces a new animation.
  bool showsBesideCollectionPopup = false;

  // Prepares the animation for the present size of the table. Must be called before StartSequence.
  virtual void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void StartSequence(engine::Callback<> argOnComplete) override;
  bool HidesHUD() const override { return true; }
  void CancelSequence(bool argPerformCallback, bool argImmediate) override = 0;
  void SkipSequence() final;
  // Describes the animation's random choices, for diagnostics.
  virtual std::string GetAdditionalDescription() const { return {}; }

 protected:
  void isRunning(bool running) { _isRunning = running; }
  void ignoreAnimationDelay(bool ignores) { _ignoreAnimationDelay = ignores; }
  virtual bool HasTimeLimit() const { return _timeLimit > 0.0f; }
  // How many seconds the cards need to leave the screen when the animation isn't ended at once.
  virtual float GetCancelDuration() const { return 0.0f; }
  // Ends the animation and resets the cards. Every animation must end with this function.
  virtual void Cleanup(bool performCallback);
  // Ends the animation after so many seconds, in case it doesn't end by itself.
  void StartAnimationTimer(float duration);

  void SetAllCardsVisibility(bool argVisibility, bool argShadowVisibility);
  void ResetAllCardsRotation();
  void ResetAllCardsScaleToNormal();
  void FlipAllCardsToFront();
  // Lays the cards on each other in the order of `cards`. The first card is the lowest, or the topmost one if not
  // ascending.
  void ReorderZValues(bool ascending);
  void SortCardsByRank();
  void SortCardsBySuit();
  // A place beyond the upper left corner of the screen, where no card of normal size can be seen.
  glm::vec2 GetExitPosition() const;
  // Adapts a length that suits a phone, in pixels, to the size of the screen.
  float PhonePixels(float length) const;

  engine::Ref<ZORDeck> deck;
  Cards cards;  // the deck's cards, in the order that the animation needs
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
