#include "ui/game/header/ZORHeaderController.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "goals/ZORObjectiveHeaderElements.h"
#include "ui/framework/views/ZORBackgroundDimmer.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/manager/badges/ZORBadge.h"
#include "ui/manager/containers/ZORToggleableContainerBase.h"

namespace ZOR {
namespace {

using Elements = ZORHeaderElements;

void Show(const engine::Ref<engine::Component>& part, bool visible) {
  if (part) part->object()->SetActive(visible);
}

void SetBadge(const engine::Ref<engine::Button>& button, bool visible) {
  if (!button) return;
  if (visible) {
    ZORBadge::Attach(button->transform());
  } else {
    ZORBadge::Remove(button->transform());
  }
}

template <class Work>
void ForEachObjective(const ZORHeaderController& header, Work work) {
  header.ForEachLayout([&work](Elements& view) {
    if (view.objectiveHeaderElements) work(*view.objectiveHeaderElements);
  });
}

engine::Ref<ZORObjectiveHeaderElements> DisplayedObjective(const ZORHeaderController& header) {
  const auto displayed = header.currentlyDisplayedElement();
  return displayed ? displayed->objectiveHeaderElements : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORHeaderController)

void ZORHeaderController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutUI::Init(currentLayout, supportedLayouts);
  ForEachLayout(&Elements::CheckLabelLayout);
  SetStatsContainerVisiblity(false, false);
  SetHeaderContentMode(HeaderContentMode::Stats);
}

void ZORHeaderController::SetStatText(Elements::StatName stat, const std::string& text) {
  ForEachLayout([&](Elements& view) {
    if (view.stats[stat].label) view.stats[stat].label->text(text);
  });
}

void ZORHeaderController::SetHeaderContentMode(HeaderContentMode mode) {
  _currentHeaderContentMode = mode;
  ForEachLayout(&Elements::SetHeaderContentMode, mode);
}

// --- Buttons ---

bool ZORHeaderController::IsSettingsButtonVisible() const {
  return currentlyDisplayedElement() && currentlyDisplayedElement()->settingsButtonVisible();
}

void ZORHeaderController::SetSettingsButtonCallback(const engine::Callback<>& action) {
  ForEachLayout([&action](Elements& view) {
    if (!view.buttonSettings) return;
    view.buttonSettings->onClick.Clear();
    view.buttonSettings->onClick += action;
  });
}

void ZORHeaderController::SetDealTypeButtonVisible(bool visible) {
  ForEachLayout([visible](Elements& view) { view.buttonDealType->object()->SetActive(visible); });
}

void ZORHeaderController::SetDealTypeButtonCallback(const engine::Callback<>& action) {
  ForEachLayout([&action](Elements& view) {
    view.buttonDealType->onClick.Clear();
    view.buttonDealType->onClick += action;
  });
}

void ZORHeaderController::SetDealTypeButtonImage(WinningDealImages image) {
  ForEachLayout([image](Elements& view) {
    if (view.rightButtonImageBank) view.rightButtonImageBank->SwapTo(static_cast<int32_t>(image));
  });
}

void ZORHeaderController::SetDealTypeButtonInteraction(bool interactable) {
  ForEachLayout([interactable](Elements& view) { view.buttonDealType->interactable(interactable); });
}

void ZORHeaderController::SetButtonsInteraction(bool interactable) {
  ForEachLayout([interactable](Elements& view) {
    if (view.buttonSettings) view.buttonSettings->interactable(interactable);
    view.buttonDealType->interactable(interactable);
  });
}

void ZORHeaderController::SetBadgeVisibleForSettingsButton(bool visible) {
  ForEachLayout([visible](Elements& view) { SetBadge(view.buttonSettings, visible); });
}

void ZORHeaderController::SetBadgeVisibleForDealTypeButton(bool visible) {
  ForEachLayout([visible](Elements& view) { SetBadge(view.buttonDealType, visible); });
}

// --- The whole strip ---

// The header has several layouts, and all of them change. Only the displayed layout moves with an animation and then
// runs the callback.
void ZORHeaderController::SetHeaderVisibility(bool shouldShow, bool animated,
                                              const engine::Callback<>& onTweenCompleted) {
  ForEachLayout([&](Elements& view) {
    const bool isDisplayed = currentlyDisplayedElement() == &view;
    view.headerToggleContainer->SetVisibility(shouldShow, animated && isDisplayed,
                                              isDisplayed ? onTweenCompleted : nullptr);
  });
}

void ZORHeaderController::ToggleHeaderIfVisible() {
  const auto displayed = currentlyDisplayedElement();
  if (!displayed || !displayed->headerToggleContainer->isShowing()) return;
  displayed->headerToggleContainer->SetVisibility(true, false);
}

void ZORHeaderController::SetBannerGradientVisibility(bool visible) {
  ForEachLayout([visible](Elements& view) { Show(view.bannerGradient, visible); });
}

void ZORHeaderController::SetBannerOpaqueVisibility(bool visible) {
  ForEachLayout([visible](Elements& view) { Show(view.bannerOpaque, visible); });
}

bool ZORHeaderController::GetCurrentBannerGradientVisibility() const {
  const auto displayed = currentlyDisplayedElement();
  return displayed && displayed->bannerGradient && displayed->bannerGradient->object()->isActive();
}

bool ZORHeaderController::GetCurrentBannerOpaqueVisibility() const {
  const auto displayed = currentlyDisplayedElement();
  return displayed && displayed->bannerOpaque && displayed->bannerOpaque->object()->isActive();
}

void ZORHeaderController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutUI::HandleScreenSizeChanged(currentLayout);
  ForEachLayout(&Elements::HandleScreenSizeChanged, &currentLayout);
}

