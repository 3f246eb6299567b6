#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

class ZORCardStack;
class ZORDeck;

// The ways in which the cards celebrate a win.
class ZORWinningAnimations : public engine::Object,
                             public virtual ZAVISaveable,
                             public virtual ZAVICloudSaveable,
                             public virtual ZAVICloudSaveableAccountResettable {
 public:
  // Prepares the next one for the table as it is.
  virtual void CacheWinningAnimation(const std::vector<engine::Ref<ZORCardStack>>& argFoundations,
                                     engine::Ref<ZORDeck> argDeck, const engine::Rect& argPlayfieldRect,
                                     const engine::Rect& argScreenRect, const engine::Rect& argCardRect) = 0;
};

}  // namespace ZOR
