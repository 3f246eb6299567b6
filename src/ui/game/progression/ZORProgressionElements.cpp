#include "ui/game/progression/ZORProgressionElements.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "daily/streak/ZORDailyStreakUITracker.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/ZORAvailable.h"
#include "goals/progression/ZORProgressionManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORSafeAreaSides.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/framework/widgets/ZORHorizontalFill.h"
#include "ui/game/progression/ZAVIProgressionElementsDataSource.h"
#include "ui/game/progression/ZORTitleScrollList.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

namespace {

const engine::ShaderProperty STRIPE_ALPHA("_StripeAlpha");

// The game keeps its full frame rate while the blocker returns true.
void AddBlocker(const engine::Function<bool()>& blocker) {
  if (const auto app = ZORGameManagerBase::instance()) app->AddFrameRateLimiterBlocker(blocker);
}

void RemoveBlocker(const engine::Function<bool()>& blocker) {
  if (const auto app = ZORGameManagerBase::instance()) app->RemoveFrameRateLimiterBlocker(blocker);
}

std::string Number(uint32_t number) {
  return LocalizationExtensions::ToDelimitedString(number);
}

}  // namespace

ENGINE_COMPONENT(ZORProgressionElements)

void ZORProgressionElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("showHideCanvasGroup", showHideCanvasGroup);
  fields("showHideYOffset", showHideYOffset);
  fields("topOffset", topOffset);
  fields("useTopSafeArea", useTopSafeArea);
  fields.Needs("barContainer", barContainer);
  fields.Needs("textCurrentTitle", textCurrentTitle);
  fields("titleButton", titleButton);
  fields("titleBadge", titleBadge);
  fields.Needs("barLvlLabel", barLvlLabel);
  fields.Needs("barXPLabel", barXPLabel);
  fields("interactableGraphics", interactableGraphics);
  fields.Needs("sliderXP", sliderXP);
  fields.Needs("experienceParticles", experienceParticles);
  fields("levelUpAnim", levelUpAnim);
  fields("progressBarMaterial", progressBarMaterial);
  fields.Needs("xpProgressCoinIcon", xpProgressCoinIcon);
  fields("progressBarFadeAnimation", progressBarFadeAnimation);
  fields("progressBarFadeDurationSeconds", progressBarFadeDurationSeconds);
  fields("xpCoinAnimation", xpCoinAnimation);
  fields.Needs("titlesCanvasGroup", titlesCanvasGroup);
  fields("titlesShowHideDuration", titlesShowHideDuration);
  fields("titlesShowHideAlphaTween", titlesShowHideAlphaTween);
  fields("titleList", titleList);
  fields("titlesDarkeningBG", titlesDarkeningBG);
  fields("shortenedAnimationGradient", shortenedAnimationGradient);
  fields("dailyStreakContainer", dailyStreakContainer);
  fields("defaultBackground", defaultBackground);
  fields("transparentBackground", transparentBackground);
}

void ZORProgressionElements::Init(engine::Ref<ZAVIProgressionElementsDataSource> argDataSource) {
  using Self = ZORProgressionElements;
  dataSource = argDataSource;
  originalElementsHeight = presentationTarget->rectTransform()->size().y;
  if (titleButton) titleButton->onClick.Subscribe({this, &Self::ToggleShowHideTitlesList});
  if (titlesDarkeningBG) titlesDarkeningBG->onClick.Subscribe({this, [this] { HideTitlesView(true); }});
  if (titleList) {
    titleList->titleSelected = {this, &Self::HandleTitleViewItemSelected};
    titleList->genderSelected = {this, &Self::HandleTitleGenderSelected};
    titleList->scrollPercentChanged = {this, [this](float share) {
                                         // Ignores the list's scrolling while the list closes, so that the list opens
                                         // at the selected title next time.
                                         if (dataSource->IsTitlePopupVisible())
                                           dataSource->SetTitlesScrollPercent(share);
                                       }};
  }
  if (progressBarMaterial) {
    editableProgressMaterial = progressBarMaterial->Copy();
    sliderXP->ApplyMaterialToBar(editableProgressMaterial);
  }
  if (levelUpAnim) levelUpAnim->object()->SetActive(false);
  if (shortenedAnimationGradient) shortenedAnimationGradient->alpha(0.0f);
  ReloadViewData();
}

// --- What it shows ---

