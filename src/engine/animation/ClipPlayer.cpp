#include "engine/animation/ClipPlayer.h"

#include "engine/animation/ClipPose.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/StepList.h"
#include "engine/scene/FrameWait.h"

namespace engine {

namespace {

PerGame<StepList<ClipPlayer>> Playing;

}  // namespace

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() {
  Stop();  // a clip that began on an inactive object isn't ended by OnDisable
}

void ClipPlayer::clip(Ref<AnimationClip> clip) {
  _clip = clip;
  if (clip) AddClip(clip);
}

void ClipPlayer::AddClip(Ref<AnimationClip> clip, std::string name) {
  if (name.empty()) name = clip->clipName();
  const int known = Find(name);
  if (known < 0) {
    _named.push_back({std::move(name), clip, nullptr});
  } else if (_named[known].clip != clip) {
    _named[known] = {std::move(name), clip, nullptr};
  }
}

Ref<AnimationClip> ClipPlayer::GetClip(std::string_view name) const {
  const int found = Find(name);
  return found < 0 ? nullptr : _named[found].clip;
}

int ClipPlayer::Find(std::string_view name) const {
  if (name.empty() && _clip) name = _clip->clipName();
  for (size_t i = 0; i < _named.size(); ++i) {
    if (_named[i].name == name) return static_cast<int>(i);
  }
  return -1;
}

int ClipPlayer::FindNeeded(std::string_view name) const {
  const int found = Find(name);
  if (found < 0) LogError(this->name() + " has no clip " + (name.empty() ? "of its own" : std::string(name)));
  return found;
}

bool ClipPlayer::Play(std::string_view name, float fromTime) {
  const int clip = FindNeeded(name);
  if (clip < 0) return false;
  _queue.clear();
  PlayClip(clip, fromTime);
  return true;
}

bool ClipPlayer::PlayQueued(std::string_view name) {
  const int clip = FindNeeded(name);
  if (clip < 0) return false;
  if (isPlaying()) {
    _queue.push_back(clip);
  } else {
    PlayClip(clip, 0.0f);
  }
  return true;
}

void ClipPlayer::PlayClip(int clip, float fromTime) {
  if (!isPlaying()) Playing->Add(this);
  _playing = clip;
  _time = fromTime;
  Show(clip, fromTime);
}

void ClipPlayer::Stop() {
  if (isPlaying()) Playing->Remove(this);
  _playing = -1;
  _queue.clear();
}

bool ClipPlayer::isPlaying(std::string_view name) const {
  return isPlaying() && _playing == Find(name);
}

bool ClipPlayer::Pose(std::string_view name, float time) {
  const int clip = FindNeeded(name);
  if (clip < 0) return false;
  Show(clip, time);
  return true;
}

bool ClipPlayer::PoseNormalized(std::string_view name, float share) {
  const int clip = FindNeeded(name);
  if (clip < 0) return false;
  Show(clip, share * _named[clip].clip->length());
  return true;
}

void ClipPlayer::Show(int clip, float time) {
  NamedClip& shown = _named[clip];
  if (!shown.pose) shown.pose = std::make_unique<ClipPose>(shown.clip, transform());
  shown.pose->Show(time);
}

void ClipPlayer::StepAll(float seconds) {
  Playing->Run([seconds](ClipPlayer& player) { Guard(player.name(), [&] { player.Step(seconds); }); });
  if (!Playing->empty()) FrameWait::AtMost(0.0);
}

void ClipPlayer::Step(float seconds) {
  _time += seconds * _speed;
  const AnimationClip& clip = *_named[_playing].clip;
  const float length = clip.length();
  if (clip.wrapMode != ClipWrapMode::Once || _time < length) {
    Show(_playing, _time);
    return;
  }
  Show(_playing, length);
  if (_queue.empty()) {
    Stop();
    return;
  }
  const int next = _queue.front();
  _queue.erase(_queue.begin());
  PlayClip(next, _time - length);
}

void ClipPlayer::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("clip", _clip);
  fields("clips", _clips);
  fields("speed", _speed);
  fields("playsAutomatically", _playsAutomatically);
}

void ClipPlayer::OnFieldsChanged() {
  for (const Ref<AnimationClip>& clip : _clips) {
    if (clip) AddClip(clip);
  }
  if (_clip) AddClip(_clip);
}

void ClipPlayer::OnEnable() {
  if (_playsAutomatically) Play();
}

void ClipPlayer::OnDisable() {
  Stop();
}

ENGINE_COMPONENT(ClipPlayer)

}  // namespace engine
