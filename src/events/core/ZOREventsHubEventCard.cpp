#include "events/core/ZOREventsHubEventCard.h"

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Slider.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {
namespace {

constexpr float TIME_OPACITY = 0.72f;
constexpr float UPCOMING_OPACITY = 0.5f;
constexpr float ICON_SIZE = 100.0f;

void Show(const engine::Ref<engine::SceneObject>& part, bool shows) {
  part->SetActive(shows);
}

}  // namespace

ENGINE_COMPONENT(ZOREventsHubEventCard)

void ZOREventsHubEventCard::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("paper", paper);
  fields.Needs("seat", seat);
  fields.Needs("backgroundImage", backgroundImage);
  fields.Needs("headerImage", headerImage);
  fields.Needs("footerImage", footerImage);
  fields.Needs("previewImage", previewImage);
  fields.Needs("previewImageButton", previewImageButton);
  fields.Needs("previewLock", previewLock);
  fields.Needs("notificationBadge", notificationBadge);
  fields.Needs("notificationText", notificationText);
  fields.Needs("eventTitleText", eventTitleText);
  fields.Needs("eventTimerText", eventTimerText);
  fields("inkOnPaper", inkOnPaper);
  fields("inkOnSeat", inkOnSeat);
  fields.Needs("progressionSlider", progressionSlider);
  fields.Needs("progressionFill", progressionFill);
  fields.Needs("progressionText", progressionText);
  fields.Needs("iconProgressBarContainer", iconProgressBarContainer);
  fields.Needs("playButton", playButton);
  fields.Needs("firstPlayButton", firstPlayButton);
  fields.Needs("eventCompletedImage", eventCompletedImage);
  fields.Needs("eventComingSoonImage", eventComingSoonImage);
}

void ZOREventsHubEventCard::OnWake() {
  engine::Component::OnWake();
  const auto select = [this] { onSelected(currentEventInstance); };
  playButton->onClick += {this, select};
  firstPlayButton->onClick += {this, select};
  previewImageButton->onClick += {this, select};
}

void ZOREventsHubEventCard::Configure(const Event& event, bool isFirst) {
  currentEventInstance = event;
  isFirstPlayable = isFirst;
  const bool isUpcoming = event->IsEventUpcoming();
  eventTitleText->text(event->eventDefinition()->GetEventName().Get());
  UpdateEventCardTheme(isUpcoming);
  UpdateEventTimeText();
  UpdateEventPlayableStatus();
  UpdateProgressionBar(isUpcoming);
  UpdateIconProgressBar(isUpcoming);
  const int32_t number = event->GetEventHubBadgeNumber();
  Show(notificationBadge, number > 0);
  notificationText->text(std::to_string(number));
}

void ZOREventsHubEventCard::UpdateEventCardTheme(bool isUpcoming) {
  const ZOREventHubWidgetThemeDefinition theme = currentEventInstance->eventDefinition()->GetEventHubTheme();
  backgroundImage->color(theme.backgroundColor);
  headerImage->color(theme.headerColor);
  footerImage->color(theme.footerColor);
  progressionFill->color(theme.footerColor);
  Show(paper, !isUpcoming);
  Show(seat, isUpcoming);
  Show(previewLock, isUpcoming);
  previewImage->sprite(currentEventInstance->GetEventHubIcon());
  previewImage->enabled(previewImage->sprite() != nullptr);
  previewImage->GetComponent<engine::CanvasGroup>()->alpha(isUpcoming ? UPCOMING_OPACITY : 1.0f);
  engine::Color ink = isUpcoming ? inkOnSeat : inkOnPaper;
  eventTitleText->color(ink);
  ink.a *= TIME_OPACITY;
  eventTimerText->color(ink);
}

void ZOREventsHubEventCard::UpdateEventTimeText() {
  eventTimerText->text(
      ZOREventsHubManager::GetTimeLeftString(*currentEventInstance, ZOREventsHubManager::TimeLeft::ForCard));
}

void ZOREventsHubEventCard::UpdateEventTimeState(const Event& event) {
  currentEventInstance = event;
  UpdateEventTimeText();
  UpdateEventPlayableStatus();
}

void ZOREventsHubEventCard::UpdateEventPlayableStatus() {
  const ZOREventInstance& event = *currentEventInstance;
  const bool isInteractable = event.IsEventCardInteractable();
  Show(playButton->object(), isInteractable && !isFirstPlayable);
  Show(firstPlayButton->object(), isInteractable && isFirstPlayable);
  previewImageButton->interactable(isInteractable);
  const std::string text = event.GetEventCardButtonText().Get();
  playButton->label->text(text);
  firstPlayButton->label->text(text);
  Show(eventCompletedImage, !isInteractable && !event.IsEventUpcoming() && event.IsEventCompleted());
  Show(eventComingSoonImage, event.IsEventUpcoming());
}

void ZOREventsHubEventCard::UpdateProgressionBar(bool isUpcoming) {
  const ZOREventInstance& event = *currentEventInstance;
  Show(progressionSlider->object(), !isUpcoming && event.ShouldShowProgressBarInEventsHub());
  progressionText->text(engine::Format("{0}/{1}", event.GetEventProgress(), event.GetNumberOfLevelsInEvent()));
  progressionSlider->normalizedValue(event.GetEventProgressPercentage());
}

// Some events show a row of small pictures on their card, one for each reward. The event chooses the pictures.
void ZOREventsHubEventCard::UpdateIconProgressBar(bool isUpcoming) {
  const int32_t count = isUpcoming ? 0 : currentEventInstance->GetMaxNumberOfIconsToDisplayInEventsHub();
  for (int32_t i = iconProgressBarContainer->childCount(); i < count; ++i) {
    const auto icon = engine::SceneObject::Create("Icon", iconProgressBarContainer);
    icon->AddComponent<engine::Image>()->preserveAspect(true);
    icon->AddComponent<engine::LayoutElement>([](engine::LayoutElement& element) {
      element.preferredWidth(ICON_SIZE);
      element.preferredHeight(ICON_SIZE);
    });
  }
  for (int32_t i = 0; i < iconProgressBarContainer->childCount(); ++i) {
    const auto icon = iconProgressBarContainer->GetChild(i)->object();
    const auto sprite = i < count ? currentEventInstance->GetEventHubBarIcon(i) : nullptr;
    icon->GetComponent<engine::Image>()->sprite(sprite);
    Show(icon, sprite != nullptr);
  }
}

}  // namespace ZOR
