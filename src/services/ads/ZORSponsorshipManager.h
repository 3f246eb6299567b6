#pragma once

#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORSponsorshipPromptConfig;

// Shows prompts with offers of sponsors, each only once and at most one at a start. Remote parameters say in which days
// a prompt is shown, and to how many percent of the players.
class ZORSponsorshipManager final : public ZORSingletonManagerBehaviour<ZORSponsorshipManager> {
 public:
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  bool AttemptToShowSponsorshipPrompt();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Config = engine::Ref<ZORSponsorshipPromptConfig>;

  bool CanSponsorshipPromptBeShown(const ZORSponsorshipPromptConfig& config) const;
  bool ShowSponsorshipPrompt(const Config& config);

  std::vector<Config> sponsorshipPromptConfigs;  // the first one that can be shown is used
  engine::Dictionary<std::string, bool> sponsorshipPromptsShownStatus;
};

}  // namespace ZOR
