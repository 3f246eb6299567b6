#include "events/core/ZORPlayfieldButtonElements.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScreenSpace.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/widgets/ZORLongPressButton.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORAnimationCollectionMenuController.h"

namespace ZOR {

namespace {

constexpr float TOGGLE_SECONDS = 0.25f;

const ZORToolbarController& Toolbar() {
  return *ZAVUIManager::instance()->toolBar;
}

}  // namespace

void ZORPlayfieldButtonElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("buttonRoot", buttonRoot);
  fields.Needs("groupContainer", groupContainer);
  fields("heightReference", heightReference);
  fields.Needs("leftButtonContainer", leftButtonContainer);
  fields.Needs("rightButtonContainer", rightButtonContainer);
  fields.Needs("playfieldButton", playfieldButton);
  fields.Needs("visibility", visibility);
}

void ZORPlayfieldButtonElements::Init(const engine::Callback<>& onPressed) {
  visibility->alpha(0.0f);
  buttonRoot->object()->SetActive(false);
  UpdateLayout();
  playfieldButton->onClick += onPressed;
  const auto ui = ZAVUIManager::instance();
  ZORGameManagerBase::instance()->baseSettings().handedness.onValueChanged() +=
      {this, &ZORPlayfieldButtonElements::UpdateLayout};
  ui->toolBar->onCrossPromoTrayToggled += {this, [ui] { ui->ShowPlayfieldButton(); }};
}

void ZORPlayfieldButtonElements::ShowButton(bool isVisible, bool isInteractable) {
  playfieldButton->interactable(isInteractable);
  if (std::exchange(isShown, isVisible) == isVisible) return;
  if (isVisible) buttonRoot->object()->SetActive(true);
  if (fade) fade->EndTween(false, false);
  fade = ZORCanvasGroupAlphaTweener::GetPooledTween(
      visibility->alpha(), isVisible ? 1.0f : 0.0f, visibility,
      {.duration = TOGGLE_SECONDS, .onComplete = {this, [this] {
                                                    fade = nullptr;
                                                    buttonRoot->object()->SetActive(isShown);
                                                  }}});
  fade->Start();
  const auto hub = Available<ZOREventsHubManager>();
  if (!isVisible && hub && hub->IsTableCovered()) fade->Remove();  // otherwise the button would fade over the board
}

// --- The button's place ---

bool ZORPlayfieldButtonElements::MatchesToolbar() const {
  return ZOREventsHubManager::ShouldPlayfieldButtonMatchToolbarHeight(layoutType());
}

float ZORPlayfieldButtonElements::GetTargetHeight(bool isToolbarShowing) const {
  if (heightOnTable >= 0.0f) return heightOnTable - ZAVUIManager::safeAreaBottomOffset();
  if (!isToolbarShowing || !MatchesToolbar()) return ZAVUIManager::instance()->GetMiniBottomBarHeight();
  return Toolbar().GetHeightForLayout(layoutType()) - ZAVUIManager::safeAreaBottomOffset();
}

void ZORPlayfieldButtonElements::UpdateLayout() {
  if (toggleAnimation) toggleAnimation->EndTween(false, false);
  groupContainer->anchoredPosition({0.0f, GetTargetHeight(Toolbar().IsToolbarShowing())});
  const bool isRightHanded = ZORGameManagerBase::instance()->IsRightHandMode();
  _currentButtonContainer = isRightHanded ? leftButtonContainer : rightButtonContainer;
  buttonRoot->SetParent(_currentButtonContainer);
  buttonRoot->anchoredPosition({0.0f, 0.0f});
}

void ZORPlayfieldButtonElements::AnimateToolbarToggled(bool isToolbarShowing) {
  if (toggleAnimation) toggleAnimation->EndTween(false, false);
  toggleAnimation = ZORAnchoredPositionTweener::GetPooledTween(
      glm::vec3(groupContainer->anchoredPosition(), 0.0f), glm::vec3(0.0f, GetTargetHeight(isToolbarShowing), 0.0f),
      groupContainer,
      {.duration = TOGGLE_SECONDS,
       .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
       .onComplete = {this, [this] { toggleAnimation = nullptr; }}});
  toggleAnimation->Start();
}

float ZORPlayfieldButtonElements::GetHeightAboveToolbar() const {
  if (!heightReference || !MatchesToolbar()) return 0.0f;
  return heightReference->localScale().y * heightReference->size().y;
}

bool ZORPlayfieldButtonElements::BlocksScreenPoint(glm::vec2 screenPoint,
                                                   const engine::Ref<engine::Camera>& uiCamera) const {
  return engine::ContainsScreenPoint(*_currentButtonContainer, screenPoint, uiCamera);
}

bool ZORPlayfieldButtonElements::IsTableFree() {
  const auto hub = Available<ZOREventsHubManager>();
  const auto ui = ZAVUIManager::instance();
  const ZORGameLogic& logic = *ZORGameLogic::instance();
  return !(hub && hub->IsTableCovered()) && (ui->IsCrossPromoTrayClosed() || ui->isLandscape()) &&
         !logic.IsGameBeingReplayed() && !ui->IsShowingUI<ZORAnimationCollectionMenuController>() &&
         !logic.IsPlayingMultiplayerMatch();
}

}  // namespace ZOR
