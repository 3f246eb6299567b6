#include "services/ads/ZORCrossPromoTrayScrollingResultsElement.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/ScrollView.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "tween/ZORTweenSequenceController.h"

namespace ZOR {

namespace {

constexpr const char* RESULTS_SCREEN_TAG_PREFIX = "results-";

}  // namespace

ENGINE_COMPONENT(ZORCrossPromoTrayScrollingResultsElement)

void ZORCrossPromoTrayScrollingResultsElement::Init(const engine::Callback<>& closeAll) {
  for (const auto& button : crossPromoButtons) {
    if (!overrideTrayWithToolbarPlacements && !button->crossPromoTag().starts_with(RESULTS_SCREEN_TAG_PREFIX)) {
      button->crossPromoTag(RESULTS_SCREEN_TAG_PREFIX + button->crossPromoTag());
    }
  }
  ZORCrossPromoTrayScrolling::Init(closeAll);
}

float ZORCrossPromoTrayScrollingResultsElement::GetResultsTrayHeight() const {
  return trayBackground->size().y * transform()->localScale().y;
}

void ZORCrossPromoTrayScrollingResultsElement::OnTrayWillOpen() {
  inputBlocker->SetActive(false);
  ShowReadyButtons(crossPromoButtons.size());
  openAnimation = resultsTrayOpenAnimSelector ? resultsTrayOpenAnimSelector() : ResultsTrayOpenAnimType::None;
  PrepareRollIn(openAnimation == ResultsTrayOpenAnimType::Scroll ? 0.25f : 0.0f);
}

void ZORCrossPromoTrayScrollingResultsElement::TriggerOpenImpression() {
  if (overrideTrayWithToolbarPlacements) return ZORCrossPromoTrayScrolling::TriggerOpenImpression();
  if (const auto promotions = ZORCrossPromoManager::instance()) {
    promotions->ResultsTrayOpenImpression(engine::NameOf(openAnimation));
  }
}

void ZORCrossPromoTrayScrollingResultsElement::OnTrayOpen() {
  if (openAnimation == ResultsTrayOpenAnimType::None) return;
  const auto sequence = openTweenSequenceController = engine::Make<ZORTweenSequenceController>();
  if (openAnimation == ResultsTrayOpenAnimType::Scroll) {
    sequence->AddTweener(MakeRollIn());
  } else {
    inputBlocker->SetActive(true);
    const size_t count = std::min(BOUNCE_ANIMATION_BUTTON_COUNT, activeCrossPromoButtons.size());
    for (size_t i = 0; i < count; ++i) activeCrossPromoButtons[i]->AnimateButtonPulse(*sequence, pulse, i);
  }
  sequence->onSequenceCleanup += {this, [this](bool, bool) {
                                    inputBlocker->SetActive(false);
                                    openTweenSequenceController = nullptr;
                                  }};
  sequence->StartSequence();
}

void ZORCrossPromoTrayScrollingResultsElement::OnTrayClose() {
  CancelOpenTweenSequence();
}

void ZORCrossPromoTrayScrollingResultsElement::OnDestroyed() {
  CancelOpenTweenSequence();
}

void ZORCrossPromoTrayScrollingResultsElement::CancelOpenTweenSequence() {
  if (const auto sequence = std::exchange(openTweenSequenceController, nullptr)) sequence->CancelSequence();
}

void ZORCrossPromoTrayScrollingResultsElement::TriggerImpressionsOnVisibleButtons() {
  if (!attemptPromoImpressionAction || !object()->isActiveInTree() || IsTrayClosed()) return;
  ForEachButtonInView([this](size_t i) {
    if (attemptPromoImpressionAction(i)) activeCrossPromoButtons[i]->ImpressionAction();
  });
}

void ZORCrossPromoTrayScrollingResultsElement::Fields(engine::FieldVisitor& fields) {
  ZORCrossPromoTrayScrolling::Fields(fields);
  fields("overrideTrayWithToolbarPlacements", overrideTrayWithToolbarPlacements);
  fields.Needs("trayBackground", trayBackground);
  fields.Needs("inputBlocker", inputBlocker);
  fields("pulse", pulse);
}

}  // namespace ZOR
