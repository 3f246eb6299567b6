#include "events/royalgarden/ZORRoyalGardenUIController.h"

#include <utility>

#include "app/AreAnimationsReduced.h"
#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenBoardPieceProgressView.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Hooks = ZORRoyalGardenAudioHooks;

constexpr glm::vec3 FULL_SIZE(1.0f);
constexpr float SECONDS_TO_FADE = 0.2f;

engine::Ref<ZORRoyalGardenEventInstance> ActiveEvent() {
  const auto manager = ZORRoyalGardenEventsManager::instance();
  return manager ? manager->activeEvent() : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenScreenHeaderElements)
ENGINE_COMPONENT(ZORRoyalGardenUIController)

void ZORRoyalGardenScreenHeaderElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("headerContainer", headerContainer);
  fields.Needs("footerContainer", footerContainer);
  fields("sidePanel", sidePanel);
  fields.Needs("exitButton", exitButton);
  fields.Needs("infoButton", infoButton);
  fields.Needs("settingsButton", settingsButton);
  fields.Needs("badgeButton", badgeButton);
  fields.Needs("playButton", playButton);
  fields.Needs("playGoldButton", playGoldButton);
  fields.Needs("playText", playText);
  fields.Needs("playGoldText", playGoldText);
  fields.Needs("cardsIcons", cardsIcons);
  fields.Needs("playFlasher", playFlasher);
  fields.Needs("headerText", headerText);
  fields.Needs("timerText", timerText);
  fields.Needs("timerCanvasGroup", timerCanvasGroup);
  fields.Needs("eventCompleteMessageText", eventCompleteMessageText);
  fields.Needs("eventCompleteMessageCanvasGroup", eventCompleteMessageCanvasGroup);
  fields.Needs("progressViews", progressViews);
  fields("rewardScreenDimmer", rewardScreenDimmer);
  fields.Needs("boardPieceProgressViews", boardPieceProgressViews);
  fields.Needs("rewardFlowerPots", rewardFlowerPots);
  fields.Needs("rewardText", rewardText);
  fields.Needs("tierTextBgImages", tierTextBgImages);
  fields("activeTierTextColor", activeTierTextColor);
  fields("inactiveTierTextColor", inactiveTierTextColor);
}

void ZORRoyalGardenUIController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields.Needs("sparkleEffects", sparkleEffects);
  fields.Needs("earnedBadge", earnedBadge);
  fields.Needs("eventCompleteParticleBurst", eventCompleteParticleBurst);
}

const ZORRoyalGardenScreenAnimationParameters& ZORRoyalGardenUIController::Times() {
  return ZORRoyalGardenEventsManager::instance()->screenAnimationParams();
}

void ZORRoyalGardenUIController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORRoyalGardenScreenHeaderElements::exitButton, {this, &ZORRoyalGardenUIController::Leave});
  WireButton(&ZORRoyalGardenScreenHeaderElements::playButton, {this, [this] { onPlayButtonPressed(); }});
  WireButton(&ZORRoyalGardenScreenHeaderElements::playGoldButton, {this, [this] { onPlayButtonPressed(); }});
  WireButton(&ZORRoyalGardenScreenHeaderElements::badgeButton, {this, [this] { onBadgeButtonPressed(); }});
  WireButton(&ZORRoyalGardenScreenHeaderElements::infoButton, {this, [this] { onInfoButtonPressed(); }});
  WireButton(&ZORRoyalGardenScreenHeaderElements::settingsButton, {this, [this] { onSettingsButtonPressed(); }});
  ForEachLayout([this](ZORRoyalGardenScreenHeaderElements& layout) {
    for (int32_t i = 0; i < std::ssize(layout.rewardFlowerPots); i++) {
      layout.rewardFlowerPots[i]->onFlowerPotButtonPressed = {this, [this, i] { onFlowerPotButtonPressed(i); }};
    }
    for (const auto& view : layout.boardPieceProgressViews) {
      view->onPressed = {this, [this] { onSeedPacketPressed(); }};
    }
  });
}

// --- What the screen shows ---

