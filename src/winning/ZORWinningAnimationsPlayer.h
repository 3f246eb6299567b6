#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

class ZORWinningAnimationObject;
class ZORWinningAnimationPreview;
class ZORWinningAnimationsDebugController;

// Plays all winning animations one after another over the real table, for developers and artists. Each animation plays
// at full length, and in a second round as short as in a quick victory. The scene scenes/test/Wins contains this
// player:
//
//   ./play scenes/test/Wins
class ZORWinningAnimationsPlayer final : public engine::Component {
 public:
  ZORWinningAnimationsPlayer();

  // `index` is the animation's place in the list of all animations.
  void Play(size_t index);
  void PlayNext(int32_t step);
  bool isTimeLimited() const { return _isTimeLimited; }
  const ZORWinningAnimationPreview& preview() const { return *_preview; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  const std::vector<engine::Ref<ZORWinningAnimationObject>>& all() const;
  void Open();
  void PlayOrStop();
  void LimitTime(bool isLimited);
  void SavePicture() const;
  void Exit();

  engine::Ref<ZORWinningAnimationsDebugController> screen;  // the template, set in the scene
  engine::Ref<ZORWinningAnimationsDebugController> _controls;
  std::shared_ptr<ZORWinningAnimationPreview> _preview;
  size_t _index = 0;
  bool _isTimeLimited = false;
  float _waited = 0.0f;
};

}  // namespace ZOR
