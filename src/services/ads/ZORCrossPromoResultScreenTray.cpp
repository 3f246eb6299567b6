#include "services/ads/ZORCrossPromoResultScreenTray.h"

#include <cmath>
#include <numeric>
#include <utility>

#include "engine/core/Random.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

constexpr float TOGGLE_TWEEN_SPEED = 0.25f;

}  // namespace

ENGINE_COMPONENT(ZORCrossPromoResultScreenTray)

void ZORCrossPromoResultScreenTray::SetupCrossPromoTray() {
  if (trayIsAttached) return;
  const auto promotions = ZORCrossPromoManager::instance();
  const bool isPhone = !ZAVUIManager::isTablet();
  const bool hasRoom =
      !isPhone || ZORUtil::GetScreenAspectRatio() >= promotions->resultsScreenTrayMinAspectRatioPhone();
  const bool hasRoomInLandscape = hasRoom && isPhone && promotions->useAlternateResultScreenUIForCrossPromoTray();
  Use(!hasRoom ? nullptr : isPhone ? portraitTrayPrefab : tabletTrayPrefab, crossPromoTray, usedPrefab);
  Use(hasRoomInLandscape ? landscapeTrayPrefab : nullptr, optionalLandscapeCrossPromoTray, usedLandscapePrefab);
  UpdateCrossPromoTrayVisibility(false);
}

void ZORCrossPromoResultScreenTray::Use(const engine::Ref<Tray>& prefab, engine::Ref<Tray>& tray,
                                        engine::Ref<Tray>& used) {
  if (std::exchange(used, prefab) == prefab) return;
  if (tray) tray->object()->Destroy();
  tray = MakeTray(prefab);
}

engine::Ref<ZORCrossPromoResultScreenTray::Tray> ZORCrossPromoResultScreenTray::MakeTray(
    const engine::Ref<Tray>& prefab) {
  if (!prefab) return nullptr;
  const engine::Ref<Tray> tray = engine::Instantiate(prefab, transform());
  tray->attemptPromoImpressionAction = {this, &ZORCrossPromoResultScreenTray::AttemptTriggerPromoImpression};
  tray->onUserInputScrollAction = {this, &ZORCrossPromoResultScreenTray::OnUserInputScroll};
  tray->Init(nullptr);
  return tray;
}

// --- Choosing the tray for the screen's orientation ---

bool ZORCrossPromoResultScreenTray::ScreenIsLandscapeWithOptionalTrayReady() const {
  return optionalLandscapeCrossPromoTray && ZAVUIManager::isLandscape();
}

engine::Ref<ZORCrossPromoResultScreenTray::Tray> ZORCrossPromoResultScreenTray::TrayInUse() const {
  return ScreenIsLandscapeWithOptionalTrayReady() ? optionalLandscapeCrossPromoTray : crossPromoTray;
}

template <class Work>
void ZORCrossPromoResultScreenTray::ForEachTray(Work work) const {
  if (crossPromoTray) work(*crossPromoTray);
  if (optionalLandscapeCrossPromoTray) work(*optionalLandscapeCrossPromoTray);
}

bool ZORCrossPromoResultScreenTray::IsResultScreenTrayReady() const {
  return crossPromoTray && crossPromoTray->IsCrossPromoTrayReady();
}

// --- Opening and closing ---

void ZORCrossPromoResultScreenTray::AttachCrossPromoTray() {
  if (!crossPromoTray) return;
  trayIsAttached = true;
  transform()->SetAsLastSibling();
}

void ZORCrossPromoResultScreenTray::DetachCrossPromoTray() {
  CloseCrossPromoTray(false);
  trayIsAttached = false;
  SetupCrossPromoTray();
}

void ZORCrossPromoResultScreenTray::OpenCrossPromoTray(bool argAnimateToggle) {
  if (!trayIsAttached || !IsResultScreenTrayReady()) return;
  if (!crossPromoTray->IsTrayOpen()) {
    promoImpressions.reset();
    hasSentScrollAnalyticsEvent = false;
    ZORCrossPromoManager::instance()->OnTrayWillOpen(true);
    ForEachTray(
        [argAnimateToggle](Tray& tray) { tray.ToggleCrossPromoTray(argAnimateToggle ? TOGGLE_TWEEN_SPEED : 0.0f); });
  }
  const engine::Ref<Tray> used = TrayInUse();
  ForEachTray([&used](Tray& tray) { tray.object()->SetActive(&tray == used.get()); });
}

