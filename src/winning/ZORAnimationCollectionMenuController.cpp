#include "winning/ZORAnimationCollectionMenuController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/device/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "events/core/ZOREventKinds.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORTweenSequenceController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORAnimationCollectionPackView.h"
#include "winning/ZORWinningAnimationPreview.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

constexpr float PREVIEW_SECONDS = 5.0f;
constexpr float BACK_DELAY = 0.1f;
constexpr int32_t PREPARED_PACKS = 3;

int32_t CurrentPack() {
  return ZORGameLogic::instance()->winningAnimations->GetCurrentWinningAnimationPackIndex();
}

bool HasLiftedFinger() {
  const auto& touches = engine::Input::touches();
  return !touches.empty() && touches.front().phase == engine::TouchPhase::Ended;
}

void ShowTrayOfResults(bool isShown) {
  const auto ui = ZAVUIManager::instance();
  if (ui->IsResultsUIShowing() && ui->resultsScreenCrossPromoTray) {
    ui->resultsScreenCrossPromoTray->object()->SetActive(isShown);
  }
}

// Returns the event's map over which the menu was opened, if there is one.
engine::Ref<ZOREventsHubSagaMapScreenController> FindMap() {
  for (const auto& event : AllEventManagersOf<ZORSagaMapEventManagerBase>()) {
    if (const auto map = event->sagaMapScreen()) return map.As<ZOREventsHubSagaMapScreenController>();
  }
  return nullptr;
}

engine::Ref<ZORJigsawScreenController> FindPuzzle() {
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  return jigsaw ? jigsaw->jigsawController : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORAnimationCollectionMenuController)
ENGINE_COMPONENT(ZORAnimationCollectionMenuElements)

// --- The list ---

void ZORAnimationCollectionMenuElements::OnWake() {
  ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(scrollRect);
}

void ZORAnimationCollectionMenuElements::Init() {
  using Pack = engine::Ref<ZORAnimationCollectionPackView>;
  packViewPool.Init({this,
                     [this] {
                       const Pack view = engine::Instantiate(packTemplate, packCollectionContainer);
                       view->object()->SetActive(false);
                       return view;
                     }},
                    {this, [](const Pack& view) { view->object()->Destroy(); }},
                    {this,
                     [this](const Pack& view) {
                       view->object()->SetActive(true);
                       activePackViews.push_back(view);
                     }},
                    {this, [this](const Pack& view) {
                       view->object()->SetActive(false);
                       std::erase(activePackViews, view);
                     }});
  packViewPool.Prepopulate(PREPARED_PACKS);
}

void ZORAnimationCollectionMenuElements::SetAnimationCollectionPacks(
    const std::vector<ZORWinningAnimationPack>& packs, int32_t currentPackIndex,
    const engine::Callback<Definition>& onCollectedItemButtonPressed) {
  for (size_t i = 0; i < packs.size(); ++i) {
    const auto place = static_cast<int32_t>(i);
    const auto view = packViewPool.Fetch();
    view->transform()->SetSiblingIndex(place);
    view->SetCollectionPack(packs[i], place <= currentPackIndex);
    view->SetPackHeaderLabel(ZORLocalization::Get(LocKey::ZOR::WINNING_ANIMATION_COLLECTION_PACK_NAME, place + 1));
    view->SetPackItemViewsCollectedButtonPressedCallback(onCollectedItemButtonPressed);
  }
}

// Scrolls this pack to the top, as far as the list can be scrolled.
void ZORAnimationCollectionMenuElements::SetScrollToPackIndex(int32_t packIndex) {
  if (activePackViews.empty()) return;
  engine::Layout::ForceRebuild(scrollRect->content());
  const float room = scrollRect->content()->size().y - scrollRect->viewport()->size().y;
  if (room <= 0.0f) return;
  float above = 0.0f;
  for (int32_t i = 0; i < std::min(packIndex, static_cast<int32_t>(activePackViews.size())); ++i) {
    above += activePackViews[static_cast<size_t>(i)]->rectTransform()->size().y;
  }
  scrollRect->verticalNormalizedPosition(1.0f - std::min(above / room, 1.0f));
}

void ZORAnimationCollectionMenuElements::SetAnimationPreviewMode(bool isPreviewing) {
  packCollectionCanvasGroup->alpha(isPreviewing ? 0.0f : 1.0f);
  packCollectionCanvasGroup->interactable(!isPreviewing);
  packCollectionCanvasGroup->blocksTouches(!isPreviewing);
  scrollRect->vertical(!isPreviewing);
}

std::shared_ptr<ZORTweenerBase> ZORAnimationCollectionMenuElements::GetPreviewModeTransitionTweener(bool showPreview,
                                                                                                    float duration,
                                                                                                    float delay) {
  using enum ZORTweenerBaseTweenEasing;
  packCollectionCanvasGroup->alpha(showPreview ? 1.0f : 0.0f);
  return ZORCanvasGroupAlphaTweener::GetPooledTween(
      showPreview ? 1.0f : 0.0f, showPreview ? 0.0f : 1.0f, packCollectionCanvasGroup,
      {.duration = duration, .delay = delay, .easing = showPreview ? QuadIn : QuadOut});
}

void ZORAnimationCollectionMenuElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("doneButton", doneButton);
  fields.Needs("scrollRect", scrollRect);
  fields.Needs("packCollectionContainer", packCollectionContainer);
  fields.Needs("packTemplate", packTemplate);
  fields.Needs("packCollectionCanvasGroup", packCollectionCanvasGroup);
}

// --- The menu ---

ZORAnimationCollectionMenuController::ZORAnimationCollectionMenuController()
    : _preview(engine::Make<ZORWinningAnimationPreview>()) {}

