#include "ui/manager/toasts/ZORToastManager.h"

#include <algorithm>

#include "app/DealInPlay.h"
#include "app/ZORLoadingScreenController.h"
#include "cards/ZORDealBase.h"
#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/scene/FrameWait.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "services/ads/ZORAdManager.h"
#include "tween/ZORTweenerBase.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToastManager)

namespace {

// The table must be free for this time before a toast shows. A screen that opens by itself opens within this time, and
// would cover the toast.
constexpr float SECONDS_OF_FREE_TABLE = 0.35f;
constexpr float SECONDS_TO_SEE_IT = 0.45f;

bool IsDailyDealInPlay() {
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  return deal && deal->type() == ZORDealBaseType::Daily;
}

// After a win, only toasts about the deal are kept for later. Goals and events have celebrations of their own.
bool IsOfWonDeal(ZORToastManagerToastType type) {
  const engine::Ref<ZORGameLogic> logic = ZORGameLogic::instance();
  return type == ZORToastManagerToastType::DealInfo && logic && logic->HasGameBeenWon();
}

bool HasItsTableCome(const ZORToastManager::ToastDisplayInfo& info) {
  const engine::Ref<ZORGameLogic> logic = ZORGameLogic::instance();
  return !info.isOfWonDeal || (logic->IsGameInProgress() && logic->gameState() == ZORGameLogic::State::Normal);
}

}  // namespace

bool ZORToastManager::EnqueueToast(ToastType type, std::shared_ptr<ZORToastConfig> config) {
  if (ShouldIgnoreToast(type)) return false;
  const std::shared_ptr<ZORToastConfig>& current = _currentToastInfo.config;
  if (current && config->Equals(*current)) return false;
  toastQueue.push_back({type, std::move(config), IsOfWonDeal(type)});
  return true;
}

bool ZORToastManager::ShouldIgnoreToast(ToastType type) {
  const engine::Ref<ZORGameLogic> logic = ZORGameLogic::instance();
  return type == ToastType::GoalProgress && logic && logic->isAutoCompleteRunning();
}

bool ZORToastManager::IsToastOfTypeInToastQueue(ToastType type) const {
  return std::any_of(toastQueue.begin(), toastQueue.end(),
                     [type](const ToastDisplayInfo& info) { return info.type == type; });
}

void ZORToastManager::DequeueNextToast() {
  if (!toastQueue.empty()) toastQueue.pop_front();
}

void ZORToastManager::DequeueAllPendingToasts() {
  std::erase_if(toastQueue, [](const ToastDisplayInfo& info) { return !info.isOfWonDeal; });
}

void ZORToastManager::DismissToastsOfType(ToastType type) {
  std::erase_if(toastQueue, [type](const ToastDisplayInfo& info) { return info.type == type; });
  if (_currentToastInfo.config && _currentToastInfo.type == type) DismissCurrentToast(false);
}

void ZORToastManager::DoUpdate(ZORTimeVals timeVals) {
  secondsOfFreeTable = CanShowToast() ? secondsOfFreeTable + timeVals.deltaRealTime() : 0.0f;
  if (!currentToastInstance) {
    if (secondsOfFreeTable >= SECONDS_OF_FREE_TABLE) return ShowToast();
    if (!toastQueue.empty()) engine::FrameWait::AtMost(SECONDS_OF_FREE_TABLE - secondsOfFreeTable);
    return;
  }
  engine::FrameWait::AtMost(0.0);
  // A toast of a button on the table ends at once when a view opens or the toast is no longer valid.
  if (IsToastTypePlayfieldButton(_currentToastInfo.type) &&
      (ZAVUIManagerBase::instance()->IsViewDisplayed() || !_currentToastInfo.config->IsStillValid()))
    return OnToastDismissed();
  UpdateTouches();
  if (movement != Movement::None) {
    movementTime -= timeVals.deltaRealTime();
    if (movementTime > 0.0f) return;
    return movement == Movement::In ? OnToastShown() : OnToastDismissed();
  }
  const engine::Ref<ZORAdManager> ads = ZORAdManager::instance();
  if (ads && ads->isShowingAd()) return;
  toastTimer += timeVals.deltaGameTime();
  if (_currentToastInfo.config && toastTimer < _currentToastInfo.config->showDuration) return;
  DismissToast();
}

bool ZORToastManager::CanShowToast() const {
  const engine::Ref<ZORGameLogic> logic = ZORGameLogic::instance();
  const engine::Ref<ZORHintManager> hints = logic ? logic->hintManagerBase() : nullptr;
  const auto ui = ZAVUIManager::instance();
  const bool isTaskGiven = ui->inGameHeader && ui->inGameHeader->IsObjectiveHeaderAnimationPlaying();
  return !isTaskGiven && !(hints && hints->AreWordsShowing()) && !ZAVUIManagerBase::instance()->IsViewDisplayed() &&
         !ZORLoadingScreenController::isLoadingScreenVisible();
}

