#include "ui/game/results/ZORResultsController.h"

#include <algorithm>
#include <utility>

#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/LargestOnDevice.h"
#include "ui/framework/widgets/ButtonImages.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/results/ZORDeckThemeResultsScreenElement.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Elements = ZORResultsElements;

constexpr float CONGRATULATIONS_ANIMATION_DURATION = 0.55f;
constexpr float STEP_ASIDE_DURATION = 0.15f;
constexpr float GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF = 1.75f;
constexpr float SECONDS_BETWEEN_LOOKS_AT_THE_CLOCK = 10.0f;

// Null while the tray has nothing to show.
engine::Ref<ZORCrossPromoResultScreenTray> ReadyTray() {
  const auto tray = ZAVUIManager::instance()->resultsScreenCrossPromoTray;
  return tray && tray->IsResultScreenTrayReady() ? tray : nullptr;
}

}  // namespace

ENGINE_COMPONENT(ZORResultsController)

void ZORResultsController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  UseLayoutsWithRoomForTray();
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  ForEachLayout(&Elements::Init);
  WireButton(&Elements::buttonOne, {this, &ZORResultsController::Leave});
  WireButton(&Elements::buttonTwo, {this, [this] { HandleButtonPressedWithDeckThemeDrain(delOnButtonTwoPressed); }});
  if (background) backgroundColor = background->color();
  ForEachLayout(&Elements::EnableCrossPromoButton, ShouldShowCrossPromoAd());
  currentlyDisplayedElement()->PositionLeaderboardButton();
  const auto deal = DealInPlay();
  ForEachLayout(&Elements::ShowDailyStreakUITracker,
                Available<ZORDailyStreakManager>() && deal && deal->type() != ZORDealBaseType::Multi);
}

// --- What it says ---

void ZORResultsController::SetPerformNewRecordAnimations(bool performs) {
  ForEachLayout(&Elements::SetPerformNewRecordAnimations, performs);
}
void ZORResultsController::SetHeaderText(const std::string& text) {
  ForEachLayout(&Elements::SetHeaderText, text);
}
void ZORResultsController::SetSubHeaderText(const std::string& text, bool isNewHighScore) {
  ForEachLayout(&Elements::SetSubHeaderText, text, isNewHighScore);
}
void ZORResultsController::SetInfoText(const std::string& text) {
  ForEachLayout(&Elements::SetInfoText, text);
}
void ZORResultsController::SetInfoDescriptionText(const std::string& text) {
  ForEachLayout(&Elements::SetSubInfoText, text);
}
void ZORResultsController::InsertTableEntries(const ZORResultsData& data) {
  ForEachLayout(&Elements::InsertTableEntries, data);
}
void ZORResultsController::SetResultIcon(ZORResultIcons icon) {
  ForEachLayout(&Elements::SetResultIcon, icon);
}
void ZORResultsController::SetCardProgressionLeaderboardText(const std::string& text) {
  ForEachLayout(&Elements::SetCardProgressionCaption, Elements::CardProgressionCaptionState::Leaderboard, text);
}
void ZORResultsController::SetCardProgressionPersonalBestText(const std::string& text) {
  ForEachLayout(&Elements::SetCardProgressionCaption, Elements::CardProgressionCaptionState::PersonalBest, text);
}
void ZORResultsController::SetCardProgressionInfoText(const std::string& text) {
  ForEachLayout(&Elements::SetCardProgressionCaption, Elements::CardProgressionCaptionState::Info, text);
}

// --- Buttons ---

void ZORResultsController::SetupButtonOne(const std::string& label, engine::Callback<> onPressed) {
  delOnButtonOnePressed = std::move(onPressed);
  ForEachLayout(&Elements::SetButtonOneText, label);
}

void ZORResultsController::SetupButtonTwo(const std::string& label, engine::Callback<> onPressed) {
  delOnButtonTwoPressed = std::move(onPressed);
  ForEachLayout(&Elements::SetButtonTwoText, label);
}

void ZORResultsController::SetupLeaderboardButton(int32_t numCompletedLeaderboards, engine::Callback<> onPressed,
                                                  LeaderboardImages image) {
  const engine::Callback<> clearBadgeAndGo(this, [this, go = WrapButtonCallbackWithUnlockDrain(onPressed)] {
    ForEachLayout(&Elements::ClearLeaderboardButtonBadge);
    go();
  });
  ForEachLayout(&Elements::SetupLeaderboardButton, numCompletedLeaderboards, clearBadgeAndGo, image);
}

void ZORResultsController::SetNextDealButtonFlashing(bool isFlashing) {
  ForEachLayout(&Elements::SetNextDealButtonFlashing,
                isFlashing && !currentlyDisplayedElement()->IsJigsawResultsButtonFlashing());
}

