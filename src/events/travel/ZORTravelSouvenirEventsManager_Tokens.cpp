#include <algorithm>

#include "app/DealInPlay.h"
#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "events/travel/ZORDealObjectiveStatFindTravelTokens.h"
#include "events/travel/ZORTravelSouvenirCardToken.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/input/ZORTouchCardGroup.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/ZORObjectiveGoal.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Stat = ZORDealObjectiveStatFindTravelTokens;

namespace {

constexpr float TOGGLE_TOOLBAR_LANDSCAPE_DELAY = 0.45f;

}  // namespace

// Null unless the objective asks for tokens.
std::shared_ptr<Stat> ZORTravelSouvenirEventsManager::GetTokenStat() const {
  const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
  if (!goal) return nullptr;
  for (const auto& stat : goal->stats) {
    if (auto tokens = std::dynamic_pointer_cast<Stat>(stat)) return tokens;
  }
  return nullptr;
}

// A deal that was in play when the game was closed gets its tokens back.
void ZORTravelSouvenirEventsManager::DoFirstUpdate() {
  ZORJourneyManagerBase::DoFirstUpdate();
  ZAVUIManager::instance()->onScreenSizeChanged += {this, [this](const ZORLayout&) { CancelTokenAnimations(); }};
  if (IsPlayingEventDeal()) OnDealDealt();
}

void ZORTravelSouvenirEventsManager::OnDealDealt() {
  RemoveAllTokens();
  const auto stat = GetTokenStat();
  if (!stat) return;
  if (stat->GetGoalStatMaxProgress() == 0) {
    ZORLogger::LogErrorFormat("Travel Events Objective Error: No token cards defined for deal {0}",
                              GetCurrentDealNumber());
  }
  for (const auto& [number, card] : stat->GetTokenCards()) {
    const auto token = TakeToken();
    if (!token) return;  // an error was logged
    token->Attach(card);
    cardTokenInstances.Add(number, token);
  }
  stat->SetTokenListeners({this, &ZORTravelSouvenirEventsManager::OnTokenRevealed},
                          {this, &ZORTravelSouvenirEventsManager::OnTokenHidden});
}

engine::Ref<ZORTravelSouvenirCardToken> ZORTravelSouvenirEventsManager::TakeToken() {
  while (!cardTokenPool.empty()) {
    const auto token = cardTokenPool.back();
    cardTokenPool.pop_back();
    if (token) return token;  // a token may have been destroyed with its stack
  }
  const auto original = ZAVUIManagerBase::instance()
                            ->prefabDefs()
                            .travelSouvenirCardTokenPath.LoadFromResources<ZORTravelSouvenirCardToken>();
  return original ? engine::Instantiate(original) : nullptr;
}

bool ZORTravelSouvenirEventsManager::IsTopCardToken(const ZORCardStack& stack) const {
  return !stack.cards().empty() && GetTokenStat() &&
         cardTokenInstances.Find(ZORUtil::MapCardToNumber(stack.cards().back()));
}

// If the card below the dragged cards holds a token, the token flashes.
void ZORTravelSouvenirEventsManager::OnCardsDragStarted(const ZORTouchCardGroup& argCards) {
  const auto stack = argCards.sourceStack();
  const auto stat = GetTokenStat();
  if (!stack || !stat || stack->type != ZORCardStackType::TABLEAU) return;
  const auto& cards = stack->cards();
  const int32_t below = static_cast<int32_t>(cards.size()) - static_cast<int32_t>(argCards.cards.size()) - 1;
  if (below < 0 || cards[below]->sideShown() != ZORCardSide::Back) return;
  const auto* token = cardTokenInstances.Find(ZORUtil::MapCardToNumber(cards[below]));
  if (token) (*token)->PlayFlashAnimation(stat->GetNumFoundTokens() >= stat->GetGoalStatMaxProgress() - 1);
}

