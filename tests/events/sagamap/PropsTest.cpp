#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/scene/Transform.h"
#include "events/sagamap/ZORSagaMapPropsDefinitions.h"
#include "events/sagamap/ZORSagaMapPropsZone.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

TEST(SagaMapPropsTest, TheCoastHasSomethingElseOnEachTile) {
  const Game game;
  const auto coast = engine::Assets::Load<ZORSagaMapPropsDefinitions>("maps/coast/Props");
  ASSERT_TRUE(coast);
  const auto tileAt = [&coast](int32_t element, int32_t numLevels) {
    const auto side = element % 2 == 0 ? ZORSagaMapSegmentType::Right : ZORSagaMapSegmentType::Left;
    const int32_t firstNode = element == 0 ? 0 : 3 * element - 2;
    const auto zone =
        coast->GetZoneObjectForZoneType(side, ZORSagaMapPropsZoneType::ZoneA, 999, element, firstNode, numLevels);
    return zone ? zone->name() : "none";
  };
  for (int32_t element = 0; element <= 10; ++element) {
    EXPECT_EQ(tileAt(element, 30), "coast" + std::to_string(element));
  }
  // Longer maps go through it again.
  EXPECT_EQ(tileAt(11, 100), "coast1");
  EXPECT_EQ(tileAt(19, 100), "coast9");
}

}  // namespace
}  // namespace ZOR
