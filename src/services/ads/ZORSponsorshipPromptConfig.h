#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORSponsorshipPromptController;

// A sponsor's offer. Remote parameters that contain its id decide when it is shown.
class ZORSponsorshipPromptConfig final : public engine::Definition {
 public:
  std::string ID;
  // The names of the sponsor and of the buttons in analytics.
  std::string sponsorshipName;
  std::string CTAButtonName;
  std::string bottomCloseButtonName;
  engine::Ref<ZORSponsorshipPromptController> promptTemplate;
  std::string CTAButtonURL;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