void ZORTravelSouvenirEventsManager::OnTokenRevealed(int32_t card, int32_t tokensFound, int32_t totalTokens) {
  const auto* token = cardTokenInstances.Find(card);
  if (!token) return;
  // Hides the toolbar so that the player looks at the coin.
  if (ZAVUIManager::isLandscape()) ZAVUIManager::instance()->SetToolbarShowing(false);
  (*token)->AnimateCoinToObjectiveHeader(tokensFound, totalTokens,
                                         ZORTouchInputManager::instance()->IsDraggingCardGroup(),
                                         {this, &ZORTravelSouvenirEventsManager::OnTokenAnimationComplete});
}

void ZORTravelSouvenirEventsManager::OnTokenHidden(int32_t card, int32_t, int32_t) {
  const auto* token = cardTokenInstances.Find(card);
  if (token) (*token)->CancelAnimation();
}

// Ends the flights of tokens to the header when the size of the screen changes, since the header has moved. The header
// then counts all found tokens at once.
void ZORTravelSouvenirEventsManager::CancelTokenAnimations() {
  const bool wasAnyFlying = GetNumTokenAnimationsInProgress() > 0;
  for (const auto& [number, token] : cardTokenInstances) {
    if (token) token->CancelAnimation();
  }
  if (!wasAnyFlying) return;
  OnTokensArrived();
  BringBackToolbar();
}

void ZORTravelSouvenirEventsManager::OnTokenAnimationComplete() {
  OnTokensArrived();
  if (ZAVUIManager::isLandscape()) BringBackToolbar();
}

void ZORTravelSouvenirEventsManager::OnTokensArrived() {
  UpdateHeaderProgress();  // after a win nothing else updates the header
  const auto stat = GetTokenStat();
  if (stat && stat->IsAchieved() && GetNumTokenAnimationsInProgress() == 0) RemoveAllTokens();
}

void ZORTravelSouvenirEventsManager::BringBackToolbar() {
  const auto showToolbar = [](const auto&) {
    if (ZORGameLogic::instance()->IsGameInProgress()) ZAVUIManager::instance()->SetToolbarShowing(true);
  };
  ZORTimerManager::instance()->StartCountdownTimer(TOGGLE_TOOLBAR_LANDSCAPE_DELAY, {this, showToolbar});
}

int32_t ZORTravelSouvenirEventsManager::GetNumTokenAnimationsInProgress() const {
  int32_t count = 0;
  for (const auto& [number, token] : cardTokenInstances) count += token && token->IsAnimating() ? 1 : 0;
  return count;
}

float ZORTravelSouvenirEventsManager::GetObjectiveWinningSequenceDelay() const {
  float delay = 0.0f;
  for (const auto& [number, token] : cardTokenInstances) {
    if (token) delay = std::max(delay, token->GetAnimationTimeRemaining());
  }
  return delay + gameWonDelay;
}

void ZORTravelSouvenirEventsManager::PlayObjectiveVictorySound() {
  const engine::Callback<> play{this, [this] { ZORJourneyManagerBase::PlayObjectiveVictorySound(); }};
  const float delay = GetObjectiveWinningSequenceDelay();
  if (delay <= 0.0f) return play();
  ZORTimerManager::instance()->StartCountdownTimer(delay, {this, [play](const auto&) { play(); }});
}

void ZORTravelSouvenirEventsManager::RemoveAllTokens() {
  const auto deal = DealInPlay();
  const size_t capacity = !deal || IsEventDeal(*deal) ? TOKEN_POOL_CAPACITY : 0;
  for (const auto& [number, token] : cardTokenInstances) {
    if (!token) continue;
    token->Disable();
    cardTokenPool.push_back(token);
  }
  cardTokenInstances.Clear();
  while (cardTokenPool.size() > capacity) {
    if (const auto token = cardTokenPool.back()) token->object()->Destroy();
    cardTokenPool.pop_back();
  }
}

}  // namespace ZOR
