#include "quarrow/QuarrowUIManager.h"

#include "app/DealInPlay.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORDynamicContentManager.h"
#include "cards/ZORCardStackBackground.h"
#include "cards/ZORDealBase.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORPlatformStrings.h"
#include "goals/ZORGoalsManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowLazyLoadingDefinitions.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowNumberedDealLabelController.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowPlayfieldParameters.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORVertexColorTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/header/ZORHintsBannerController.h"
#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManager.h"

namespace ZOR {
namespace {

using Buttons = ZORToolbarButtons;

constexpr float SPOT_FADE_SECONDS = 0.25f;
constexpr float ARROW_FADE_SECONDS = 0.5f;
constexpr float ARROW_BOUNCE_HEIGHT = 100.0f;
constexpr float HINT_BANNER_SHARE_OF_TOOLBAR = 0.9f;
constexpr float HINT_BANNER_GAP = 60.0f;  // distance to the mini-shuffle button
constexpr engine::Color CLEAR{0.0f, 0.0f, 0.0f, 0.0f};

engine::Ref<QuarrowGameLogic> Logic() {
  const auto game = QuarrowGameManager::AsGM();
  return game ? game->gameLogic : nullptr;
}

engine::Ref<QuarrowPlayfield> Board() {
  const auto logic = Logic();
  return logic ? logic->playfieldBase().As<QuarrowPlayfield>() : nullptr;
}

void Log(AnalyticsServices services, const char* event) {
  ZORAnalyticsManager::LogEvent(services, event);
}

}  // namespace

ENGINE_COMPONENT(QuarrowUIManager)

const ZORLazyLoadingDefinitions& QuarrowUIManager::prefabDefs() const {
  return *definitions;
}

// --- Set-up ---

void QuarrowUIManager::DoFirstUpdate() {
  ZAVUIManager::DoFirstUpdate();
  SetupToolbar();
  SetupHeader();
  if (!areBoardPartsReady) {
    for (const engine::Ref<ZAVIMultiLayoutUI>& part : BoardParts()) part->Init(currentLayout(), supportedLayouts());
    if (miniShuffleButtonController) {
      miniShuffleButtonController->SetMiniShuffleButtonCallback({this, &QuarrowUIManager::OnMiniShuffleButtonPressed});
    }
    if (numberedDealLabelController) persistentViews.Add(numberedDealLabelController);
    areBoardPartsReady = true;
  }
  HandleScreenResize();
  if (const auto downloads = Available<ZORDynamicContentManager>()) {
    downloads->onNewItemsChanged += {this, &QuarrowUIManager::HandleNewDynamicContent};
    HandleNewDynamicContent();
  }
  if (const auto app = ZORGameManagerBase::instance()) FollowHandedness(app->baseSettings().handedness);
  engine::Input::multiTouchEnabled(false);
}

std::vector<engine::Ref<ZAVIMultiLayoutUI>> QuarrowUIManager::BoardParts() const {
  std::vector<engine::Ref<ZAVIMultiLayoutUI>> parts;
  const engine::Ref<ZAVIMultiLayoutUI> all[] = {numberedDealLabelController, hintBanner, miniShuffleButtonController};
  for (const auto& part : all) {
    if (part) parts.push_back(part);
  }
  return parts;
}

engine::Callback<> QuarrowUIManager::WhenActive(void (QuarrowUIManager::*work)()) {
  return {this, [this, work] {
            if (IsToolbarButtonsActive()) (this->*work)();
          }};
}

void QuarrowUIManager::SetupToolbar() {
  if (!toolBar) return;
  const std::pair<Buttons, engine::Callback<>> actions[] = {
      {Buttons::MoreGames, {this, &QuarrowUIManager::OnMoreGamesButtonPressed}},
      {Buttons::Goals, {this, &QuarrowUIManager::OnGoalsButtonPressed}},
      {Buttons::Help, WhenActive(&QuarrowUIManager::OnHelpButtonPressed)},
      {Buttons::Play, WhenActive(&QuarrowUIManager::OnPlayButtonPressed)},
      {Buttons::Hint, WhenActive(&QuarrowUIManager::OnHintButtonPressed)},
      {Buttons::Undo, WhenActive(&QuarrowUIManager::OnUndoButtonPressed)},
      {Buttons::AutoComplete, WhenActive(&QuarrowUIManager::OnAutoCompleteButtonPressed)}};
  for (const auto& [button, action] : actions) toolBar->SetToolbarButtonCallback(button, action);

  // Hides the buttons that this game doesn't need.
  toolBar->ShowToolbarButton(Buttons::Help, false);
  toolBar->ShowToolbarButton(Buttons::Settings, false);
  toolBar->ShowToolbarButton(Buttons::Goals, ZORGoalsManager::IsGoalsEnabled());
  toolBar->ShowToolbarButton(Buttons::AutoComplete, false);
  if (const auto promotions = ZORCrossPromoManager::instance()) {
    toolBar->SetupCrossPromoTray(true);
    promotions->CrossPromoImagesCachedEvent += {this, &QuarrowUIManager::ShowMoreGamesButtonIfNeeded};
  }
  ShowMoreGamesButtonIfNeeded();
  persistentViews.Add(toolBar);
}

void QuarrowUIManager::ShowMoreGamesButtonIfNeeded() {
  toolBar->ShowToolbarButton(
      Buttons::MoreGames, toolBar->IsCrossPromoTrayReady() || !ZORPlatformStrings::ValueOf("MoreGamesAddress").empty());
}

void QuarrowUIManager::SetupHeader() {
  if (!inGameHeader) return;
  if (inGameHeader->GetInstancedLayouts().empty()) inGameHeader->Init(currentLayout(), supportedLayouts());
  inGameHeader->SetScoreVisibility(true);
  inGameHeader->SetMovesVisibility(true);
  inGameHeader->SetTimeVisibility(true);
  ResetHUDHeaderValues();
  inGameHeader->SetSettingsButtonCallback(WhenActive(&QuarrowUIManager::OnSettingButtonPressed));
  inGameHeader->SetSettingsButtonVisible(true);
  inGameHeader->SetDealTypeButtonVisible(false);  // ShowDealBasedUI shows the button if necessary
  persistentViews.Add(inGameHeader);
}

// --- Buttons ---

bool QuarrowUIManager::IsToolbarButtonsActive() const {
  const auto logic = Logic();
  return logic->gameState() == ZORGameLogic::State::Normal && !logic->waitingForHowToPlayToShow() &&
         !logic->IsDoingWinningSequence() && !logic->IsWaitingOnAnimationForGameWon();
}

void QuarrowUIManager::OnSettingButtonPressed() {
  ShowSettingsMenu();
  Log(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SETTINGS_ENTER);
}

void QuarrowUIManager::OnMoreGamesButtonPressed() {
  if (toolBar->IsCrossPromoTrayReady()) {
    toolBar->ToggleCrossPromoTray();
    toolBar->RemoveBadgeFromMoreGames();
    ZORCrossPromoManager::instance()->ClearCrossPromoBadge();
  } else {
    ZORGameManagerBase::instance()->ShowMoreGamesPopup();
    ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
  }
  Log(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TOOLBAR_GAMES);
}

void QuarrowUIManager::OnGoalsButtonPressed() {
  if (!IsToolbarButtonsActive()) return;
  ShowGoalsUI(nullptr, false);
  Log(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TOOLBAR_GOALS);
  toolBar->ForceAllCrossPromoTraysClosed();
}

void QuarrowUIManager::OnHelpButtonPressed() {
  ShowTutorialView(0, false);
  Log(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::TOOLBAR_HELP);
}

void QuarrowUIManager::OnPlayButtonPressed() {
  StopPlayButtonGlow();
  Log(AnalyticsServices::Flurry, ZORAnalyticsKeys::TOOLBAR_PLAY);
  ShowPlayMenu();
}

void QuarrowUIManager::OnUndoButtonPressed() {
  Logic()->PerformUndo();
}

void QuarrowUIManager::OnAutoCompleteButtonPressed() {
  Logic()->StartAutoComplete();
  Log(AnalyticsServices::Flurry, ZORAnalyticsKeys::TOOLBAR_COMPLETE);
}

void QuarrowUIManager::OnHintButtonPressed() {
  if (!Logic()->AttemptToShowOutOfMovesMessage()) {
    const auto hints = Logic()->hintManager();
    // Hints that are already running go on, and no new hint is counted.
    if (!hints->CanHintsBeRequested()) return hints->PerformHints();
    Logic()->PerformHints();
    ZORCoreAudioHooks::instance()->hintButtonSound.Play();
  }
  Log(AnalyticsServices::Flurry, ZORAnalyticsKeys::TOOLBAR_HINT);
}

void QuarrowUIManager::OnMiniShuffleButtonPressed() {
  Logic()->AttemptToPerformMiniShuffle();
}

// --- The screen ---

void QuarrowUIManager::HandleScreenResize() {
  const ZORLayoutDevices device = supportedLayouts().device;
  ZAVUIManager::HandleScreenResize();
  std::vector<engine::Ref<ZAVIMultiLayoutUI>> parts = BoardParts();
  // These menus are kept after they are closed. If the window changes from phone to tablet size, they are destroyed and
  // created again when they open.
  for (engine::Ref<ZORListViewController>* menu : {&settingsMenu, &statisticsMenu, &localLeaderboardsSettings}) {
    if (*menu && supportedLayouts().device != device) (*menu)->object()->Destroy();
    if (*menu) parts.push_back(*menu);
  }
  for (const engine::Ref<ZAVIMultiLayoutUI>& part : parts) part->HandleScreenSizeChanged(currentLayout());
}

void QuarrowUIManager::HandleHandednessChanged(ZORHandedness handedness) {
  ZAVUIManager::HandleHandednessChanged(handedness);
  FollowHandedness(handedness);
}

// In landscape, the mini-shuffle button stands on the side of the player's preferred hand, so the parts around the
// board change sides, too.
void QuarrowUIManager::FollowHandedness(ZORHandedness handedness) {
  if (toolBar) toolBar->HandleHandednessChanged(handedness);
  if (inGameHeader) inGameHeader->HandleHandednessChanged(handedness);
  if (numberedDealLabelController) numberedDealLabelController->UpdateLayout();
}

std::string QuarrowUIManager::GetCurrentDeviceAndOrientationString() const {
  return currentLayout().orientation == ZORLayoutOrientations::Landscape ? "landscape" : "portrait";
}

void QuarrowUIManager::UpdateUIForPlayfieldChange() {
  ZAVUIManager::UpdateUIForPlayfieldChange();
  PositionHintBanner();
  if (!toastManager) return;
  for (const auto& toast : toastManager->waitingToasts()) PlaceToast(*toast.config);
  if (!toastManager->currentToastInfo().config) return;
  PlaceToast(*toastManager->currentToastInfo().config);
  toastManager->UpdateCurrentToast();
}

void QuarrowUIManager::PositionHintBanner() {
  const auto board = Board();
  if (!hintBanner || !toolBar || !board || !board->quarrowPositioner()) return;
  const float halfCanvas = GetCanvasSize().y / 2.0f;
  float y = board->quarrowPositioner()->playfieldParams().hintTextYOffset.GetValue(board->GetCameraRect());
  const auto shuffle = miniShuffleButtonController ? miniShuffleButtonController->currentlyDisplayedElement() : nullptr;
  if (shuffle && Logic()->IsPlayfieldBannerAdFeatureSupported() && HeaderPlayfieldBannerAdEnabled()) {
    const engine::RectTransform& button = *shuffle->miniShuffleButton->rectTransform();
    y = button.anchoredPosition().y + button.size().y + hintBanner->GetHeight() / 2.0f + HINT_BANNER_GAP;
  }
  hintBanner->SetWidth(toolBar->GetWidth() * HINT_BANNER_SHARE_OF_TOOLBAR);
  const float middle = toolBar->currentlyDisplayedElement()->rectTransform()->anchoredPosition().x;
  hintBanner->transform()->localPosition({middle, y - halfCanvas, 0.0f});
}

QuarrowUIManager::HintArrowTweens QuarrowUIManager::ShowHintArrow(const engine::Transform& argLocation, float duration,
                                                                  float delay, float runtime) {
  const glm::vec3 below = argLocation.position() - glm::vec3(0.0f, argLocation.localScale().y, 0.0f);
  const glm::vec2 place = WorldToUISpace(below);
  emphasizedHintsArrow->rectTransform()->anchoredPosition(place);
  emphasizedHintsArrow->color(CLEAR);
  emphasizedHintsArrow->object()->SetActive(true);

  const auto fade = [this](const engine::Color& from, const engine::Color& to, float after) {
    return ZAVUIGraphicColorTweener::GetPooledTween(from, to, emphasizedHintsArrow,
                                                    {.duration = ARROW_FADE_SECONDS, .delay = after});
  };
  const glm::vec3 start(place, 0.0f);
  return {.fade = fade(CLEAR, engine::Color::White, delay),
          .bounce = ZORAnchoredPositionTweener::GetPooledTween(
              start, start + glm::vec3(0.0f, ARROW_BOUNCE_HEIGHT, 0.0f), emphasizedHintsArrow->rectTransform(),
              {.duration = duration,
               .delay = delay,
               .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut,
               .onComplete = {this, [fade] { fade(engine::Color::White, CLEAR, 0.0f)->Start(); }},
               .playStyle = ZORTweenerBase::PlayStyle::PingPong,
               .runtimeLimit = runtime})};
}

// --- The head-up display ---

void QuarrowUIManager::ShowHUD(bool argShowHUD) {
  ZAVUIManager::ShowHUD(argShowHUD);
  if (argShowHUD && numberedDealLabelController) {
    numberedDealLabelController->object()->SetActive(true);
    persistentViews.Add(numberedDealLabelController);
    numberedDealLabelController->UpdateLayout();  // the label stands above the toolbar, which is back
  }
  if (miniShuffleButtonController) {
    if (argShowHUD) miniShuffleButtonController->SetMiniShuffleButtonEnabled(true);
    miniShuffleButtonController->SetMiniShuffleButtonVisibility(argShowHUD, true);
  }
  DismissCurrentToast(true);
}

void QuarrowUIManager::FinishHidingHUD() {
  ZAVUIManager::FinishHidingHUD();
  if (IsHUDSetToShow()) return;
  if (miniShuffleButtonController) miniShuffleButtonController->SetMiniShuffleButtonEnabled(false);
  if (!numberedDealLabelController) return;
  persistentViews.Remove(numberedDealLabelController);
  numberedDealLabelController->object()->SetActive(false);
}

void QuarrowUIManager::ResetHUDHeaderValues() {
  if (!inGameHeader) return;
  inGameHeader->SetScoreText("0");
  inGameHeader->SetMovesText("0");
  inGameHeader->SetTimeText(ZORLocalization::ToTimeString(0));
}

// The card spots fade together with the HUD, so that they don't disturb winning animations.
void QuarrowUIManager::FadeTableauBackgrounds(bool argShowHUD) {
  ZAVUIManager::FadeTableauBackgrounds(argShowHUD);
  const auto board = Board();
  if (!board) return;
  for (const engine::Ref<QuarrowTableauCardStack>& cell : board->tableaus()) FadeCardStack(*cell, argShowHUD);
}

void QuarrowUIManager::FadeCardStack(QuarrowTableauCardStack& stack, bool fadeIn) {
  if (stack.column() == 0) FadeStackBackground(stack.gapImage(), fadeIn);
  FadeStackBackground(stack.background(), fadeIn);
}

void QuarrowUIManager::FadeStackBackground(const engine::Ref<ZORCardStackBackground>& background, bool fadeIn) {
  const auto filter = background ? background->meshComponents().filter : nullptr;
  const auto mesh = filter ? filter->mesh() : nullptr;
  if (!mesh) return;
  const engine::Color from = mesh->colors().empty() ? engine::Color::White : engine::Color(mesh->colors().back());
  ZORVertexColorTweener::GetPooledTween(from, fadeIn ? engine::Color::White : CLEAR, mesh,
                                        {.duration = SPOT_FADE_SECONDS})
      ->Start();
}

void QuarrowUIManager::ShowDealBasedUI() {
  ZAVUIManager::ShowDealBasedUI();
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  ShowLeaderboardButtonFor(deal.get());
  if (!numberedDealLabelController) return;
  const bool isNumbered = deal && deal->type() == ZORDealBaseType::Numbered && deal->gameId() > 0;
  numberedDealLabelController->SetLabelVisibility(isNumbered);
  if (!isNumbered) return;
  numberedDealLabelController->transform()->SetAsFirstSibling();
  numberedDealLabelController->UpdateLayout();
  numberedDealLabelController->SetNumberedDealText(ZORLocalization::Get(LocKey::ZOR::DEAL_NUMBER, deal->gameId()));
}

bool QuarrowUIManager::ShouldUseQuickVictoryAnimation() const {
  const auto logic = Logic();
  return ZAVUIManager::ShouldUseQuickVictoryAnimation() && !(logic && logic->IsTutorialDeal());
}

void QuarrowUIManager::PlaceToast(ZORToastConfig& toast) const {
  const auto board = Board();
  const auto place = [&board](ZORLayoutOrientations orientation) {
    const auto* positioner = board ? board->GetPositionerForOrientation(orientation) : nullptr;
    return positioner ? positioner->playfieldParams().toastYOffset.GetValue(board->GetCameraRect()) : 0.0f;
  };
  toast.portraitYPosition = place(ZORLayoutOrientations::Portrait);
  toast.landscapeYPosition = place(ZORLayoutOrientations::Landscape);
}

bool QuarrowUIManager::EnqueueToast(ToastType argType, std::shared_ptr<ZORToastConfig> argConfig) {
  PlaceToast(*argConfig);
  return ZAVUIManager::EnqueueToast(argType, std::move(argConfig));
}

void QuarrowUIManager::Fields(engine::FieldVisitor& fields) {
  ZAVUIManager::Fields(fields);
  fields.Needs("definitions", definitions);
  fields.Needs("hintLabelParent", hintLabelParent);
  fields("hintBanner", hintBanner);
  fields("emphasizedHintsArrow", emphasizedHintsArrow);
  fields("miniShuffleButtonController", miniShuffleButtonController);
  fields("numberedDealLabelController", numberedDealLabelController);
  fields("numberedDealMenuPrefab", numberedDealMenuPrefab);
}

}  // namespace ZOR
