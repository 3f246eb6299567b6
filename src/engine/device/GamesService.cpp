#include "engine/device/GamesService.h"

#include <utility>

#include "engine/core/PerGame.h"

namespace engine {

namespace {

class NoService final : public GamesService {
 public:
  const GamesServiceUser* localUser() const override { return nullptr; }
  void Authenticate(Callback<bool, std::string> onAnswered) override { onAnswered(false, ""); }
  Achievement CreateAchievement() override { return nullptr; }
  void LoadAchievements(Callback<std::vector<Achievement>> onLoaded) override { onLoaded({}); }
  void ReportProgress(const Achievement&) override {}
  void ReportScore(int64_t, const std::string&) override {}
  void LoadPlayersScore(const std::string&, Callback<bool, int64_t> onAnswered) override { onAnswered(false, 0); }
  void ShowAchievementsUI() override {}
  void ShowLeaderboardUI() override {}
};

PerGame<std::shared_ptr<GamesService>> Active;

}  // namespace

GamesService& GamesService::active() {
  if (!*Active) *Active = Make<NoService>();
  return **Active;
}

void GamesService::active(std::shared_ptr<GamesService> service) {
  *Active = std::move(service);
}

}  // namespace engine
