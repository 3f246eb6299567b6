#include "gamelogic/orvane/ZOROrvaneManifests.h"

#include <gtest/gtest.h>

#include "engine/scene/Fields.h"

namespace ZOR::Orvane {
namespace {

TEST(ZOROrvaneManifests, ADealKeepsItsTextsThroughAFile) {
  ZOROrvaneSavedDeal deal(711, "01 2A\xFF", "|ml3");
  ZOROrvaneSavedDeal loaded;
  const engine::FieldList from(deal), to(loaded);
  for (size_t i = 0; i < from.fields().size(); ++i) {
    const engine::Field& field = from.fields()[i];
    field.type->copy(field.value, to.fields()[i].value);
  }
  EXPECT_EQ(loaded.id(), 711);
  EXPECT_EQ(loaded.deckString(), "01 2A\xFF");
  EXPECT_EQ(loaded.solutionString(), "|ml3");
}

TEST(ZOROrvaneManifests, ChallengesBeginIn2020UnlessTheirFileSaysSo) {
  ZOROrvaneDailyChallengesManifest manifest;
  EXPECT_EQ(manifest.GetDailyChallengeStartDate(), engine::DateTime(2020, 1, 1));
  manifest.SetDailyChallengeStartDate(engine::DateTime(2024, 2, 29).AddHours(13));
  EXPECT_EQ(manifest.GetDailyChallengeStartDate(), engine::DateTime(2024, 2, 29));
}

}  // namespace
}  // namespace ZOR::Orvane
