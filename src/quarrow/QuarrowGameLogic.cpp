#include "quarrow/QuarrowGameLogic.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORPlatformStrings.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameState.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowScore.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowGameLogic)

QuarrowGameLogic::QuarrowGameLogic()
    : _playerLogicState(std::make_unique<QuarrowGameLogicState>()),
      _replayLogicState(std::make_unique<QuarrowGameLogicState>()) {}
QuarrowGameLogic::~QuarrowGameLogic() = default;

void QuarrowGameLogic::Fields(engine::FieldVisitor& fields) {
  ZORGameLogic::Fields(fields);
  fields.Needs("playfield", _playfield);
  fields("baseURL", baseURL);
  fields("dealCollectionURL", dealCollectionURL);
}

std::span<const ZORCardSuit> QuarrowGameLogic::supportedSuits() const {
  static constexpr ZORCardSuit QUARROW_SUITS[] = {ZORCardSuit::Hearts, ZORCardSuit::Clubs, ZORCardSuit::Diamonds,
                                                  ZORCardSuit::Spades};
  return QUARROW_SUITS;
}

engine::Ref<ZORPlayfield> QuarrowGameLogic::playfieldBase() const {
  return _playfield;
}
engine::Ref<ZORHintManager> QuarrowGameLogic::hintManagerBase() const {
  return _hintManager;
}
engine::Ref<ZORStatistics> QuarrowGameLogic::statisticsBase() const {
  return _stats;
}
ZORGameLogicState& QuarrowGameLogic::playerLogicStateBase() const {
  return *_playerLogicState;
}
ZORGameLogicState& QuarrowGameLogic::replayLogicStateBase() const {
  return *_replayLogicState;
}

QuarrowGameLogicState& QuarrowGameLogic::logicState() const {
  return IsGameBeingReplayed() ? *_replayLogicState : *_playerLogicState;
}
const std::shared_ptr<QuarrowDeal>& QuarrowGameLogic::currDeal() const {
  return logicState().currDeal;
}
int32_t QuarrowGameLogic::numGamesEverStarted() const {
  return _stats ? _stats->GetNumGamesEverStarted() : 0;
}

engine::Ref<QuarrowTableauCardStack> QuarrowGameLogic::GetCell(int32_t index) const {
  const auto& cells = _playfield->tableaus();
  return index >= 0 && index < std::ssize(cells) ? cells[index] : nullptr;
}

bool QuarrowGameLogic::IsAnimationReduced() {
  return ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled;
}

QuarrowMiniShuffleButtonController& QuarrowGameLogic::miniShuffleButton() const {
  return *QuarrowUIManager::gameInstance()->miniShuffleButtonController;
}

bool QuarrowGameLogic::CanCardsBeTouchedRightNow() const {
  return !IsMiniShuffleAnimating() && ZORGameLogic::CanCardsBeTouchedRightNow();
}

void QuarrowGameLogic::HandleScreenSizeChanged() {
  ZORGameLogic::HandleScreenSizeChanged();
  if (gameState() != State::Normal || !IsGameInProgress()) return;
  FinishRowCompleteAnimation();
}

// Must be called when flying cards are put into their places at once, since OnCardLanded doesn't run for these cards.
void QuarrowGameLogic::FinishRowCompleteAnimation() {
  rowCompleteAnimation = nullptr;
  UpdateCardHighlighting();
  UpdateAllGapImages(false);
}

void QuarrowGameLogic::CallOffPendingSteps() {
  dealScope = engine::Make<engine::Object>();
  miniShuffleAnimation = nullptr;
  rowCompleteAnimation = nullptr;
}

}  // namespace ZOR
