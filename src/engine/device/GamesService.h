#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Object.h"

namespace engine {

struct GamesServiceUser {
  std::string id;
  std::string userName;
  bool authenticated = false;
};

// An achievement as the service keeps it.
struct GamesServiceAchievement {
  std::string id;
  double percentCompleted = 0.0;
  DateTime lastReportedDate;  // the earliest date if never reported

  bool completed() const { return percentCompleted >= 100.0; }
};

// The phone's games service, where players sign in, earn achievements and compare their scores. It answers through
// callbacks, on the main thread.
class GamesService : public Object {
 public:
  using Achievement = std::shared_ptr<GamesServiceAchievement>;

  // The service in use. On a PC, nobody can sign in to this service. Tests set a service of their own.
  static GamesService& active();
  static void active(std::shared_ptr<GamesService> service);

  // Null while nobody is signed in.
  virtual const GamesServiceUser* localUser() const = 0;
  // Signs the player in. The callback gets whether that worked, and the reason if not.
  virtual void Authenticate(Callback<bool, std::string> onAnswered) = 0;

  virtual Achievement CreateAchievement() = 0;  // may be null
  virtual void LoadAchievements(Callback<std::vector<Achievement>> onLoaded) = 0;
  virtual void ReportProgress(const Achievement& achievement) = 0;

  virtual void ReportScore(int64_t score, const std::string& leaderboard) = 0;
  // Loads the player's best score of all time.
  virtual void LoadPlayersScore(const std::string& leaderboard, Callback<bool, int64_t> onAnswered) = 0;

  virtual void ShowAchievementsUI() = 0;
  virtual void ShowLeaderboardUI() = 0;
};

}  // namespace engine
