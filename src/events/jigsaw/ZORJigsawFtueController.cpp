#include "events/jigsaw/ZORJigsawFtueController.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJigsawFtueElements)
ENGINE_COMPONENT(ZORJigsawFtueController)

void ZORJigsawFtueElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("ftueScreen", ftueScreen);
}

void ZORJigsawFtueController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORJigsawFtueElements::ftueScreen, {this, &ZORJigsawFtueController::Leave});
}

void ZORJigsawFtueController::Leave() {
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawFTUEClose);
  DismissView({.ignoreViewState = true, .playDefaultSound = false});
}

void ZORJigsawFtueController::ViewWasDismissed() {
  onFTUEDismissed();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

}  // namespace ZOR
