#include "care/ZORUserDataRightsConsentPopupController.h"

#include "app/AppNameStringFormatter.h"
#include "care/ZORLegalLinks.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORUserDataRightsConsentPopupController)

void ZORUserDataRightsConsentPopupController::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("titleText", titleText);
  fields.Needs("bodyText", bodyText);
  fields.Needs("bodyLinks", bodyLinks);
  fields.Needs("button1", button1);
  fields.Needs("button2", button2);
}

void ZORUserDataRightsConsentPopupController::Init(const Texts& texts, engine::Callback<> onButton1,
                                                   engine::Callback<> onButton2, engine::Callback<> onOptOutLink) {
  titleText->object()->SetActive(texts.title.IsValid());
  if (texts.title.IsValid()) titleText->text(texts.title.GetEnglish());
  AppNameStringFormatter::SetFormatedString(bodyText, texts.body.GetEnglish());
  bodyLinks->actions["CCPA"] = std::move(onOptOutLink);

  const auto prepare = [](ZAVTMPButton& button, const LocString& label, engine::Callback<> onClick) {
    button.object()->SetActive(label.IsValid());
    if (label.IsValid()) button.label->text(label.GetEnglish());
    button.onClick += std::move(onClick);
  };
  prepare(*button1, texts.button1, std::move(onButton1));
  prepare(*button2, texts.button2, std::move(onButton2));
}

}  // namespace ZOR
