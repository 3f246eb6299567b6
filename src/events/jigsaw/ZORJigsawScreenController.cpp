#include "events/jigsaw/ZORJigsawScreenController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZOREventHubPuzzleWidget.h"
#include "events/jigsaw/ZORJigsawAnimationParameters.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventProgressView.h"
#include "events/jigsaw/ZORJigsawEventsData.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawFtueController.h"
#include "events/jigsaw/ZORJigsawThumbnailToggle.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORAudioSourceVolumeTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Elements = ZORJigsawScreenElements;
using Keys = ZORAnalyticsKeys;

constexpr float SECONDS_BEFORE_FIRST_STEPS = 0.1f;
constexpr float LABEL_POP_SECONDS = 0.6f;
constexpr float LABEL_FADE_SECONDS = 0.3f;
constexpr float CONFETTI_FADE_SECONDS = 2.0f;
// The box with a new event's pieces appears in the middle of the screen and opens. Then it slides to its corner.
constexpr float BOX_SECONDS_IN_MIDDLE = 160.0f / 60.0f;
constexpr float BOX_SECONDS_ON_ITS_WAY = 28.0f / 60.0f;

void ShowHub() {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub(ZOREventsHubManager::Entrance::Instant);
}

std::shared_ptr<ZORTweenerBase> Pop(const engine::Ref<engine::Transform>& target, float seconds, float elasticity) {
  return engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          target,
          [target, elasticity](float t) { target->localScale(glm::vec3(ZORTweenerBase::ElasticOut(t, elasticity))); }),
      ZORTweenTiming{.duration = seconds});
}

}  // namespace

ENGINE_COMPONENT(ZORJigsawScreenController)

void ZORJigsawScreenController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("puzzleCompletedEffect", puzzleCompletedEffect);
  fields.Needs("arrivingBox", arrivingBox);
}

engine::Ref<ZORJigsawEventsManager> ZORJigsawScreenController::Manager() {
  return ZORJigsawEventsManager::instance();
}
engine::Ref<ZORJigsawEventInstance> ZORJigsawScreenController::event() const {
  const auto manager = Manager();
  return manager ? manager->activeEvent() : nullptr;
}
engine::Ref<ZORJigsawEventProgressView> ZORJigsawScreenController::board() const {
  return Manager()->jigsawProgressView();
}

// --- What the screen shows ---

void ZORJigsawScreenController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::buttonPlay, {this, &ZORJigsawScreenController::OnPlayButtonClicked});
  WireButton(&Elements::buttonPlayGold, {this, &ZORJigsawScreenController::OnPlayButtonClicked});
  WireButton(&Elements::buttonHome, {this, &ZORJigsawScreenController::HomeButtonPressed});
  WireButton(&Elements::settingsButton, {this, &ZORJigsawScreenController::ShowSettings});
  WireButton(&Elements::badgeButton, {this, &ZORJigsawScreenController::OnBadgeButtonPressed});
  WireButton(&Elements::ftueButton, {this, [this] { ShowPuzzleEventFTUE(false, nullptr); }});
  WireButton(&Elements::puzzleBoxButton, {this, &ZORJigsawScreenController::OnPuzzleBoxPressed});
  ForEachLayout([this](Elements& layout) {
    layout.puzzleToggleGroup->onSelectionChanged = {this, &ZORJigsawScreenController::OnPuzzleChanged};
    layout.autoPlacementToggle->onValueChanged += {this, &ZORJigsawScreenController::OnAutoPlacementToggleValueChanged};
  });
}

void ZORJigsawScreenController::ShowState(Elements& layout) {
  const auto manager = Manager();
  const auto event = this->event();
  if (!event) return;
  const bool isPictureComplete = IsPictureComplete();
  const bool isPlayEnabled = stage != Stage::Explaining && stage != Stage::Presenting;
  const bool isBoxToArrive = manager->ShouldShowJigsawFTUE() || manager->ShouldShowPuzzleBoxAnimation();
  layout.headerText->text(event->eventDefinition()->GetEventName().Get());
  layout.textCountdownTimer->text(timeLeft.text());
  layout.ShowPuzzles(*event, currentPuzzleIndexShowing, isPictureComplete);
  layout.puzzleBoxObject->object()->SetActive(!isBoxToArrive && !presentedBox);
  layout.SetAwardedPiecesNotifications(event->GetTotalPendingAwardedPieces());
  layout.puzzleCompleteLabel->object()->SetActive(isPictureComplete);
  layout.autoPlacement->SetActive(manager->IsAutoPlacementOptionAvailable());
  layout.autoPlacementToggle->SetIsOnWithoutNotify(manager->IsAutoPlacementEnabled());
  const bool isWaiting = event->GetNumPiecesNotPlaced() > 0;
  layout.SetPlayButton(manager->GetPuzzleUIPlayButtonText(), isPlayEnabled, isPictureComplete || !isWaiting,
                       isPictureComplete || manager->ShouldFlashJigsawScreenPlayButton());
  layout.SetRewardsBadged(isAnyRewardNew);
}

