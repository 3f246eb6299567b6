#pragma once

namespace ZOR {

// An event that celebrates in its own way when a deal's objective is reached.
class ZAVIObjectiveEventManager {
 public:
  virtual ~ZAVIObjectiveEventManager() = default;

  virtual void PlayObjectiveVictorySound() = 0;
  virtual bool ShouldShowObjectiveWinningSequence() const = 0;
  virtual float GetObjectiveWinningSequenceDelay() const = 0;  // seconds
};

}  // namespace ZOR
