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

// A sound: assets/sounds/NAME.ogg, .wav or .flac, with one channel or two. Only its length is known at once; LoadData
// or the first play reads the samples. Long sounds are read on another thread and begin a few frames later.
class AudioClip final : public Asset {
 public:
  // Makes a sound from samples. With two channels, left and right samples take turns.
  static std::shared_ptr<AudioClip> Create(std::string name, std::vector<int16_t> samples, int channels, int frequency);
  ~AudioClip() override { UnloadData(); }

  float length() const { return static_cast<float>(_samples) / static_cast<float>(_frequency); }  // in seconds
  int samples() const { return _samples; }  // number of samples in each channel
  int channels() const { return _channels; }
  int frequency() const { return _frequency; }

  // Returns false and logs an error when the file can't be read.
  bool LoadData();
  // Frees the samples. Sources that play the clip still play it to its end.
  void UnloadData();
  bool isLoaded() const;  // also true while the samples are being read

 private:
  friend class AudioSource;
  friend struct AudioClipFile;

  // Null while the samples are being read.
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