void ZORRoyalGardenUIController::ShowState(ZORRoyalGardenScreenHeaderElements& layout) {
  const auto event = ActiveEvent();
  if (!event) return;
  if (layout.sidePanel) {
    RectTransformExtensions::SetSizeDeltaX(*layout.sidePanel, layoutValues.sidePanelAreaWidth);
  } else {
    RectTransformExtensions::SetSizeDeltaY(*layout.headerContainer, layoutValues.totalHeaderSafeAreaHeight);
    RectTransformExtensions::SetSizeDeltaY(*layout.footerContainer, layoutValues.footerAreaHeight);
  }
  layout.headerText->text(event->eventDefinition()->GetEventName().Get());
  layout.timerText->text(timeLeft.text());
  layout.timerCanvasGroup->alpha(message.empty() ? 1.0f : 0.0f);
  layout.eventCompleteMessageText->text(message);
  layout.eventCompleteMessageText->object()->SetActive(!message.empty());
  ShowPots(layout);
  ShowPlayButton(layout);

  const auto& garden = event->gardenGameData();
  // While a garden is being celebrated, the packets of seeds still show that all flowers are found.
  const bool isPlaying = message.empty() && (garden.rewardCollected || viewedGarden == event->currentTierIndex());
  ShowPackets(layout, isPlaying);
  if (isPlaying) {
    const auto shapes = garden.GetAllGamePieceShapeIndicesForCurrentBoard();
    for (size_t i = 0; i < layout.boardPieceProgressViews.size(); i++) {
      layout.boardPieceProgressViews[i]->Show(i < shapes.size() ? shapes[i] : -1);
    }
  }
  for (const auto& button : {layout.exitButton, layout.infoButton, layout.settingsButton, layout.badgeButton}) {
    button->interactable(areHeaderButtonsEnabled);
  }
}

// Fades the packets of seeds in or out. On a layout that shows for the first time, they change at once.
void ZORRoyalGardenUIController::ShowPackets(ZORRoyalGardenScreenHeaderElements& layout, bool areShown) {
  const bool isSeen = std::exchange(layoutOfPackets, &layout) == &layout;
  const bool isChange = std::exchange(arePacketsShown, areShown) != areShown;
  layout.progressViews->blocksTouches(areShown);
  const float alpha = areShown ? 1.0f : 0.0f;
  if (!isSeen) return layout.progressViews->alpha(alpha);
  if (!isChange) return;
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(layout.progressViews->alpha(), alpha, layout.progressViews,
                                                          {.duration = SECONDS_TO_FADE}));
}

void ZORRoyalGardenUIController::FadeRewardScreenDimmer(float alpha, bool isAnimated) {
  ForEachLayout([&](ZORRoyalGardenScreenHeaderElements& layout) {
    const auto dimmer = layout.rewardScreenDimmer;
    if (!dimmer) return;
    if (!isAnimated || &layout != currentlyDisplayedElement().get()) {
      dimmer->alpha(alpha);
      return dimmer->object()->SetActive(alpha > 0.0f);
    }
    dimmer->object()->SetActive(true);
    running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(
        dimmer->alpha(), alpha, dimmer,
        {.duration = SECONDS_TO_FADE,
         .onComplete = {this, [dimmer, alpha] { dimmer->object()->SetActive(alpha > 0.0f); }}}));
  });
}

float ZORRoyalGardenUIController::GetHeightForRewardScreen() const {
  const auto layout = currentlyDisplayedElement();
  return layout->headerText->rectTransform()->rect().height +
         layout->progressViews->object()->rectTransform()->rect().height;
}

void ZORRoyalGardenUIController::ShowPots(ZORRoyalGardenScreenHeaderElements& layout) const {
  const auto event = ActiveEvent();
  // currentTierIndex goes on as soon as a garden is finished. The pot of the finished garden stays marked as the
  // current one until the next garden begins.
  const bool isFinished = ZORRoyalGardenEventsManager::instance()->IsCurrentGardenCompleted();
  const int32_t current = event->currentTierIndex() - (isFinished ? 1 : 0);
  for (int32_t i = 0; i < std::ssize(layout.rewardFlowerPots); i++) {
    const auto& pot = layout.rewardFlowerPots[i];
    const bool isViewed = i == viewedGarden;
    pot->SetComposition(i + 1, event->gardenDefinition());
    pot->SetOpen(i < grownPots);
    pot->SetCurrent(i == current);
    layout.rewardText[i]->text(ZORLocalization::Get(LocKey::ZOR::ROYAL_GARDEN_EVENT_GARDEN_NUMBER, i + 1));
    layout.rewardText[i]->color(isViewed ? layout.activeTierTextColor : layout.inactiveTierTextColor);
    layout.tierTextBgImages[i]->enabled(isViewed);
  }
}

// The play button turns gold and flashes when the player can do nothing else in the garden.
void ZORRoyalGardenUIController::ShowPlayButton(ZORRoyalGardenScreenHeaderElements& layout) const {
  const auto manager = ZORRoyalGardenEventsManager::instance();
  const std::string label = manager->GetGardenUIPlayButtonText();
  const bool isNextStep = manager->IsCurrentGardenCompleted() || manager->GetCurrentWateringCanCount() < 1;
  const bool isEnabled = isPlayEnabled && areHeaderButtonsEnabled;
  layout.playText->text(label);
  layout.playGoldText->text(label);
  for (const auto& icon : layout.cardsIcons) icon->SetActive(manager->IsBackToTheDeal());
  layout.playButton->object()->SetActive(!isNextStep);
  // Hides the gold button while a finished garden is being celebrated.
  layout.playGoldButton->object()->SetActive(isNextStep && (isPlayEnabled || !manager->IsCurrentGardenCompleted()));
  layout.playButton->interactable(isEnabled);
  layout.playGoldButton->interactable(isEnabled);
  layout.playFlasher->SetFlashing(isNextStep && isEnabled);
}

