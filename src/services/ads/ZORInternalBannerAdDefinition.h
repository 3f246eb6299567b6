#pragma once

#include <memory>
#include <string>

#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// A banner of the maker's own.
class ZORInternalBannerAdDefinition final : public engine::Definition {
 public:
  std::shared_ptr<engine::Sprite> image;
  std::string androidClickUrl;
  std::string androidAttributionLink;  // hears of the click; may be empty

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
