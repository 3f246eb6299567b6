#include "ui/game/howtoplay/ZAVFTUEHelpController.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "ui/game/howtoplay/ZAVFTUEHelpElements.h"

namespace ZOR {
namespace {

constexpr float FADE_SECONDS = 0.2f;

}  // namespace

ENGINE_COMPONENT(ZAVFTUEHelpController)

void ZAVFTUEHelpController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORPaginatedPopupController::Init(currentLayout, supportedLayouts);
  backgroundEndColor = backgroundImage->color();
  numberPagesViewedBeforeClosing = 1;
}

void ZAVFTUEHelpController::SetKeepOpenUntilEnd(bool keepOpen) {
  ForEachLayout<ZAVFTUEHelpElements>([keepOpen](ZAVFTUEHelpElements& view) { view.SetKeepOpenUntilEnd(keepOpen); });
}

void ZAVFTUEHelpController::ViewWillBeShown() {
  ZORPaginatedPopupController::ViewWillBeShown();
  FadeBackground(BACKGROUND_START_COLOR, backgroundEndColor);
}

void ZAVFTUEHelpController::ViewWasShown() {
  ZORPaginatedPopupController::ViewWasShown();
  EndFade();
}

void ZAVFTUEHelpController::ViewWillBeDismissed() {
  ZORPaginatedPopupController::ViewWillBeDismissed();
  FadeBackground(backgroundEndColor, BACKGROUND_START_COLOR);
}

void ZAVFTUEHelpController::ViewWasDismissed() {
  ForEachLayout<ZAVFTUEHelpElements>([](ZAVFTUEHelpElements& view) { view.OnViewDismissed(); });
  EndFade();
  ZORPaginatedPopupController::ViewWasDismissed();
}

void ZAVFTUEHelpController::FadeBackground(const engine::Color& from, const engine::Color& to) {
  EndFade();
  backgroundTweener = ZAVUIGraphicColorTweener::GetPooledTween(from, to, backgroundImage,
                                                               {.duration = FADE_SECONDS,
                                                                .easing = ZORTweenerBase::TweenEasing::IOSEaseOut,
                                                                .onComplete = {this, &ZAVFTUEHelpController::EndFade}});
  backgroundTweener->Start();
}

void ZAVFTUEHelpController::EndFade() {
  if (const auto fade = std::exchange(backgroundTweener, nullptr)) fade->Remove(true, false);
}

// Each press is reported to analytics, even when there is no next page.
void ZAVFTUEHelpController::OnNextButtonPressed() {
  ZORPaginatedPopupController::OnNextButtonPressed();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::EVENTS_TUTORIAL_RIGHT_ARROW);
  ++numberPagesViewedBeforeClosing;
}

void ZAVFTUEHelpController::OnCloseButtonPressed() {
  ZORPaginatedPopupController::OnCloseButtonPressed();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::EVENTS_TUTORIAL_CLOSE_BUTTON);
}

void ZAVFTUEHelpController::Fields(engine::FieldVisitor& fields) {
  ZORPaginatedPopupController::Fields(fields);
  fields.Needs("backgroundImage", backgroundImage);
}

}  // namespace ZOR
