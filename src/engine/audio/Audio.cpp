#define AL_ALEXT_PROTOTYPES
#include "engine/audio/Audio.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioData.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/FrameWait.h"

namespace engine {

namespace {

class Mixer {
 public:
  static Mixer& Get() {
    static Mixer mixer;
    return mixer;
  }
  ~Mixer() {
    alcMakeContextCurrent(nullptr);
    if (_context) alcDestroyContext(_context);
    if (_device) alcCloseDevice(_device);
  }

  bool Open() {
    if (_device) return !_isSilent;
    _isWanted = true;
    // JACK is left out: programs that use this sound server can hang for ever after one of them was killed. Without a
    // sound card, OpenAL doesn't search for cards, since its search would fill the console with messages.
    setenv("ALSOFT_DRIVERS", std::filesystem::exists("/dev/snd") ? "-jack," : "pipewire,pulse", 0);
    // These options let the sound move to other headphones and go on when the old ones are pulled out.
    const std::string options = Assets::FullPath("audio/device.conf");
    if (!options.empty()) setenv("ALSOFT_CONF", options.c_str(), 0);
    ALCdevice* const device = OpenAudible();
    if (!device) return false;
    _isSilent = false;
    Use(device, nullptr);
    return true;
  }

  // Opens another device when the present one is lost (headphones pulled out, sound server restarted) or when there was
  // none. True when a new device was opened; the voices and buffers of the old one are then gone.
  bool TakeNewDevice(double seconds) {
    // Looks less often while there is no sound device, since each search writes to the console.
    const double pause = _isSilent ? 10.0 : 1.0;
    if (!_isWanted || (_sinceLook += seconds) < pause) return false;
    _sinceLook = 0.0;
    ALCdevice* const device = _isSilent || IsLost() ? OpenAudible() : nullptr;
    if (!device) return false;
    _isSilent = false;
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(_context);
    alcCloseDevice(_device);
    Use(device, nullptr);
    _runs = true;
    ++generation;
    return true;
  }
  bool IsLost() const {
    ALCint isThere = ALC_TRUE;
    if (!_isSilent) alcGetIntegerv(_device, ALC_CONNECTED, 1, &isThere);
    return !isThere;
  }

  void Prepare() {
    if (_device) return;
    // Silent mixing needs no sound card. Without this line OpenAL would still search for cards and servers, which can
    // take for ever.
    setenv("ALSOFT_DRIVERS", "null", 0);
    const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_SHORT_SOFT,
                             ALC_FREQUENCY,
                             Audio::kSilentFrequency,
                             0};
    Use(alcLoopbackOpenDeviceSOFT(nullptr), format);
  }

  void Advance(double seconds, bool isAnythingPlaying) {
    clock += seconds;
    if (!_isSilent) {
      constexpr double kSilence = 5.0;  // seconds without a sound until the device is paused, to save power
      _silence = isAnythingPlaying ? 0.0 : _silence + seconds;
      Run(!_isPaused && _silence < kSilence);
      return;
    }
    if (!isAnythingPlaying) return;
    std::array<int16_t, 1024> unheard;
    _due += seconds * Audio::kSilentFrequency;
    while (_due >= 1.0) {
      const int count = static_cast<int>(std::min<double>(_due, unheard.size() / 2));
      alcRenderSamplesSOFT(_device, unheard.data(), count);
      if (recording) recording->insert(recording->end(), unheard.begin(), unheard.begin() + 2 * count);
      _due -= count;
    }
  }

  void Pause(bool paused) {
    _isPaused = paused;
    if (!_isSilent) Run(!paused && _silence == 0.0);
  }

  double clock = 0.0;
  std::vector<int16_t>* recording = nullptr;
  int generation = 0;  // goes up with each new device

 private:
  // Null when there is no sound device. In that case OpenAL offers a device without output, which is refused here.
  static ALCdevice* OpenAudible() {
    ALCdevice* const device = alcOpenDevice(nullptr);
    if (!device || alcGetString(device, ALC_ALL_DEVICES_SPECIFIER) != std::string_view("No Output")) return device;
    alcCloseDevice(device);
    return nullptr;
  }
  void Run(bool runs) {
    if (std::exchange(_runs, runs) == runs) return;
    (runs ? alcDeviceResumeSOFT : alcDevicePauseSOFT)(_device);
  }
  void Use(ALCdevice* device, const ALCint* format) {
    _device = device;
    _context = alcCreateContext(device, format);
    alcMakeContextCurrent(_context);
  }

  ALCdevice* _device = nullptr;
  ALCcontext* _context = nullptr;
  double _due = 0.0;  // samples that are yet to be mixed
  double _silence = 0.0;
  double _sinceLook = 0.0;
  bool _isPaused = false;
  bool _runs = true;
  bool _isWanted = false;  // OpenDevice has asked for a device that can be heard
  bool _isSilent = true;
};

}  // namespace

bool Audio::OpenDevice() {
  return Mixer::Get().Open();
}

double Audio::clock() {
  return Mixer::Get().clock;
}

void Audio::Step(double seconds) {
  if (Mixer::Get().TakeNewDevice(seconds)) AudioSource::RenewAll();
  Mixer::Get().Advance(seconds, AudioSource::IsAnyActive());
  AudioSource::StepAll();
  if (AudioSource::IsAnyActive()) FrameWait::AtMost(FrameWait::kLongestStep);
}

bool Audio::isLost() {
  return Mixer::Get().IsLost();
}

void Audio::Record(std::vector<int16_t>* samples) {
  Mixer::Get().recording = samples;
}

void Audio::Pause(bool paused) {
  Mixer::Get().Pause(paused);
}

AudioData::AudioData(const std::vector<int16_t>& samples, int channels, int frequency) {
  Mixer::Get().Prepare();
  _generation = Mixer::Get().generation;
  alGenBuffers(1, &_buffer);
  alBufferData(_buffer, channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(int16_t)), frequency);
}

AudioData::~AudioData() {
  if (!isLost()) alDeleteBuffers(1, &_buffer);
}

bool AudioData::isLost() const {
  return _generation != Mixer::Get().generation;
}

}  // namespace engine
