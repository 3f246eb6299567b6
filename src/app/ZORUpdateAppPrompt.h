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

  int32_t currentUpdatePromptVersion = 0;  // for which it was asked last
  int32_t timesPrompted = 0;
  engine::DateTime scheduledTime;  // not before this; the default is now
};

}  // namespace ZOR
