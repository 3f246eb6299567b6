#pragma once

#include "winning/kinds/ZORWinningAnimationModel3D.h"

namespace ZOR {

// A turning drum, made of four rings of cards.
class ZORWinningAnimationOutsideCylinder : public ZORWinningAnimationModel3D {
 public:
  ZORWinningAnimationOutsideCylinder(engine::Ref<ZORDeck> argDeck, const Rects& rects, const Stage& argStage);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;
};

// A turning drum of cards, seen from the inside.
class ZORWinningAnimationInsideCylinder final : public ZORWinningAnimationOutsideCylinder {
 public:
  using ZORWinningAnimationOutsideCylinder::ZORWinningAnimationOutsideCylinder;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
};

}  // namespace ZOR
