#include "appearance/deckthemes/ZORDeckThemeEarnedPopupController.h"

#include <utility>

#include "appearance/ZORDeckThemesManager.h"
#include "appearance/deckthemes/ZORDeckThemesAudioHooks.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/game/results/ZORDeckThemeContainer.h"

namespace ZOR {
namespace {

using Sounds = ZORDeckThemesAudioHooks;

constexpr const char* POPUP_NAME = "CardThemeEarned";

}  // namespace

ENGINE_COMPONENT(ZORDeckThemeEarnedPopupController)
ENGINE_COMPONENT(ZORDeckThemeEarnedPopupElements)

void ZORDeckThemeEarnedPopupController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORDeckThemeEarnedPopupElements::applyButton,
             {this, &ZORDeckThemeEarnedPopupController::HandleApplyDeckThemePressed});
  WireButton(&ZORDeckThemeEarnedPopupElements::notNowButton,
             {this, &ZORDeckThemeEarnedPopupController::HandleNotNowPressed});
}

void ZORDeckThemeEarnedPopupController::ShowState(ZORDeckThemeEarnedPopupElements& layout) {
  layout.deckThemeContainer->SetDeckTheme(themeID);
}

void ZORDeckThemeEarnedPopupController::HandleApplyDeckThemePressed() {
  if (std::exchange(isAnswered, true)) return;
  ZORAnalyticsManager::FirePopupClickedEvent(POPUP_NAME, "Apply");
  const auto manager = ZORDeckThemesManager::instance();
  Sounds::Play(&Sounds::deckEarnedApplyButton);
  manager->CountThemeAppliedWhenEarned(themeID);
  manager->ApplyThemeMatchingID(themeID, {this, [this] { DismissView(); }});
}

void ZORDeckThemeEarnedPopupController::HandleNotNowPressed() {
  if (std::exchange(isAnswered, true)) return;
  ZORAnalyticsManager::FirePopupClickedEvent(POPUP_NAME, "NotNow");
  Sounds::Play(&Sounds::deckEarnedNotNowButton);
  DismissView();
}

void ZORDeckThemeEarnedPopupController::ViewWasShown() {
  Sounds::Play(&Sounds::deckEarnedPopupShown);
  ZORAnalyticsManager::FirePopupShownEvent(POPUP_NAME);
}

void ZORDeckThemeEarnedPopupController::ViewWasDismissed() {
  ZORMultiLayoutScreen::ViewWasDismissed();
  onDismissed();
}

void ZORDeckThemeEarnedPopupElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("applyButton", applyButton);
  fields("notNowButton", notNowButton);
  fields.Needs("deckThemeContainer", deckThemeContainer);
}

}  // namespace ZOR
