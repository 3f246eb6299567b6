#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace engine {

class ClipPose;

// Plays named clips on its object, one at a time, in game time.
//
//   <ClipPlayer clip="clips/hint_hand" clips="clips/hint_tap" playsAutomatically="true"/>
class ClipPlayer final : public Component {
 public:
  ClipPlayer();
  ~ClipPlayer() override;

  // The default clip, which plays when Play gets no name. Setting the default clip also adds it to the player's clips.
  Ref<AnimationClip> clip() const { return _clip; }
  void clip(Ref<AnimationClip> clip);
  // Whether the default clip plays whenever the object becomes active.
  bool playsAutomatically() const { return _playsAutomatically; }
  void playsAutomatically(bool plays) { _playsAutomatically = plays; }
  float speed() const { return _speed; }
  void speed(float speed) { _speed = speed; }

  // Adds a clip under a name, or under the clip's own name if none is given. An earlier clip of the same name is
  // replaced.
  void AddClip(Ref<AnimationClip> clip, std::string name = {});
  Ref<AnimationClip> GetClip(std::string_view name) const;  // missing when there is none

  // An empty name means the default clip. False when there is no such clip, which is logged.
  bool Play(std::string_view name = {}, float fromTime = 0.0f);
  // Plays a clip once the present clip and all clips that were queued before are over.
  bool PlayQueued(std::string_view name);
  // Ends the clip and leaves the object in its present pose.
  void Stop();
  bool isPlaying() const { return _playing >= 0; }
  bool isPlaying(std::string_view name) const;
  float time() const { return _time; }  // in seconds, since the start of the clip that plays

  // Puts the object into the pose that a clip has at a time, or at a share of its length, without playing the clip.
  bool Pose(std::string_view name, float time);
  bool PoseNormalized(std::string_view name, float share);

  // Moves all objects whose clips play. Called once in each frame.
  static void StepAll(float seconds);

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct NamedClip {
    std::string name;
    Ref<AnimationClip> clip;
    std::unique_ptr<ClipPose> pose;  // made when it is first needed
  };

  int Find(std::string_view name) const;  // -1 when there is none
  int FindNeeded(std::string_view name) const;
  void Show(int clip, float time);
  void PlayClip(int clip, float fromTime);
  void Step(float seconds);

  Ref<AnimationClip> _clip;
  std::vector<Ref<AnimationClip>> _clips;  // from the object's file
  std::vector<NamedClip> _named;
  std::vector<int> _queue;
  int _playing = -1;
  float _time = 0.0f;
  float _speed = 1.0f;
  bool _playsAutomatically = false;
};

}  // namespace engine