void ZORJigsawScreenController::UpdateTimeLeftLabel(const ZORJigsawEventInstance& event) {
  const auto layout = currentlyDisplayedElement();
  if (timeLeft.Update(event) && layout) layout->textCountdownTimer->text(timeLeft.text());
}

void ZORJigsawScreenController::RefreshAwardedPiecesNotifications() {
  const auto event = this->event();
  if (event) currentlyDisplayedElement()->SetAwardedPiecesNotifications(event->GetTotalPendingAwardedPieces());
}

void ZORJigsawScreenController::ResetPuzzleView() {
  const auto event = this->event();
  if (!event) return;
  board()->DisplayPuzzleForIndex(event->currentPuzzleIndex());
  Set(currentPuzzleIndexShowing, event->currentPuzzleIndex());
}

void ZORJigsawScreenController::ShowPuzzle() {
  if (!object()->isActiveInTree() || isPuzzleHidden || !event()) return;
  const auto layout = currentlyDisplayedElement();
  layout->RebuildLayout();
  restingPlace = layout->GetPresentationTarget()->position();
  board()->SetOffset(glm::vec2(0.0f));
  board()->ShowPuzzleView(*layout->puzzleAreaRect, *layout->holdingAreaRect, layout->holdingAreaRows);
}

// --- Opening and closing ---

void ZORJigsawScreenController::Go(Stage next) {
  if (stage == Stage::Away) return;
  const bool wasMoving = isMoving();
  stage = next;
  const auto ui = ZAVUIManager::instance();
  if (isMoving() != wasMoving) isMoving() ? ui->DisableInput() : ui->EnableInput();
  // The buttons don't change while pieces move or while the screen closes.
  if (stage != Stage::Moving && stage != Stage::Away) StateChanged();
}

void ZORJigsawScreenController::ViewWillBeShown() {
  stage = Stage::Building;
  ResetPuzzleView();
  ShowPuzzle();
}

void ZORJigsawScreenController::ViewWasShown() {
  const auto app = ZORGameManagerBase::instance();
  if (const auto hints = ZORGameLogic::instance()->hintManagerBase()) hints->ClearHints();
  board()->onPuzzlePieceTapped = {this, &ZORJigsawScreenController::OnPiecePlaced};
  if (event()) HandleEventPuzzleViewed();
  const auto hub = Available<ZOREventsHubManager>();
  Set(isAnyRewardNew, hub && hub->ShouldBadgeRewardCollection());
  app->SavePreferences({});
}

// The pieces slide in and out with the screen.
void ZORJigsawScreenController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutScreen::DoUpdate(argTimeVals);
  board()->SetOffset(glm::vec2(currentlyDisplayedElement()->GetPresentationTarget()->position()) - restingPlace);
}

void ZORJigsawScreenController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  FinishAnimations();
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (stage == Stage::Away) return;
  ShowPuzzle();
  if (piecePointer || isMoving()) LetPlayerBuild();  // switches touches on, even if a movement has failed
}

// Shows the pieces again, since the device may have been turned while another screen covered the board.
void ZORJigsawScreenController::OnEnable() {
  ZORMultiLayoutScreen::OnEnable();
  if (stage == Stage::Away) return;
  ZORTimerManager::instance()->StartFrameTimer(1, {this, [this] { ShowPuzzle(); }});
}

void ZORJigsawScreenController::HideTemporarily() {
  FinishAnimations();
  isPuzzleHidden = true;
  board()->HidePuzzle();
  object()->SetActive(false);
}

void ZORJigsawScreenController::ShowTemporarily() {
  if (!std::exchange(isPuzzleHidden, false)) return;
  object()->SetActive(true);
  HandleScreenSizeChanged(ZAVUIManagerBase::currentLayout());
}

