#include "gamelogic/ZORHintManager.h"
#include "tween/ZORTweenerBase.h"
namespace ZOR {
ZORHintManager::ZORHintManager(const std::shared_ptr<engine::Material>& argHintGlowMat) {}
ZORHintManager::~ZORHintManager() {}
bool ZORHintManager::CanShowHints() const {
  return {};
}
void ZORHintManager::PerformHints() {}
std::vector<ZORMoveData> ZORHintManager::GetUsefulObjectiveMoves(const std::vector<ZORMoveData>& usefulMovesList) {
  return {};
}
void ZORHintManager::HighlightCards(const std::vector<engine::Ref<engine::SceneObject>>& cardOrStackObjects,
                                    float duration, PlayStyle playStyle, bool removeOthers) {}
void ZORHintManager::RemoveCardHighlights(const std::vector<engine::Ref<engine::SceneObject>>& cardOrStackObjects) {}
void ZORHintManager::ClearCardHighlights() {}
void ZORHintManager::SetCardHighlightVisibility(bool visible) {}
void ZORHintManager::DoUpdate(ZORTimeVals timeVals) {}
void ZORHintManager::UpdateHintCardVisuals(ZORCardLoader& argCardLoader, const ZORCardFaceDefinition& argCardFace,
                                           const ZORCardBackDefinition& argCardBack, float argHeightWidthRatio) {}
void ZORHintManager::UpdateHintCardDimensions() {}
void ZORHintManager::DoSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) {}
bool ZORHintManager::AreAutoHintsEnabled() const {
  return {};
}
void ZORHintManager::ScheduleAutoHintsWithDelay(float argDelay) {}
void ZORHintManager::CleanupAutoHintTimer() {}
engine::Ref<ZORHintCard> ZORHintManager::FetchHintCard(const ZORCard& argOriginalCard) {
  return {};
}
void ZORHintManager::CleanupHintsObjects() {}
void ZORHintManager::FadeCardIn(float argFadeInTime, const HintCards& hintCards) {}
void ZORHintManager::FadeCardOut(float argFadeOutDuration, float argFadeOutDelay, const HintCards& hintCards) {}
void ZORHintManager::FadeCardGlowInAndOut(float argFadePingPongDuration, float argFadeDelay, const HintCards& hintCards,
                                          float argRuntime) {}
void ZORHintManager::MoveCardsToDestinations(float argMoveDuration, float argMoveDelay, const HintCards& argHintCards,
                                             const std::vector<glm::vec3>& argDestinations) {}
void ZORHintManager::StartHintTweener(std::shared_ptr<ZORTweenerBase> argTweener) {}
void ZORHintManager::OnAutoHintTimerFired() {}
void ZORHintManager::FadeCardGlowIn(float argFadeInTime, ZORHintCard& card) {}
void ZORHintManager::MoveCardToDestination(float argMoveDuration, float argMoveDelay, ZORHintCard& argHintCard,
                                           glm::vec3 destination, float argZOffset) {}
void ZORHintManager::PrepareHintCard(ZORHintCard& argHintCard, const ZORCard& argOriginalCard) {}
void ZORHintManager::AttachHighlight(engine::Ref<engine::SceneObject> argCard) {}
void ZORHintManager::RemoveHighlight(engine::Ref<engine::SceneObject> argCard) {}
void ZORHintManager::RemoveHighlightPulse(bool toEnd) {}
void ZORHintManager::UpdateHighlightedCardGlow(float tweenFactor) {}
void ZORHintManager::HandleHintTweenerCleanup(engine::Ref<ZORTweenerBase> argTweener) {}
}  // namespace ZOR
