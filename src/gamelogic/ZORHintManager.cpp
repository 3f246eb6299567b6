#include "gamelogic/ZORHintManager.h"

#include <algorithm>
#include <cmath>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORCard.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/atlas/ZORCardLoader.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintCard.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORTweenManager.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {
namespace {

constexpr engine::Color SEEN{1.0f, 1.0f, 1.0f, 1.0f};
constexpr engine::Color UNSEEN{1.0f, 1.0f, 1.0f, 0.0f};
constexpr auto EASING = ZORTweenerBaseTweenEasing::IOSEaseInOut;
constexpr float GLOW_DEPTH = 0.05f;
constexpr float HIGHLIGHT_DEPTH = 0.1f;
constexpr float SAME_DURATION = 0.01f;  // durations that differ by less than this count as equal, in seconds

engine::Mesh& MeshOf(const ZORCard& card) {
  return *card.cardComponents().filter->sharedMesh();
}

// Makes a glow a little larger than the card that it surrounds.
glm::vec3 GlowScale(const engine::Rect& card, glm::vec2 scale) {
  return {card.width / card.height * scale.x * scale.y, scale.y, 1.0f};
}

std::shared_ptr<ZORVertexColorTweener> Fade(engine::Mesh& mesh, bool in, const ZORTweenTiming& timing) {
  return ZORVertexColorTweener::GetPooledTween(in ? UNSEEN : SEEN, in ? SEEN : UNSEEN, &mesh, timing);
}

}  // namespace

ZORHintManager::ZORHintManager(const std::shared_ptr<engine::Material>& argHintGlowMat)
    : hintGlowMaterial(argHintGlowMat ? argHintGlowMat->Copy() : nullptr) {}

ZORHintManager::~ZORHintManager() = default;

// --- Hints that the player asks for ---

bool ZORHintManager::CanShowHints() const {
  const auto logic = ZORGameLogic::instance();
  return logic->gameState() == ZORGameLogic::State::Normal && logic->IsGameInProgress() &&
         !logic->IsGameBeingReplayed() && !logic->isAutoCompleteRunning();
}

void ZORHintManager::PerformHints() {
  cancelHintCountdown = 0;
  if (!CanHintsBeRequested()) return;
  ClearHints();
  engine::CountUp(_numTimesHintsRequested);
  onHintRequested.Trigger();
  hintsActive = true;
  DoSingleHint(GetUsefulMovesList(), 0);
}

void ZORHintManager::DoSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) {
  CleanupHintsObjects();
  const bool isOver = moveIndex > 0 && moveIndex >= static_cast<int32_t>(moves.size());
  if (hintsActive && !isOver) {
    PerformSingleHint(moves, moveIndex);
  } else {
    HintsFinished();
  }
}

void ZORHintManager::DoUpdate(ZORTimeVals) {
  if (cancelHintCountdown > 0 && --cancelHintCountdown == 0) CancelHints();
}

std::vector<ZORMoveData> ZORHintManager::GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& usefulMovesList) {
  const auto event =
      ZORGameLogic::instance()->IsGameInProgress() ? ZORGameLogic::instance()->GetEventOfCurrentDeal() : nullptr;
  return event ? event->GetUsefulObjectiveMoves(usefulMovesList) : std::vector<ZORMoveData>();
}

// --- Automatic hints ---

bool ZORHintManager::AreAutoHintsEnabled() const {
  return ZORGameManagerBase::instance()->baseSettings().isAutoHintsEnabled;
}

void ZORHintManager::ScheduleAutoHintsWithDelay(float argDelay) {
  if (!AreAutoHintsEnabled() || !CanShowHints()) return;
  CleanupAutoHintTimer();
  autoHintTimer =
      ZORTimerManager::instance()->StartCountdownTimer(argDelay, {this, &ZORHintManager::OnAutoHintTimerFired});
}

void ZORHintManager::CleanupAutoHintTimer() {
  if (autoHintTimer) autoHintTimer->Stop();
  autoHintTimer = nullptr;
}

void ZORHintManager::OnAutoHintTimerFired() {
  autoHintTimer = nullptr;
  if (!CanShowAutoHints()) return;
  PerformAutoHint(GetUsefulMovesList());
  onAutoHintTriggered.Trigger();
}

// --- Copies of cards ---

engine::Ref<ZORHintCard> ZORHintManager::FetchHintCard(const ZORCard& argOriginalCard) {
  engine::Ref<ZORHintCard> card;
  if (pooledHintCards.empty()) {
    card = ZORHintCard::CreateHintCardFromSource(argOriginalCard, hintGlowMaterial);
  } else {
    card = pooledHintCards.back();
    pooledHintCards.pop_back();
    ZORCard::CopyCard(argOriginalCard, *card);
  }
  PrepareHintCard(*card, argOriginalCard);
  activeHintCards.push_back(card);
  return card;
}

