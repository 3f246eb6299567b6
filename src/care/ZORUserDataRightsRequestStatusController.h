#pragma once

#include <string>

#include "care/ZORUserDataRightsScreen.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZAVTMPButton;

class ZORUserDataRightsRequestStatusElements final : public ZORPresentedElement {
 public:
  engine::Ref<engine::Label> statusText;
  engine::Ref<engine::Label> claimCodeText;
  engine::Ref<ZAVTMPButton> urlButton;
  engine::Ref<ZAVTMPButton> doneButton;

  void Fields(engine::FieldVisitor& fields) override;
};

// Shows whether the copy of the player's data is ready, and the code for downloading it from the maker's website.
class ZORUserDataRightsRequestStatusController final
    : public ZORUserDataRightsScreen<ZORUserDataRightsRequestStatusElements> {
 public:
  void SetStatusText(const std::string& text) { Set(status, text); }
  void SetClaimCode(const std::string& code) { Set(claimCode, code); }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;

 protected:
  void ShowState(ZORUserDataRightsRequestStatusElements& layout) override;

 private:
  std::string status;
  std::string claimCode;
};

}  // namespace ZOR
