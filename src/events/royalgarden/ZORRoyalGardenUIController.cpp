#include "events/royalgarden/ZORRoyalGardenUIController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/holiday/minigames/ZORMiniGameManager.h"
#include "events/royalgarden/ZORRoyalGardenBoardPieceProgressView.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenFlowerComposition.h"
#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Controller = ZORRoyalGardenUIController;
using Elements = ZORRoyalGardenScreenHeaderElements;

engine::Ref<ZORRoyalGardenEventInstance> ActiveEvent() {
  const auto manager = ZORRoyalGardenEventsManager::instance();
  return manager ? manager->activeEvent() : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenScreenHeaderElements)
ENGINE_COMPONENT(ZORRoyalGardenUIController)

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("headerContainer", headerContainer);
  fields.Needs("footerContainer", footerContainer);
  fields("sidePanels", sidePanels);
  fields.Needs("exitButton", exitButton);
  fields.Needs("infoButton", infoButton);
  fields.Needs("settingsButton", settingsButton);
  fields.Needs("badgeButton", badgeButton);
  fields.Needs("playButton", playButton);
  fields.Needs("playGoldButton", playGoldButton);
  fields.Needs("playText", playText);
  fields.Needs("playGoldText", playGoldText);
  fields.Needs("headerText", headerText);
  fields.Needs("timerText", timerText);
  fields.Needs("eventCompleteMessageText", eventCompleteMessageText);
  fields.Needs("progressViews", progressViews);
  fields.Needs("boardPieceProgressViews", boardPieceProgressViews);
  fields.Needs("rewardFlowerPots", rewardFlowerPots);
  fields.Needs("rewardText", rewardText);
  fields.Needs("tierTextBgImages", tierTextBgImages);
}

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::exitButton, {this, &Controller::Leave});
  WireButton(&Elements::playButton, {this, [this] { onPlayButtonPressed(); }});
  WireButton(&Elements::playGoldButton, {this, [this] { onPlayButtonPressed(); }});
  WireButton(&Elements::badgeButton, {this, [this] { onBadgeButtonPressed(); }});
  WireButton(&Elements::infoButton, {this, [this] { onInfoButtonPressed(); }});
  WireButton(&Elements::settingsButton, {this, [this] { onSettingsButtonPressed(); }});
  ForEachLayout([this](Elements& layout) {
    for (int32_t i = 0; i < std::ssize(layout.rewardFlowerPots); i++) {
      layout.rewardFlowerPots[i]->onFlowerPotButtonPressed = {this, [this, i] { onFlowerPotButtonPressed(i); }};
    }
    for (const auto& view : layout.boardPieceProgressViews) {
      view->onPressed = {this, [this] { onSeedPacketPressed(); }};
    }
  });
}

void Controller::ShowState(Elements& layout) {
  const auto manager = ZORRoyalGardenEventsManager::instance();
  const auto event = ActiveEvent();
  if (!event) return;
  layout.headerText->text(event->eventDefinition()->GetEventName().Get());
  layout.timerText->text(timeLeft);
  layout.timerText->object()->SetActive(message.empty());
  layout.eventCompleteMessageText->text(message);
  layout.eventCompleteMessageText->object()->SetActive(!message.empty());

  const int32_t finished = event->currentTierIndex();
  for (int32_t i = 0; i < std::ssize(layout.rewardFlowerPots); i++) {
    const auto& pot = layout.rewardFlowerPots[i];
    pot->SetComposition(i + 1, event->gardenDefinition());
    pot->SetOpen(i < finished);
    pot->SetCurrent(i == viewedGarden);
    layout.rewardText[i]->text(ZORLocalization::Get(LocKey::ZOR::ROYAL_GARDEN_EVENT_GARDEN_NUMBER, i + 1));
    layout.tierTextBgImages[i]->enabled(i == viewedGarden);
  }

  const bool isPlaying = !manager->IsCurrentGardenCompleted() && viewedGarden == finished;
  layout.progressViews->SetActive(isPlaying);
  const auto shapes = event->gardenGameData().GetAllGamePieceShapeIndicesForCurrentBoard();
  for (size_t i = 0; i < layout.boardPieceProgressViews.size(); i++) {
    layout.boardPieceProgressViews[i]->Show(i < shapes.size() ? shapes[i] : -1);
  }

  const std::string label = manager->GetGardenUIPlayButtonText();
  const bool isNextStep = manager->IsCurrentGardenCompleted() || manager->GetCurrentWateringCanCount() < 1;
  layout.playText->text(label);
  layout.playGoldText->text(label);
  layout.playButton->object()->SetActive(!isNextStep);
  layout.playGoldButton->object()->SetActive(isNextStep);
  layout.playButton->interactable(isPlayEnabled);
  layout.playGoldButton->interactable(isPlayEnabled);
  const auto hub = Available<ZOREventsHubManager>();
  ZORBadge::Remove(layout.badgeButton);
  if (hub && hub->ShouldBadgeRewardCollection()) ZORBadge::Attach(layout.badgeButton, false);
}

void Controller::GrowFlowerForGardenIndex(int32_t argTier) {
  const auto& pots = currentlyDisplayedElement()->rewardFlowerPots;
  if (argTier >= 0 && argTier < std::ssize(pots)) pots[argTier]->SetOpen(true, true);
}

void Controller::PlayProgressViewFullyRevealedTween(int32_t argShapeIndex) {
  for (const auto& view : currentlyDisplayedElement()->boardPieceProgressViews) {
    if (view->GetPieceShapeIndex() == argShapeIndex) view->PlayFullyRevealedTween();
  }
}

void Controller::ApplyLayout(const ZORRoyalGardenScreenLayoutValues& layout) {
  const auto element = currentlyDisplayedElement();
  RectTransformExtensions::SetSizeDeltaY(*element->headerContainer, layout.totalHeaderSafeAreaHeight);
  RectTransformExtensions::SetSizeDeltaY(*element->footerContainer, layout.footerAreaHeight);
  for (const auto& panel : element->sidePanels) {
    RectTransformExtensions::SetSizeDeltaX(*panel, layout.sidePanelAreaWidth * 0.5f);
  }
}

// Put into words when it changes, not in each frame.
void Controller::UpdateTimeLeftLabel() {
  const auto event = ActiveEvent();
  const auto hub = Available<ZOREventsHubManager>();
  if (!event || !hub) return;
  const int32_t seconds = engine::TruncateToInt(event->GetTimeRemainingInEvent().totalSeconds());
  if (std::exchange(prevTimeLeftSeconds, seconds) == seconds) return;
  timeLeft = hub->GetTimeLeftString(*event, ZOREventsHubManager::TimeLeft::WithLabel);
  currentlyDisplayedElement()->timerText->text(timeLeft);
}

glm::vec2 Controller::GetOffset() const {
  return glm::vec2(currentlyDisplayedElement()->GetPresentationTarget()->position()) - restingPlace;
}

void Controller::ViewWillBeShown() {
  restingPlace = currentlyDisplayedElement()->GetPresentationTarget()->position();
  ZORGameManagerBase::instance()->PauseGameplayTimer();
}

// Whoever has done it.
void Controller::ViewWasDismissed() {
  const auto games = ZORMiniGameManager::instance();
  if (games && games->GetActiveGame()) games->DeactivateGame(games->GetActiveGame());
  ZAVUIManager::instance()->ShowHUD(true);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
  ZORGameManagerBase::instance()->SavePreferences({});
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
