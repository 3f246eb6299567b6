#include "services/ads/ZORCrossPromoTray.h"

#include <algorithm>
#include <utility>

#include "engine/device/Input.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "services/ads/ZORCrossPromoButton.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr float FORCED_CLOSING_SECONDS = 0.25f;

}  // namespace

ENGINE_COMPONENT(ZORCrossPromoTray)

void ZORCrossPromoTray::Init(const engine::Callback<>& closeAll) {
  forceAllCrossPromoTraysClosed = closeAll;
  ToggleCrossPromoTray(0.0f);  // closes the tray, which is open in its template
  for (const auto& button : crossPromoButtons) button->Init();
}

// --- Opening and closing ---

void ZORCrossPromoTray::ToggleCrossPromoTray(float seconds) {
  object()->SetActive(true);
  if (!IsTrayOpen()) {
    trayContentContainer->SetActive(true);
    OnTrayWillOpen();
  }
  for (const auto& tween : std::exchange(trayTweeners, {})) tween->Remove(false, false);
  if (tweening) opened = !opened;
  tweening = true;

  const glm::vec3 to = opened ? glm::vec3(closedPosition, 0.0f) : openedPosition;
  trayTweeners.push_back(ZORPositionTweener::GetPooledTween(transform()->localPosition(), to, transform(), false,
                                                            {.duration = seconds,
                                                             .easing = ZORTweenerBaseTweenEasing::QuadOut,
                                                             .onComplete = {this, &ZORCrossPromoTray::TweenFinished}}));
  if (const auto group = fadeInAndOut ? GetComponent<engine::CanvasGroup>() : nullptr) {
    trayTweeners.push_back(ZORCanvasGroupAlphaTweener::GetPooledTween(
        group->alpha(), opened ? 0.0f : 1.0f, group,
        {.duration = seconds, .easing = ZORTweenerBaseTweenEasing::IOSEaseInOut}));
  }
  for (const auto& tween : std::vector(trayTweeners)) tween->Start();
}

void ZORCrossPromoTray::TweenFinished() {
  tweening = false;
  opened = !opened;
  if (!opened) {
    trayContentContainer->SetActive(false);
    OnTrayClose();
    return;
  }
  transform()->localPosition(openedPosition);  // the screen may have changed during the animation
  if (!object()->isActiveInTree()) return;
  TriggerOpenImpression();
  TriggerImpressionsOnVisibleButtons();
  OnTrayOpen();
}

void ZORCrossPromoTray::ForceCrossPromoTrayClosed() {
  if (!IsTrayClosed()) ToggleCrossPromoTray(FORCED_CLOSING_SECONDS);
}

void ZORCrossPromoTray::SetTrayOpenPosition(float x, float y) {
  rectTransform()->anchoredPosition({x, y});
  openedPosition = transform()->localPosition();
  if (!IsTrayOpen()) transform()->localPosition(glm::vec3(closedPosition, 0.0f));
}

// --- Touches ---

bool ZORCrossPromoTray::IsScreenPointOnTray(glm::vec2 screenPoint) const {
  return IsTrayOpen() && ZAVUIManagerBase::instance()->IsPointInRectTransform(screenPoint, trayContentRect);
}

void ZORCrossPromoTray::DoUpdate(ZORTimeVals) {
  if (!opened || tweening || engine::Input::touches().empty()) return;
  const engine::Touch& touch = engine::Input::touches().front();
  if (touch.phase == engine::TouchPhase::Began) startedTouchInTray = IsScreenPointOnTray(touch.position);
  if (touch.phase != engine::TouchPhase::Ended) return;
  if (!std::exchange(startedTouchInTray, false) && !IsScreenPointOnTray(touch.position)) {
    forceAllCrossPromoTraysClosed();
  }
}

// --- The tray's content ---

bool ZORCrossPromoTray::IsCrossPromoTrayReady() const {
  return std::any_of(crossPromoButtons.begin(), crossPromoButtons.end(),
                     [](const auto& button) { return button->IsCrossPromoButtonReady(); });
}

engine::Ref<engine::RectTransform> ZORCrossPromoTray::GetBlockingUIRectTransform() const {
  return trayContentContainer->rectTransform();
}

glm::vec2 ZORCrossPromoTray::GetTrayImageIconSize() const {
  return crossPromoButtons.empty() ? glm::vec2(0.0f) : crossPromoButtons.front()->GetCrossPromoImageSize();
}

void ZORCrossPromoTray::TriggerOpenImpression() {
  if (const auto promotions = ZORCrossPromoManager::instance()) promotions->TrayOpenImpression();
}

void ZORCrossPromoTray::TriggerImpressionsOnVisibleButtons() {
  for (const auto& button : crossPromoButtons) button->ImpressionAction();
}

void ZORCrossPromoTray::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("crossPromoButtons", crossPromoButtons);
  fields.Needs("trayContentContainer", trayContentContainer);
  fields.Needs("trayContentRect", trayContentRect);
  fields("closedPosition", closedPosition);
  fields("fadeInAndOut", fadeInAndOut);
}

}  // namespace ZOR
