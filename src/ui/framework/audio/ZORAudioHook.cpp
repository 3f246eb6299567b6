#include "ui/framework/audio/ZORAudioHook.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Text.h"
#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

ZORAudioHook::ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, bool keepInMemory)
    : ZORAudioHook(std::move(clip), nullptr, keepInMemory) {}

ZORAudioHook::ZORAudioHook(std::shared_ptr<engine::AudioClip> clip, std::shared_ptr<engine::AudioClip> reducedAudioClip,
                           bool keepInMemory)
    : _clip(std::move(clip)), _reducedAudioClip(std::move(reducedAudioClip)), _keepInMemory(keepInMemory) {}

const std::shared_ptr<engine::AudioClip>& ZORAudioHook::clip() const {
  const engine::Ref<ZORGameManagerBase> app = ZORGameManagerBase::instance();
  // Players who want fewer animations hear fewer sounds, too.
  const bool isReduced = app->baseSettings().isReducedAudioEnabled || app->baseSettings().isReducedAnimationsEnabled;
  return isReduced ? _reducedAudioClip : _clip;
}

std::shared_ptr<ZORAudioRequest> ZORAudioHook::Play(engine::Callback<> onAudioHookPlayed, float delay,
                                                    int32_t timesToPlay, float pitch) const {
  return ZORAudioManager::instance()->PlayAudioHook(*this, std::move(onAudioHookPlayed), delay, timesToPlay, pitch);
}

void ZORAudioHook::Preload(bool loadEvenIfAudioIsOff) const {
  ZORAudioManager::instance()->PreloadAudioHook(*this, loadEvenIfAudioIsOff);
}

}  // namespace ZOR

namespace {

constexpr std::string_view kFolder = "sounds/";
constexpr std::string_view kReduced = "reduced=";
constexpr std::string_view kAlways = "always";
constexpr std::string_view kVaried = "varied";
constexpr std::string_view kKeep = "keep";

std::string SoundOf(const engine::AudioClip& clip) {
  return clip.name().substr(kFolder.size());
}

}  // namespace

bool engine::FieldText<ZOR::ZORAudioHook>::Parse(std::string_view text, ZOR::ZORAudioHook& value) {
  value = {};
  bool isWhole = true;
  for (const std::string& word : Split(text, " ", EmptyParts::Drop)) {
    if (word == kKeep) {
      value._keepInMemory = true;
      continue;
    }
    if (word == kVaried) {
      value._isVaried = true;
      continue;
    }
    if (word == kAlways) {
      value._reducedAudioClip = value._clip;
      continue;
    }
    const bool isReduced = word.starts_with(kReduced);
    std::shared_ptr<AudioClip>& clip = isReduced ? value._reducedAudioClip : value._clip;
    clip = Assets::Load<AudioClip>(std::string(kFolder) + word.substr(isReduced ? kReduced.size() : 0));
    isWhole &= clip != nullptr;
  }
  return isWhole;
}

std::string engine::FieldText<ZOR::ZORAudioHook>::Print(const ZOR::ZORAudioHook& value) {
  std::vector<std::string> words;
  if (value._clip) words.push_back(SoundOf(*value._clip));
  if (value._reducedAudioClip && value._reducedAudioClip == value._clip) {
    words.emplace_back(kAlways);
  } else if (value._reducedAudioClip) {
    words.push_back(std::string(kReduced) + SoundOf(*value._reducedAudioClip));
  }
  if (value._isVaried) words.emplace_back(kVaried);
  if (value._keepInMemory) words.emplace_back(kKeep);
  return Join(words, " ");
}