void ZORProgressionElements::ReloadViewData() {
  if (!dataSource) return;
  ShowCurrentTitle();
  SetLevelLabel(dataSource->GetCurrentLevel());
  SetXP(dataSource->GetXpSinceLevel(), dataSource->GetXpToNextLevel());
  SetInteractable(dataSource->CanTitleBeChanged());
  if (dataSource->IsTitlePopupVisible()) {
    ShowTitlesView(false);
  } else {
    HideTitlesView(false);
  }
}

void ZORProgressionElements::ShowCurrentTitle() {
  textCurrentTitle->text(dataSource->GetCurrentTitle());
}

void ZORProgressionElements::SetLevelLabel(uint32_t level) {
  barLvlLabel->SetOverrideId(LocKey::ZOR::PROGRESSION_BAR_LEVEL, {Number(level)});
}

void ZORProgressionElements::SetXP(uint32_t exp, uint32_t expToNextLevel) {
  barXPLabel->SetOverrideId(LocKey::ZOR::PROGRESSION_BAR_XP, {Number(exp), Number(expToNextLevel)});
  sliderXP->FillAmount(std::min(static_cast<float>(exp) / static_cast<float>(expToNextLevel), 1.0f));
}

void ZORProgressionElements::SetInteractable(bool isInteractable) {
  for (const auto& graphic : interactableGraphics) graphic->enabled(isInteractable);
  showHideCanvasGroup->interactable(isInteractable);
  UpdateTitleBadge();
}

void ZORProgressionElements::UpdateTitleBadge() {
  if (!titleBadge) return;
  const auto progression = ZORProgressionManager::instance();
  titleBadge->object()->SetActive(dataSource && dataSource->CanTitleBeChanged() && progression &&
                                  progression->GetNumNewTitles() > 0);
}

void ZORProgressionElements::SetGenderSelectionAvailable(bool isAvailable) {
  if (titleList) titleList->SetTabAreaVisible(isAvailable);
}

void ZORProgressionElements::UpdateDailyStreakUITracker() {
  if (!dailyStreakContainer) return;
  const auto streak = Available<ZORDailyStreakManager>();
  dailyStreakContainer->object()->SetActive(static_cast<bool>(streak));
  if (!streak) return;
  dailyStreakContainer->ConfigureUITracker(true);
  SetUITrackerBadge(streak->showUiTrackerBadge && !streak->pendingFreezeAward());
}

void ZORProgressionElements::SetUITrackerBadge(bool isShown) {
  const auto place = dailyStreakContainer ? dailyStreakContainer->badgeContainer() : nullptr;
  if (!place || !Available<ZORDailyStreakManager>()) return;
  if (isShown) {
    ZORBadge::Attach(place);
  } else {
    ZORBadge::Remove(place);
  }
}

void ZORProgressionElements::SetShownShare(float share) {
  // Fades the bar in during the first quarter of its way, because the bar slides over the header.
  showHideCanvasGroup->alpha(std::min(1.0f, 4.0f * share));
  showHideCanvasGroup->blocksTouches(share > 0.0f);
  presentationTarget->rectTransform()->anchoredPosition({0.0f, (1.0f - share) * showHideYOffset - topOffset});
}

void ZORProgressionElements::UpdateSizesForSafeArea() {
  const float notch = useTopSafeArea ? ZORSafeAreaInsets::OfScreen().top : 0.0f;
  presentationTarget->rectTransform()->SetSize(engine::Axis::Vertical, originalElementsHeight + notch);
}

void ZORProgressionElements::SetHeaderOffset(float yOffset, bool useSafeArea) {
  topOffset = yOffset;
  useTopSafeArea = useSafeArea;
  presentationTarget->rectTransform()->anchoredPosition(GetFinalAnchorPosition());
}

glm::vec2 ZORProgressionElements::GetFinalAnchorPosition() {
  UpdateSizesForSafeArea();
  return {0.0f, -topOffset};
}

void ZORProgressionElements::SetProgressionBarBackground(bool isDefault) {
  if (defaultBackground) defaultBackground->SetActive(isDefault);
  if (transparentBackground) transparentBackground->SetActive(!isDefault);
}

float ZORProgressionElements::GetHeight() const {
  return barContainer->size().y;
}

engine::Ref<engine::RectTransform> ZORProgressionElements::GetCoinIconTransform() const {
  return xpProgressCoinIcon->rectTransform();
}

