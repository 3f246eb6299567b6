#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace ZOR {

// One to three stars above a level, for maps where a level can be won more or less well.
class ZORSagaMapStars final : public engine::Component {
 public:
  // Shows some of the stars that the player has won. A number that is too high changes nothing.
  void SetNumStarsVisible(int32_t visible, int32_t rewarded);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  static constexpr float TWO_STAR_DISTANCE = 0.75f;
  static constexpr float THREE_STAR_DISTANCE = 1.5f;

  engine::Ref<engine::Transform> leftStar;
  engine::Ref<engine::Transform> centerStar;
  engine::Ref<engine::Transform> rightStar;
};

}  // namespace ZOR
