#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"

namespace engine {

// The states that an animator can be in, and which state follows which:
//
//   <AnimatorController>
//     <parameters name="isOpen" value="0"/>
//     <layers start="Closed">
//       <states name="Closed" clip="clips/lid_rest"><next state="Opening" when="isOpen"/></states>
//       <states name="Opening" clip="clips/lid_open"><next state="Open" atEnd="true"/></states>
//       <states name="Open" behaviour="ZORPuppetBehavior"><next state="Closed" when="!isOpen"/></states>
//     </layers>
//   </AnimatorController>
class AnimatorController final : public Definition {
 public:
  struct Parameter {
    std::string name;
    float value = 0.0f;  // for a flag 0 or 1
    void Fields(FieldVisitor& fields);
  };
  struct Next {
    std::string state;
    std::string when;    // "isOpen": this flag must be set; "!isOpen": the flag must not be set; empty: always
    bool atEnd = false;  // only once the clip is over
    void Fields(FieldVisitor& fields);
  };
  struct State {
    std::string name;
    Ref<AnimationClip> clip;  // missing: nothing moves in this state
    float speed = 1.0f;
    std::string behaviour;  // class of the StateBehaviour that runs during this state
    std::vector<Next> next;
    void Fields(FieldVisitor& fields);
  };
  // Each layer is in a state of its own. Where two layers move the same field, the later one wins.
  struct Layer {
    std::string start;  // name of the first state; empty: the first in the list
    std::vector<State> states;
    void Fields(FieldVisitor& fields);
  };

  std::vector<Parameter> parameters;
  std::vector<Layer> layers;

  bool hasClips() const;
  void Fields(FieldVisitor& fields) override;
};

}  // namespace engine
