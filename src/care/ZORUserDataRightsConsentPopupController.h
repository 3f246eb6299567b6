#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/localisation/LocString.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;
class ZORLegalLinks;

// One question or notice of the consent gate, in English for everybody. It has no view stack to stand on: the game
// isn't loaded yet.
class ZORUserDataRightsConsentPopupController final : public engine::Component {
 public:
  // Without a text there is no such title or button.
  struct Texts {
    LocString title;
    LocString body;
    LocString button1;  // the main one
    LocString button2;
  };

  void Init(const Texts& texts, engine::Callback<> onButton1, engine::Callback<> onButton2,
            engine::Callback<> onOptOutLink);
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::Label> bodyText;
  engine::Ref<ZORLegalLinks> bodyLinks;
  engine::Ref<ZAVTMPButton> button1;
  engine::Ref<ZAVTMPButton> button2;
};

}  // namespace ZOR
