#include "events/weekly/ZORCommunityEventPopups.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/weekly/ZORCommunityEventRankingView.h"
#include "events/weekly/ZORCommunityEventRewardGroupView.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

using enum LocKey::ZOR;
using Loader = ZORCommunityEventTextureLoader;

ENGINE_COMPONENT(ZORCommunityEventChoiceItemView)
ENGINE_COMPONENT(ZORCommunityEventChoiceElements)
ENGINE_COMPONENT(ZORCommunityEventChoiceController)
ENGINE_COMPONENT(ZORCommunityEventStartingSoonController)
ENGINE_COMPONENT(ZORCommunityEventTimeToPlayController)
ENGINE_COMPONENT(ZORCommunityEventHubElements)
ENGINE_COMPONENT(ZORCommunityEventHubController)
ENGINE_COMPONENT(ZORCommunityEventRewardUnlockedController)
ENGINE_COMPONENT(ZORCommunityEventEndElements)
ENGINE_COMPONENT(ZORCommunityEventEndController)

// --- The choice of a theme ---

void ZORCommunityEventChoiceItemView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("button", button);
  fields.Needs("checkMark", checkMark);
  fields.Needs("text", text);
  fields("resources", resources);
}

void ZORCommunityEventChoiceItemView::Init(const ZORCommunityEventVariant& variant) const {
  text->text(variant.displayName);
  resources.Load(Loader::GetPreviewDefinitionsForRewards(&variant));
}

void ZORCommunityEventChoiceElements::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventElements::Fields(fields);
  fields.Needs("choiceViews", choiceViews);
}

void ZORCommunityEventChoiceController::SetUp(ZORCommunityEventChoiceElements& layout) {
  const auto& variants = eventData->eventDefinition().variants;
  for (size_t i = 0; i < layout.choiceViews.size(); i++) {
    const ZORCommunityEventChoiceItemView& view = *layout.choiceViews[i];
    view.object()->SetActive(i < variants.size());
    if (i >= variants.size()) continue;
    view.Init(variants[i]);
    view.button->onClick += {this, [this, i] { HandleVariantClicked(i); }};
  }
}

void ZORCommunityEventChoiceController::ShowState(ZORCommunityEventChoiceElements& layout) {
  for (size_t i = 0; i < layout.choiceViews.size(); i++) layout.choiceViews[i]->checkMark->SetActive(i == selected);
  layout.buttonDone->interactable(selected != NONE);
}

void ZORCommunityEventChoiceController::HandleVariantClicked(size_t index) {
  const bool isOn = index != selected;
  (isOn ? eventManager->audioHooks.pickChoiceCheckboxOn : eventManager->audioHooks.pickChoiceCheckboxOff).Play();
  Set(selected, isOn ? index : NONE);
}

void ZORCommunityEventChoiceController::HandleDoneButtonClicked() {
  eventManager->audioHooks.pickChoiceConfirmation.Play();
  DismissView();
  eventManager->OnVariantChosen(eventData->eventDefinition().variants[selected].variantId);
  eventManager->AttemptToShowNextPopupInQueue();
}

// --- Before the start, and on the first day ---

void ZORCommunityEventStartingSoonController::HandleDoneButtonClicked() {
  ZORCommunityEventManager::Log("CommunityEventConfirmPress");
  ZORCommunityEventControllerBase::HandleDoneButtonClicked();
}

void ZORCommunityEventTimeToPlayController::SetUp(ZORCommunityEventElements& layout) {
  layout.titleText->text(
      ZORLocalization::Get(COMMUNITY_EVENTS_TIME_TO_PLAY_POPUP_TITLE, eventData->GetSelectedVariantName()));
}

void ZORCommunityEventTimeToPlayController::HandleDoneButtonClicked() {
  ZORCommunityEventManager::Log("CommunityEventTTPClosePress");
  ZORCommunityEventControllerBase::HandleDoneButtonClicked();
}

void ZORCommunityEventTimeToPlayController::HandleActionButtonClicked() {
  ZORCommunityEventManager::Log("CommunityEventTTPHubPress");
  DismissView();
  eventManager->ShowHub();
}

