#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <stop_token>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

class AudioData;

// A sound: assets/sounds/NAME.ogg, .wav or .flac, with one channel or two. Its length is known at once; the samples are
// read when it first plays, or on request. Long ones are read beside the game and begin a few frames later.
class AudioClip final : public Asset {
 public:
  // From samples; of two channels the left and the right one in turn.
  static std::shared_ptr<AudioClip> Create(std::string name, std::vector<int16_t> samples, int channels, int frequency);
  ~AudioClip() override { UnloadData(); }

  float length() const { return static_cast<float>(_samples) / static_cast<float>(_frequency); }  // in seconds
  int samples() const { return _samples; }                                                        // of each channel
  int channels() const { return _channels; }
  int frequency() const { return _frequency; }

  // False, and an error, when the file can't be read.
  bool LoadData();
  // Sources that play the clip go on to its end.
  void UnloadData();
  bool isLoaded() const;  // or being read

 private:
  friend class AudioSource;
  friend struct AudioClipFile;

  // Null while it is being read.
  const std::shared_ptr<AudioData>& data();

  std::string _file;
  std::vector<int16_t> _made;  // the samples of a clip without a file
  std::stop_source _stop;
  std::future<std::vector<int16_t>> _reading;
  std::shared_ptr<AudioData> _data;
  int _samples = 0;
  int _channels = 1;
  int _frequency = 44100;
};

}  // namespace engine
