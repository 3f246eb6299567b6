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

// The current survey and the players for whom it is meant. An empty list allows all players.
struct ZORSurveyData {
  std::string url;  // empty when there is no survey
  int32_t version = 1;
  int32_t minDaysBetweenPrompts = 3;
  int32_t maxPrompts = 2;
  std::vector<std::string> validAppVersions;
  std::vector<std::string> validPlatforms;  // in lower case
  bool isForExistingUsersOnly = false;
  std::string requiredABTestName;
  int32_t requiredABTestBucketId = -1;  // -1 allows all buckets
  // `firebaseABTests` has the player's bucket for each group of tests. A survey for one group goes only to the listed
  // buckets, and firebaseOverrideUrls can give each of these buckets its own address.
  engine::Dictionary<std::string, std::string> firebaseABTests;
  std::string requiredFirebaseBucketGroup;
  std::vector<std::string> requiredFirebaseTestNames;
  std::vector<std::string> firebaseOverrideUrls;

  // Reads the survey from the remote parameters.
  static ZORSurveyData FromAdParams();
};

// Invites players to a survey on a web page, a limited number of times and with some days in between. A new address or
// version counts as a new survey.
class ZORSurveyPrompter final : public engine::Object, public virtual ZAVISaveable {
 public:
  explicit ZORSurveyPrompter(engine::Function<ZORSurveyData()> argGetSurvey) : getSurvey(std::move(argGetSurvey)) {}

  bool AttemptToShowSurveyPrompt();

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  // The survey's address, or an empty text when the player isn't invited.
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
