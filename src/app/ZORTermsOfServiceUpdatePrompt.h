#pragma once

#include <string>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks players to accept the terms when a remote parameter announces new ones. New players have accepted the current
// terms by starting to play.
class ZORTermsOfServiceUpdatePrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  void OnFreshInstall();
  void OnAdParamsReady();
  bool ShouldShow();
  bool AttemptToShow();
  void Show();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  std::string currentUpdatePromptVersion;  // the version of the terms that the player has accepted
  std::string latestUpdatePromptVersion;
};

}  // namespace ZOR
