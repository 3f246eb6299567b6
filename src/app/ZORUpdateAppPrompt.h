#pragma once

#include <cstdint>

#include "engine/core/DateTime.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the player to install a newer version that a remote parameter announces, on three days at most.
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

  int32_t currentUpdatePromptVersion = 0;  // the latest version that was announced
  int32_t timesPrompted = 0;
  engine::DateTime scheduledTime;  // the prompt isn't shown before this time
};

}  // namespace ZOR
