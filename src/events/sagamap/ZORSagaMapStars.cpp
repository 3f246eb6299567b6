#include "events/sagamap/ZORSagaMapStars.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapStars)

// The number of won stars decides their places: a single star stands in the middle, two stars stand beside each other.
void ZORSagaMapStars::SetNumStarsVisible(int32_t visible, int32_t rewarded) {
  const bool isAll = visible > 2;
  if (visible < 0 || (!isAll && visible > rewarded)) return;
  const int32_t places = isAll ? 3 : std::min(rewarded, 3);
  leftStar->object()->SetActive(visible > 0 && places > 1);
  centerStar->object()->SetActive(places == 1 ? visible > 0 : places == 3 && visible > 1);
  rightStar->object()->SetActive(places == 2 ? visible > 1 : isAll);
  const float distance = places == 2 ? TWO_STAR_DISTANCE : THREE_STAR_DISTANCE;
  leftStar->localPosition({-distance, leftStar->localPosition().y, 0.0f});
  rightStar->localPosition({distance, rightStar->localPosition().y, 0.0f});
}

void ZORSagaMapStars::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("leftStar", leftStar);
  fields.Needs("centerStar", centerStar);
  fields.Needs("rightStar", rightStar);
}

}  // namespace ZOR
