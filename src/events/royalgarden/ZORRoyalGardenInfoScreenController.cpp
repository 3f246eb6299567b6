#include "events/royalgarden/ZORRoyalGardenInfoScreenController.h"

#include <utility>

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

constexpr const char* POPUP_NAME_FOR_ANALYTICS = "RoyalGardenFTUE";

}  // namespace

using Hooks = ZORRoyalGardenAudioHooks;

ENGINE_COMPONENT(ZORRoyalGardenInfoScreenElement)
ENGINE_COMPONENT(ZORRoyalGardenInfoScreenController)

void ZORRoyalGardenInfoScreenElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("infoScreen", infoScreen);
}

void ZORRoyalGardenInfoScreenController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORRoyalGardenInfoScreenElement::infoScreen, {this, &ZORRoyalGardenInfoScreenController::Leave});
}

void ZORRoyalGardenInfoScreenController::ViewWillBeShown() {
  ZORAnalyticsManager::FirePopupShownEvent(POPUP_NAME_FOR_ANALYTICS);
}

void ZORRoyalGardenInfoScreenController::Leave() {
  if (!std::exchange(isStanding, false)) return;
  Hooks::Play(&Hooks::royalGardenInfoScreenClosed);
  DismissView({.playDefaultSound = false});
}

void ZORRoyalGardenInfoScreenController::ViewWasDismissed() {
  std::exchange(onFTUEDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
