#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Ref.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// The players who can take part in an A/B test. All values are flags.
enum class ZAVABUserTypes : int32_t { Invalid = 0, New = 1, Existing = 2, All = 0x0FFFFFFF };
enum class ZAVABUserPlatforms : int32_t { Invalid = 0, iOS = 1, Android = 2, All = 0x0FFFFFFF };
enum class ZAVABUserDevices : int32_t { Invalid = 0, Phone = 1, Tablet = 2, All = 0x0FFFFFFF };

constexpr auto NamesOf(ZAVABUserTypes) {
  using E = ZAVABUserTypes;
  return engine::Names<E>({{"Invalid", E::Invalid}, {"New", E::New}, {"Existing", E::Existing}, {"All", E::All}});
}
constexpr auto NamesOf(ZAVABUserPlatforms) {
  using E = ZAVABUserPlatforms;
  return engine::Names<E>({{"Invalid", E::Invalid}, {"iOS", E::iOS}, {"Android", E::Android}, {"All", E::All}});
}
constexpr auto NamesOf(ZAVABUserDevices) {
  using E = ZAVABUserDevices;
  return engine::Names<E>({{"Invalid", E::Invalid}, {"Phone", E::Phone}, {"Tablet", E::Tablet}, {"All", E::All}});
}

struct ZAVABTestBucket {
  int32_t id = 0;
  float weight = 0.5f;
  std::string name;
  std::string nameForAnalytics;

  const std::string& analyticsName() const { return nameForAnalytics.empty() ? name : nameForAnalytics; }
  void Fields(engine::FieldVisitor& fields);
};

// When the remote parameter has this value, the A/B test ends, and all its players get the same bucket.
struct ZAVABCollapseConfig {
  int32_t remoteParamValue = 0;
  int32_t bucketToCollapseTo = 0;
  bool futureUsersOnly = false;

  void Fields(engine::FieldVisitor& fields);
};

// A further condition that players must meet to take part in an A/B test.
class ZAVABCustomTargetedUserScriptableObject : public engine::Definition {
 public:
  virtual bool targetedUserAdditionalCheck() const = 0;
  // Lets a player take part without meeting the condition, because a link has asked for that.
  void SetOverrideInitialization(bool isOverridden) { overrideInitialization = isOverridden; }

 protected:
  bool overrideInitialization = false;
};

// A condition for taking part in an A/B test: the player must have certain properties, which
// ZAVABTestManager::SetUserProperty reports.
class ZAVABUserPropertyCondition final : public ZAVABCustomTargetedUserScriptableObject {
 public:
  // Remembers a property of the player. Returns whether all conditions are met; upper and lower case don't matter.
  bool ShouldInitializeWithProperty(const std::string& key, const std::string& value);
  bool targetedUserAdditionalCheck() const override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  struct Condition {
    std::string key;
    std::string value;
    void Fields(engine::FieldVisitor& fields);
  };

  std::vector<Condition> userConditions;
  std::map<std::string, std::string> userProperties;
};

// The configuration of an A/B test, as a designer sets it up.
class ZAVABTestScriptableObject final : public engine::Definition {
 public:
  std::string testName;
  ZAVABUserTypes targetedUserTypes = ZAVABUserTypes::All;
  ZAVABUserPlatforms targetedUserPlatforms = ZAVABUserPlatforms::All;
  ZAVABUserDevices targetedUserDevices = ZAVABUserDevices::All;
  engine::Ref<ZAVABCustomTargetedUserScriptableObject> customTargetedUserScriptableObject;
  // Only players whose segment lies in this range take part. Each player has one segment, from 1 to 100, for all tests.
  int32_t targetSegmentMin = 1;
  int32_t targetSegmentMax = 100;
  std::vector<ZAVABTestBucket> buckets{{.id = 0}, {.id = 1}};

  bool shouldCollapseViaAdParams = true;
  bool shouldCollapseEligibleUsersOnly = true;
  std::string adParamToCollapse = "ABTestState";
  std::vector<ZAVABCollapseConfig> testCollapseConfig{{1, 0}, {2, 1}};
  bool allowBucketingViaLaunchUrl = true;

  AnalyticsServices selectedAnalyticsServices = AnalyticsServices::TreasureData;
  std::string bucketSelectedAnalyticEvent = "ab_TestName";
  std::string testCollapsedAnalyticEvent = "ab_TestNameCollapse";
  std::string abTestBucketParameterName = "abtest_bucket";

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