// --- Deck themes ---

void ZORResultsController::ConfigureDeckThemeResults(const ZORDeckThemeResultsFlow& flow) {
  deckThemeFlow = flow;
  const ZORDeckThemeResultsDisplayParams params = flow.getDisplayParams();
  ForEachLayout([&](Elements& view) {
    if (view.deckThemeResultsDisplay) {
      view.deckThemeResultsDisplay->Configure(flow);
      _modularContents.push_back(view.deckThemeResultsDisplay);
    }
    view.SetCardProgressionDisplayVisible(params.showCardProgressionDisplay);
    view.SetDeckThemeProgressDisplayVisible(params.showProgress);
  });
}

engine::Callback<> ZORResultsController::WrapButtonCallbackWithUnlockDrain(const engine::Callback<>& onPressed) {
  if (!onPressed) return nullptr;
  return {this, [this, onPressed] { HandleButtonPressedWithDeckThemeDrain(onPressed); }};
}

void ZORResultsController::HandleButtonPressedWithDeckThemeDrain(const engine::Callback<>& onPressed) {
  if (std::exchange(isProcessingDeckThemeDrain, true)) return;
  const engine::Callback<> goOn{this, [this, onPressed] {
                                  isProcessingDeckThemeDrain = false;
                                  onPressed();
                                }};
  if (!deckThemeFlow.tryDrainPendingUnlocks(goOn)) goOn();
}

// --- Coming and going ---

void ZORResultsController::TweenBackground(const engine::Color& from, const engine::Color& to) {
  if (backgroundTweener) backgroundTweener->Remove(true, false);
  if (!background) return;
  backgroundTweener = ZAVUIGraphicColorTweener::GetPooledTween(
      from, to, background,
      {.duration = CONGRATULATIONS_ANIMATION_DURATION, .easing = ZORTweenerBase::TweenEasing::IOSEaseOut});
  backgroundTweener->Start();
}

void ZORResultsController::ViewWillBeShown() {
  TweenBackground(engine::Color::Clear, backgroundColor);
  isCountingToMidnight = ShouldShowPuzzlePieceTimer();
  SetPuzzlePieceTimerEnabled(isCountingToMidnight);
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker({this, &ZORResultsController::ResultsFrameRateBlocker});
  if (const auto tray = ReadyTray()) {
    tray->AttachCrossPromoTray();
    if (CurrentLayoutSupportsCrossPromoTray()) {
      MakeRoomForTray();
      tray->SetTrayOpenAnimTypeSelector(engine::Function<ResultsTrayOpenAnimType()>([] {
        return engine::Random::General().Next(0, 2) == 0 ? ResultsTrayOpenAnimType::Bounce
                                                         : ResultsTrayOpenAnimType::Scroll;
      }));
    }
  }
  ForEachLayout(&Elements::SetNextDealButtonImage,
                ZAVUIManager::isTablet() ? ButtonImages::GreenTab : ButtonImages::GreenPhone);
}

void ZORResultsController::ViewWasShown() {
  SetNextDealButtonFlashing(true);
  ForEachLayout(&Elements::StartStarRotation);
  const auto tray = ReadyTray();
  if (tray && CurrentLayoutSupportsCrossPromoTray()) {
    tray->UpdateTrayOpenedPosition(false);
    tray->OpenCrossPromoTray(false);
  }
  ForEachContent([this](IModularContent& content) { content.ContainerWasShown(*this); });
}

void ZORResultsController::ViewWillBeDismissed() {
  if (background) TweenBackground(background->color(), engine::Color::Clear);
  SetNextDealButtonFlashing(false);
  deckThemeFlow.onScreenWillBeDismissed();
  if (ShouldShowCrossPromoAd()) {
    ForEachLayout(&Elements::TriggerCrossPromoImpression);
    ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::CONGRATS_CROSSPROMOTION_SHOWN);
    ForEachLayout(&Elements::ReloadCrossPromoAd);
  }
  if (const auto tray = ZAVUIManager::instance()->resultsScreenCrossPromoTray) tray->DetachCrossPromoTray();
  ForEachContent([this](IModularContent& content) { content.ContainerWillBeDismissed(*this); });
}

