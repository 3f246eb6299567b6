#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORSponsorshipPromptController;

// What one sponsor offers. When it shows is decided by remote parameters that carry its id.
class ZORSponsorshipPromptConfig final : public engine::Definition {
 public:
  std::string ID;
  // What analytics call the sponsor and the buttons.
  std::string sponsorshipName;
  std::string CTAButtonName;
  std::string bottomCloseButtonName;
  engine::Ref<ZORSponsorshipPromptController> promptTemplate;
  std::string CTAButtonURL;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
