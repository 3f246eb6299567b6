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

// A popup with a question or notice about the use of data, always in English. It isn't a view of the UI manager, since
// the game isn't loaded yet.
class ZORUserDataRightsConsentPopupController final : public engine::Component {
 public:
  // When a text is missing, its title or button isn't shown.
  struct Texts {
    LocString title;
    LocString body;
    LocString button1;  // the main button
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
