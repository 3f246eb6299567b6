#include "engine/audio/AudioClip.h"

#include <sndfile.h>

#include <algorithm>
#include <chrono>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioData.h"
#include "engine/core/Log.h"

namespace engine {

// An open sound file.
struct AudioClipFile {
  explicit AudioClipFile(const std::string& path) : file(sf_open(path.c_str(), SFM_READ, &info)) {
    if (!file) LogError("Can't read the sound " + path + ": " + sf_strerror(nullptr));
  }
  ~AudioClipFile() {
    if (file) sf_close(file);
  }
  AudioClipFile(const AudioClipFile&) = delete;
  AudioClipFile& operator=(const AudioClipFile&) = delete;

  static std::shared_ptr<Asset> Load(const std::string& path) {
    for (const char* extension : {".flac", ".ogg", ".wav"}) {
      const std::string fullPath = Assets::FullPath(path + extension);
      if (fullPath.empty()) continue;
      const AudioClipFile open(fullPath);
      if (!open.file) return nullptr;
      if (open.info.channels > 2) {
        LogError("The sound " + fullPath + " has more than two channels");
        return nullptr;
      }
      auto clip = Make<AudioClip>();
      clip->_file = fullPath;
      clip->_samples = static_cast<int>(open.info.frames);
      clip->_channels = open.info.channels;
      clip->_frequency = open.info.samplerate;
      return clip;
    }
    return nullptr;
  }

  // All samples, or those read so far when a stop is requested.
  std::vector<int16_t> ReadSamples(const std::stop_token& stop) const {
    // Cuts off peaks of compressed sounds that lie beyond the full range.
    sf_command(file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    std::vector<int16_t> samples;
    samples.reserve(static_cast<size_t>(info.frames * info.channels));
    for (sf_count_t left = info.frames, read = 1; left > 0 && read > 0 && !stop.stop_requested(); left -= read) {
      const size_t before = samples.size();
      const sf_count_t second = std::min<sf_count_t>(left, info.samplerate);
      samples.resize(before + static_cast<size_t>(second * info.channels));
      read = sf_readf_short(file, samples.data() + before, second);
      samples.resize(before + static_cast<size_t>(read * info.channels));
    }
    return samples;
  }

  SF_INFO info{};
  SNDFILE* file;
};

ENGINE_ASSET_LOADER(AudioClip, AudioClipFile::Load, ".ogg", ".wav", ".flac")

std::shared_ptr<AudioClip> AudioClip::Create(std::string name, std::vector<int16_t> samples, int channels,
                                             int frequency) {
  auto clip = Make<AudioClip>();
  clip->name(std::move(name));
  clip->_samples = static_cast<int>(samples.size()) / channels;
  clip->_channels = channels;
  clip->_frequency = frequency;
  clip->_made = std::move(samples);
  return clip;
}

bool AudioClip::isLoaded() const {
  return (_data && !_data->isLost()) || _reading.valid();
}

bool AudioClip::LoadData() {
  if (isLoaded()) return true;
  if (_file.empty()) {
    _data = std::make_shared<AudioData>(_made, _channels, _frequency);
    return true;
  }
  auto open = std::make_shared<AudioClipFile>(_file);
  if (!open->file) return false;
  // Long sounds are read on another thread, since a second of sound takes up to two milliseconds.
  const std::launch when = length() > 5.0f ? std::launch::async : std::launch::deferred;
  _stop = std::stop_source();
  _reading = std::async(when, [open, stop = _stop.get_token()] { return open->ReadSamples(stop); });
  data();
  return true;
}

const std::shared_ptr<AudioData>& AudioClip::data() {
  if (_reading.valid() && _reading.wait_for(std::chrono::seconds(0)) != std::future_status::timeout) {
    _data = std::make_shared<AudioData>(_reading.get(), _channels, _frequency);
  }
  if (_data && _data->isLost()) _data = nullptr;
  return _data;
}

void AudioClip::UnloadData() {
  _stop.request_stop();
  _reading = {};  // waits until the reading thread has stopped
  _data = nullptr;
}

}  // namespace engine
