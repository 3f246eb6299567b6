#pragma once

namespace ZOR {

// An event with its own sounds and its own celebration for the objective of a deal.
class ZAVIObjectiveEventManager {
 public:
  virtual ~ZAVIObjectiveEventManager() = default;

  // The sounds at the beginning of a deal: the objective comes to the middle of the screen, and then rises to the
  // header.
  virtual void PlayObjectiveHeaderIntroInAudio() = 0;
  virtual void PlayObjectiveHeaderIntroUpAudio() = 0;
  virtual void PlayObjectiveVictorySound() = 0;
  virtual bool ShouldShowObjectiveWinningSequence() const = 0;
  virtual float GetObjectiveWinningSequenceDelay() const = 0;  // in seconds
};

}  // namespace ZOR
