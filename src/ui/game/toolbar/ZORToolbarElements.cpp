#include "ui/game/toolbar/ZORToolbarElements.h"

#include <utility>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayout.h"
#include "engine/ui/ScreenSpace.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORBannerAd.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoTray.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORPressReleaseTMPButton.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Buttons = ZORToolbarButtons;

constexpr float TRAY_TWEEN_SECONDS = 0.25f;
constexpr ZORImageFlashing PLAY_FLASH{.fullIntensityValue = 0.7f, .blockFrameRateLimiter = false};
constexpr ZORImageFlashing HINT_FLASH{
    .fullIntensityValue = 1.0f, .cycleLength = 1.0f, .fullIntensityTime = 0.5f, .blockFrameRateLimiter = false};

// These buttons are off during a multiplayer match.
constexpr Buttons SOCIAL_BUTTONS[] = {Buttons::MoreGames, Buttons::Goals, Buttons::Settings};
constexpr Buttons GAME_BUTTONS[] = {Buttons::Help, Buttons::Play, Buttons::Hint, Buttons::Undo, Buttons::AutoComplete};

constexpr size_t IndexOf(Buttons button) {
  return static_cast<size_t>(button);
}

bool IsPlayingMultiplayer() {
  const auto logic = ZORGameLogic::instance();
  return logic && logic->IsPlayingMultiplayerMatch();
}

void SetFlashing(const engine::Ref<ZORImageFlasher>& flasher, bool isFlashing, const ZORImageFlashing& options = {}) {
  if (flasher) flasher->SetFlashing(isFlashing, options);
}

}  // namespace

ENGINE_COMPONENT(ZORToolbarElements)

ZORToolbarElements::ZORToolbarElements() = default;
ZORToolbarElements::~ZORToolbarElements() = default;

// --- Buttons ---

engine::Ref<ZAVTMPButton> ZORToolbarElements::GetToolbarButton(Buttons button) const {
  return IndexOf(button) < kNumButtons ? buttons[IndexOf(button)] : nullptr;
}

void ZORToolbarElements::SetToolbarButton(Buttons button, engine::Ref<ZAVTMPButton> replacement) {
  const bool isOnToolbars = button != Buttons::Winning && button != Buttons::DailyChallenge;
  if (isOnToolbars && IndexOf(button) < kNumButtons) buttons[IndexOf(button)] = replacement;
}

void ZORToolbarElements::SetToolbarButtonCallback(Buttons button, const engine::Callback<>& action) {
  const auto target = GetToolbarButton(button);
  if (!target) return;
  engine::ClickEvent onClick;
  onClick += action;
  DisabledButtonInfo* info = disabledButtonsInfo[IndexOf(button)].get();
  if (info) info->enabled.onClick = onClick;
  if (!info || info->isButtonEnabled) target->onClick = onClick;
}

void ZORToolbarElements::SetToolbarButtonDisabledCallback(Buttons button, const engine::Callback<>& action) {
  const auto target = GetToolbarButton(button);
  if (!target) return;
  std::unique_ptr<DisabledButtonInfo>& info = disabledButtonsInfo[IndexOf(button)];
  const bool isFirst = !info;
  if (isFirst) {
    info = std::make_unique<DisabledButtonInfo>();
    info->enabled.onClick = target->onClick;
    info->enabled.colors.push_back(target->colors());
    for (const auto& also : target->additionalTransitionTargets) info->enabled.colors.push_back(also.colors);
    for (engine::ColorBlock colors : info->enabled.colors) {
      colors.normal = colors.highlighted = colors.pressed = colors.disabled;
      info->disabled.colors.push_back(colors);
    }
  }
  info->disabled.onClick.Clear();
  info->disabled.onClick += action;
  if (isFirst) {
    SetInteractionWithToolbarButton(button, target->interactable());
  } else if (!info->isButtonEnabled) {
    target->onClick = info->disabled.onClick;
  }
}

void ZORToolbarElements::SetToolbarButtonPressReleaseCallback(Buttons button, const engine::Callback<>& press,
                                                              const engine::Callback<>& release) {
  const auto target = GetToolbarButton(button).As<ZORPressReleaseTMPButton>();
  if (!target) return;
  target->onPress.Clear();
  target->onPress += press;
  target->onRelease.Clear();
  target->onRelease += release;
}

void ZORToolbarElements::Wear(ZAVTMPButton& button, const Face& face) {
  button.onClick = face.onClick;
  for (size_t i = 0; i < button.additionalTransitionTargets.size() && i + 1 < face.colors.size(); ++i) {
    button.additionalTransitionTargets[i].colors = face.colors[i + 1];
  }
  button.colors(face.colors.front());
}

