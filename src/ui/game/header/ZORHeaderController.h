#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>

#include "foundation/ZOREvent.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"
#include "ui/framework/widgets/WinningDealImages.h"
#include "ui/game/header/ZORHeaderElements.h"

namespace engine {
class Sprite;
}

namespace ZOR {

class ZORBackgroundDimmer;
class ZORObjectiveGoal;
enum class ZORObjectiveHeaderElementsObjectiveHeaderType : int32_t;

// The strip above the cards. It has the settings button, the button for the kind of deal, and between them score, time
// and moves. In an event's deal, the deal's objective stands there instead.
class ZORHeaderController final : public ZORMultiLayoutUI<ZORHeaderElements>,
                                  public virtual ZAVIPersistentUI,
                                  public virtual ZAVIHandednessChangedHandler,
                                  public virtual ZAVIBannerAdDisplayer {
 public:
  using Elements = ZORHeaderElements;
  using ObjectiveHeaderType = ZORObjectiveHeaderElementsObjectiveHeaderType;

  ZOREvent<> onFloatingButtonRepositioned;

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

  // --- The player's numbers ---

  void SetScoreText(const std::string& text) { SetStatText(Elements::Score, text); }
  void SetTimeText(const std::string& text) { SetStatText(Elements::Time, text); }
  void SetMovesText(const std::string& text) { SetStatText(Elements::Moves, text); }
  void SetScoreVisibility(bool visible) { ForEachLayout(&Elements::SetStatVisibility, Elements::Score, visible); }
  void SetTimeVisibility(bool visible) { ForEachLayout(&Elements::SetStatVisibility, Elements::Time, visible); }
  void SetMovesVisibility(bool visible) { ForEachLayout(&Elements::SetStatVisibility, Elements::Moves, visible); }
  void SetStatsContainerVisiblity(bool shouldShow, bool animate) {
    ForEachLayout(&Elements::SetStatsVisible, shouldShow, animate);
  }
  void SetHeaderContentMode(HeaderContentMode mode);
  HeaderContentMode currentHeaderContentMode() const { return _currentHeaderContentMode; }

  // --- Buttons ---

  void SetSettingsButtonVisible(bool visible) { ForEachLayout(&Elements::SetSettingsButtonVisible, visible); }
  bool IsSettingsButtonVisible() const;
  void SetSettingsButtonCallback(const engine::Callback<>& action);
  void SetDealTypeButtonVisible(bool visible);
  void SetDealTypeButtonCallback(const engine::Callback<>& action);
  void SetDealTypeButtonImage(WinningDealImages image);
  void SetDealTypeButtonInteraction(bool interactable);
  void SetButtonsInteraction(bool interactable);
  void SetBadgeVisibleForSettingsButton(bool visible);
  void SetBadgeVisibleForDealTypeButton(bool visible);
  engine::Ref<engine::Button> GetSettingsButton() const { return currentlyDisplayedElement()->buttonSettings; }
  engine::Ref<engine::Button> GetWinningDealButton() const { return currentlyDisplayedElement()->buttonDealType; }

  // --- The whole strip ---

  void SetHeaderVisibility(bool shouldShow, bool animated, const engine::Callback<>& onTweenCompleted = nullptr);
  // Moves a visible header to its place without an animation. Used when the screen has changed.
  void ToggleHeaderIfVisible();
  void SetBannerGradientVisibility(bool visible);
  void SetBannerOpaqueVisibility(bool visible);
  bool GetCurrentBannerGradientVisibility() const;
  bool GetCurrentBannerOpaqueVisibility() const;

  float GetHeight() const { return currentlyDisplayedElement()->GetHeight(); }
  float GetButtonContainerHeight() const { return currentlyDisplayedElement()->GetButtonContainerHeight(); }
  float GetWidth() const { return currentlyDisplayedElement()->GetWidth(); }
  float GetHeaderButtonWidth() const { return currentlyDisplayedElement()->GetHeaderButtonWidth(); }
  // How much space the header takes from the cards at each edge of the screen.
  float GetTopPanelSize() const { return currentlyDisplayedElement()->GetTopPanelSize(); }
  float GetLeftPanelSize() const { return currentlyDisplayedElement()->GetLeftPanelSize(); }
  float GetRightPanelSize() const { return currentlyDisplayedElement()->GetRightPanelSize(); }
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const {
    return currentlyDisplayedElement()->BlocksScreenPoint(screenPoint, uiCamera);
  }

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void HandleHandednessChanged(ZORHandedness handedness) override {
    ForEachLayout(&Elements::HandleHandednessChanged, handedness);
  }
  // Moves buttons that stand beside the cards. The position is in world coordinates of the UI.
  void SetFloatingButtonPosition(glm::vec3 position, PivotPreset pivot);
  void SwapButtonPositions(ZORLayoutOrientations orientations);
  void SwapPortraitButtonPositions() { SwapButtonPositions(ZORLayoutOrientations::Portrait); }

  // --- What an event's deal asks for ---

  void ConfigureObjectiveDisplay(const std::shared_ptr<ZORObjectiveGoal>& goal, ObjectiveHeaderType type,
                                 bool achieved);
  void UpdateObjectiveProgressDisplay(const std::shared_ptr<ZORObjectiveGoal>& goal);
  void SetObjectiveDisplayAchievedState(bool achieved);
  void SetObjectiveDecorationImages(const std::shared_ptr<engine::Sprite>& left,
                                    const std::shared_ptr<engine::Sprite>& right);
  void SetObjectiveDecorationColors(const engine::Color& left, const engine::Color& right);
  void SetObjectiveContainerVisibility(bool visible);
  void ResetObjectiveContainerState();
  void CleanUpObjectiveCompleteAnimation();
  void PrepareForObjectiveIntroAnimation();
  void PlayObjectiveIntroAnimation(float reduceByPercentage);
  void PlayObjectiveCompleteAnimation(const engine::Callback<>& onCompleted);
  bool IsObjectiveHeaderAnimationPlaying() const;
  engine::Ref<engine::RectTransform> GetObjectiveProgressDisplayTransform() const;

  // --- Room for a banner ---

  void ToggleBannerAdGameObject(bool active) { ForEachLayout(&Elements::ToggleBannerAdGameObject, active); }
  void ShowEmptyBannerSpace() { ForEachLayout(&Elements::ShowEmptyBannerSpace); }
  bool IsBannerAdGameObjectActive() const;

  bool ShouldShowBannerAd() const override;
  ZORAdManagerBannerAdPosition GetBannerAdPosition() const override {
    return currentlyDisplayedElement()->bannerAdPosition();
  }
  void ShowBannerAd(engine::Ref<ZORInternalBannerAdDefinition>) override {}
  void HideBannerAd() override {}
  std::string GetBannerTrackingName() const override { return {}; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  void SetStatText(Elements::StatName stat, const std::string& text);

  HeaderContentMode _currentHeaderContentMode = HeaderContentMode::Stats;
  engine::Ref<ZORBackgroundDimmer> dimmer;
};

}  // namespace ZOR