void ZORJigsawScreenController::OnPiecesSyncedMergedFromCloud() {
  HandleScreenSizeChanged(ZAVUIManagerBase::currentLayout());
  ResetPuzzleView();
  const auto event = this->event();
  if (event && event->holdingAreaPieceCount() == 0) HandleTransferOfPiecesFromPuzzleBox();
}

void ZORJigsawScreenController::ViewWillBeDismissed() {
  Go(Stage::Away);
  FinishAnimations();
  // Also closes the explanation of the jigsaw, which may be open when the event ends.
  const auto ui = ZAVUIManager::instance();
  ui->DismissView(ui->GetShowingUI<ZORJigsawFtueController>(), {.playDefaultSound = false});
  const auto flutter = confettiFlutter && confettiFlutter->requestedHook ? confettiFlutter->usedAudioSource : nullptr;
  if (flutter) {
    ZORAudioSourceVolumeTweener::GetPooledTween(flutter->volume(), 0.0f, flutter, {.duration = CONFETTI_FADE_SECONDS})
        ->Start();
  }
  board()->onPuzzlePieceTapped = nullptr;
  DismissPiecePointer();
}

void ZORJigsawScreenController::ViewWasDismissed() {
  const auto manager = Manager();
  board()->HidePuzzle();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
  ZOREventParameters parameters = manager->CreateJigsawAnalyticsParams();
  if (puzzlePieceTapped) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::JIGSAW_CLICKED_PUZZLE_PIECE_BOX, parameters);
  }
  parameters[Keys::JIGSAW_AUTO_PLACED_PIECES] = std::to_string(puzzlePiecesAutoPlacedCounter);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::JIGSAW_CLICKED_CLOSE_JIGSAW_BOARD, parameters);
  ZORGameManagerBase::instance()->SavePreferences({});
  ZORMultiLayoutScreen::ViewWasDismissed();
}

// --- First steps ---

void ZORJigsawScreenController::HandleEventPuzzleViewed() {
  if (!Manager()->ShouldShowJigsawFTUE()) {
    return After(SECONDS_BEFORE_FIRST_STEPS, {this, &ZORJigsawScreenController::HandleEventPuzzleViewedFlow});
  }
  Go(Stage::Explaining);
  ShowPuzzleEventFTUE(true, {this, &ZORJigsawScreenController::HandleEventPuzzleViewedFlow});
}

void ZORJigsawScreenController::HandleEventPuzzleViewedFlow() {
  const auto event = this->event();
  const auto manager = Manager();
  if (!event || stage == Stage::Away) return;
  const bool isBoxNew = manager->ShouldShowPuzzleBoxAnimation();
  manager->HandleEventPuzzleViewed();
  if (isMoving()) return;  // the player has already begun to place pieces
  if (isBoxNew) return PresentPuzzleBox();
  LetPlayerBuild();
  if (event->holdingAreaPieceCount() == 0) HandleTransferOfPiecesFromPuzzleBox();
}

// Shows the box with a new event's pieces. This box is an extra object, since the one in the corner lies below the
// board.
void ZORJigsawScreenController::PresentPuzzleBox() {
  const auto layout = currentlyDisplayedElement();
  presentedBox = engine::Instantiate(arrivingBox, ZAVUIManager::instance()->uiRoot);
  Go(Stage::Presenting);
  const glm::vec3 corner = layout->puzzleBoxObject->position(), middle = layout->GetPresentationTarget()->position();
  presentedBox->transform()->position(middle);
  Play(ZORPositionTweener::GetPooledTween(middle, corner, presentedBox->transform(), true,
                                          {.duration = BOX_SECONDS_ON_ITS_WAY,
                                           .delay = BOX_SECONDS_IN_MIDDLE,
                                           .easing = ZORTweenerBaseTweenEasing::SineInOut,
                                           .onComplete = {this, [this] {
                                                            std::exchange(presentedBox, nullptr)->Destroy();
                                                            StateChanged();
                                                            HandleTransferOfPiecesFromPuzzleBox();
                                                          }}}));
  const auto hooks = ZORCoreAudioHooks::instance();
  PlaySound(hooks->puzzleBoxAppears, 0.0f);
  PlaySound(hooks->puzzleBoxMovesDownToBottomRight, BOX_SECONDS_IN_MIDDLE);
  PlaySound(hooks->puzzleBoxLands, BOX_SECONDS_IN_MIDDLE + BOX_SECONDS_ON_ITS_WAY);
}

