#pragma once

#include "winning/kinds/ZORWinningAnimationModel3D.h"

namespace ZOR {

// A planet with a ring, made of cards.
class ZORWinningAnimationSaturn final : public ZORWinningAnimationModel3D {
 public:
  static constexpr float DEFAULT_SPHERE_ACCURACY = 0.2f;

  ZORWinningAnimationSaturn(engine::Ref<ZORDeck> argDeck, const Rects& rects, const Stage& argStage);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 private:
  void MakeSphere(float radius);
  void MakeRing(float radius);
};

}  // namespace ZOR