void ZORResultsController::ViewWasDismissed() {
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker({this, &ZORResultsController::ResultsFrameRateBlocker});
  if (backgroundTweener) backgroundTweener->Remove(true, false);
  ForEachLayout(&Elements::StopStarRotation);
  ForEachContent([this](IModularContent& content) { content.ContainerWasDismissed(*this); });
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORResultsController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  currentlyDisplayedElement()->PositionLeaderboardButton();
  const auto tray = ReadyTray();
  if (!tray || !tray->IsAttached()) return;
  const bool hasRoom = CurrentLayoutSupportsCrossPromoTray();
  if (hasRoom) {
    tray->UpdateTrayOpenedPosition(false);
    MakeRoomForTray();
  }
  tray->UpdateCrossPromoTrayVisibility(hasRoom);
}

void ZORResultsController::DoUpdate(ZORTimeVals timeVals) {
  StepAsideForPopups();
  if (isCountingToMidnight) UpdateTimeLeft(timeVals.deltaRealTime());
  ForEachContent([timeVals](IModularContent& content) { content.DoUpdate(timeVals); });
}

// Fades the results out while a popup lies over them. Otherwise the edges of the results would show around the popup.
void ZORResultsController::StepAsideForPopups() {
  const auto ui = ZAVUIManager::instance();
  if (!ui->IsViewDisplayed(this)) return;  // a closing results screen must not fade in again
  const auto top = ui->GetTopDisplayedView();
  const auto cover = top.As<ZAVIFullScreenCover>();
  const bool shouldBeAside = top && top != this && !(cover && cover->IsCovering());
  if (isAside == shouldBeAside) return;
  const bool isFirstFrame = !isAside.has_value();
  isAside = shouldBeAside;
  if (shouldBeAside) ForEachLayout(&Elements::StopStarRotation);  // the figures stop ticking, too
  const auto group = GetComponent<engine::CanvasGroup>();
  // A question can open together with the results. Then the player sees no results before the answer.
  if (isFirstFrame) return group->alpha(shouldBeAside ? 0.0f : 1.0f);
  ZORTweenManager::instance()->RemoveTweenersForTarget(group, false, false);
  ZORCanvasGroupAlphaTweener::GetPooledTween(group->alpha(), shouldBeAside ? 0.0f : 1.0f, group,
                                             {.duration = STEP_ASIDE_DURATION})
      ->Start();
  if (!shouldBeAside) ForEachLayout(&Elements::CountUpAgain);
}

// --- The next puzzle piece ---

void ZORResultsController::SetupPuzzlePieceButton(engine::Callback<> onPressed) {
  ForEachLayout(&Elements::SetupPuzzlePieceButton, WrapButtonCallbackWithUnlockDrain(onPressed));
}

void ZORResultsController::SetPuzzlePieceTimerEnabled(bool isEnabled) {
  ForEachLayout(&Elements::SetPuzzlePieceTimerEnabled, isEnabled);
}

// The timer is visible if today's puzzle piece is already won and more pieces are missing.
bool ZORResultsController::ShouldShowPuzzlePieceTimer() const {
  const auto app = ZORGameManagerBase::instance();
  const auto puzzles = Available<ZORPuzzleManager>();
  const auto deal = DealInPlay();
  return puzzles && app->PuzzleFeaturesEnabled() && !(deal && deal->type() == ZORDealBaseType::Daily) &&
         (app->freshInstallDateTime().date() != ZORDateTime::Now().date() || puzzles->ShouldAwardPuzzleDayOne()) &&
         ZAVUIManager::instance()->shouldShowPuzzlePieceTimerOnResultsScreen && puzzles->HasIncompletePuzzles() &&
         !puzzles->CanAwardNewPieceNow() && puzzles->ShouldShowPuzzlePieceVisuals();
}

void ZORResultsController::UpdateTimeLeft(float seconds) {
  secondsToMidnight -= seconds;
  secondsUntilClockIsRead -= seconds;
  const bool isFirst = prevTimeLeftSeconds < 0;
  if (isFirst || (secondsToMidnight > 0.0f && secondsUntilClockIsRead <= 0.0f)) {
    const engine::DateTime now = ZORDateTime::Now();
    secondsToMidnight = static_cast<float>((now.date().AddDays(1) - now).totalSeconds());
    secondsUntilClockIsRead = SECONDS_BETWEEN_LOOKS_AT_THE_CLOCK;
  }
  // After midnight, the timer stays at 0.
  secondsToMidnight = std::max(secondsToMidnight, 0.0f);
  const auto wholeSeconds = static_cast<int32_t>(secondsToMidnight);
  if (wholeSeconds == prevTimeLeftSeconds) return;
  prevTimeLeftSeconds = wholeSeconds;
  std::string text = ZORLocalization::Get(LocKey::ZOR::PUZZLE_PIECE_RESULTS_SCREEN_TIMER_TEXT) + "<color=#34D82B>";
  ZORLocalization::AppendTimeStringHours(wholeSeconds, text);
  ForEachLayout(&Elements::SetTimeLeft, text);
}

