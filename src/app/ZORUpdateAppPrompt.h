#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the player to fetch a newer version that a remote parameter announces: on three days at most.
class ZORUpdateAppPrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  bool ShouldShow();
  bool AttemptToShow();
  void Show();

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  void OnLater();
  void OnUpdate();

  int32_t currentUpdatePromptVersion = 0;  // the version that the prompt has announced last
  int32_t timesPrompted = 0;
  engine::DateTime scheduledTime;  // don't ask before this; the default: at once
};

}  // namespace ZOR
