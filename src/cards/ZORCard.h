#pragma once

#include <array>
#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZORMeshComponents.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class ParticleSystem;
}

namespace ZOR {

class ZORCardStack;
class ZORScaleTweener;
struct ZORTweenTiming;
namespace LocKey {
enum class ZOR : int32_t;
}

// How a card is turned over. By default it shows its other side at once.
struct ZORCardFlip {
  bool animate = false;
  float delay = 0.0f;
  float duration = 0.23f;
  float midYScale = 1.0f;  // scale of the card's height in the middle of the flip
  ZORTweenerBaseTweenEasing tweenFirst = ZORTweenerBaseTweenEasing::Linear;
  ZORTweenerBaseTweenEasing tweenSecond = ZORTweenerBaseTweenEasing::Linear;
  bool forceFlip = false;  // flips even a card that shows the wanted side already
};

// A card on the table: a quad with two sides, and a shadow. The deck makes each card once and every deal uses it again.
// The card's stack says where the card lies, and the game logic moves it there.
class ZORCard : public engine::Component, public virtual ZAVIUpdatable {
 public:
  using Suit = ZORCardSuit;
  using Rank = ZORCardRank;
  using SuitColor = ZORCardSuitColor;
  using Side = ZORCardSide;

  static constexpr int32_t NUMBER_OF_TIMES_TO_SHAKE = 2;
  static constexpr float SHAKE_DURATION = 0.175f;
  static constexpr float SHAKE_DISTANCE_PHONE = 0.075f;  // as a fraction of the card's height
  static constexpr float SHAKE_DISTANCE_TABLET = 0.065f;
  static constexpr float FLIP_DURATION = ZORCardFlip().duration;
  static constexpr float SELECTED_COLOR_VALUE = 0.41f;
  static constexpr int32_t DEFAULT_CARD_ORDER_IN_LAYER = 0;
  static constexpr std::array allRanks = {Rank::Ace,  Rank::Two,   Rank::Three, Rank::Four, Rank::Five,
                                          Rank::Six,  Rank::Seven, Rank::Eight, Rank::Nine, Rank::Ten,
                                          Rank::Jack, Rank::Queen, Rank::King};
  static constexpr std::array blackSuits = {Suit::Spades, Suit::Clubs};
  static constexpr std::array redSuits = {Suit::Diamonds, Suit::Hearts};

  // --- What it is ---

  void Init(Rank argRank, Suit argSuit);
  void SetRankAndSuit(Rank argRank, Suit argSuit);
  Rank rank() const { return _rank; }
  Suit suit() const { return _suit; }
  SuitColor suitColor() const;
  bool Equals(Rank argRank, Suit argSuit) const { return _rank == argRank && _suit == argSuit; }
  // Sorts cards by suit, then by rank. Below 0 when this card comes before the other one.
  int32_t CompareTo(const ZORCard& other) const;
  virtual std::string ToString() const;
  std::string ToSimpleString() const;  // "10H"

  // The stack on which the card lies, or missing. ZORCardStack sets it when the card comes and goes.
  engine::Ref<ZORCardStack> myStack() const { return _myStack; }
  void myStack(engine::Ref<ZORCardStack> stack) { _myStack = stack; }

  // --- Shape ---

  const ZORMeshComponents& cardComponents() const { return _cardComponents; }
  const ZORMeshComponents& shadowComponents() const { return _shadowComponents; }
  void SetCardGeometry(const ZORMeshComponents& argComponents) { _cardComponents = argComponents; }
  void SetShadowGeometry(const ZORMeshComponents& argComponents);
  // Width and height of the card at scale 1.
  glm::vec2 GetQuadSize() const;

  // The normal scale is the card's scale while no animation changes the card.
  void UpdateNormalScale(float argNormalScale);
  glm::vec3 GetNormalScale() const { return {normalScale, normalScale, 1.0f}; }
  void ResetScaleToNormal();
  // Sets by how many degrees the card is tilted while it lies still. The change shows after the next ResetRotation or
  // flip.
  void SetNormalRotationZ(float argRotationZ);
  glm::quat GetRotationForSide(Side side) const;
  glm::quat GetNormalRotation() const { return GetRotationForSide(_sideShown); }
  void ResetRotation() { SetRotation(GetNormalRotation()); }
  void SetRotation(glm::quat rotation);

  // The card's rectangle in the world. Animations of the card's scale don't change the rectangle.
  engine::Rect GetHitRect() const;

  // --- Sides ---

  Side sideShown() const { return _sideShown; }
  // Does nothing when the card shows that side already. Returns the tween of the flip's second half, or null when no
  // flip is running.
  std::shared_ptr<ZORScaleTweener> FlipToSide(Side argSideToShow, const ZORCardFlip& flip = {});
  bool IsAnimatingFlip() const { return animatingFlip; }
  // FlipToSideRotationOnly turns the card but leaves sideShown as it is. SetSideShownDataOnly does the opposite.
  void FlipToSideRotationOnly(Side argSideToShow) { SetRotation(GetRotationForSide(argSideToShow)); }
  void SetSideShownDataOnly(Side value);

