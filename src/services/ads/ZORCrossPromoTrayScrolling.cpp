#include "services/ads/ZORCrossPromoTrayScrolling.h"

#include <algorithm>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "engine/device/Input.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "services/ads/ZORCrossPromoButton.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZORAnchoredPositionTweener.h"

namespace ZOR {

namespace {

constexpr size_t MIN_PLACES = 5;
constexpr size_t MOST_BUTTONS_WITHOUT_PIPS = 5;
constexpr size_t MOST_BUTTONS_WITH_TWO_PIPS = 9;
constexpr float PLACE_IN_BUTTON_THAT_COUNTS_AS_SEEN = 0.75f;
constexpr float ROLL_IN_SECONDS = 1.0f;

}  // namespace

ENGINE_COMPONENT(ZORCrossPromoTrayScrolling)

void ZORCrossPromoTrayScrolling::Init(const engine::Callback<>& closeAll) {
  scrollView->onValueChanged += {this, &ZORCrossPromoTrayScrolling::OnScroll};
  ZORGameManagerBase::instance()->FrameRateLimiterObserveScrollRect(scrollView);
  ZORCrossPromoTray::Init(closeAll);
}

// --- The row of buttons ---

void ZORCrossPromoTrayScrolling::ShowReadyButtons(size_t numPlaces) {
  activeCrossPromoButtons.clear();
  for (size_t i = 0; i < crossPromoButtons.size(); ++i) {
    const auto& button = crossPromoButtons[i];
    const bool isShown = i < numPlaces && button->IsCrossPromoButtonReady();
    button->object()->SetActive(isShown);
    if (isShown) activeCrossPromoButtons.push_back(button);
  }
}

void ZORCrossPromoTrayScrolling::ForEachButtonInView(const std::function<void(size_t)>& work) const {
  const float left = -scrollView->content()->anchoredPosition().x;
  const float right = left + scrollView->viewport()->size().x;
  const float widthOfOne = scrollView->content()->size().x / static_cast<float>(activeCrossPromoButtons.size());
  for (size_t i = 0; i < activeCrossPromoButtons.size(); ++i) {
    const float place = (static_cast<float>(i) + PLACE_IN_BUTTON_THAT_COUNTS_AS_SEEN) * widthOfOne;
    if (left < place && place < right) work(i);
  }
}

float ZORCrossPromoTrayScrolling::GetScrollRange() const {
  return std::max(0.0f, scrollView->content()->size().x - scrollView->viewport()->size().x);
}

void ZORCrossPromoTrayScrolling::PrepareRollIn(float partOfWidth) {
  const engine::Ref<engine::RectTransform> content = scrollView->content();
  engine::Layout::ForceRebuild(content);
  content->anchoredPosition({-std::min(partOfWidth * content->size().x, GetScrollRange()), 0.0f});
}

std::shared_ptr<ZORTweenerBase> ZORCrossPromoTrayScrolling::MakeRollIn(engine::Callback<> onComplete) const {
  const engine::Ref<engine::RectTransform> content = scrollView->content();
  return ZORAnchoredPositionTweener::GetPooledTween(
      content->anchoredPosition(), glm::vec2(0.0f), content,
      {.duration = ROLL_IN_SECONDS, .easing = ZORTweenerBaseTweenEasing::QuadOut, .onComplete = std::move(onComplete)});
}

// --- Opening ---

void ZORCrossPromoTrayScrolling::OnTrayWillOpen() {
  const auto promotions = ZORCrossPromoManager::instance();
  if (promotions && promotions->ShouldTrayResetScrollPositionOnOpen(false)) {
    scrollView->content()->anchoredPosition(glm::vec2(0.0f));
  }
  seenCrossPromoButtons.clear();
  hasSentAnalyticsEvent = false;
  ShowReadyButtons(std::max<size_t>(MIN_PLACES, promotions ? promotions->GetNumberOfHighPriorityPromos() : 0));
  SetUpPips();
  if (!hasAutoScrolled) PrepareRollIn(0.5f);
  ShowActivePip(scrollView->horizontalNormalizedPosition());
}

void ZORCrossPromoTrayScrolling::OnTrayOpen() {
  if (hasAutoScrolled) return;
  autoscrollTweener = MakeRollIn({this, [this] {
                                    autoscrollTweener = nullptr;
                                    hasAutoScrolled = true;
                                    TriggerImpressionsOnVisibleButtons();
                                  }});
  autoscrollTweener->Start();
}

void ZORCrossPromoTrayScrolling::OnTrayClose() {
  if (const auto roll = autoscrollTweener) roll->Remove();
}

// --- Pips ---

void ZORCrossPromoTrayScrolling::SetUpPips() {
  const size_t numButtons = activeCrossPromoButtons.size();
  numPips = numButtons <= MOST_BUTTONS_WITHOUT_PIPS ? 0 : numButtons <= MOST_BUTTONS_WITH_TWO_PIPS ? 2 : 3;
  if (numPips == 0) hasAutoScrolled = true;
  for (size_t i = 0; i < pips.size(); ++i) pips[i]->object()->SetActive(i < numPips);
}

void ZORCrossPromoTrayScrolling::ShowActivePip(float position) {
  if (numPips == 0) return;
  const auto part = static_cast<size_t>(std::max(0.0f, position) * static_cast<float>(numPips));
  const size_t active = std::min(part, numPips - 1);
  for (size_t i = 0; i < pips.size(); ++i) pips[i]->color(i == active ? pipOnColor : pipOffColor);
}

// --- Scrolling ---

void ZORCrossPromoTrayScrolling::OnScroll(glm::vec2 position) {
  ShowActivePip(position.x);
  if (engine::Input::mouseButton() && IsScreenPointOnTray(engine::Input::mousePosition())) OnUserScroll();
  TriggerImpressionsOnVisibleButtons();
}

void ZORCrossPromoTrayScrolling::OnUserScroll() {
  if (const auto roll = autoscrollTweener) roll->Remove();
  if (std::exchange(hasSentAnalyticsEvent, true)) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "TrayScroll");
}

void ZORCrossPromoTrayScrolling::TriggerImpressionsOnVisibleButtons() {
  if (!hasAutoScrolled || IsTrayClosed()) return;
  ForEachButtonInView([this](size_t i) {
    const auto& button = activeCrossPromoButtons[i];
    if (std::find(seenCrossPromoButtons.begin(), seenCrossPromoButtons.end(), button) != seenCrossPromoButtons.end()) {
      return;
    }
    seenCrossPromoButtons.push_back(button);
    button->ImpressionAction();
  });
}

void ZORCrossPromoTrayScrolling::Fields(engine::FieldVisitor& fields) {
  ZORCrossPromoTray::Fields(fields);
  fields.Needs("scrollView", scrollView);
  fields("pips", pips);
  fields("pipOnColor", pipOnColor);
  fields("pipOffColor", pipOffColor);
}

}  // namespace ZOR
