#include "events/core/ZORTimedEventToolbarController.h"

#include "app/ZORLoadingScreenController.h"
#include "cards/ZORDealBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScreenSpace.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZORLongPressButton.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {

namespace {

constexpr float MESSAGE_IDLE_DURATION = 7.0f;
constexpr float MESSAGE_MAXIMIZE_DURATION = 0.6f;
constexpr float MESSAGE_MINIMIZE_DURATION = 0.6f;
constexpr float LEAST_MESSAGE_WIDTH = 160.0f;  // a narrower message wouldn't look like a bubble

}  // namespace

ENGINE_COMPONENT(ZORTimedEventToolbarElements)
ENGINE_COMPONENT(ZORTimedEventToolbarController)

// --- The bubble ---

void ZORTimedEventToolbarElements::Fields(engine::FieldVisitor& fields) {
  ZORPlayfieldButtonElements::Fields(fields);
  fields.Needs("messageMaskContainer", messageMaskContainer);
  fields.Needs("buttonMessageContainer", buttonMessageContainer);
  fields.Needs("buttonMessageText", buttonMessageText);
  fields.Needs("messageButton", messageButton);
  fields("partsAtTheSide", partsAtTheSide);
}

void ZORTimedEventToolbarElements::UpdateLayout() {
  ZORPlayfieldButtonElements::UpdateLayout();
  CloseMessage();
  const float side = currentButtonContainer()->anchorMin().x;
  for (const engine::Ref<engine::RectTransform>& part : partsAtTheSide) {
    const float distance = std::abs(part->anchoredPosition().x);
    part->anchorMin({side, part->anchorMin().y});
    part->anchorMax({side, part->anchorMax().y});
    part->pivot({side, part->pivot().y});
    part->anchoredPosition({side > 0.5f ? -distance : distance, part->anchoredPosition().y});
  }
}

bool ZORTimedEventToolbarElements::IsMessageOpen() const {
  return messageMaskContainer->object()->isActive();
}

void ZORTimedEventToolbarElements::SetMessageWidth(float width) {
  messageMaskContainer->SetSize(engine::Axis::Horizontal, width);
}

void ZORTimedEventToolbarElements::ShowMessage(const std::string& text) {
  CloseMessage();
  if (text.empty()) return;
  buttonMessageText->text(text);
  messageMaskContainer->object()->SetActive(true);
  engine::Layout::ForceRebuild(buttonMessageContainer);
  const float width = buttonMessageContainer->size().x, least = LEAST_MESSAGE_WIDTH;
  messageMaskContainer->SetSize(engine::Axis::Vertical, buttonMessageContainer->size().y);
  minimizeTweener = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          this, [this, width, least](float factor) { SetMessageWidth(std::lerp(width, least, factor)); }),
      ZORTweenTiming{.duration = MESSAGE_MINIMIZE_DURATION,
                     .delay = MESSAGE_IDLE_DURATION,
                     .easing = ZORTweenerBase::TweenEasing::IOSEaseIn,
                     .onComplete = {this, &ZORTimedEventToolbarElements::CloseMessage}});
  maximizeTweener = engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          this, [this, width, least](float factor) { SetMessageWidth(std::lerp(least, width, factor)); }),
      ZORTweenTiming{.duration = MESSAGE_MAXIMIZE_DURATION,
                     .easing = ZORTweenerBase::TweenEasing::IOSEaseOut,
                     .onComplete = {this, [this] { minimizeTweener->Start(); }}});
  maximizeTweener->Start();
}

void ZORTimedEventToolbarElements::CloseMessage() {
  for (const auto& tweener : {std::exchange(maximizeTweener, nullptr), std::exchange(minimizeTweener, nullptr)}) {
    if (tweener) tweener->EndTween(false, false);
  }
  messageMaskContainer->object()->SetActive(false);
}

// --- The button ---

void ZORTimedEventToolbarController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORPlayfieldButtonController::Init(currentLayout, supportedLayouts);
  onPressed = {this, &ZORTimedEventToolbarController::HandlePressed};
  ForEachLayout([this](ZORTimedEventToolbarElements& layout) { layout.messageButton->onClick += onPressed; });
  SetButtonVisible(true);
}

bool ZORTimedEventToolbarController::BlocksScreenPoint(glm::vec2 screenPoint,
                                                       const engine::Ref<engine::Camera>& uiCamera) const {
  if (ZORPlayfieldButtonController::BlocksScreenPoint(screenPoint, uiCamera)) return true;
  const auto layout = currentlyDisplayedElement();
  return isVisible && layout->IsMessageOpen() &&
         engine::ContainsScreenPoint(*layout->messageMaskContainer, screenPoint, uiCamera);
}

bool ZORTimedEventToolbarController::ShouldShow() const {
  const auto events = Available<ZORTimedEventLibraryManager>();
  const ZORGameLogic& logic = *ZORGameLogic::instance();
  const auto deal = logic.currDealBase();
  return events && events->ShouldShowToolbar() && ZORTimedEventToolbarElements::IsTableFree() &&
         !logic.IsDoingWinningSequence() && !(deal && deal->type() == ZORDealBaseType::Tutorial);
}

void ZORTimedEventToolbarController::ShowState(ZORTimedEventToolbarElements& layout) {
  ZORPlayfieldButtonController::ShowState(layout);
  layout.messageButton->interactable(isInteractable);
  if (!isVisible) layout.CloseMessage();
}

void ZORTimedEventToolbarController::HandlePressed() {
  if (ZORTouchInputManager::instance()->IsTouchingCardGroup()) return;
  ForEachLayout(&ZORTimedEventToolbarElements::CloseMessage);
  if (const auto events = Available<ZORTimedEventLibraryManager>()) events->HandleToolbarButtonClicked();
}

// --- The message ---

// The message waits for toasts, which take the same place in landscape.
bool ZORTimedEventToolbarController::CanShowPlayfieldMessageToast() {
  const auto ui = ZAVUIManagerBase::instance();
  return !ui->WillAnyViewBeShowing() && !ZORLoadingScreenController::isLoadingScreenVisible() &&
         !(ui->toastManager &&
           (ui->toastManager->currentToastInfo().config || !ui->toastManager->waitingToasts().empty()));
}

void ZORTimedEventToolbarController::DoUpdate(ZORTimeVals argTimeVals) {
  ZORPlayfieldButtonController::DoUpdate(argTimeVals);
  ZORTimedEventToolbarElements& layout = *currentlyDisplayedElement();
  const bool isOpen = layout.IsMessageOpen();
  if (!isVisible || (shown && !isOpen)) return;
  const bool isTableFree = CanShowPlayfieldMessageToast();
  if (isOpen && !isTableFree) layout.CloseMessage();
  if (shown || !isTableFree) return;
  shown = true;
  layout.ShowMessage(ZORTimedEventLibraryManager::instance()->GetToolbarMessageText());
}

}  // namespace ZOR
