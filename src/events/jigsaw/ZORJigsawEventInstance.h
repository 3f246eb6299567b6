#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Object.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// A jigsaw event that runs.
class ZORJigsawEventInstance : public engine::Object {
 public:
  virtual std::shared_ptr<engine::Sprite> eventIcon() const = 0;  // of its present puzzle
  virtual int32_t GetNumPiecesNotPlaced() const = 0;
};

}  // namespace ZOR
