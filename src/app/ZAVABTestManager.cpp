#include "app/ZAVABTestManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {
namespace {

constexpr const char* USER_SEGMENT_KEY = "user_remote_segment";

bool IsSameName(const std::string& one, const std::string& other) {
  return engine::ToLower(one) == engine::ToLower(other);
}

}  // namespace

void ZAVABTestManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("scriptableObjectConfigs", scriptableObjectConfigs);
}

// --- Start ---

void ZAVABTestManager::DoFirstUpdate() {
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZAVABTestManager::HandleAdParams});
}

std::shared_ptr<ZAVABTest> ZAVABTestManager::CreateABTest(engine::Ref<ZAVABTestScriptableObject> config) {
  if (GetTestByName(config->testName)) {
    ZORLogger::LogError("Trying to override existing A/B test: " + config->testName);
    return nullptr;
  }
  const auto test = engine::Make<ZAVABTest>(config);
  const engine::Ref<ZAVABTest> its = test.get();
  using Bucket = ZAVABTestBucket;
  test->onUserBucketAssigned = {this, [this, its](const Bucket& bucket) { HandleUserBucketSelected(*its, bucket); }};
  test->onTestCollapsed = {this, [this, its](const Bucket& bucket) { HandleAbTestCollapsed(*its, bucket); }};
  activeABTests.push_back(test);
  ConfigureTest(*test);
  return test;
}

void ZAVABTestManager::HandleUserBucketSelected(const ZAVABTest& test, const ZAVABTestBucket&) {
  ZORAnalyticsManager::LogEvent(test.config().selectedAnalyticsServices, test.config().bucketSelectedAnalyticEvent);
}

void ZAVABTestManager::HandleAbTestCollapsed(const ZAVABTest& test, const ZAVABTestBucket&) {
  ZORAnalyticsManager::LogEvent(test.config().selectedAnalyticsServices, test.config().testCollapsedAnalyticEvent);
}

// Remote parameters that arrive before the saved game is loaded are used at the next start.
void ZAVABTestManager::HandleAdParams() {
  if (!hasLoadedData) return;
  for (const auto& test : activeABTests) {
    const ZAVABTestScriptableObject& config = test->config();
    if (!config.shouldCollapseViaAdParams ||
        (config.shouldCollapseEligibleUsersOnly && !test->IsUserEligibleForTest())) {
      continue;
    }
    const int32_t value = ZORAdManager::GetAdParamInt(config.adParamToCollapse, 0);
    if (value == 0) continue;
    for (const ZAVABCollapseConfig& collapse : config.testCollapseConfig) {
      if (collapse.remoteParamValue != value) continue;
      test->CollapseToBucket(collapse.bucketToCollapseTo, collapse.futureUsersOnly, ZAVABCollapseSource::AdParams);
      break;
    }
  }
}

void ZAVABTestManager::InitializeTests(bool argIsFreshInstall) {
  if (!pendingLinkTestName.empty() && !pendingLinkBucketName.empty()) {
    HandleLaunchUrl(pendingLinkTestName, pendingLinkBucketName);
  }
  for (const auto& test : activeABTests) test->Init(argIsFreshInstall);
  testsInitialized = true;
  HandleTestsInitialized();
}

void ZAVABTestManager::HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName) {
  if (!hasLoadedData) {
    pendingLinkTestName = argTestName;
    pendingLinkBucketName = argBucketName;
    return;
  }
  for (const auto& test : activeABTests) {
    const ZAVABTestScriptableObject& config = test->config();
    if (!IsSameName(config.bucketSelectedAnalyticEvent, argTestName) &&
        !IsSameName(config.testCollapsedAnalyticEvent, argTestName)) {
      continue;
    }
    if (!config.allowBucketingViaLaunchUrl) return;
    for (const ZAVABTestBucket& bucket : config.buckets) {
      if (IsSameName(bucket.analyticsName(), argBucketName)) return test->ForceUserIntoTestAndBucket(bucket.id);
    }
  }
}

