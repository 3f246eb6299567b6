#pragma once

#include "engine/core/Object.h"

namespace ZOR {

// Times in which wins count for more.
class ZORProgressionEvent : public engine::Object {
 public:
  virtual bool ShouldShowEventMessage() const = 0;
  virtual void ShowEventMessage() = 0;
};

}  // namespace ZOR