void ZORHintManager::PrepareHintCard(ZORHintCard& argHintCard, const ZORCard& argOriginalCard) {
  argHintCard.cardComponents().renderer->enabled(true);
  argHintCard.object()->name(engine::Format("Hint_{0}", argOriginalCard.name()));
  argHintCard.transform()->localPosition(argOriginalCard.GetLocalPositionAfterAnimationCompletes());
  argHintCard.ResetScaleToNormal();
  argHintCard.object()->SetActive(true);
  argHintCard.FlipToSide(argOriginalCard.sideShown());

  const auto glow = argHintCard.hintGlow->transform();
  glow->localPosition({0.0f, 0.0f, GLOW_DEPTH});
  glow->localScale(GlowScale(GetCardRect(), GetHintGlowScale()));
  glow->rotation({1.0f, 0.0f, 0.0f, 0.0f});
}

void ZORHintManager::CleanupHintsObjects() {
  const auto tweens = std::exchange(hintTweeners, {});
  for (const auto& tween : tweens) ZORTweenManager::instance()->RemoveTweener(tween, false, false);
  for (const auto& card : activeHintCards) {
    card->object()->SetActive(false);
    pooledHintCards.push_back(card);
  }
  activeHintCards.clear();
  hintCardCounterparts.clear();
}

void ZORHintManager::UpdateHintCardVisuals(ZORCardLoader& argCardLoader, const ZORCardFaceDefinition& argCardFace,
                                           const ZORCardBackDefinition& argCardBack, float argHeightWidthRatio) {
  for (const auto& card : activeHintCards) {
    argCardLoader.SetCardImage(*card, ZORCardSide::Front, argCardFace, argHeightWidthRatio, 1.0f);
    argCardLoader.SetCardImage(*card, ZORCardSide::Back, argCardBack, argHeightWidthRatio, 1.0f);
  }
}

void ZORHintManager::UpdateHintCardDimensions() {
  const auto atHintDepth = [](glm::vec3 place) { return glm::vec3(place.x, place.y, HINT_CARD_Z); };
  for (size_t i = 0; i < std::min(activeHintCards.size(), hintCardCounterparts.size()); ++i) {
    const auto& [card, destination] = hintCardCounterparts[i];
    const auto ghost = activeHintCards[i]->transform();
    ghost->localScale(card->transform()->localScale());
    ghost->localPosition(card->GetLocalPositionAfterAnimationCompletes());
    if (!destination) continue;
    for (const auto& tween : hintTweeners) {
      const auto flight = std::dynamic_pointer_cast<ZORPositionTweener>(tween);
      if (!flight || !flight->tweenRunning() || flight->target() != ghost) continue;
      flight->from(atHintDepth(card->transform()->localPosition()));
      flight->to(atHintDepth(destination->localPosition()));
    }
  }
}

// --- Movements of the copies ---

void ZORHintManager::StartHintTweener(std::shared_ptr<ZORTweenerBase> argTweener) {
  argTweener->onTweenCleanup += {this, &ZORHintManager::HandleHintTweenerCleanup};
  hintTweeners.push_back(argTweener);
  argTweener->Start();
}

void ZORHintManager::HandleHintTweenerCleanup(engine::Ref<ZORTweenerBase> argTweener) {
  std::erase_if(hintTweeners, [argTweener](const auto& tween) { return argTweener == tween.get(); });
}

void ZORHintManager::FadeCardIn(float argFadeInTime, const HintCards& hintCards) {
  for (const auto& card : hintCards) {
    ZORUtil::SetVertexColor(MeshOf(*card), SEEN);
    FadeCardGlowIn(argFadeInTime, *card);
  }
}

void ZORHintManager::FadeCardGlowIn(float argFadeInTime, ZORHintCard& card) {
  card.hintGlow->SetAlpha(0.0f);
  StartHintTweener(Fade(card.hintGlow->mesh(), true, {.duration = argFadeInTime, .easing = EASING}));
}

void ZORHintManager::FadeCardOut(float argFadeOutDuration, float argFadeOutDelay, const HintCards& hintCards) {
  const ZORTweenTiming timing{.duration = argFadeOutDuration, .delay = argFadeOutDelay, .easing = EASING};
  for (const auto& card : hintCards) {
    StartHintTweener(Fade(MeshOf(*card), false, timing));
    StartHintTweener(Fade(card->hintGlow->mesh(), false, timing));
  }
}

void ZORHintManager::FadeCardGlowInAndOut(float argFadePingPongDuration, float argFadeDelay, const HintCards& hintCards,
                                          float argRuntime) {
  for (const auto& card : hintCards) {
    card->hintGlow->SetAlpha(0.0f);
    const auto pulse = Fade(card->hintGlow->mesh(), true,
                            {.duration = argFadePingPongDuration,
                             .delay = argFadeDelay,
                             .easing = EASING,
                             .playStyle = PlayStyle::PingPong,
                             .runtimeLimit = argRuntime});
    pulse->blockFrameRateLimiter(false);  // allows a low frame rate, which saves battery; the glow still looks smooth
    StartHintTweener(pulse);
  }
}

