#include "app/ZAVABTest.h"

#include <algorithm>

#include "app/ZAVABTestManager.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Random.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {
namespace {

constexpr const char* INITIAL_TEST_PLACEMENT_KEY = "InitialTestPlacement";
constexpr const char* IS_USER_IN_TEST_KEY = "IsUserInTest";
constexpr const char* USER_BUCKET_ID_KEY = "UserBucketID";
constexpr const char* IS_COLLAPSED_KEY = "IsCollapsed";
constexpr const char* COLLAPSE_SOURCE_KEY = "CollapseSource";
constexpr const char* COLLAPSED_BUCKET_KEY = "CollapsedBucket";
constexpr const char* COLLAPSE_FOR_FUTURE_USERS_ONLY = "CollapseForFutureUsersOnly";
constexpr const char* FORCED_BUCKET_ID_KEY = "forcedBucketId";
constexpr int32_t INVALID_BUCKET_ID = -1;

template <class Flags>
bool Has(Flags targeted, Flags own) {
  return (static_cast<int32_t>(targeted) & static_cast<int32_t>(own)) != 0;
}

const char* FindFault(const ZAVABTestScriptableObject& config) {
  if (config.testName.empty()) return "test name";
  if (config.buckets.size() < 2) return "number of buckets";
  const bool isForNobody = config.targetedUserTypes == ZAVABUserTypes::Invalid ||
                           config.targetedUserPlatforms == ZAVABUserPlatforms::Invalid ||
                           config.targetedUserDevices == ZAVABUserDevices::Invalid;
  return isForNobody ? "targeted users" : nullptr;
}

}  // namespace

ZAVABTest::ZAVABTest(engine::Ref<ZAVABTestScriptableObject> argConfig) : _config(argConfig) {
  const char* fault = FindFault(*_config);
  if (fault) ZORLogger::LogErrorFormat("ZAVABTest() initialized with invalid {0}", fault);
  isUsable = !fault;
}

// --- The player's place ---

bool ZAVABTest::ShouldUserBeInTest(bool isNewUser) const {
  if (GetForcedBucket()) return true;
  const auto tests = ZAVABTestManager::instance();
  const bool isTablet = ZAVUIManagerBase::isTablet();
  return Has(_config->targetedUserTypes, isNewUser ? ZAVABUserTypes::New : ZAVABUserTypes::Existing) &&
         Has(_config->targetedUserPlatforms, ZAVABUserPlatforms::Android) &&
         Has(_config->targetedUserDevices, isTablet ? ZAVABUserDevices::Tablet : ZAVABUserDevices::Phone) &&
         (!_config->customTargetedUserScriptableObject ||
          _config->customTargetedUserScriptableObject->targetedUserAdditionalCheck()) &&
         tests->IsValidCustomUserCheck(*_config) && tests->IsUserInCorrectSegment(*_config);
}

bool ZAVABTest::IsUserEligibleForTest() const {
  return _isUserInTest || ShouldUserBeInTest(ZORGameManagerBase::instance()->isFreshInstall());
}

const ZAVABTestBucket* ZAVABTest::PickRandomBucketForUser() const {
  double sum = 0.0;
  for (const Bucket& bucket : _config->buckets) sum += bucket.weight;
  double rest = sum * engine::Random::General().NextFloat();
  for (const Bucket& bucket : _config->buckets) {
    if (rest < bucket.weight) return &bucket;
    rest -= bucket.weight;
  }
  return &_config->buckets.front();
}

void ZAVABTest::Init(bool isNewUser) {
  if (!isUsable || initialized) return;
  if (!dataLoaded) {
    ZORLogger::LogErrorFormat("ZAVABTest({0}).Init() called without LoadMyData() being called", testName());
    return;
  }
  if (!initialTestPlacementHappened) {
    const Bucket* forced = GetForcedBucket();
    const auto condition = _config->customTargetedUserScriptableObject;
    if (condition && forced) condition->SetOverrideInitialization(true);
    if (condition && !condition->targetedUserAdditionalCheck()) return;  // the player may meet the condition later
    _isUserInTest = ShouldUserBeInTest(isNewUser);
    if (_isUserInTest && collapsedBucket) {
      _isCollapsed = true;
    } else if (_isUserInTest && (!userBucket || forced)) {
      userBucket = forced ? forced : PickRandomBucketForUser();
      ClearForcedBucket();
      onUserBucketAssigned(*userBucket);
    }
    initialTestPlacementHappened = true;
  } else if (_isUserInTest && !_isCollapsed && collapsedBucket && !collapseForFutureUsersOnly) {
    _isCollapsed = true;
    if (collapsedBucket != userBucket) {
      ClearForcedBucket();
      onTestCollapsed(*collapsedBucket);
    }
  }
  initialized = true;
}

