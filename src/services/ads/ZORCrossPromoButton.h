#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/scene/Component.h"

namespace ZOR {

// A picture that leads to another game of the maker.
class ZORCrossPromoButton : public engine::Component {
 public:
  virtual void Init() = 0;
  virtual bool IsCrossPromoButtonReady() const = 0;
  virtual void ImpressionAction() = 0;  // the player has seen it
  virtual const std::string& crossPromoTag() const = 0;
  virtual glm::vec2 GetCrossPromoImageSize() const = 0;
};

}  // namespace ZOR