void ZORRoyalGardenUIController::SetViewedGarden(int32_t argTier) {
  const auto event = ActiveEvent();
  grownPots = event ? event->currentTierIndex() : 0;
  viewedGarden = argTier;
  const int32_t before = std::exchange(highlightedTier, grownPots);
  if (before >= 0 && before < grownPots) Hooks::Play(&Hooks::royalGardenNewChestHighlighted);
  StateChanged();
}

void ZORRoyalGardenUIController::UpdateRewardsBadge() {
  const auto hub = Available<ZOREventsHubManager>();
  RemoveAllBadges();
  if (!hub || !hub->ShouldBadgeRewardCollection()) return;
  ForEachLayout([](ZORRoyalGardenScreenHeaderElements& layout) { ZORBadge::Attach(layout.badgeButton, false); });
}

void ZORRoyalGardenUIController::RemoveAllBadges() {
  ForEachLayout([](ZORRoyalGardenScreenHeaderElements& layout) { ZORBadge::Remove(layout.badgeButton); });
}

void ZORRoyalGardenUIController::UpdateTimeLeftLabel() {
  const auto event = ActiveEvent();
  if (event && timeLeft.Update(*event)) currentlyDisplayedElement()->timerText->text(timeLeft.text());
}

// --- A finished garden ---

void ZORRoyalGardenUIController::PlayEventCompleteMessage(std::string argText) {
  SetEventCompleteMessage(std::move(argText));
  const auto layout = currentlyDisplayedElement();
  const auto text = layout->eventCompleteMessageText->transform();
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, layout->eventCompleteMessageCanvasGroup,
                                                          {.duration = Times().eventCompleteMessageFadeInDuration}));
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, layout->timerCanvasGroup,
                                                          {.duration = Times().eventCompleteMessageFadeInDuration}));
  Pop(text, Times().eventCompleteMessageTextScaleInAmount);
  Burst(*text);
  if (AreAnimationsReduced()) running.Finish();
}

void ZORRoyalGardenUIController::PlayPlayButtonAppears() {
  Pop(currentlyDisplayedElement()->playGoldButton->transform(), 0.0f);
}

void ZORRoyalGardenUIController::Pop(const engine::Ref<engine::Transform>& thing, float from) {
  running.Play(ZORScaleTweener::GetPooledTween(FULL_SIZE * from, FULL_SIZE, thing, false,
                                               {.duration = Times().eventCompleteMessageTextScaleInDuration,
                                                .easing = Times().eventCompleteMessageTextScaleInTweenEasing}));
}

void ZORRoyalGardenUIController::Burst(const engine::Transform& place) {
  if (AreAnimationsReduced()) return;
  if (burst) burst->Destroy();
  burst = engine::Instantiate(eventCompleteParticleBurst, ZAVUIManager::instance()->uiRoot);
  burst->SetActive(true);
  burst->transform()->position(place.position());
}

void ZORRoyalGardenUIController::GrowFlowerForGardenIndex(int32_t argTier) {
  const auto& pots = currentlyDisplayedElement()->rewardFlowerPots;
  grownPots = argTier + 1;
  if (argTier >= 0 && argTier < std::ssize(pots)) pots[argTier]->SetOpen(true, true);
}

void ZORRoyalGardenUIController::PlayProgressViewFullyRevealedTween(int32_t argShapeIndex) {
  for (const auto& view : currentlyDisplayedElement()->boardPieceProgressViews) {
    if (view->GetPieceShapeIndex() == argShapeIndex) view->PlayFullyRevealedTween();
  }
}

const engine::Ref<engine::SceneObject>& ZORRoyalGardenUIController::ShowFlyingThing(
    const engine::Ref<engine::SceneObject>& original) {
  DismissFlyingThing();
  flyingThing = engine::Instantiate(original, ZAVUIManager::instance()->uiRoot);
  return flyingThing;
}

void ZORRoyalGardenUIController::DismissFlyingThing() {
  if (flyingThing) std::exchange(flyingThing, nullptr)->Destroy();
}

glm::vec3 ZORRoyalGardenUIController::GetRewardsButtonPosition() const {
  const auto button = currentlyDisplayedElement()->badgeButton->rectTransform();
  return button->TransformPoint({button->rect().center(), 0.0f});
}