void ZAVABTestManager::SetUserProperty(const std::string& key, const std::string& value) {
  for (const auto& test : activeABTests) {
    const auto condition = test->config().customTargetedUserScriptableObject.As<ZAVABUserPropertyCondition>();
    if (!condition || test->HasInitialTestPlacementHappened()) continue;
    if (condition->ShouldInitializeWithProperty(key, value) && testsInitialized) {
      test->Init(ZORGameManagerBase::instance()->isFreshInstall());
    }
  }
}

std::shared_ptr<ZAVABTest> ZAVABTestManager::GetTestByName(const std::string& name) const {
  const auto found = std::find_if(activeABTests.begin(), activeABTests.end(),
                                  [&name](const auto& test) { return test->testName() == name; });
  return found == activeABTests.end() ? nullptr : *found;
}

void ZAVABTestManager::SetUserBucketForTest(const std::string& name, int32_t id) {
  if (const auto test = GetTestByName(name)) test->SetUserBucket(id);
}

bool ZAVABTestManager::IsUserInCorrectSegment(const ZAVABTestScriptableObject& config) const {
  return config.targetSegmentMin <= _userSegmentValue && _userSegmentValue <= config.targetSegmentMax;
}

// --- Texts for analytics and services ---

void ZAVABTestManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) {
  // When two tests use the same name, a test that still runs counts before one that has ended.
  for (const bool isCollapsed : {false, true}) {
    for (const auto& test : activeABTests) {
      const ZAVABTestBucket* bucket = test->GetBucket();
      if (!bucket || test->IsCollapsed() != isCollapsed) continue;
      const std::string& name = test->config().abTestBucketParameterName;
      if (name.empty()) {
        ZORLogger::LogError("You must set abTestBucketParameterName for " + test->testName());
        continue;
      }
      const bool isTaken = argParameters.Contains(name);
      if (isTaken && isCollapsed) continue;
      if (isTaken && !std::exchange(hasReportedConflict, true)) {
        ZORLogger::LogErrorFormatAsException(
            "[ZAVABTestManager] Player Data Dictionary Key '{0}' already exists (parameter conflict between active "
            "tests!). Overwriting value...",
            name);
      }
      argParameters[name] = bucket->analyticsName();
    }
  }
  argParameters[USER_SEGMENT_KEY] = std::to_string(_userSegmentValue);
}

std::string ZAVABTestManager::GetActiveABTestServiceData() const {
  if (activeABTests.empty()) return "(No Tests)";
  std::vector<std::string> entries;
  for (const auto& test : activeABTests) {
    const ZAVABTestBucket* bucket = test->GetBucket();
    entries.push_back((test->IsCollapsed() ? "(collapsed)" : "") + test->testName() + "-" +
                      (bucket ? bucket->analyticsName() : "(No Bucket)"));
  }
  return engine::Join(entries, ",");
}

std::string ZAVABTestManager::GetDescriptionOfABTest(size_t index) const {
  const ZAVABTestBucket* bucket = index < activeABTests.size() ? activeABTests[index]->GetUserBucket() : nullptr;
  if (!bucket) return "(None)";
  const ZAVABTest& test = *activeABTests[index];
  const bool isMoved = test.GetCollapsedBucket() && test.GetCollapsedBucket() != bucket;
  return engine::Format("{0}: {1}/{2} ({3})", test.testName(), bucket->id, bucket->name.empty() ? "-" : bucket->name,
                        isMoved ? "Collapsed" : "Original");
}

// --- Saving ---

void ZAVABTestManager::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(USER_SEGMENT_KEY, _userSegmentValue);
  for (const auto& test : activeABTests) test->SaveMyData(writer);
}

void ZAVABTestManager::LoadMyData(ZAVIStorageReader& reader) {
  if (_userSegmentValue == 0) _userSegmentValue = engine::Random::General().Next(1, 101);
  _userSegmentValue = reader.GetInt(USER_SEGMENT_KEY, _userSegmentValue);
  activeABTests.clear();
  for (const auto& config : scriptableObjectConfigs) CreateABTest(config);
  for (const auto& test : activeABTests) test->LoadMyData(reader);
  hasLoadedData = true;
}

ENGINE_COMPONENT(ZAVABTestManager)

}  // namespace ZOR