// --- Buckets ---

const ZAVABTestBucket* ZAVABTest::GetBucket() const {
  return _isCollapsed && collapsedBucket ? collapsedBucket : GetUserBucket();
}

std::string ZAVABTest::GetBucketName() const {
  const Bucket* const bucket = GetBucket();
  if (bucket && !bucket->name.empty()) return bucket->name;
  ZORLogger::LogErrorFormat("ZAVABTest({0}) Test Bucket is null or has an empty name string", testName());
  return {};
}

const ZAVABTestBucket* ZAVABTest::GetBucketWithID(int32_t id) const {
  const auto found = std::ranges::find(_config->buckets, id, &Bucket::id);
  return found == _config->buckets.end() ? nullptr : &*found;
}

const ZAVABTestBucket* ZAVABTest::GetBucketWithName(const std::string& name) const {
  const auto found = std::ranges::find(_config->buckets, name, &Bucket::name);
  return found == _config->buckets.end() ? nullptr : &*found;
}

void ZAVABTest::CollapseToBucket(int32_t bucketID, bool futureUsersOnly, ZAVABCollapseSource source) {
  collapsedBucket = GetBucketWithID(bucketID);
  collapseForFutureUsersOnly = futureUsersOnly;
  collapseSource = source;
}

void ZAVABTest::ForceUserIntoTestAndBucket(int32_t bucketID) {
  const bool isDecided = _isCollapsed && collapseSource == ZAVABCollapseSource::AdParams;
  if (isDecided || GetBucketWithID(bucketID) == userBucket) return;
  initialTestPlacementHappened = false;
  engine::Preferences::SetInt(Key(FORCED_BUCKET_ID_KEY), bucketID);
}

const ZAVABTestBucket* ZAVABTest::GetForcedBucket() const {
  const int32_t id = engine::Preferences::GetInt(Key(FORCED_BUCKET_ID_KEY), INVALID_BUCKET_ID);
  return id < 0 ? nullptr : GetBucketWithID(id);
}

void ZAVABTest::ClearForcedBucket() {
  engine::Preferences::DeleteKey(Key(FORCED_BUCKET_ID_KEY));
}

// --- Saving ---

void ZAVABTest::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetBool(Key(INITIAL_TEST_PLACEMENT_KEY), initialTestPlacementHappened);
  writer.SetBool(Key(IS_USER_IN_TEST_KEY), _isUserInTest);
  if (GetUserBucket()) writer.SetInt(Key(USER_BUCKET_ID_KEY), userBucket->id);
  writer.SetBool(Key(IS_COLLAPSED_KEY), _isCollapsed);
  writer.SetInt(Key(COLLAPSE_SOURCE_KEY), static_cast<int32_t>(collapseSource));
  if (!collapsedBucket) return;
  writer.SetInt(Key(COLLAPSED_BUCKET_KEY), collapsedBucket->id);
  writer.SetBool(Key(COLLAPSE_FOR_FUTURE_USERS_ONLY), collapseForFutureUsersOnly);
}

void ZAVABTest::LoadMyData(ZAVIStorageReader& reader) {
  initialTestPlacementHappened = reader.GetBool(Key(INITIAL_TEST_PLACEMENT_KEY), false);
  _isUserInTest = reader.GetBool(Key(IS_USER_IN_TEST_KEY), false);
  userBucket = GetBucketWithID(reader.GetInt(Key(USER_BUCKET_ID_KEY), INVALID_BUCKET_ID));
  _isCollapsed = reader.GetBool(Key(IS_COLLAPSED_KEY), false);
  collapseSource = static_cast<ZAVABCollapseSource>(reader.GetInt(Key(COLLAPSE_SOURCE_KEY), 0));
  collapsedBucket = GetBucketWithID(reader.GetInt(Key(COLLAPSED_BUCKET_KEY), INVALID_BUCKET_ID));
  collapseForFutureUsersOnly = reader.GetBool(Key(COLLAPSE_FOR_FUTURE_USERS_ONLY), false);
  dataLoaded = true;
}

}  // namespace ZOR