void ZORToolbarElements::SetInteractionWithToolbarButton(Buttons button, bool interactable) {
  const auto target = GetToolbarButton(button);
  if (!target) return;
  if (DisabledButtonInfo* info = disabledButtonsInfo[IndexOf(button)].get()) {
    target->interactable(true);
    if (std::exchange(info->isButtonEnabled, interactable) != interactable) {
      Wear(*target, interactable ? info->enabled : info->disabled);
    }
  } else {
    target->interactable(interactable);
  }
  ShowBadge(button, interactable);
}

void ZORToolbarElements::SetInteractionWithAllToolbarButtons(bool interactable) {
  const bool isSocial = interactable && !IsPlayingMultiplayer();
  for (const Buttons button : SOCIAL_BUTTONS) SetInteractionWithToolbarButton(button, isSocial);
  for (const Buttons button : GAME_BUTTONS) SetInteractionWithToolbarButton(button, interactable);
  if (interactable && shouldPlayButtonBeFlashing) {
    SetFlashing(playButtonFlasher, true, PLAY_FLASH);
  } else {
    SetFlashing(playButtonFlasher, false);
  }
}

void ZORToolbarElements::ShowToolbarButton(Buttons button, bool show) {
  if (const auto target = GetToolbarButton(button)) target->object()->SetActive(show);
}

bool ZORToolbarElements::GetToolbarButtonIsInteractable(Buttons button) const {
  const auto target = GetToolbarButton(button);
  if (!target) return false;
  const DisabledButtonInfo* info = disabledButtonsInfo[IndexOf(button)].get();
  return info ? info->isButtonEnabled : target->interactable();
}

bool ZORToolbarElements::GetToolbarButtonGameObjectIsActive(Buttons button) const {
  const auto target = GetToolbarButton(button);
  return target && target->object()->isActive();
}

void ZORToolbarElements::MoveToolbarButtonToSpot(Buttons button, Buttons destination, bool changeParent) {
  const auto moved = GetToolbarButton(button), spot = GetToolbarButton(destination);
  if (!moved || !spot) return;
  if (changeParent) moved->transform()->SetParent(spot->transform()->parent());
  moved->transform()->localPosition(spot->transform()->localPosition());
  moved->transform()->SetSiblingIndex(spot->transform()->GetSiblingIndex());
}

void ZORToolbarElements::SetPlayButtonSprite(const std::shared_ptr<engine::Sprite>& sprite) {
  if (playButtonImage) playButtonImage->sprite(sprite);
}

void ZORToolbarElements::SetUndoButtonSprite(const std::shared_ptr<engine::Sprite>& sprite) {
  if (undoButtonImage) undoButtonImage->sprite(sprite);
}

std::shared_ptr<engine::Sprite> ZORToolbarElements::GetUndoButtonSprite() const {
  return undoButtonImage ? undoButtonImage->sprite() : nullptr;
}

void ZORToolbarElements::SetUndoButtonLabel(const LocString& text) {
  const auto undo = GetToolbarButton(Buttons::Undo);
  const auto localized = undo && undo->label ? undo->label->GetComponent<LocalizeText>() : nullptr;
  if (localized) localized->SetOverrideId(text);
}

// --- Badges ---

void ZORToolbarElements::AttachBadge(Buttons button) {
  const auto target = GetToolbarButton(button);
  if (!target) return;
  engine::Ref<ZORBadge>& badge = badges[IndexOf(button)];
  if (!badge) badge = ZORBadge::Attach(target->transform());
  if (!GetToolbarButtonIsInteractable(button)) ShowBadge(button, false);
}

void ZORToolbarElements::AttachBadgeToGoalsButton(int32_t count) {
  AttachBadge(Buttons::Goals);
  const auto& badge = badges[IndexOf(Buttons::Goals)];
  if (badge) badge->SetContent(count < 10 ? std::to_string(count) : "9+");
}

void ZORToolbarElements::AttachBadgeToHelpButton(const std::string& text) {
  AttachBadge(Buttons::Help);
  const auto& badge = badges[IndexOf(Buttons::Help)];
  if (badge) badge->SetContent(text);
}

void ZORToolbarElements::RemoveBadge(Buttons button) {
  const auto target = GetToolbarButton(button);
  if (!target) return;
  ZORBadge::Remove(target->transform());
  badges[IndexOf(button)] = nullptr;
}