void ZORCrossPromoResultScreenTray::CloseCrossPromoTray(bool argAnimateToggle) {
  ForEachTray([argAnimateToggle](Tray& tray) {
    if (!tray.IsTrayClosed()) tray.ToggleCrossPromoTray(argAnimateToggle ? TOGGLE_TWEEN_SPEED : 0.0f);
    if (!argAnimateToggle) tray.object()->SetActive(false);
  });
}

void ZORCrossPromoResultScreenTray::UpdateCrossPromoTrayVisibility(bool argIsVisible) {
  if (trayIsAttached && argIsVisible) return OpenCrossPromoTray(false);
  ForEachTray([](Tray& tray) { tray.object()->SetActive(false); });
}

bool ZORCrossPromoResultScreenTray::AttemptTriggerPromoImpression(size_t index) {
  if (index >= MOST_IMPRESSIONS || promoImpressions[index]) return false;
  promoImpressions.set(index);
  return true;
}

void ZORCrossPromoResultScreenTray::OnUserInputScroll() {
  if (!shouldSendScrollAnalyticsEvent || std::exchange(hasSentScrollAnalyticsEvent, true)) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "TrayScroll");
}

// --- Place and movement ---

float ZORCrossPromoResultScreenTray::GetResultsTrayHeight(bool argWithToolbarOffset) const {
  const engine::Ref<Tray> tray = TrayInUse();
  if (!tray) return 0.0f;
  const ZORToolbarController& toolbar = *ZAVUIManager::instance()->toolBar;
  return tray->GetResultsTrayHeight() +
         (argWithToolbarOffset ? toolbar.GetOffsetForOrientation(ZAVUIManager::currentLayout().orientation) : 0.0f);
}

void ZORCrossPromoResultScreenTray::UpdateTrayOpenedPosition(bool argIsAboveToolbar) {
  if (!trayIsAttached) return;
  const ZORToolbarController& toolbar = *ZAVUIManager::instance()->toolBar;
  const ZORLayout& layout = ZAVUIManager::currentLayout();
  TrayInUse()->SetTrayOpenPosition(0.0f, argIsAboveToolbar ? toolbar.GetHeightForLayout(layout) + bufferAboveToolbar
                                                           : toolbar.GetOffsetForOrientation(layout.orientation));
}

void ZORCrossPromoResultScreenTray::SetTrayOpenAnimTypeSelector(
    const engine::Function<ResultsTrayOpenAnimType()>& argSelector) {
  ForEachTray([&argSelector](Tray& tray) { tray.resultsTrayOpenAnimSelector = argSelector; });
}

void ZORCrossPromoResultScreenTray::SetAutoScrolling(bool argIsScrolling) {
  const auto type = argIsScrolling ? ResultsTrayOpenAnimType::Scroll : ResultsTrayOpenAnimType::None;
  SetTrayOpenAnimTypeSelector(engine::Function<ResultsTrayOpenAnimType()>([type] { return type; }));
}

bool ZORCrossPromoResultScreenTray::AreAnimWeightsValid() const {
  constexpr size_t NUM_COMBINED_ANIM_WEIGHTS = 3;
  const float sum = std::accumulate(animWeights.begin(), animWeights.end(), 0.0f);
  return animWeights.size() == NUM_COMBINED_ANIM_WEIGHTS && std::abs(sum - 100.0f) <= 1.0f;
}

ResultsTrayOpenAnimType ZORCrossPromoResultScreenTray::GetResultsTrayOpenAnimationType(int32_t argSeed) const {
  if (!AreAnimWeightsValid()) return ResultsTrayOpenAnimType::None;
  const float drawn = 100.0f * engine::Random(argSeed).NextFloat();
  if (drawn < animWeights[0]) return ResultsTrayOpenAnimType::None;
  return drawn - animWeights[0] < animWeights[1] ? ResultsTrayOpenAnimType::Scroll : ResultsTrayOpenAnimType::Bounce;
}

void ZORCrossPromoResultScreenTray::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("portraitTrayPrefab", portraitTrayPrefab);
  fields("landscapeTrayPrefab", landscapeTrayPrefab);
  fields("tabletTrayPrefab", tabletTrayPrefab);
  fields("bufferAboveToolbar", bufferAboveToolbar);
  fields("animWeights", animWeights);
}

}  // namespace ZOR
