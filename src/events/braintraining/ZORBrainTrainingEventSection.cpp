#include "events/braintraining/ZORBrainTrainingEventSection.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "events/braintraining/ZORBrainTrainingEventDefinition.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBrainTrainingEventSection)

void ZORBrainTrainingEventSection::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("groupImageButton", groupImageButton);
  fields.Needs("brainStartPosition", brainStartPosition);
  fields.Needs("brainAwardAnimationTargetPosition", brainAwardAnimationTargetPosition);
  fields.Needs("pointRectTransform", pointRectTransform);
  fields.Needs("headerText", headerText);
  fields.Needs("descText", descText);
  fields.Needs("brainFillImage", brainFillImage);
  fields.Needs("pointText", pointText);
  fields.Needs("pointSlider", pointSlider);
}

void ZORBrainTrainingEventSection::Configure(const ZORBrainTrainingEventGameType& type,
                                             const std::string& description) {
  headerText->text(type.brainGameName.Get());
  descText->text(description);
  brainFillImage->color(type.brainGameColor);
}

void ZORBrainTrainingEventSection::SetPoints(float bar, const std::string& text) {
  pointSlider->normalizedValue(bar);
  pointText->text(text);
}

}  // namespace ZOR
