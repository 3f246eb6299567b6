#pragma once

#include <cstdint>
#include <vector>

namespace engine {

// The samples of a sound inside the mixer. The clip and all sources that play it share them.
class AudioData {
 public:
  AudioData(const std::vector<int16_t>& samples, int channels, int frequency);
  ~AudioData();
  AudioData(const AudioData&) = delete;
  AudioData& operator=(const AudioData&) = delete;

  unsigned buffer() const { return _buffer; }
  bool isLost() const;  // the device that held the samples is gone

 private:
  unsigned _buffer = 0;
  int _generation = 0;
};

}  // namespace engine