void ZORJigsawScreenController::ShowPuzzleEventFTUE(bool isFirstViewing, const engine::Callback<>& onDismissed) {
  ZORCoreAudioHooks::Play(isFirstViewing ? &ZORCoreAudioHooks::jigsawFTUEShown : &ZORCoreAudioHooks::jigsawInfoPressed);
  const auto ui = ZAVUIManager::instance();
  const auto tutorial = ui->InstantiateMultiLayoutUI<ZORJigsawFtueController>(ui->prefabDefs().jigsawUIFtuePath);
  if (!tutorial) return onDismissed();
  tutorial->SetDismissCallback(onDismissed);
  ui->ShowView(tutorial, {.playDefaultSound = false});
}

// Shows players who have never placed a piece how to do it.
bool ZORJigsawScreenController::AttemptToShowPiecePointer() {
  DismissPiecePointer();
  if (!Manager()->ShouldShowJigsawPointer()) return false;
  const auto look = ZAVUIManager::instance()->prefabDefs().jigsawPointer.LoadFromResources<engine::SceneObject>();
  if (!look) return false;
  const auto view = board();
  piecePointer = engine::Instantiate(look, view->transform());
  piecePointer->SetLayerOfTree(view->object()->layer());
  piecePointer->transform()->localPosition(view->GetHoldingAreaTargetPosition(0) - glm::vec3(0.0f, 0.0f, 2.0f));
  piecePointer->transform()->localScale(view->GetHoldingAreaTargetScale());
  return true;
}

void ZORJigsawScreenController::DismissPiecePointer() {
  if (piecePointer) std::exchange(piecePointer, nullptr)->Destroy();
}

// --- Buttons ---

void ZORJigsawScreenController::OnPuzzleBoxPressed() {
  const auto event = this->event();
  if (!event || event->holdingAreaPieceCount() < 1) return ShowPuzzleEventFTUE(false, nullptr);
  ZORAudioManager::PlayRandom(ZORCoreAudioHooks::instance()->jigsawPieceShake);
  for (const int32_t piece : event->GetPiecesInHoldingArea()) board()->WigglePuzzlePiece(piece);
  OnPuzzleChanged(event->currentPuzzleIndex());
}

void ZORJigsawScreenController::OnPuzzleChanged(int32_t puzzle) {
  if (currentPuzzleIndexShowing == puzzle) return;
  board()->DisplayPuzzleForIndex(puzzle);
  Set(currentPuzzleIndexShowing, puzzle);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::defaultButtonTapSound);
}

void ZORJigsawScreenController::OnPlayButtonClicked() {
  if (!event()) {
    DismissView({.ignoreViewState = true});
    return ShowHub();
  }
  if (AttemptToCompleteCurrentPuzzle()) return;
  Manager()->OnDealPlayNow();
}

void ZORJigsawScreenController::HomeButtonPressed() {
  if (AttemptToCompleteCurrentPuzzle()) return;
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapHomeButton);
  DismissView({.ignoreViewState = true});
  ShowHub();
}

void ZORJigsawScreenController::OnBadgeButtonPressed() {
  if (AttemptToCompleteCurrentPuzzle()) return;
  Set(isAnyRewardNew, false);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
}

void ZORJigsawScreenController::ShowSettings() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::SETTINGS_ENTER,
                                {{Keys::SETTINGS_ENTRY_POINT, "JigsawBoard"}});
  ZAVUIManager::instance()->ShowSettingsMenu();
}

// --- A finished picture ---

// True while a finished picture waits for the player to collect it, and while the event's last picture turns into a
// badge.
bool ZORJigsawScreenController::IsPictureComplete() const {
  const auto puzzle = event()->GetCurrentPuzzleData();
  return puzzle->IsPuzzleCompleted() && (stage == Stage::Presenting || (!isMoving() && !puzzle->rewardCollected));
}

