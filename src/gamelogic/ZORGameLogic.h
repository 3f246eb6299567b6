#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZORGameLogicState;
class ZORHintManager;
class ZORPlayfield;

// Deals, moves, and what follows from them.
class ZORGameLogic : public engine::Component,
                     public virtual ZAVIUpdatable,
                     public virtual ZAVISaveable,
                     public virtual ZAVICloudSaveable,
                     public virtual ZAVICloudSaveableAccountResettable {
 public:
  virtual engine::Ref<ZORHintManager> hintManagerBase() const = 0;
  virtual engine::Ref<ZORGameLogicState> logicStateBase() const = 0;
  virtual engine::Ref<ZORPlayfield> playfieldBase() const = 0;

  virtual bool IsGameInProgress() const = 0;
  virtual bool IsGameBeingReplayed() const = 0;
  virtual bool IsDoingWinningSequence() const = 0;
  virtual bool isAutoCompleteRunning() const = 0;
  virtual int32_t gameState() const = 0;  // 0: normal
  virtual int32_t totalMovesMade() const = 0;
  virtual void StopAutoComplete() = 0;
  virtual void PauseGameplayTimerIfNeeded() = 0;
  virtual void AdjustGameplayTimerForResumedFocus() = 0;
  virtual void CacheWinningAnimation() = 0;

  virtual void PerformUndo() = 0;
  virtual void StartHoldUndoBehavior() = 0;
  virtual void StopHoldUndoBehavior() = 0;
  virtual bool isPerformingHoldUndo() const = 0;

  virtual bool darkModeAvailable() const = 0;
  // The player's own look could not be loaded, so the usual one took its place.
  virtual bool revertedBgToDefault() const = 0;
  virtual bool revertedCardBackToDefault() const = 0;

  virtual void OnPause() = 0;
  virtual void OnResume() = 0;

 protected:
  using engine::Component::OnPause;
};

}  // namespace ZOR
