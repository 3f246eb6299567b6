#include "events/braintraining/ZORBrainTrainingEventFtueController.h"

#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBrainTrainingEventFtueElement)
ENGINE_COMPONENT(ZORBrainTrainingEventFtueController)

void ZORBrainTrainingEventFtueElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("ftueScreen", ftueScreen);
}

void ZORBrainTrainingEventFtueController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORBrainTrainingEventFtueElement::ftueScreen,
             {this, [this] {
                ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::brainEventPageFTUEClose);
                Leave();
              }});
}

void ZORBrainTrainingEventFtueController::Leave() {
  DismissView({.playDefaultSound = false});
}

}  // namespace ZOR
