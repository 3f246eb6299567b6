#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The survey that runs at the moment, and whom it is for. A list without entries admits everybody.
struct ZORSurveyData {
  std::string url;  // none, no survey
  int32_t version = 1;
  int32_t minDaysBetweenPrompts = 3;
  int32_t maxPrompts = 2;
  std::vector<std::string> validAppVersions;
  std::vector<std::string> validPlatforms;  // in lower case
  bool isForExistingUsersOnly = false;
  std::string requiredABTestName;
  int32_t requiredABTestBucketId = -1;  // any
  // Tests of the remote configuration: the player's bucket in each group. A survey may invite only certain buckets of
  // one group, each with a page of its own at the same place in firebaseOverrideUrls.
  engine::Dictionary<std::string, std::string> firebaseABTests;
  std::string requiredFirebaseBucketGroup;
  std::vector<std::string> requiredFirebaseTestNames;
  std::vector<std::string> firebaseOverrideUrls;

  // As the remote parameters have it.
  static ZORSurveyData FromAdParams();
};

// Invites players to a survey on a web page, a few times and not too often. A new address or version is a new survey.
class ZORSurveyPrompter final : public engine::Object, public virtual ZAVISaveable {
 public:
  explicit ZORSurveyPrompter(engine::Function<ZORSurveyData()> argGetSurvey) : getSurvey(std::move(argGetSurvey)) {}

  bool AttemptToShowSurveyPrompt();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  // The survey's address. Empty when the player isn't to be asked.
  std::string GetUrlIfInvited(const ZORSurveyData& survey);
  void ShowSurveyPrompt(const std::string& url);

  engine::Function<ZORSurveyData()> getSurvey;
  std::string lastSurveyUrl;
  int32_t lastSurveyVersion = 0;
  engine::DateTime lastSurveyPromptTime;
  int32_t currSurveyTimesPrompted = 0;
  bool currSurveyTaken = false;
};

}  // namespace ZOR
