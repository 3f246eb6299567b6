#include "gamelogic/orvane/ZOROrvaneManifests.h"

#include "engine/assets/DefinitionType.h"
#include "engine/render/Shader.h"
#include "engine/scene/Fields.h"

namespace ZOR::Orvane {

ENGINE_DEFINITION(ZOROrvaneWinningDealsManifest)
ENGINE_DEFINITION(ZOROrvaneDailyChallengesManifest)
ENGINE_DEFINITION(ZOROrvaneShaderWarmup)

void ZOROrvaneWinningDealsManifest::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("winningDeals", winningDeals);
}

engine::DateTime ZOROrvaneDailyChallengesManifest::GetDailyChallengeStartDate() const {
  return {dailyChallengeStartYear, dailyChallengeStartMonth, dailyChallengeStartDay};
}

void ZOROrvaneDailyChallengesManifest::SetDailyChallengeStartDate(engine::DateTime argStartDate) {
  dailyChallengeStartYear = argStartDate.year();
  dailyChallengeStartMonth = argStartDate.month();
  dailyChallengeStartDay = argStartDate.day();
}

void ZOROrvaneDailyChallengesManifest::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("dailyChallengeStartYear", dailyChallengeStartYear);
  fields("dailyChallengeStartMonth", dailyChallengeStartMonth);
  fields("dailyChallengeStartDay", dailyChallengeStartDay);
  fields("dailyChallenges", dailyChallenges);
}

void ZOROrvaneShaderWarmup::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("shaderVariantCollections", shaderVariantCollections);
}

}  // namespace ZOR::Orvane