void ZORHintManager::MoveCardsToDestinations(float argMoveDuration, float argMoveDelay, const HintCards& argHintCards,
                                             const std::vector<glm::vec3>& argDestinations) {
  for (size_t i = 0; i < std::min(argHintCards.size(), argDestinations.size()); ++i) {
    MoveCardToDestination(argMoveDuration, argMoveDelay, *argHintCards[i], argDestinations[i],
                          static_cast<float>(i) * HINT_CARDS_Z_ORDER_OFFSET);
  }
}

void ZORHintManager::MoveCardToDestination(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard,
                                           glm::vec3 destination, float argZOffset) {
  glm::vec3 from = argHintCard.transform()->localPosition();
  from.z = destination.z = HINT_CARD_Z - argZOffset;
  StartHintTweener(
      ZORPositionTweener::GetPooledTween(from, destination, argHintCard.transform(), false,
                                         {.duration = argMoveDuration, .delay = argMoveDelay, .easing = EASING}));
}

void ZORHintManager::MoveCardToDestinationWithRotationAndScale(float argMoveDuration, float argMoveDelay,
                                                               ZORHintCard& argHintCard, glm::vec3 argPosition,
                                                               glm::vec3 argRotation, glm::vec3 argScale,
                                                               float argZOffset) {
  const auto transform = argHintCard.transform();
  const ZORTweenTiming timing{.duration = argMoveDuration, .delay = argMoveDelay, .easing = EASING};
  MoveCardToDestination(argMoveDuration, argMoveDelay, argHintCard, argPosition, argZOffset);
  StartHintTweener(ZORScaleTweener::GetPooledTween(transform->localScale(), argScale, transform, false, timing));
  StartHintTweener(
      ZORRotationTweener::GetPooledTween(transform->localEulerAngles(), argRotation, transform, false, timing));
}

// --- Highlights ---

void ZORHintManager::HighlightCards(const Objects& cardOrStackObjects, float duration, PlayStyle playStyle,
                                    bool removeOthers) {
  CancelHints();
  if (removeOthers) {
    Objects others;
    for (const auto& [object, glow] : highlightedCards) {
      if (std::ranges::find(cardOrStackObjects, object) == cardOrStackObjects.end()) others.push_back(object);
    }
    RemoveCardHighlights(others);
  }
  for (const auto& object : cardOrStackObjects) AttachHighlight(object);

  const bool goesOn = duration > 0.0f && highlightedCardTweener && highlightedCardTweener->style() == playStyle &&
                      std::abs(highlightedCardTweener->duration() - duration) <= SAME_DURATION;
  if (goesOn) return;
  RemoveHighlightPulse(true);
  if (duration <= 0.0f) return;
  highlightedCardTweener = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(this, &ZORHintManager::UpdateHighlightedCardGlow),
      ZORTweenTiming{.duration = duration, .easing = EASING, .playStyle = playStyle});
  highlightedCardTweener->Start();
}

void ZORHintManager::AttachHighlight(engine::Ref<engine::SceneObject> argCard) {
  if (highlightedCards.Contains(argCard)) return;
  const auto glow = ZORHintCardGlow::CreateHintCardGlow(hintGlowMaterial, argCard->transform());
  glow->object()->name(argCard->name() + "_Highlight");
  glow->transform()->localPosition({0.0f, 0.0f, HIGHLIGHT_DEPTH});
  glow->transform()->localScale(GlowScale(GetCardRect(), {HINT_GLOW_X_SCALE, HINT_GLOW_Y_SCALE}));
  highlightedCards.Add(argCard, glow);
}

void ZORHintManager::UpdateHighlightedCardGlow(float tweenFactor) {
  for (const auto& [object, glow] : highlightedCards) {
    if (glow) glow->SetAlpha(std::clamp(tweenFactor, 0.0f, 1.0f));
  }
}

void ZORHintManager::RemoveCardHighlights(const Objects& cardOrStackObjects) {
  for (const auto& object : cardOrStackObjects) {
    const auto* glow = highlightedCards.Find(object);
    if (glow && *glow) (*glow)->object()->Destroy();
    highlightedCards.Remove(object);
  }
  if (!highlightedCards.empty() || !highlightedCardTweener) return;
  RemoveHighlightPulse(false);
  ScheduleAutoHints();
}

void ZORHintManager::ClearCardHighlights() {
  for (const auto& [object, glow] : highlightedCards) {
    if (glow) glow->object()->Destroy();
  }
  highlightedCards.Clear();
  RemoveHighlightPulse(false);
  ScheduleAutoHints();
}

void ZORHintManager::RemoveHighlightPulse(bool toEnd) {
  if (!highlightedCardTweener) return;
  highlightedCardTweener->Remove(toEnd, false);
  highlightedCardTweener = nullptr;
}

void ZORHintManager::SetCardHighlightVisibility(bool visible) {
  for (const auto& [object, glow] : highlightedCards) {
    if (object) object->SetActive(visible);
  }
}

}  // namespace ZOR