// Called when all pieces lie still. Celebrates the picture if it is finished.
void ZORJigsawScreenController::OnPuzzleCompleted() {
  const auto event = this->event();
  const auto layout = currentlyDisplayedElement();
  if (event && event->GetCurrentPuzzleData()->IsPuzzleCompleted()) {
    // Fades out the percentage on the thumbnail, which would otherwise vanish at once.
    if (const auto fade = layout->GetPuzzleToggle(event->currentPuzzleIndex())->GetTextFadeOutTweener()) Play(fade);
  }
  Go(Stage::Building);
  if (!event || !IsPictureComplete()) return;
  const auto& label = layout->puzzleCompleteLabel;
  Play(Pop(label->transform(), LABEL_POP_SECONDS, 2.0f));
  engine::Color clear = label->color();
  clear.a = 0.0f;
  Play(ZAVUIGraphicColorTweener::GetPooledTween(
      clear, label->color(), label, {.duration = LABEL_FADE_SECONDS, .easing = ZORTweenerBaseTweenEasing::IOSEaseIn}));
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawPuzzleComplete);
  if (!puzzleCompletedEffect) return;
  ClearPaper();
  puzzleCompletedEffectInstance = engine::Instantiate(puzzleCompletedEffect, ZAVUIManager::instance()->uiRoot);
  puzzleCompletedEffectInstance->SetActive(true);
  puzzleCompletedEffectInstance->transform()->position(layout->puzzleContainer->position());
}

bool ZORJigsawScreenController::AttemptToCompleteCurrentPuzzle() {
  const auto event = this->event();
  if (!event || !IsPictureComplete()) return false;
  if (event->IsEventCompleted()) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::JIGSAW_CLICKED_COMPLETED_PUZZLE_COLLECT,
                                  Manager()->CreateJigsawAnalyticsParams());
  }
  FinishMovements();
  if (!event->IsEventCompleted()) ClearPaper();  // the confetti of the event's last picture stays
  Go(Stage::Presenting);
  const int32_t finished = event->currentPuzzleIndex();
  event->HandleRewardCollected();  // before the animation, which may be interrupted
  ShowPuzzleEarnedAnimation(finished);
  return true;
}

// The picture rises from the board and becomes a badge.
void ZORJigsawScreenController::ShowPuzzleEarnedAnimation(int32_t puzzle) {
  const auto ui = ZAVUIManager::instance();
  const auto event = this->event();
  if (event->currentPuzzleIndex() != puzzle) {
    currentPuzzleIndexShowing = event->currentPuzzleIndex();
    board()->DisplayPuzzleForIndex(currentPuzzleIndexShowing);
    PrepareNextThumbnail();
  }
  const auto look = ui->prefabDefs().jigsawEventPuzzleWidget.LoadFromResources<ZOREventHubPuzzleWidget>();
  if (!look) return OnPuzzleEarned();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::weeklyEventMilestoneBadgeAppear);
  earnedPuzzleWidget = engine::Instantiate(look, ui->uiRoot);
  const ZOREventHubPuzzleWidget& widget = *earnedPuzzleWidget;
  earnedPuzzleWidget->SetBadgeContainer(1);
  earnedPuzzleWidget->SetImage(event->jigsawDefinition().GetPuzzleImageAtIndex(puzzle), 0);
  earnedPuzzleWidget->SetNewlyEarned(false);

  const auto layout = currentlyDisplayedElement();
  const auto picture = widget.containerImage;
  const auto badge = layout->badgeButton->rectTransform();
  const glm::vec3 from = layout->puzzleContainer->position();
  const glm::vec3 to = badge->TransformPoint({badge->rect().center(), 0.0f});
  picture->position(from);
  widget.godrays->transform()->position(from);
  widget.badgeCompleteConfetti->transform()->position(from);
  const ZORJigsawEventsData& data = Manager()->jigsawEventsData();
  const float hold = data.appearDuration + data.holdDuration;
  using enum ZORTweenerBaseTweenEasing;

  Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
      0.0f, data.dimmerAlpha, widget.dimmerCanvasGroup,
      {.duration = data.dimmerFadeInDuration,
       .easing = IOSEaseInOut,
       .onComplete = {this, [this] {
                        if (!earnedPuzzleWidget) return;
                        earnedPuzzleWidget->badgeCompleteConfetti->SetActive(true);
                        confettiFlutter = ZORCoreAudioHooks::instance()->weeklyEventFinalConfettiFlutter.Play();
                      }}}));
  Play(ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, widget.badgeGroup,
                                                  {.duration = data.fadeInDuration, .easing = IOSEaseIn}));
  Play(Pop(picture, data.appearDuration, data.appearTweenElasticity));
  const auto move = ZORPositionTweener::GetPooledTween(
      from, to, picture, true,
      {.duration = data.moveToTabDuration,
       .delay = hold,
       .easing = CubeIn,
       .onComplete = {this, [this] {
                        ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::weeklyEventCompleteBadgeLand);
                        Set(isAnyRewardNew, true);
                      }}});
  move->onTweenBegan += {this, [this] {
                           earnedPuzzleWidget->godrays->SetActive(false);
                           ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::weeklyEventBadgeMove);
                         }};
  Play(move);
  Play(ZORScaleTweener::GetPooledTween(glm::vec3(1.0f), glm::vec3(data.minimumBadgeScale), picture, false,
                                       {.duration = data.moveToTabDuration, .delay = hold, .easing = CubeIn}));
  Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
      data.dimmerAlpha, 0.0f, widget.dimmerCanvasGroup,
      {.duration = data.fadeOutDuration, .delay = hold + data.moveToTabDuration, .easing = IOSEaseInOut}));
  Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, widget.badgeGroup,
                                                  {.duration = data.fadeOutDuration,
                                                   .delay = hold + data.moveToTabDuration,
                                                   .easing = CubeIn,
                                                   .onComplete = {this, &ZORJigsawScreenController::OnPuzzleEarned}}));
}

