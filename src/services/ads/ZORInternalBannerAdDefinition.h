#pragma once

#include <memory>
#include <string>

#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// A banner that advertises something of the maker.
class ZORInternalBannerAdDefinition final : public engine::Definition {
 public:
  std::shared_ptr<engine::Sprite> image;
  std::string androidClickUrl;
  std::string androidAttributionLink;  // requested after a tap on the banner; can be empty

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