// --- While the event is running ---

void ZORCommunityEventHubElements::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventElements::Fields(fields);
  fields.Needs("rewardView", rewardView);
  fields.Needs("rankingView", rankingView);
}

void ZORCommunityEventHubController::SetUp(ZORCommunityEventHubElements& layout) {
  layout.titleText->text(eventData->GetSelectedVariantName());
  layout.rewardView->Init(eventData);
  layout.rankingView->Init(*eventData);
}

void ZORCommunityEventHubController::ViewWasShown() {
  currentlyDisplayedElement()->rewardView->AnimateToLatestServerValue();
}

bool ZORCommunityEventRewardUnlockedController::Configure(const engine::Ref<ZORCommunityEventManager>& manager,
                                                          const Event& event) {
  const int32_t tier = event->GetTierForNextUnlockPopup();
  const auto* variant = event->GetSelectedVariant();
  if (tier < 0 || !variant) return false;
  rewards = variant->tierRewards[static_cast<size_t>(tier)].tierRewards;
  event->hasShownUnlockedPopupForTier[static_cast<size_t>(tier)] = true;
  event->UnlockRewardsIfNeeded();
  ZORCommunityEventControllerBase::Configure(manager, event);
  ForEachLayout([this](const ZORCommunityEventElements& layout) { layout.resources.Load(rewards); });
  return true;
}

void ZORCommunityEventRewardUnlockedController::HandleActionButtonClicked() {
  const engine::Callback<> close(this, [this] { DismissView(); });
  ZORCommunityEventManager::PreviewRewards(rewards, close, close);
}

void ZORCommunityEventRewardUnlockedController::ViewWasDismissed() {
  ZORCommunityEventControllerBase::ViewWasDismissed();
  eventManager->ShowNextUnlockedPopupIfNeeded();
}

// --- The end ---

void ZORCommunityEventEndElements::Fields(engine::FieldVisitor& fields) {
  ZORCommunityEventElements::Fields(fields);
  fields.Needs("rankingText", rankingText);
}

bool ZORCommunityEventEndController::Configure(const engine::Ref<ZORCommunityEventManager>& manager,
                                               const Event& event) {
  ZORCommunityEventControllerBase::Configure(manager, event);
  manager->MarkDidSeeEventEndPopup();
  return true;
}

// If the player has seen the popup before, it has other texts.
void ZORCommunityEventEndController::SetUp(ZORCommunityEventEndElements& layout) {
  const bool wasSeen = eventData->hasShownEventEndPopup;
  const std::string theme = eventData->GetSelectedVariantName();
  layout.titleText->text(
      ZORLocalization::Get(wasSeen ? COMMUNITY_EVENTS_AFTER_POPUP_TITLE : COMMUNITY_EVENTS_END_POPUP_TITLE));
  layout.bodyText->text(ZORLocalization::Get(
      wasSeen ? COMMUNITY_EVENTS_AFTER_POPUP_BODY : COMMUNITY_EVENTS_END_POPUP_BODY_UNLOCKED, theme));
  layout.buttonAction->label->text(
      ZORLocalization::Get(wasSeen ? COMMUNITY_EVENTS_AFTER_POPUP_BUTTON : COMMUNITY_EVENTS_END_POPUP_BUTTON));
  layout.rankingText->text(
      ZORLocalization::Get(COMMUNITY_EVENTS_END_POPUP_BODY_HELPER,
                           eventData->GetHelperRankingTopPlayersNumberText(ZORCommunityEventData::Helper::Best)));
}

void ZORCommunityEventEndController::HandleActionButtonClicked() {
  eventManager->audioHooks.endPopupCustomize.Play();
  DismissView();
  const auto* variant = eventData->GetSelectedVariant();
  if (!variant) return;
  Loader::Rewards all;
  for (const auto& tier : variant->tierRewards) {
    all.insert(all.end(), tier.tierRewards.begin(), tier.tierRewards.end());
  }
  ZORCommunityEventManager::PreviewRewards(all, nullptr, nullptr);
}

}  // namespace ZOR