void ZORToolbarElements::ShowBadge(Buttons button, bool visible) {
  if (const auto& badge = badges[IndexOf(button)]) badge->object()->SetActive(visible);
}

void ZORToolbarElements::BadgeMoreGamesButtonIfNeeded() {
  const auto promotions = ZORCrossPromoManager::instance();
  if (promotions && promotions->ShouldBadgeCrossPromoTray() && IsCrossPromoTrayReady()) AttachBadge(Buttons::MoreGames);
}

// --- Buttons that draw the eye ---

void ZORToolbarElements::StartPlayButtonGlow() {
  shouldPlayButtonBeFlashing = true;
  if (GetToolbarButtonIsInteractable(Buttons::Play)) SetFlashing(playButtonFlasher, true, PLAY_FLASH);
}

void ZORToolbarElements::StopPlayButtonGlow() {
  shouldPlayButtonBeFlashing = false;
  SetFlashing(playButtonFlasher, false);
}

void ZORToolbarElements::StartHintButtonGlow() {
  if (!hintButtonFlasher) {
    ZORLogger::LogError("Attempting to start hint button flashing with a null flasher reference");
    return;
  }
  if (GetToolbarButtonIsInteractable(Buttons::Hint)) SetFlashing(hintButtonFlasher, true, HINT_FLASH);
}

void ZORToolbarElements::StopHintButtonGlow() {
  SetFlashing(hintButtonFlasher, false);
}

void ZORToolbarElements::StartInfoButtonGlow() {
  if (GetToolbarButtonIsInteractable(Buttons::Help)) SetFlashing(infoButtonFlasher, true, PLAY_FLASH);
}

void ZORToolbarElements::StopInfoButtonGlow() {
  SetFlashing(infoButtonFlasher, false);
}

void ZORToolbarElements::SetPlayButtonGlowVisualParameters(const engine::Color& start, const engine::Color& full,
                                                           ZORImageFlasherColorModificationType type) {
  if (playButtonFlasher) playButtonFlasher->SetVisualParameters(start, full, type);
}

void ZORToolbarElements::SetInfoButtonGlowVisualParameters(const engine::Color& start, const engine::Color& full,
                                                           ZORImageFlasherColorModificationType type) {
  if (infoButtonFlasher) infoButtonFlasher->SetVisualParameters(start, full, type);
}

void ZORToolbarElements::WiggleGoalsButton() {
  if (!GetToolbarButton(Buttons::Goals) || !goalsButtonWiggleAnimation || !goalsButtonWiggleAnimationClip) return;
  goalsButtonWiggleAnimation->Play(goalsButtonWiggleAnimationClip->clipName());
}

// --- The bar ---

void ZORToolbarElements::SetVisibility(bool visible) {
  toolbarContainerRect->object()->SetActive(visible);
}

float ZORToolbarElements::GetWidth() const {
  return toolbarContainerRect->size().x * toolbarContainerRect->localScale().x;
}

float ZORToolbarElements::GetHeight() const {
  return toolbarContainerRect->size().y * toolbarContainerRect->localScale().y;
}

bool ZORToolbarElements::BlocksScreenPoint(glm::vec2 screenPoint, const engine::Ref<engine::Camera>& uiCamera) const {
  if (engine::ContainsScreenPoint(*toolbarContainerRect, screenPoint, uiCamera)) return true;
  const auto tray = IsCrossPromoTrayOpen() ? crossPromoTray->GetBlockingUIRectTransform() : nullptr;
  return tray && engine::ContainsScreenPoint(*tray, screenPoint, uiCamera);
}

// The order of the buttons is reversed for left-handed players.
void ZORToolbarElements::HandleHandednessChanged(ZORHandedness handedness) {
  if (std::exchange(currentHandedness, handedness) == handedness) return;
  if (buttonParent) buttonParent->isReversed(!buttonParent->isReversed());
}

bool ZORToolbarElements::BannerAdSpaceActive() const {
  return bannerAd() && bannerAd()->object()->isActive();
}

void ZORToolbarElements::SetBannerAdSpaceActive(bool active) {
  if (bannerAd()) bannerAd()->object()->SetActive(active);
}

float ZORToolbarElements::GetBannerAdSpaceHeight() const {
  if (!BannerAdSpaceActive() || !bannerAdLayoutElement) return 0.0f;
  return bannerAdLayoutElement->minHeight() + toolbarVerticalLayoutGroup->spacing();
}

