#include "events/weekly/ZORCommunityEventElements.h"

#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCommunityEventElements)

void ZORCommunityEventElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("buttonDone", buttonDone);
  fields("buttonAction", buttonAction);
  fields("titleText", titleText);
  fields("bodyText", bodyText);
  fields("countdownTimer", countdownTimer.countdownTimer);
  fields("resources", resources);
}

void ZORCommunityEventElements::WireButtons(const engine::Callback<>& onDone,
                                            const engine::Callback<>& onAction) const {
  buttonDone->onClick += onDone;
  if (buttonAction) buttonAction->onClick += onAction;
}

}  // namespace ZOR
