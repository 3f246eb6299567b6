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

// Plays all winning animations one after another over the real table, for those who make them: at full length, and then
// once more as short as players see them after a quick victory. It is part of scenes/test/Wins:
//
//   ./play scenes/test/Wins
class ZORWinningAnimationsPlayer final : public engine::Component {
 public:
  ZORWinningAnimationsPlayer();

  // In the order of the list.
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

  engine::Ref<ZORWinningAnimationsDebugController> screen;  // set in the scene: the template
  engine::Ref<ZORWinningAnimationsDebugController> _controls;
  std::shared_ptr<ZORWinningAnimationPreview> _preview;
  size_t _index = 0;
  bool _isTimeLimited = false;
  float _waited = 0.0f;
};

}  // namespace ZOR
