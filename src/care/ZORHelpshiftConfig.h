#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZORPlatformSchemeStrings;

// The game's keys for the support chat, for each store and server environment.
class ZORHelpshiftConfig final : public engine::Definition {
 public:
  engine::Ref<ZORPlatformSchemeStrings> apiKey;
  engine::Ref<ZORPlatformSchemeStrings> domainName;
  engine::Ref<ZORPlatformSchemeStrings> appID;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
