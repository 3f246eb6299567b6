#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/ZAVABTest.h"
#include "engine/scene/Component.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Tries out variants of the game on groups of players. The tests are definitions that the scene lists; this game has
// none at the moment.
class ZAVABTestManager : public ZORSingletonManagerBehaviour<ZAVABTestManager> {
 public:
  using Tests = std::vector<std::shared_ptr<ZAVABTest>>;

  virtual void InitializeTests(bool argIsFreshInstall);
  // Puts this player into a group of a test, both by their names in analytics.
  virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName);
  // What becomes known of the player may open a test.
  void SetUserProperty(const std::string& key, const std::string& value);

  // Missing when there is one of that name. Those that the scene lists are made when the game loads.
  std::shared_ptr<ZAVABTest> CreateABTest(engine::Ref<ZAVABTestScriptableObject> config);
  const Tests& GetActiveABTests() const { return activeABTests; }
  std::shared_ptr<ZAVABTest> GetTestByName(const std::string& name) const;  // missing when there is none
  int32_t userSegmentValue() const { return _userSegmentValue; }
  bool IsUserInCorrectSegment(const ZAVABTestScriptableObject& config) const;
  void SetUserBucketForTest(const std::string& name, int32_t id);
  // A game's own condition for players of any test.
  virtual bool IsValidCustomUserCheck(const ZAVABTestScriptableObject& config) const { return true; }

  void PopulatePlayerData(ZORTypedEventParameters& argParameters);
  // For customer support.
  std::string GetActiveABTestServiceData() const;
  std::string GetDescriptionOfABTest(size_t index) const;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // For derived classes: called when a test was made, and when this player has a place in each test.
  virtual void ConfigureTest(ZAVABTest& test) {}
  virtual void HandleTestsInitialized() {}
  // These tell analytics.
  virtual void HandleUserBucketSelected(const ZAVABTest& test, const ZAVABTestBucket& bucket);
  virtual void HandleAbTestCollapsed(const ZAVABTest& test, const ZAVABTestBucket& bucket);

 private:
  void HandleAdParams();

  std::vector<engine::Ref<ZAVABTestScriptableObject>> scriptableObjectConfigs;  // set in the scene

  Tests activeABTests;
  int32_t _userSegmentValue = 0;  // from 1 to 100
  bool hasLoadedData = false;
  bool testsInitialized = false;
  // A link may come before the saved game.
  std::string pendingLinkTestName;
  std::string pendingLinkBucketName;
  bool hasReportedConflict = false;
};

}  // namespace ZOR
