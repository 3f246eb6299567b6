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

using Controller = ZORRoyalGardenInfoScreenController;
using Hooks = ZORRoyalGardenAudioHooks;

ENGINE_COMPONENT(ZORRoyalGardenInfoScreenElement)
ENGINE_COMPONENT(ZORRoyalGardenInfoScreenController)

void ZORRoyalGardenInfoScreenElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("infoScreen", infoScreen);
}

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORRoyalGardenInfoScreenElement::infoScreen, {this, &Controller::Leave});
}

void Controller::ViewWillBeShown() {
  ZORAnalyticsManager::FirePopupShownEvent(POPUP_NAME_FOR_ANALYTICS);
}

void Controller::Leave() {
  if (!std::exchange(isStanding, false)) return;
  Hooks::Play(&Hooks::royalGardenInfoScreenClosed);
  DismissView({.playDefaultSound = false});
}

void Controller::ViewWasDismissed() {
  std::exchange(onFTUEDismissed, nullptr)();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
