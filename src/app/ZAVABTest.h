#pragma once

#include <cstdint>
#include <string>

#include "app/ZAVABTestScriptableObject.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

enum class ZAVABCollapseSource : int32_t { NotCollapsed = 0, Debug = 1, AdParams = 2 };

// One test and this player's place in it. A player is placed once, at the first start with the test, and stays there
// until the test collapses: then all players get the bucket that has won.
class ZAVABTest final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Bucket = ZAVABTestBucket;

  // A set-up that makes no sense is logged, and nobody takes part.
  explicit ZAVABTest(engine::Ref<ZAVABTestScriptableObject> argConfig);

  engine::Callback<const Bucket&> onUserBucketAssigned;
  engine::Callback<const Bucket&> onTestCollapsed;  // of a player who had another bucket before

  const ZAVABTestScriptableObject& config() const { return *_config; }
  const std::string& testName() const { return _config->testName; }

  // Once the data is loaded. Later calls do nothing, unless the player couldn't be placed yet.
  void Init(bool isNewUser);
  bool IsUserEligibleForTest() const;

  // What is in effect for this player. Missing outside the test.
  const Bucket* GetBucket() const;
  const Bucket* GetUserBucket() const { return _isUserInTest ? userBucket : nullptr; }
  const Bucket* GetCollapsedBucket() const { return _isCollapsed ? collapsedBucket : nullptr; }
  // Empty, and an error, when none is in effect.
  std::string GetBucketName() const;
  const Bucket* GetBucketWithID(int32_t id) const;
  const Bucket* GetBucketWithName(const std::string& name) const;
  void SetUserBucket(int32_t id) { userBucket = GetBucketWithID(id); }
  bool HasInitialTestPlacementHappened() const { return initialTestPlacementHappened; }
  bool IsUserInTest() const { return _isUserInTest; }
  bool IsCollapsed() const { return _isCollapsed; }

  // Takes effect when the test is next initialised.
  void CollapseToBucket(int32_t bucketID, bool futureUsersOnly, ZAVABCollapseSource source);
  void ForceUserIntoTestAndBucket(int32_t bucketID);
  bool ShouldUserBeForcedIntoTestAndBucket() const { return !initialTestPlacementHappened && GetForcedBucket(); }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool ShouldUserBeInTest(bool isNewUser) const;
  const Bucket* PickRandomBucketForUser() const;
  std::string Key(const char* name) const { return testName() + "." + name; }
  // Kept outside the saved game, so that a link works before that is loaded. Missing when none is forced.
  const Bucket* GetForcedBucket() const;
  void ClearForcedBucket();

  engine::Ref<ZAVABTestScriptableObject> _config;
  bool isUsable = false;
  bool initialized = false;
  bool dataLoaded = false;
  bool initialTestPlacementHappened = false;
  bool _isUserInTest = false;
  const Bucket* userBucket = nullptr;
  bool _isCollapsed = false;
  ZAVABCollapseSource collapseSource = ZAVABCollapseSource::NotCollapsed;
  const Bucket* collapsedBucket = nullptr;
  bool collapseForFutureUsersOnly = false;
};

}  // namespace ZOR