// Adds the next puzzle's thumbnail, still invisible. The other thumbnails stay in place, and slide aside later.
void ZORJigsawScreenController::PrepareNextThumbnail() {
  const auto layout = currentlyDisplayedElement();
  const auto row = layout->puzzleToggleGroup->transform(), first = layout->GetPuzzleToggle(0)->transform();
  const glm::vec3 before = first->localPosition();
  StateChanged();
  layout->GetPuzzleToggle(currentPuzzleIndexShowing)->transform()->localScale(glm::vec3(0.0f));
  engine::Canvas::ForceUpdateCanvases();
  roomForThumbnail = first->localPosition() - before;
  row->localPosition(row->localPosition() - roomForThumbnail);
}

void ZORJigsawScreenController::OnPuzzleEarned() {
  if (earnedPuzzleWidget) std::exchange(earnedPuzzleWidget, nullptr)->object()->Destroy();
  const auto event = this->event();
  if (event && !event->IsEventCompleted()) return ShowNextPuzzle();
  const auto hub = Available<ZOREventsHubManager>();
  if (!event || !hub) return Go(Stage::Building);
  Set(isAnyRewardNew, false);
  Manager()->DismissPuzzleUI();
  ShowHub();
  hub->UpdatePlayfieldButton();
  ZORTimerManager::instance()->StartFrameTimer(1, {hub, [hub] {
                                                     hub->ShowEventsRewardCollection();
                                                     Manager()->AttemptToShowCloudSavePopup();
                                                   }});
}

void ZORJigsawScreenController::ShowNextPuzzle() {
  const ZORJigsawAnimationParameters& times = Manager()->animationParameters();
  // The other thumbnails slide aside, and the new puzzle's thumbnail grows beside them.
  const auto layout = currentlyDisplayedElement();
  const auto row = layout->puzzleToggleGroup->transform();
  const ZORJigsawEventAnimationParams &slide = times.toggleSlideLeft, &grow = times.newToggleScaleUp;
  const float start = times.toggleAnimationDelay + slide.delay;
  Play(ZORPositionTweener::GetPooledTween(
      row->localPosition(), row->localPosition() + std::exchange(roomForThumbnail, glm::vec3(0.0f)), row, false,
      {.duration = slide.duration, .delay = start, .animCurve = slide.animationCurve}));
  Play(ZORScaleTweener::GetPooledTween(
      glm::vec3(0.0f), glm::vec3(1.0f), layout->GetPuzzleToggle(currentPuzzleIndexShowing)->transform(), false,
      {.duration = grow.duration, .delay = start + slide.duration + grow.delay, .animCurve = grow.animationCurve}));
  After(times.nextPuzzleUpdateDelay, {this, [this] {
                                        Go(Stage::Building);
                                        HandleEventPuzzleViewed();
                                        Manager()->AttemptToShowCloudSavePopup();
                                      }});
}

// --- Movements ---

void ZORJigsawScreenController::PlaySound(const ZORAudioHook& sound, float delay) {
  if (auto request = sound.Play(nullptr, delay)) sounds.push_back(std::move(request));
}

void ZORJigsawScreenController::FinishAnimations() {
  FinishMovements();
  ClearPaper();
}

void ZORJigsawScreenController::ClearPaper() {
  if (puzzleCompletedEffectInstance) std::exchange(puzzleCompletedEffectInstance, nullptr)->Destroy();
}

void ZORJigsawScreenController::FinishMovements() {
  running.Finish();
  for (const auto& sound : std::exchange(sounds, {})) {
    if (sound->remainingDelay > 0.0f) ZORAudioManager::instance()->StopRequest(sound);
  }
}

}  // namespace ZOR