void ZORToastManager::ShowToast() {
  while (!toastQueue.empty() && CanShowToast()) {
    const auto next = std::ranges::find_if(toastQueue, HasItsTableCome);
    if (next == toastQueue.end()) return;
    const ToastDisplayInfo info = *next;
    toastQueue.erase(next);
    if (!info.config->IsStillValid()) continue;
    if (info.type == ToastType::DailyChallenge && !IsDailyDealInPlay()) continue;

    _currentToastInfo = info;
    const engine::Ref<ZORToastController> view = GetToastInstance(info);
    if (!view) return;
    view->ConfigToast(*info.config);
    currentToastInstance = view;
    toastTimer = 0.0f;
    UpdateTouches();
    Move(Movement::In);
    view->ViewWillBeShown();
    info.config->showingCB();
    return;
  }
}

engine::Ref<ZORToastController> ZORToastManager::GetToastInstance(const ToastDisplayInfo& info) {
  const engine::Ref<ZAVUIManagerBase> ui = ZAVUIManagerBase::instance();
  const auto index = static_cast<size_t>(info.type);
  engine::Ref<ZORToastController> view;
  if (info.type == ToastType::EventPlayfieldButton) {
    view = info.config->GetToastInstance();
  } else if (toastInstances[index]) {
    view = toastInstances[index];
  } else if (toastPrefabs[index]) {
    view = toastInstances[index] = ui->InstantiateMultiLayoutUI(toastPrefabs[index], ui->uiRoot);
  }
  if (!view) return nullptr;
  view->object()->SetActive(true);
  view->transform()->SetAsLastSibling();
  view->HandleScreenSizeChanged(ZAVUIManagerBase::currentLayout());
  return view;
}

// A new toast ignores touches for a moment, because the player may have wanted to touch a card below the toast.
void ZORToastManager::UpdateTouches() {
  const auto group = currentToastInstance->GetPresentationTarget()->GetComponent<engine::CanvasGroup>();
  if (group) group->blocksTouches(TakesTouches());
}

bool ZORToastManager::TakesTouches() const {
  return currentToastInstance && toastTimer >= SECONDS_TO_SEE_IT;
}

bool ZORToastManager::BlocksScreenPoint(glm::vec2 screenPoint) const {
  const auto layout = TakesTouches() ? currentToastInstance->currentlyDisplayedElement() : nullptr;
  return layout && layout->IsOver(screenPoint);
}

void ZORToastManager::Move(Movement to) {
  const ZORPresentationParams& params = *currentToastInstance->GetPresentationParams();
  const ZORPresentationParameter& way = to == Movement::In ? params.presentParameters() : params.dismissParameters();
  movement = to;
  // Adds the length of three frames, because the tween may end some frames late.
  movementTime = way.GetDuration() + 3.0f * engine::Clock::smoothDeltaTime();
  currentToastTweener = ZAVUIManagerBase::instance()->CreateTweener(currentToastInstance, way);
  if (currentToastTweener) currentToastTweener->Start();
}

void ZORToastManager::EndMovement() {
  movement = Movement::None;
  const std::shared_ptr<ZORTweenerBase> tween = std::exchange(currentToastTweener, nullptr);
  if (tween && !tween->tweenCompleted()) tween->Remove(/*argTweenValueToEnd=*/true, /*argCallOnComplete=*/false);
}

void ZORToastManager::OnToastShown() {
  EndMovement();
  currentToastInstance->ViewWasShown();
}

void ZORToastManager::DismissCurrentToast(bool forceEarlyDismissal) {
  if (!_currentToastInfo.config || !currentToastInstance || movement == Movement::Out) return;
  const bool mayGo = _currentToastInfo.config->canBeDismissedEarly && movement == Movement::None;
  if (!mayGo && !forceEarlyDismissal) return;
  OnToastShown();
  DismissToast();
}

void ZORToastManager::DismissToast() {
  Move(Movement::Out);
}

void ZORToastManager::OnToastDismissed() {
  if (IsToastTypePlayfieldButton(_currentToastInfo.type)) {
    currentToastInstance->currentlyDisplayedElement()->object()->SetActive(false);
  }
  currentToastInstance->object()->SetActive(false);
  currentToastInstance = nullptr;
  EndMovement();
  if (const auto config = _currentToastInfo.config) config->dismissedCB();
  _currentToastInfo = {};
}

bool ZORToastManager::IsToastTypePlayfieldButton(ToastType type) {
  return type == ToastType::EventPlayfieldButton || type == ToastType::SocialPlayfieldButton;
}

void ZORToastManager::UpdateCurrentToast() {
  if (currentToastInstance) currentToastInstance->ConfigToast(*_currentToastInfo.config);
}

void ZORToastManager::HandleScreenSizeChanged() {
  if (currentToastInstance) currentToastInstance->HandleScreenSizeChanged(ZAVUIManagerBase::currentLayout());
}

void ZORToastManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  for (const auto& entry : NamesOf(ToastType()))
    fields(entry.name.data(), toastPrefabs[static_cast<size_t>(entry.value)]);
}

}  // namespace ZOR
