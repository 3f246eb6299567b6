#pragma once

#include <cstdint>
#include <string>

#include "app/ZAVABTestScriptableObject.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

enum class ZAVABCollapseSource : int32_t { NotCollapsed = 0, Debug = 1, AdParams = 2 };

// A test that tries out variants of the game, called buckets, and the bucket of this player. The player gets a bucket
// at the first start with the test and keeps it until the test collapses. Then all players get the winning bucket.
class ZAVABTest final : public engine::Object, public virtual ZAVISaveable {
 public:
  using Bucket = ZAVABTestBucket;

  // An invalid configuration is logged, and the test does nothing.
  explicit ZAVABTest(engine::Ref<ZAVABTestScriptableObject> argConfig);

  engine::Callback<const Bucket&> onUserBucketAssigned;
  engine::Callback<const Bucket&> onTestCollapsed;  // only when the player had another bucket before

  const ZAVABTestScriptableObject& config() const { return *_config; }
  const std::string& testName() const { return _config->testName; }

  // Chooses the player's bucket after the saved game was loaded. Call this function again when something has changed
  // that may let the player take part.
  void Init(bool isNewUser);
  bool IsUserEligibleForTest() const;

  // The bucket that is in effect for this player; null when the player isn't in the test.
  const Bucket* GetBucket() const;
  const Bucket* GetUserBucket() const { return _isUserInTest ? userBucket : nullptr; }
  const Bucket* GetCollapsedBucket() const { return _isCollapsed ? collapsedBucket : nullptr; }
  // When no bucket is in effect, the name is empty and an error is logged.
  std::string GetBucketName() const;
  const Bucket* GetBucketWithID(int32_t id) const;
  const Bucket* GetBucketWithName(const std::string& name) const;
  void SetUserBucket(int32_t id) { userBucket = GetBucketWithID(id); }
  bool HasInitialTestPlacementHappened() const { return initialTestPlacementHappened; }
  bool IsUserInTest() const { return _isUserInTest; }
  bool IsCollapsed() const { return _isCollapsed; }

  // Ends the test with a winning bucket. This takes effect at the next start of the game.
  void CollapseToBucket(int32_t bucketID, bool futureUsersOnly, ZAVABCollapseSource source);
  void ForceUserIntoTestAndBucket(int32_t bucketID);
  bool ShouldUserBeForcedIntoTestAndBucket() const { return !initialTestPlacementHappened && GetForcedBucket(); }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  bool ShouldUserBeInTest(bool isNewUser) const;
  const Bucket* PickRandomBucketForUser() const;
  std::string Key(const char* name) const { return testName() + "." + name; }
  // The bucket that a link has chosen for this player, or null. The choice is kept in the preferences, since the link
  // can arrive before the saved game is loaded.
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