void ZORProgressionElements::FadeShortenedAnimationGradient(float to, bool isAnimated) {
  if (shortenedAnimationGradient) Fade(gradientFade, shortenedAnimationGradient, to, isAnimated);
}

// Begins at the present alpha, so that a new fade can replace a running one.
void ZORProgressionElements::Fade(std::shared_ptr<ZORCanvasGroupAlphaTweener>& tween,
                                  engine::Ref<engine::CanvasGroup> group, float to, bool isAnimated,
                                  engine::Callback<> onComplete) {
  if (tween) std::exchange(tween, nullptr)->Remove(false, false);
  if (!isAnimated) {
    group->alpha(to);
    return onComplete();
  }
  tween = ZORCanvasGroupAlphaTweener::GetPooledTween(
      group->alpha(), to, group,
      {.duration = titlesShowHideDuration, .easing = titlesShowHideAlphaTween, .onComplete = std::move(onComplete)});
  tween->Start();
}

// --- The award ---

void ZORProgressionElements::StartProgressAnimation(const ZORProgressionParticles::Origins& argOrigins,
                                                    uint32_t argAmount) {
  experienceParticles->StartUp(argOrigins, argAmount, {this, &ZORProgressionElements::StartAwardAnimation});
  currentAnimationState = AnimState::Start;
  cycles = ZORProgressionCycle::Split(dataSource->GetCurrentLevel(), dataSource->GetXpSinceLevel(), argAmount,
                                      experienceParticles->particleSpawnDuration(),
                                      [this](uint32_t level) { return dataSource->GetXpForLevel(level); });
  currentCycle = 0;
  cycleTime = 0.0f;
  AddBlocker({this, &ZORProgressionElements::FrameRateBlocker});
}

// Called when the first particle of experience reaches the bar.
void ZORProgressionElements::StartAwardAnimation() {
  if (xpCoinAnimation) xpCoinAnimation->Play();
  currentAnimationState = AnimState::Award;
}

void ZORProgressionElements::AnimationUpdate(ZORTimeVals argTimeVals) {
  if (!isAnimating()) return;
  const float delta = argTimeVals.deltaGameTime();
  experienceParticles->ParticleUpdate(argTimeVals);
  switch (currentAnimationState) {
    case AnimState::Start:
      // The award begins when the first particle reaches the bar. If no particle is left, for instance because the
      // object where particles begin was destroyed, the animation ends.
      if (!experienceParticles->isAlive()) AnimationCompleted(true);
      break;
    case AnimState::Award:
      FadeStripes(delta);
      AnimateAward(delta);
      break;
    case AnimState::Ending:
      FadeStripes(-delta);
      if (stripeAlphaTime <= 0.0f) AnimationCompleted(false);
      break;
    case AnimState::Done:
      break;
  }
}

void ZORProgressionElements::AnimateAward(float delta) {
  if (currentCycle == cycles.size()) return EndAward();
  const ZORProgressionCycle& cycle = cycles[currentCycle];
  cycleTime += delta;
  if (cycleTime <= cycle.duration) {
    const float share = cycleTime / cycle.duration;
    const auto added = static_cast<uint32_t>(share * static_cast<float>(cycle.expAward));
    return SetXP(cycle.expStart + added, cycle.expToNextLevel);
  }
  cycleTime = 0.0f;
  ++currentCycle;
  if (cycle.ReachesNextLevel()) {
    ReachLevel(cycle.level + 1);
  } else {
    SetXP(cycle.expStart + cycle.expAward, cycle.expToNextLevel);
  }
  if (currentCycle == cycles.size()) EndAward();
}

void ZORProgressionElements::ReachLevel(uint32_t level) {
  if (levelUpAnim) {
    levelUpAnim->object()->SetActive(true);
    levelUpAnim->Play();
  }
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::progressionBarLevelUp);
  SetLevelLabel(level);
  SetXP(0, dataSource->GetXpForLevel(level + 1));
}

void ZORProgressionElements::EndAward() {
  if (xpCoinAnimation && xpCoinAnimation->isPlaying()) {
    xpCoinAnimation->Stop();
    const auto hooks = ZORCoreAudioHooks::instance();
    if (hooks && !hooks->shouldProgressionBarXpAddedLoop) hooks->progressionBarXpAddDone.Play();
  }
  xpProgressCoinIcon->transform()->localScale(glm::vec3(1.0f));
  if (!levelUpAnim || !levelUpAnim->isPlaying()) currentAnimationState = AnimState::Ending;
}