void ZORToolbarElements::HandleScreenSizeChanged() {
  if (bannerAd() && bannerAdLayoutElement) bannerAdLayoutElement->minHeight(ZORBannerAd::GetUIAdjustedHeight());
}

// --- The tray of other games ---

void ZORToolbarElements::SetupCrossPromoTray(const engine::Callback<>& closeAll, bool scrolling) {
  const auto& prefab = scrolling ? crossPromoTrayScrollingPrefab : crossPromoTrayPrefab;
  if (crossPromoTray || !prefab) return;
  crossPromoTray = engine::Instantiate(prefab, transform());
  crossPromoTray->transform()->SetAsFirstSibling();
  crossPromoTray->Init(closeAll);
}

void ZORToolbarElements::UpdateCrossPromoTrayOpenedPosition() {
  if (!crossPromoTray) return;
  const ZORLayout& layout = ZAVUIManager::currentLayout();
  const auto toolbar = ZAVUIManager::instance()->toolBar;
  const float top = toolbar->GetHeightForLayout(layout) - toolbar->GetOffsetForOrientation(layout.orientation);
  crossPromoTray->SetTrayOpenPosition(0.0f, top + trayBufferAboveToolbar);
}

void ZORToolbarElements::ToggleCrossPromoTray() {
  if (crossPromoTray) crossPromoTray->ToggleCrossPromoTray(TRAY_TWEEN_SECONDS);
}

void ZORToolbarElements::ForceCrossPromoTrayClosed() {
  if (crossPromoTray) crossPromoTray->ForceCrossPromoTrayClosed();
}

bool ZORToolbarElements::IsCrossPromoTrayOpen() const {
  return crossPromoTray && crossPromoTray->IsTrayOpen();
}

bool ZORToolbarElements::IsCrossPromoTrayClosed() const {
  return !crossPromoTray || crossPromoTray->IsTrayClosed();
}

bool ZORToolbarElements::IsCrossPromoTrayReady() const {
  return crossPromoTray && crossPromoTray->IsCrossPromoTrayReady();
}

glm::vec2 ZORToolbarElements::GetCrossPromoTrayImageSize() const {
  return crossPromoTrayPrefab ? crossPromoTrayPrefab->GetTrayImageIconSize() : glm::vec2(0.0f);
}

void ZORToolbarElements::DoUpdate(ZORTimeVals timeVals) {
  if (crossPromoTray) crossPromoTray->DoUpdate(timeVals);
}

// --- What the framework asks ---

engine::Ref<engine::Transform> ZORToolbarElements::GetPresentationTarget() const {
  return transform();
}

engine::Ref<ZORPresentationParams> ZORToolbarElements::GetPresentationParams() const {
  return nullptr;
}

bool ZORToolbarElements::areBannerAdsSupported() const {
  return ZAVUIManager::instance()->ToolbarPlayfieldBannerAdEnabled();
}

void ZORToolbarElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("toolbarContainerRect", toolbarContainerRect);
  fields.Needs("toolbarVerticalLayoutGroup", toolbarVerticalLayoutGroup);
  fields("buttonParent", buttonParent);
  fields("moreGamesButton", buttons[IndexOf(Buttons::MoreGames)]);
  fields("settingsButton", buttons[IndexOf(Buttons::Settings)]);
  fields("helpButton", buttons[IndexOf(Buttons::Help)]);
  fields("goalsButton", buttons[IndexOf(Buttons::Goals)]);
  fields("autoCompleteButton", buttons[IndexOf(Buttons::AutoComplete)]);
  fields("playButton", buttons[IndexOf(Buttons::Play)]);
  fields("playButtonFlasher", playButtonFlasher);
  fields("playButtonImage", playButtonImage);
  fields("hintButton", buttons[IndexOf(Buttons::Hint)]);
  fields("hintButtonFlasher", hintButtonFlasher);
  fields("infoButtonFlasher", infoButtonFlasher);
  fields("undoButton", buttons[IndexOf(Buttons::Undo)]);
  fields("undoButtonImage", undoButtonImage);
  fields("crossPromoTrayPrefab", crossPromoTrayPrefab);
  fields("crossPromoTrayScrollingPrefab", crossPromoTrayScrollingPrefab);
  fields("goalsButtonWiggleAnimationClip", goalsButtonWiggleAnimationClip);
  fields("goalsButtonWiggleAnimation", goalsButtonWiggleAnimation);
  fields("trayBufferAboveToolbar", trayBufferAboveToolbar);
  fields("bannerAdLayoutElement", bannerAdLayoutElement);
}

}  // namespace ZOR