void ZORAnimationCollectionMenuController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout(&ZORAnimationCollectionMenuElements::Init);
  WireButton(&ZORAnimationCollectionMenuElements::doneButton, {this, &ZORAnimationCollectionMenuController::Leave});
}

void ZORAnimationCollectionMenuController::SetAnimationCollectionPacks(
    const std::vector<ZORWinningAnimationPack>& packs) {
  const engine::Callback<engine::Ref<ZORWinningAnimationObject>> play{
      this, &ZORAnimationCollectionMenuController::StartAnimationPreview};
  ForEachLayout([&](ZORAnimationCollectionMenuElements& layout) {
    layout.SetAnimationCollectionPacks(packs, CurrentPack(), play);
  });
  ScrollToCurrentPack();
}

void ZORAnimationCollectionMenuController::ScrollToCurrentPack() {
  currentlyDisplayedElement()->SetScrollToPackIndex(CurrentPack());
}

void ZORAnimationCollectionMenuController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  StopAnimationPreview(Transition::None);
  ScrollToCurrentPack();
}

bool ZORAnimationCollectionMenuController::clickingDimmerDismissesView() const {
  return ZAVUIManager::isTablet();
}

void ZORAnimationCollectionMenuController::Leave() {
  DismissView({.onComplete = {ZORGameManagerBase::instance(), &ZORGameManagerBase::OnBlockingViewDismissed}});
  onDoneButtonPressed();
}

// --- Playing one ---

void ZORAnimationCollectionMenuController::StartAnimationPreview(engine::Ref<ZORWinningAnimationObject> definition) {
  if (_previewAnimationRunning || (transitionTweenSequence && transitionTweenSequence->isPlaying())) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "SettingSelected",
                                {{"SettingSelection", definition->animationName()}});
  wasPreviewAnimationShown = _previewAnimationRunning = true;
  ZORWinningAnimationPreview::PrepareTable();
  ShowTrayOfResults(false);
  ForEachLayout(&ZORAnimationCollectionMenuElements::SetAnimationPreviewMode, true);
  if (dimmerCanvasGroup) dimmerCanvasGroup->blocksTouches(false);  // a tap ends the preview, not the menu
  StartPreviewModeTransition(true, 0.0f);
  _preview->Start(*definition, PREVIEW_SECONDS, {this, [this] { StopAnimationPreview(Transition::Fade); }});
}

// A tap ends the preview, but not the tap that has started the preview.
void ZORAnimationCollectionMenuController::DoUpdate(ZORTimeVals timeVals) {
  ZORMultiLayoutScreen::DoUpdate(timeVals);
  if (!_previewAnimationRunning) return;
  _preview->DoUpdate(timeVals);
  if (_previewAnimationRunning && _preview->elapsedTime() >= PREVIEW_TRANSITION_DURATION && HasLiftedFinger()) {
    StopAnimationPreview(Transition::Fade);
  }
}

void ZORAnimationCollectionMenuController::StopAnimationPreview(Transition transition) {
  if (!_previewAnimationRunning) return;
  _previewAnimationRunning = false;
  _preview->Stop();
  if (transitionTweenSequence) transitionTweenSequence->CancelSequence();
  ForEachLayout(&ZORAnimationCollectionMenuElements::SetAnimationPreviewMode, false);
  if (dimmerCanvasGroup) {
    dimmerCanvasGroup->alpha(1.0f);
    dimmerCanvasGroup->blocksTouches(true);
  }
  const auto coverTable = [] { ZAVUIManager::instance()->CheckForUIVisibility(); };
  if (transition == Transition::None) return coverTable();
  StartPreviewModeTransition(false, BACK_DELAY);
  transitionTweenSequence->onSequenceCompleted += {this, [coverTable](bool, bool) { coverTable(); }};
}

void ZORAnimationCollectionMenuController::StartPreviewModeTransition(bool showPreview, float delay) {
  using enum ZORTweenerBaseTweenEasing;
  transitionTweenSequence = engine::Make<ZORTweenSequenceController>();
  transitionTweenSequence->AddTweener(
      currentlyDisplayedElement()->GetPreviewModeTransitionTweener(showPreview, PREVIEW_TRANSITION_DURATION, delay));
  if (dimmerCanvasGroup) {
    dimmerCanvasGroup->alpha(showPreview ? 1.0f : 0.0f);
    transitionTweenSequence->AddTweener(ZORCanvasGroupAlphaTweener::GetPooledTween(
        showPreview ? 1.0f : 0.0f, showPreview ? 0.0f : 1.0f, dimmerCanvasGroup,
        {.duration = PREVIEW_TRANSITION_DURATION, .delay = delay, .easing = showPreview ? QuadIn : QuadOut}));
  }
  transitionTweenSequence->StartSequence();
}

// --- What lies below ---

void ZORAnimationCollectionMenuController::ViewWasShown() {
  if (const auto map = FindMap()) {
    map->HideTemporarily();
    map->object()->SetActive(false);
  }
  if (const auto puzzle = FindPuzzle()) puzzle->HideTemporarily();
}

void ZORAnimationCollectionMenuController::ViewWillBeDismissed() {
  StopAnimationPreview(Transition::None);
  if (!wasPreviewAnimationShown) return;
  ZORWinningAnimationPreview::RestoreTable();
  ShowTrayOfResults(true);
}

void ZORAnimationCollectionMenuController::ViewWasDismissed() {
  if (const auto map = FindMap()) {
    map->object()->SetActive(true);
    map->ShowTemporarily();
  }
  if (const auto puzzle = FindPuzzle()) puzzle->ShowTemporarily();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORAnimationCollectionMenuController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("dimmerCanvasGroup", dimmerCanvasGroup);
}

}  // namespace ZOR