void ZORProgressionElements::FadeStripes(float delta) {
  stripeAlphaTime = std::clamp(stripeAlphaTime + delta, 0.0f, progressBarFadeDurationSeconds);
  if (editableProgressMaterial) {
    editableProgressMaterial->SetFloat(
        STRIPE_ALPHA, progressBarFadeAnimation.Evaluate(stripeAlphaTime / progressBarFadeDurationSeconds));
  }
}

void ZORProgressionElements::AnimationCompleted(bool isCancelled) {
  currentAnimationState = AnimState::Done;
  if (xpCoinAnimation) xpCoinAnimation->Stop();
  if (levelUpAnim) {
    levelUpAnim->Stop();
    levelUpAnim->object()->SetActive(false);
  }
  xpProgressCoinIcon->transform()->localScale(glm::vec3(1.0f));
  experienceParticles->Shutdown(isCancelled);
  FadeStripes(-progressBarFadeDurationSeconds);
  RemoveBlocker({this, &ZORProgressionElements::FrameRateBlocker});
}

// --- The titles ---

void ZORProgressionElements::ToggleShowHideTitlesList() {
  if (!dataSource) return;
  if (dataSource->IsTitlePopupVisible()) {
    HideTitlesView(true);
  } else {
    ShowTitlesView(true);
  }
}

void ZORProgressionElements::ShowTitlesView(bool isAnimated) {
  if (!titleList) return;
  if (!titlesCanvasGroup->object()->isActive()) titlesCanvasGroup->alpha(0.0f);
  titlesCanvasGroup->object()->SetActive(true);
  titlesCanvasGroup->blocksTouches(true);
  titleList->GenerateListData();
  titleList->ReloadListData();
  if (dataSource->GetTitlesScrollPercent() < 0.0f) {
    titleList->ScrollToSelectedItem();
  } else {
    titleList->ScrollToPercent(dataSource->GetTitlesScrollPercent());
  }
  hasShownTitlesList = true;
  dataSource->SetTitlePopupVisible(true);
  if (isAnimated) ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::progressionTitlePickerShow);
  Fade(titlesFade, titlesCanvasGroup, 1.0f, isAnimated);
  RemoveBlocker({this, &ZORProgressionElements::TitlesListFrameRateBlocker});
  AddBlocker({this, &ZORProgressionElements::TitlesListFrameRateBlocker});
}

void ZORProgressionElements::HideTitlesView(bool isAnimated) {
  if (!titleList) return;
  if (std::exchange(hasShownTitlesList, false)) {
    if (const auto progression = ZORProgressionManager::instance()) progression->MarkAllTitlesAsSeen();
    ZAVUIManager::instance()->AllNewTitlesHaveBeenSeen();
  }
  UpdateTitleBadge();
  if (isAnimated) ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::progressionTitlePickerHide);
  titlesCanvasGroup->blocksTouches(false);
  dataSource->SetTitlePopupVisible(false);
  Fade(titlesFade, titlesCanvasGroup, 0.0f, isAnimated, {this, &ZORProgressionElements::OnTitlesHidden});
}

void ZORProgressionElements::OnTitlesHidden() {
  titleList->StopScrolling();
  titlesCanvasGroup->object()->SetActive(false);
  RemoveBlocker({this, &ZORProgressionElements::TitlesListFrameRateBlocker});
}

bool ZORProgressionElements::TitlesListFrameRateBlocker() const {
  return titleList && titleList->IsScrolling();
}

void ZORProgressionElements::HandleTitleViewItemSelected(const ZORTitleData& title) {
  const auto progression = ZORProgressionManager::instance();
  if (title.titleID == progression->GetSelectedTitleID()) return HideTitlesView(true);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::progressionTitlePickerPick);
  progression->SetSelectedTitleID(title.titleID);
  ShowCurrentTitle();
}

void ZORProgressionElements::HandleTitleGenderSelected(ZORGender gender) {
  ZORCoreAudioHooks::Play(gender == ZORGender::Male ? &ZORCoreAudioHooks::progressionGenderMalePicked
                                                    : &ZORCoreAudioHooks::progressionGenderFemalePicked);
  ZORProgressionManager::instance()->SetTitleGenderSelected(gender);
  ShowCurrentTitle();
}

}  // namespace ZOR