  // --- Movement ---

  // Shakes the card to show that a move isn't allowed. The card must lie on a stack.
  void DoInvalidMoveShake(bool bringToFront = true);
  // Ends all tweens of the card and resets its scale and rotation.
  void CancelAllAnimations(bool tweenValueToEnd = false, bool callOnComplete = false);
  bool IsMoving() const;
  glm::vec3 GetLocalPositionAfterAnimationCompletes() const;

  // --- Colour, order and visibility ---

  bool GetVisibility() const;
  virtual bool IsTouchable() const { return GetVisibility(); }
  void SetVisibility(bool visible, bool alsoSetShadowVisibility = true);
  void SetShadowVisibility(bool visible);
  // Changes the order in which the card is drawn, until CancelAllAnimations is called.
  void OverrideOrderInLayer(int32_t order);

  // A half-grey card looks locked, because assets/shaders/card.glsl turns half grey into the tint of locked cards.
  void SetVertexColor(const engine::Color& newColor) { SetVertexColorPerSide(newColor, newColor); }
  void SetVertexColorPerSide(const engine::Color& leftSideColor, const engine::Color& rightSideColor);
  engine::Color GetLeftVertexColor() const;
  engine::Color GetRightVertexColor() const;
  void SetSelected(bool argSelected);
  // Colours the shadows of all cards, since they share one mesh.
  void SetShadowVertColor(const engine::Color& argNewColor);
  // Lets the new colour spread over the card from left to right.
  void StartHorizColorWipeAnimation(const engine::Color& argStartColor, const engine::Color& argEndColor,
                                    float argDuration = 0.175f, float argDelay = 0.0f);
  void StopHorizColorWipeAnimation(bool argApplyEndColor);

  engine::CallbackList<bool> onVisibilityChanged;
  engine::CallbackList<> onAnimationsCancelled;

  // Optional effects that play while the card shows its front or its back.
  engine::Ref<engine::ParticleSystem> frontParticle;
  engine::Ref<engine::ParticleSystem> backParticle;

  void DoUpdate(ZORTimeVals timeVals) override;

  // Makes one card look like another.
  static void CopyCard(const ZORCard& argSourceCard, ZORCard& argTargetCard,
                       ZORMeshComponents::Materials argMaterials = ZORMeshComponents::Materials::Shared);

  // --- Names and labels ---

  static std::string GetCardSuitName(Suit argSuit);  // in the player's language
  static std::string GetCardRankName(Rank argRank);
  static LocKey::ZOR GetLocKeyForCardSuit(Suit suitToConvert);
  static LocKey::ZOR GetLocKeyForCardRank(Rank rankToConvert);
  static SuitColor GetStandardColorForSuit(Suit argSuit);
  static std::string GetCardRankCardText(Rank argRank);  // "A", "10"
  static std::string GetCardSuitSymbol(Suit argSuit);    // "♥"
  // Texts for labels, with rich-text marks for the colour and the picture of the suit.
  std::string FormatToTMPLabel(bool colorize = true) const { return FormatCardToTMPLabel(_suit, _rank, colorize); }
  static std::string FormatCardToTMPLabel(Suit argSuit, Rank argRank, bool colorize = true);
  static std::string FormatSuitToTMPLabel(Suit suitToFormat);
  static std::string FormatSuitToOutlinedTMPLabel(Suit suitToFormat);
  static std::string FormatSuitToGoldTMPLabel(Suit suitToFormat);
  static std::string GetCardSuitTMPSpriteName(Suit argSuit);
  static std::string GetCardSuitColorTMPColor(SuitColor argSuitColor);

 private:
  struct ColorWipe {
    bool isActive = false;
    float elapsed = 0.0f;  // below 0 during the delay
    float duration = 0.0f;
    engine::Color start, end;
  };

  void StartFlipHalf(size_t half, glm::vec3 from, glm::vec3 to, const ZORTweenTiming& timing);
  void FinishFlip();
  void PlaySideEffects(bool visible);
  void PutShadowBehind();

  engine::Ref<ZORCardStack> _myStack;
  Suit _suit = Suit::None;
  Rank _rank = Rank::None;
  Side _sideShown = Side::Front;
  ZORMeshComponents _cardComponents;
  ZORMeshComponents _shadowComponents;
  float normalScale = 1.0f;
  float normalRotationZ = 0.0f;
  bool animatingFlip = false;
  std::array<std::shared_ptr<ZORScaleTweener>, 2> flipTweeners;  // the halves of a running flip
  ColorWipe colorWipe;
  bool selected = false;
  bool didOverrideSortingLayer = false;
};

}  // namespace ZOR
