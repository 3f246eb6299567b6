#pragma once

#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORSponsorshipPromptConfig;

// Shows the offers of sponsors, one at a start at most and each only once. Remote parameters say in which days, to how
// many in a hundred players, and whether at all.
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

  std::vector<Config> sponsorshipPromptConfigs;  // the first that can be shown is
  engine::Dictionary<std::string, bool> sponsorshipPromptsShownStatus;
};

}  // namespace ZOR