// --- Events ---

void ZORResultsController::SetupForBrainTraining(engine::Callback<> onPressed) {
  ForEachLayout(&Elements::SetupForBrainTraining, WrapButtonCallbackWithUnlockDrain(onPressed));
}

void ZORResultsController::ConfigureJigsawEventResults(std::shared_ptr<engine::Sprite> pieceImage,
                                                       engine::Callback<> onPressed, int32_t pieceCount,
                                                       bool isDailyChallenge) {
  ForEachLayout(&Elements::ConfigureJigsawEventResults, pieceImage, WrapButtonCallbackWithUnlockDrain(onPressed),
                pieceCount, isDailyChallenge);
}

void ZORResultsController::ConfigureRoyalGardenEventResults(std::shared_ptr<engine::Sprite> badge,
                                                            engine::Callback<> onPressed, int32_t wateringCanCount,
                                                            bool isDailyChallenge) {
  ForEachLayout(&Elements::ConfigureRoyalGardenEventResults, badge, WrapButtonCallbackWithUnlockDrain(onPressed),
                wateringCanCount, isDailyChallenge);
}

// --- What features add ---

engine::Ref<engine::SceneObject> ZORResultsController::AttachContentToView(
    ZORResultsElements& view, ModularContentSection section, ModularContentPlacement placement,
    const std::vector<engine::Ref<ZAVIMultiLayoutElement>>& templates) const {
  const auto eligible = ZORLayout::GetEligiblePrefabForLayout(templates, view.layoutType());
  const auto component = eligible.As<engine::Component>();
  if (component) return view.AttachCustomContent(section, placement, component->object());
  ZORLogger::LogError("There is no template for this layout of the results screen.");
  return nullptr;
}

void ZORResultsController::AddContent(engine::Ref<IModularContent> content,
                                      const engine::Ref<engine::SceneObject>& object,
                                      const engine::Callback<engine::Ref<engine::SceneObject>>& onAttached) {
  content->Init(*this);
  onAttached(object);
  _modularContents.push_back(content);
}

template <class Work>
void ZORResultsController::ForEachContent(Work work) const {
  for (const engine::Ref<IModularContent>& content : _modularContents) {
    if (content) work(*content);
  }
}

// --- Other games ---

// Replaces the normal layouts by those with space for the tray of other games. Short phones have no space for the tray.
void ZORResultsController::UseLayoutsWithRoomForTray() {
  const auto promotions = ZORCrossPromoManager::instance();
  if (!promotions || !promotions->useAlternateResultScreenUIForCrossPromoTray() || !ReadyTray()) return;
  if (!ZAVUIManager::isTablet() && ZORUtil::GetScreenAspectRatio() < GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF) return;
  for (const engine::Ref<Elements>& alternate : alternatePrefabsForCrossPromoTraySupport) {
    for (engine::Ref<Elements>& usual : layoutPrefabs) {
      const ZORLayout &a = alternate->layoutType(), &b = usual->layoutType();
      if (a.device != b.device || a.orientation != b.orientation) continue;
      usual = alternate;
      usingAlternatePrefabs = true;
    }
  }
}

bool ZORResultsController::CurrentLayoutSupportsCrossPromoTray() const {
  if (ZAVUIManager::isTablet()) return true;
  if (ZAVUIManager::isLandscape()) return usingAlternatePrefabs;
  return ZORUtil::GetScreenAspectRatio() >= GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF;
}

void ZORResultsController::MakeRoomForTray() const {
  currentlyDisplayedElement()->AdjustResultsScreenPositionForCrossPromoTray(
      ZAVUIManager::instance()->resultsScreenCrossPromoTray->GetResultsTrayHeight(true) / 2.0f);
}

void ZORResultsController::SetCrossPromoTrayAutoScrolling(bool isScrolling) {
  if (const auto tray = ZAVUIManager::instance()->resultsScreenCrossPromoTray) {
    tray->SetAutoScrolling(isScrolling);
  }
}

bool ZORResultsController::ShouldShowCrossPromoAd() const {
  const auto& views = GetInstancedLayouts();
  return std::any_of(views.begin(), views.end(), [](const auto& view) { return view && view->IsCrossPromoAdReady(); });
}

glm::vec2 ZORResultsController::GetResultsPromoImageSize(ZORLayoutDevices device) const {
  return LargestOnDevice(layoutPrefabs, device, &Elements::GetCrossPromoResultsImageSize);
}

void ZORResultsController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("background", background);
  fields("alternatePrefabsForCrossPromoTraySupport", alternatePrefabsForCrossPromoTraySupport);
}

}  // namespace ZOR
