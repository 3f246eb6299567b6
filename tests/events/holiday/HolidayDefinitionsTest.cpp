#include <gtest/gtest.h>

#include <set>

#include "engine/assets/Assets.h"
#include "events/core/ZOREventSchedule.h"
#include "events/holiday/ZORHolidayEventDefinition.h"
#include "events/sagamap/ZORSagaMapLook.h"

namespace ZOR {
namespace {

// Saved games name an event by its id, so no id may come twice. Each map needs five pictures and five badges.
TEST(HolidayDefinitionsTest, HaveTheirOwnIdsAndAllPictures) {
  const auto all = engine::Assets::Load<ZORHolidayEventDefinitionCollectionSO>("events/holiday/Events");
  ASSERT_TRUE(all);
  std::set<int32_t> ids;
  for (const auto& event : all->GetEventDefinitions()) {
    const auto holiday = event.As<ZORHolidayEventDefinition>();
    const int32_t id = event->definitionId();
    EXPECT_TRUE(ids.insert(id).second) << id << " comes twice";
    EXPECT_FALSE(event->GetEventName().Get().empty()) << id;
    EXPECT_TRUE(event->eventHubIcon()) << id;
    const auto look = holiday->GetMapLook();
    ASSERT_TRUE(look) << id;
    EXPECT_EQ(look->cards.size(), 5u) << id;
    EXPECT_EQ(look->badges.size(), 5u) << id;
    if (id > 53) {
      const engine::DateTime sunday(id / 10'000, id / 100 % 100, id % 100);
      EXPECT_EQ(sunday.dayOfWeek(), engine::DayOfWeek::Sunday) << id;
    }
  }
  EXPECT_TRUE(ids.contains(20261220)) << "Christmas";
}

}  // namespace
}  // namespace ZOR
