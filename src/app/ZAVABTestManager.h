#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/ZAVABTest.h"
#include "engine/scene/Component.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Tries out variants of the game on groups of players. The scene lists the tests; this game has none at the moment.
class ZAVABTestManager : public ZORSingletonManagerBehaviour<ZAVABTestManager> {
 public:
  using Tests = std::vector<std::shared_ptr<ZAVABTest>>;

  virtual void InitializeTests(bool argIsFreshInstall);
  // Puts this player into a bucket of a test, because a link asks for that. The test and the bucket are given by the
  // names that analytics use.
  virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName);
  // Tells the tests a fact about the player. Some tests take only players with certain properties.
  void SetUserProperty(const std::string& key, const std::string& value);

  // Returns null when a test of that name exists already. Tests in the scene's list are created by themselves when the
  // game loads.
  std::shared_ptr<ZAVABTest> CreateABTest(engine::Ref<ZAVABTestScriptableObject> config);
  const Tests& GetActiveABTests() const { return activeABTests; }
  std::shared_ptr<ZAVABTest> GetTestByName(const std::string& name) const;  // null when no test has this name
  int32_t userSegmentValue() const { return _userSegmentValue; }
  bool IsUserInCorrectSegment(const ZAVABTestScriptableObject& config) const;
  void SetUserBucketForTest(const std::string& name, int32_t id);
  // A game can override this function to keep players out of its tests. This game doesn't.
  virtual bool IsValidCustomUserCheck(const ZAVABTestScriptableObject& config) const { return true; }

  void PopulatePlayerData(ZORTypedEventParameters& argParameters);
  // The player's tests and buckets, for customer support.
  std::string GetActiveABTestServiceData() const;
  std::string GetDescriptionOfABTest(size_t index) const;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Called after a test was created, and after every test has chosen the player's bucket.
  virtual void ConfigureTest(ZAVABTest& test) {}
  virtual void HandleTestsInitialized() {}
  // Both functions report to analytics.
  virtual void HandleUserBucketSelected(const ZAVABTest& test, const ZAVABTestBucket& bucket);
  virtual void HandleAbTestCollapsed(const ZAVABTest& test, const ZAVABTestBucket& bucket);

 private:
  void HandleAdParams();

  std::vector<engine::Ref<ZAVABTestScriptableObject>> scriptableObjectConfigs;  // set in the scene

  Tests activeABTests;
  int32_t _userSegmentValue = 0;  // from 1 to 100
  bool hasLoadedData = false;
  bool testsInitialized = false;
  // The test and the bucket that a link asked for before the saved game was loaded.
  std::string pendingLinkTestName;
  std::string pendingLinkBucketName;
  bool hasReportedConflict = false;
};

}  // namespace ZOR
