#include "events/core/ZOREventsPlayfieldButtonController.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventIconWidget.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventsHubManager.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "ui/framework/widgets/ZORLongPressButton.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Controller = ZOREventsPlayfieldButtonController;
using Elements = ZOREventsPlayfieldButtonElements;

namespace {

constexpr float TOGGLE_SECONDS = 0.25f;
constexpr int64_t SECONDS_IN_HOUR = 3600;

const ZORToolbarController& Toolbar() {
  return *ZAVUIManager::instance()->toolBar;
}

}  // namespace

ENGINE_COMPONENT(ZOREventsPlayfieldButtonController)
ENGINE_COMPONENT(ZOREventsPlayfieldButtonElements)

// --- One layout ---

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("buttonRoot", buttonRoot);
  fields.Needs("groupContainer", groupContainer);
  fields("heightReference", heightReference);
  fields.Needs("leftButtonContainer", leftButtonContainer);
  fields.Needs("rightButtonContainer", rightButtonContainer);
  fields.Needs("iconWidget", iconWidget);
  fields.Needs("playfieldButton", playfieldButton);
  fields.Needs("badge", badge);
  fields.Needs("badgeText", badgeText);
}

bool Elements::MatchesToolbar() const {
  return ZOREventsHubManager::instance()->ShouldPlayfieldButtonMatchToolbarHeight(layoutType());
}

float Elements::GetTargetHeight(bool isToolbarShowing) const {
  if (heightOnTable >= 0.0f) return heightOnTable - ZAVUIManager::safeAreaBottomOffset();
  if (!isToolbarShowing || !MatchesToolbar()) return ZAVUIManager::instance()->GetMiniBottomBarHeight();
  return Toolbar().GetHeightForLayout(layoutType()) - ZAVUIManager::safeAreaBottomOffset();
}

void Elements::UpdateLayout() {
  groupContainer->anchoredPosition({0.0f, GetTargetHeight(Toolbar().IsToolbarShowing())});
  const bool isRightHanded = ZORGameManagerBase::instance()->IsRightHandMode();
  _currentButtonContainer = isRightHanded ? leftButtonContainer : rightButtonContainer;
  buttonRoot->SetParent(_currentButtonContainer);
  buttonRoot->anchoredPosition({0.0f, 0.0f});
}

void Elements::AnimateToolbarToggled(bool isToolbarShowing) {
  if (toggleAnimation) toggleAnimation->EndTween(false, false);
  toggleAnimation = ZORAnchoredPositionTweener::GetPooledTween(
      glm::vec3(groupContainer->anchoredPosition(), 0.0f), glm::vec3(0.0f, GetTargetHeight(isToolbarShowing), 0.0f),
      groupContainer,
      {.duration = TOGGLE_SECONDS,
       .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
       .onComplete = {this, [this] { toggleAnimation = nullptr; }}});
  toggleAnimation->Start();
}

float Elements::GetHeightAboveToolbar() const {
  if (!heightReference || !MatchesToolbar()) return 0.0f;
  return heightReference->localScale().y * heightReference->size().y;
}

// --- The button ---

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutUI::Init(currentLayout, supportedLayouts);
  ForEachLayout([this](Elements& layout) {
    layout.UpdateLayout();
    layout.iconWidget->SetYearTextVisible(false);
    layout.playfieldButton->onClick += {this, [this] { onPressed(); }};
  });
  ZORGameManagerBase::instance()->baseSettings().handedness.onValueChanged() += {this, &Controller::UpdateLayout};
  ZAVUIManager::instance()->toolBar->onCrossPromoTrayToggled += {this, [this] { SetButtonVisible(true); }};
}

void Controller::SetEvent(const Event& event) {
  eventToShow = event;
  shownTime = -1;
  UpdateTimerText();
  SetButtonVisible(true);
}

void Controller::SetButtonVisible(bool visible) {
  Set(isVisible, visible && ZOREventsHubManager::instance()->ShouldShowPlayfieldButton());
}

void Controller::SetButtonInteractable(bool interactable) {
  Set(isInteractable, interactable);
}

bool Controller::IsButtonVisibleForCurrentLayout() const {
  return currentlyDisplayedElement()->buttonRoot->object()->isActiveInTree();
}

void Controller::SetHeightOnTable(float height) {
  ForEachLayout([height](Elements& layout) {
    const bool isUpright = layout.layoutType().IsOrientationMatch(ZORLayoutOrientations::Portrait);
    layout.heightOnTable = isUpright ? height : -1.0f;
    layout.UpdateLayout();
  });
}

void Controller::OnToolbarToggled(bool isToolbarShowing) {
  ForEachLayout(&Elements::AnimateToolbarToggled, isToolbarShowing);
}

void Controller::HandleScreenSizeChanged(const ZORLayout& layout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(layout);
  UpdateLayout();
  SetButtonVisible(true);
}

void Controller::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMultiLayoutUI::DoUpdate(argTimeVals);
  if (isVisible) UpdateTimerText();
}

void Controller::UpdateTimerText() {
  if (!eventToShow) return;
  const auto seconds = static_cast<int64_t>(eventToShow->GetTimeRemainingInEvent().totalSeconds());
  const int64_t time = seconds < SECONDS_IN_HOUR ? seconds : seconds / 60 + SECONDS_IN_HOUR;
  if (time == shownTime) return;
  shownTime = time;
  Set(timeLeft,
      ZOREventsHubManager::instance()->GetTimeLeftString(*eventToShow, ZOREventsHubManager::TimeLeft::ForButton));
}

void Controller::ShowState(Elements& layout) {
  layout.buttonRoot->object()->SetActive(isVisible);
  layout.playfieldButton->interactable(isInteractable);
  if (!eventToShow) return;
  layout.iconWidget->SetIcon(eventToShow->GetPlayfieldButtonIcon());
  layout.iconWidget->SetTimerText(timeLeft);
  layout.iconWidget->SetTimerTextVisible(!eventToShow->IsEventExpired());
  const int32_t number = eventToShow->GetPlayfieldButtonBadgeNumber();
  layout.badge->SetActive(number > 0);
  layout.badgeText->text(std::to_string(number));
}

}  // namespace ZOR
