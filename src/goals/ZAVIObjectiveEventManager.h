#pragma once

namespace ZOR {

// An event that celebrates in its own way when a deal's objective is reached.
class ZAVIObjectiveEventManager {
 public:
  virtual ~ZAVIObjectiveEventManager() = default;

  // While the header shows what the deal asks for: it comes in, and goes up to its place.
  virtual void PlayObjectiveHeaderIntroInAudio() = 0;
  virtual void PlayObjectiveHeaderIntroUpAudio() = 0;
  virtual void PlayObjectiveVictorySound() = 0;
  virtual bool ShouldShowObjectiveWinningSequence() const = 0;
  virtual float GetObjectiveWinningSequenceDelay() const = 0;  // seconds
};

}  // namespace ZOR
