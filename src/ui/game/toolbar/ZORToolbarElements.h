#pragma once

#include <array>
#include <cstddef>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "app/ZORHandedness.h"
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "ui/framework/views/ZAVIUIView.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"

namespace engine {
class AnimationClip;
class Camera;
class ClipPlayer;
class Image;
class LayoutElement;
class LinearLayout;
class RectTransform;
class Sprite;
struct ColorBlock;
}  // namespace engine

namespace ZOR {

class LocString;
class ZAVTMPButton;
class ZORBadge;
class ZORCrossPromoTray;

// The buttons and other parts of the toolbar in one layout. Buttons that the layout doesn't have are ignored.
class ZORToolbarElements final : public ZORMultiLayoutElementBase, public virtual ZAVIHandednessChangedHandler {
 public:
  using Buttons = ZORToolbarButtons;

  ZORToolbarElements();
  ~ZORToolbarElements() override;

  // --- Buttons ---

  engine::Ref<ZAVTMPButton> GetToolbarButton(Buttons button) const;
  void SetToolbarButton(Buttons button, engine::Ref<ZAVTMPButton> replacement);
  // Replaces the button's last action.
  void SetToolbarButtonCallback(Buttons button, const engine::Callback<>& action);
  // Makes a disabled button react to taps: it still looks disabled, but a tap runs this action.
  void SetToolbarButtonDisabledCallback(Buttons button, const engine::Callback<>& action);
  // Does nothing unless the button is a ZORPressReleaseTMPButton.
  void SetToolbarButtonPressReleaseCallback(Buttons button, const engine::Callback<>& press,
                                            const engine::Callback<>& release);
  void SetInteractionWithToolbarButton(Buttons button, bool interactable);
  // During a multiplayer match, some buttons stay off.
  void SetInteractionWithAllToolbarButtons(bool interactable);
  void ShowToolbarButton(Buttons button, bool show);
  bool GetToolbarButtonIsInteractable(Buttons button) const;
  bool GetToolbarButtonGameObjectIsActive(Buttons button) const;
  void MoveToolbarButtonToSpot(Buttons button, Buttons destination, bool changeParent);

  void SetPlayButtonSprite(const std::shared_ptr<engine::Sprite>& sprite);
  void SetUndoButtonSprite(const std::shared_ptr<engine::Sprite>& sprite);
  std::shared_ptr<engine::Sprite> GetUndoButtonSprite() const;
  void SetUndoButtonLabel(const LocString& text);

  // --- Badges: they only show on enabled buttons ---

  void AttachBadge(Buttons button);
  void AttachBadgeToGoalsButton(int32_t count);  // shows "9+" for 10 or more
  void AttachBadgeToHelpButton(const std::string& text);
  void RemoveBadge(Buttons button);
  void BadgeMoreGamesButtonIfNeeded();

  // --- Buttons that draw the eye ---

  // A disabled button begins to glow when it is enabled.
  void StartPlayButtonGlow();
  void StopPlayButtonGlow();
  void StartHintButtonGlow();
  void StopHintButtonGlow();
  void StartInfoButtonGlow();
  void StopInfoButtonGlow();
  void SetPlayButtonGlowVisualParameters(const engine::Color& start, const engine::Color& full,
                                         ZORImageFlasherColorModificationType type);
  void SetInfoButtonGlowVisualParameters(const engine::Color& start, const engine::Color& full,
                                         ZORImageFlasherColorModificationType type);
  void WiggleGoalsButton();

  // --- The bar ---

  void SetVisibility(bool visible);
  float GetWidth() const;
  float GetHeight() const;
  bool BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const;
  void HandleHandednessChanged(ZORHandedness handedness) override;

  bool BannerAdSpaceActive() const;
  void SetBannerAdSpaceActive(bool active);
  float GetBannerAdSpaceHeight() const;
  void HandleScreenSizeChanged();

  // --- The tray of other games ---

  void SetupCrossPromoTray(const engine::Callback<>& closeAll, bool scrolling);
  void UpdateCrossPromoTrayOpenedPosition();
  void ToggleCrossPromoTray();
  void ForceCrossPromoTrayClosed();
  bool IsCrossPromoTrayOpen() const;  // also true while the tray opens or closes
  bool IsCrossPromoTrayClosed() const;
  bool IsCrossPromoTrayReady() const;
  glm::vec2 GetCrossPromoTrayImageSize() const;
  void DoUpdate(ZORTimeVals timeVals);

  engine::Ref<engine::Transform> GetPresentationTarget() const override;
  engine::Ref<ZORPresentationParams> GetPresentationParams() const override;
  bool areBannerAdsSupported() const override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  static constexpr size_t kNumButtons = static_cast<size_t>(Buttons::Count);

  // The actions and colours of a button in one of its two states, enabled or disabled.
  struct Face {
    engine::CallbackList<> onClick;
    std::vector<engine::ColorBlock> colors;  // first the button's colours, then those of its further graphics
  };
  // For buttons that react to taps while they look disabled.
  struct DisabledButtonInfo {
    bool isButtonEnabled = true;
    Face enabled, disabled;
  };

  static void Wear(ZAVTMPButton& button, const Face& face);
  void ShowBadge(Buttons button, bool visible);

  std::array<engine::Ref<ZAVTMPButton>, kNumButtons> buttons;
  std::array<engine::Ref<ZORBadge>, kNumButtons> badges;
  std::array<std::unique_ptr<DisabledButtonInfo>, kNumButtons> disabledButtonsInfo;

  engine::Ref<engine::RectTransform> toolbarContainerRect;
  // Contains the row of buttons and the space for a banner ad.
  engine::Ref<engine::LinearLayout> toolbarVerticalLayoutGroup;
  engine::Ref<engine::LinearLayout> buttonParent;  // the row of buttons
  engine::Ref<ZORImageFlasher> playButtonFlasher;
  engine::Ref<ZORImageFlasher> hintButtonFlasher;
  engine::Ref<ZORImageFlasher> infoButtonFlasher;
  engine::Ref<engine::Image> playButtonImage;
  engine::Ref<engine::Image> undoButtonImage;
  engine::Ref<engine::ClipPlayer> goalsButtonWiggleAnimation;
  engine::Ref<engine::AnimationClip> goalsButtonWiggleAnimationClip;
  engine::Ref<engine::LayoutElement> bannerAdLayoutElement;

  engine::Ref<ZORCrossPromoTray> crossPromoTrayPrefab;
  engine::Ref<ZORCrossPromoTray> crossPromoTrayScrollingPrefab;
  engine::Ref<ZORCrossPromoTray> crossPromoTray;
  float trayBufferAboveToolbar = 20.0f;

  ZORHandedness currentHandedness = ZORHandedness::Right;
  bool shouldPlayButtonBeFlashing = false;
};

}  // namespace ZOR