void ZORHeaderController::SetFloatingButtonPosition(glm::vec3 position, PivotPreset pivot) {
  const auto displayed = currentlyDisplayedElement();
  if (!displayed) return;
  displayed->SetFloatingButtonPosition(position, pivot, {this, [this] { onFloatingButtonRepositioned.Trigger(); }});
}

void ZORHeaderController::SwapButtonPositions(ZORLayoutOrientations orientations) {
  ForEachLayout([orientations](Elements& view) {
    if (view.layoutType().IsOrientationMatch(orientations)) view.SwapHeaderButtonLocations();
  });
}

// --- What an event's deal asks for ---

void ZORHeaderController::ConfigureObjectiveDisplay(const std::shared_ptr<ZORObjectiveGoal>& goal,
                                                    ObjectiveHeaderType type, bool achieved) {
  ForEachObjective(*this, [&](auto& objective) { objective.ConfigureObjectiveDisplay(goal, type, achieved); });
  SetObjectiveContainerVisibility(true);  // a win hides the container
}

void ZORHeaderController::UpdateObjectiveProgressDisplay(const std::shared_ptr<ZORObjectiveGoal>& goal) {
  ForEachObjective(*this, [&](auto& objective) { objective.UpdateObjectiveProgressDisplay(goal); });
}

void ZORHeaderController::SetObjectiveDisplayAchievedState(bool achieved) {
  ForEachObjective(*this, [achieved](auto& objective) { objective.SetObjectiveDisplayAchievedState(achieved); });
}

void ZORHeaderController::SetObjectiveDecorationImages(const std::shared_ptr<engine::Sprite>& left,
                                                       const std::shared_ptr<engine::Sprite>& right) {
  ForEachObjective(*this, [&](auto& objective) { objective.SetObjectiveDecorationImages(left, right); });
}

void ZORHeaderController::SetObjectiveDecorationColors(const engine::Color& left, const engine::Color& right) {
  ForEachObjective(*this, [&](auto& objective) { objective.SetObjectiveDecorationColors(left, right); });
}

void ZORHeaderController::SetObjectiveContainerVisibility(bool visible) {
  ForEachObjective(*this, [visible](auto& objective) { objective.SetObjectiveContainerVisibility(visible); });
}

void ZORHeaderController::ResetObjectiveContainerState() {
  ForEachObjective(*this, [](auto& objective) { objective.ResetObjectiveContainerState(); });
}

void ZORHeaderController::CleanUpObjectiveCompleteAnimation() {
  ForEachObjective(*this, [](auto& objective) {
    objective.CleanUpObjectiveAnimationSequence(false, false);
    objective.ResetObjectiveContainerState();
  });
}

void ZORHeaderController::PrepareForObjectiveIntroAnimation() {
  if (const auto objective = DisplayedObjective(*this)) objective->PrepareForObjectiveIntroAnimation();
}

void ZORHeaderController::PlayObjectiveIntroAnimation(float reduceByPercentage) {
  if (const auto objective = DisplayedObjective(*this)) {
    objective->PlayObjectiveIntroAnimation(dimmer, reduceByPercentage);
  }
}

// Without an objective in the header, the callback runs at once.
void ZORHeaderController::PlayObjectiveCompleteAnimation(const engine::Callback<>& onCompleted) {
  if (const auto objective = DisplayedObjective(*this)) {
    objective->PlayObjectiveCompleteAnimation(dimmer, onCompleted);
  } else {
    onCompleted();
  }
}

bool ZORHeaderController::IsObjectiveHeaderAnimationPlaying() const {
  const auto objective = DisplayedObjective(*this);
  return objective && objective->IsTweenSequencePlaying();
}

// The dimmer darkens only the table, since it lies below the header. So the buttons beside the objective are made
// darker here. They can still be tapped.
void ZORHeaderController::OnFrame() {
  const auto displayed = currentlyDisplayedElement();
  if (dimmer && displayed && displayed->besideObjective) displayed->besideObjective->alpha(1.0f - dimmer->darkness());
}

engine::Ref<engine::RectTransform> ZORHeaderController::GetObjectiveProgressDisplayTransform() const {
  const auto objective = DisplayedObjective(*this);
  return objective ? objective->GetActiveHeaderProgressDisplayTransform() : nullptr;
}

// --- Room for a banner ---

bool ZORHeaderController::IsBannerAdGameObjectActive() const {
  return std::any_of(GetInstancedLayouts().begin(), GetInstancedLayouts().end(),
                     [](const auto& view) { return view->IsBannerAdGameObjectActive(); });
}

bool ZORHeaderController::ShouldShowBannerAd() const {
  const auto displayed = currentlyDisplayedElement();
  return displayed && displayed->areBannerAdsSupported() &&
         displayed->configuration() == Elements::Configuration::TopBar;
}

void ZORHeaderController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutUI::Fields(fields);
  fields("dimmer", dimmer);
}

}  // namespace ZOR