void ZORRoyalGardenUIController::AnimateSparkleToBadge(int32_t argTier, engine::Callback<> argOnComplete) {
  const auto& pots = currentlyDisplayedElement()->rewardFlowerPots;
  if (argTier < 0 || argTier >= std::ssize(pots)) return argOnComplete();
  const ZORRoyalGardenScreenAnimationParameters& times = Times();
  const auto sparkle = ShowFlyingThing(sparkleEffects)->transform();
  const glm::vec3 from = pots[argTier]->transform()->position();
  sparkle->position(from);
  Hooks::Play(&Hooks::royalGardenSparklesAppear);
  running.Play(ZORPositionTweener::GetPooledTween(from, GetRewardsButtonPosition(), sparkle, true,
                                                  {.duration = times.sparkleMovementDuration,
                                                   .delay = times.sparkleMovementIntroDelay,
                                                   .easing = ZORTweenerBaseTweenEasing::CubeInOut,
                                                   .onComplete = {this, [this] {
                                                                    Hooks::Play(&Hooks::royalGardenSparklesLand);
                                                                    UpdateRewardsBadge();
                                                                    DismissFlyingThing();
                                                                  }}}));
  running.After(times.sparkleMovementIntroDelay + times.sparkleMovementDuration + times.sparkleMovementFinishedDelay,
                argOnComplete);
}

// An animation clip makes the pot appear and disappear. This function only moves the pot to the rewards' button.
void ZORRoyalGardenUIController::ShowFinalFlowerEarnedAnimation(engine::Callback<> argOnComplete) {
  const auto event = ActiveEvent();
  if (!event) return argOnComplete();
  const ZORRoyalGardenScreenAnimationParameters& times = Times();
  const auto pot = ShowFlyingThing(earnedBadge)->GetComponentInChildren<ZORRoyalGardenFlowerComposition>();
  pot->SetComposition(event->currentTierIndex(), event->gardenDefinition());
  pot->SetOpen(true, true);
  const auto picture = pot->transform()->parent();
  const float hold = times.finalBadgeAppearDuration + times.finalBadgeHoldDuration;
  using Cues = ZORCoreAudioHooks;
  running.After(times.finalBadgeDimmerFadeInDuration, {this, [this, picture] {
                                                         Burst(*picture);
                                                         Cues::Play(&Cues::weeklyEventFinalConfettiFlutter);
                                                       }});
  const auto move = ZORPositionTweener::GetPooledTween(
      picture->position(), GetRewardsButtonPosition(), picture, true,
      {.duration = times.finalBadgeMoveToTabDuration,
       .delay = hold,
       .easing = ZORTweenerBaseTweenEasing::CubeIn,
       .onComplete = {this, [] { Cues::Play(&Cues::weeklyEventCompleteBadgeLand); }}});
  move->onTweenBegan += {this, [] { Cues::Play(&Cues::weeklyEventBadgeMove); }};
  running.Play(move);
  running.After(hold + times.finalBadgeMoveToTabDuration + times.finalBadgeFadeOutDuration,
                {this, [this, argOnComplete] {
                   DismissFlyingThing();
                   argOnComplete();
                 }});
}

// --- Opening and closing ---

glm::vec2 ZORRoyalGardenUIController::GetOffset() const {
  return glm::vec2(currentlyDisplayedElement()->GetPresentationTarget()->position()) - restingPlace;
}

bool ZORRoyalGardenUIController::IsOverControls(glm::vec2 screenPoint) const {
  const auto layout = currentlyDisplayedElement();
  const glm::vec2 place(ZAVUIManager::instance()->uiCamera->ScreenToWorldPoint({screenPoint, 0.0f}));
  const auto contains = [place](const engine::Ref<engine::RectTransform>& area) {
    return area && RectTransformExtensions::GetWorldSpaceRect(*area).Contains(place);
  };
  return contains(layout->headerContainer) || contains(layout->footerContainer) || contains(layout->sidePanel);
}

void ZORRoyalGardenUIController::ViewWillBeShown() {
  restingPlace = currentlyDisplayedElement()->GetPresentationTarget()->position();
  UpdateRewardsBadge();
}

void ZORRoyalGardenUIController::StopAnimations() {
  running.Stop();
  DismissFlyingThing();
}

void ZORRoyalGardenUIController::ViewWillBeDismissed() {
  StopAnimations();
}

// Ends the garden's mini game, whatever has closed this screen.
void ZORRoyalGardenUIController::ViewWasDismissed() {
  const auto games = Available<ZORMiniGameManager>();
  if (games && games->GetActiveGame()) games->DeactivateGame(games->GetActiveGame());
  if (burst) burst->Destroy();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
  ZORGameManagerBase::instance()->SavePreferences({});
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
