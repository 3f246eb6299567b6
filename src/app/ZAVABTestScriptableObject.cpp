#include "app/ZAVABTestScriptableObject.h"

#include <algorithm>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

void ZAVABTestBucket::Fields(engine::FieldVisitor& fields) {
  fields("id", id);
  fields("weight", weight);
  fields("name", name);
  fields("nameForAnalytics", nameForAnalytics);
}

void ZAVABCollapseConfig::Fields(engine::FieldVisitor& fields) {
  fields("remoteParamValue", remoteParamValue);
  fields("bucketToCollapseTo", bucketToCollapseTo);
  fields("futureUsersOnly", futureUsersOnly);
}

void ZAVABUserPropertyCondition::Condition::Fields(engine::FieldVisitor& fields) {
  fields("key", key);
  fields("value", value);
}

void ZAVABUserPropertyCondition::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("userConditions", userConditions);
}

bool ZAVABUserPropertyCondition::ShouldInitializeWithProperty(const std::string& key, const std::string& value) {
  userProperties[engine::ToLower(key)] = engine::ToLower(value);
  return targetedUserAdditionalCheck();
}

bool ZAVABUserPropertyCondition::targetedUserAdditionalCheck() const {
  if (userConditions.empty()) {
    ZORLogger::LogError("ZAVABUserPropertyCondition no conditions set for: " + name());
    return false;
  }
  return overrideInitialization ||
         std::all_of(userConditions.begin(), userConditions.end(), [this](const Condition& condition) {
           const auto known = userProperties.find(engine::ToLower(condition.key));
           return known != userProperties.end() && known->second == engine::ToLower(condition.value);
         });
}

void ZAVABTestScriptableObject::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("testName", testName);
  fields("targetedUserTypes", targetedUserTypes);
  fields("targetedUserPlatforms", targetedUserPlatforms);
  fields("targetedUserDevices", targetedUserDevices);
  fields("customTargetedUserScriptableObject", customTargetedUserScriptableObject);
  fields("targetSegmentMin", targetSegmentMin);
  fields("targetSegmentMax", targetSegmentMax);
  fields("buckets", buckets);
  fields("shouldCollapseViaAdParams", shouldCollapseViaAdParams);
  fields("shouldCollapseEligibleUsersOnly", shouldCollapseEligibleUsersOnly);
  fields("adParamToCollapse", adParamToCollapse);
  fields("testCollapseConfig", testCollapseConfig);
  fields("allowBucketingViaLaunchUrl", allowBucketingViaLaunchUrl);
  fields("selectedAnalyticsServices", selectedAnalyticsServices);
  fields("bucketSelectedAnalyticEvent", bucketSelectedAnalyticEvent);
  fields("testCollapsedAnalyticEvent", testCollapsedAnalyticEvent);
  fields("abTestBucketParameterName", abTestBucketParameterName);
}

ENGINE_DEFINITION(ZAVABUserPropertyCondition)
ENGINE_DEFINITION(ZAVABTestScriptableObject)

}  // namespace ZOR
