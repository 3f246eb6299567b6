#pragma once

#include <array>
#include <deque>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/scene/Component.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

class ZORToastConfig;
class ZORToastController;
class ZORTweenerBase;

// Shows toasts one after the other, while no screen covers the game and nothing else is said over the table. Features
// queue them through the UI manager, which owns this manager and updates it once a frame. A toast about a won deal
// waits for the next deal, since it would be lost among celebrations and results.
class ZORToastManager : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using ToastType = ZORToastManagerToastType;

  struct ToastDisplayInfo {
    ToastType type;
    std::shared_ptr<ZORToastConfig> config;
    bool isOfWonDeal = false;
  };

  // False if the toast was ignored: the same one shows already, or it isn't wanted now.
  bool EnqueueToast(ToastType type, std::shared_ptr<ZORToastConfig> config);
  // Looks only at toasts that wait, not at the one on the screen.
  bool IsToastOfTypeInToastQueue(ToastType type) const;
  const std::deque<ToastDisplayInfo>& waitingToasts() const { return toastQueue; }
  void DequeueNextToast();
  void DequeueAllPendingToasts();  // but for those of a won deal
  // The toast on the screen goes if its config allows that and it has come in, or if forceEarlyDismissal is true.
  void DismissCurrentToast(bool forceEarlyDismissal);
  // All of them, also on the screen.
  void DismissToastsOfType(ToastType type);

  // The template of this kind of toast. Missing for kinds that never show.
  engine::Ref<ZORToastController> GetToastPrefab(ToastType type) const {
    return toastPrefabs[static_cast<size_t>(type)];
  }
  bool IsToastOfTypeShowing(ToastType type) const { return currentToastInstance && _currentToastInfo.type == type; }
  // The toast on the screen. It is known already while its view is being filled.
  const ToastDisplayInfo& currentToastInfo() const { return _currentToastInfo; }
  // True where a touch is for the toast, and not for a card below it.
  bool BlocksScreenPoint(glm::vec2 screenPoint) const;
  // Call it when the config of the toast on the screen has changed.
  void UpdateCurrentToast();

  void HandleScreenSizeChanged();

  void DoUpdate(ZORTimeVals timeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void DismissToast();
  virtual bool CanShowToast() const;

 private:
  enum class Movement : uint8_t { None, In, Out };

  static bool ShouldIgnoreToast(ToastType type);
  static bool IsToastTypePlayfieldButton(ToastType type);
  void ShowToast();
  engine::Ref<ZORToastController> GetToastInstance(const ToastDisplayInfo& info);
  void UpdateTouches();
  bool TakesTouches() const;
  void Move(Movement to);
  void EndMovement();
  void OnToastShown();
  void OnToastDismissed();

  static constexpr size_t kNumTypes = 9;
  std::array<engine::Ref<ZORToastController>, kNumTypes> toastPrefabs;  // by type; missing: that kind never shows
  std::array<engine::Ref<ZORToastController>, kNumTypes> toastInstances;
  std::deque<ToastDisplayInfo> toastQueue;
  ToastDisplayInfo _currentToastInfo{};  // without a config: none
  engine::Ref<ZORToastController> currentToastInstance;
  std::shared_ptr<ZORTweenerBase> currentToastTweener;
  Movement movement = Movement::None;
  float movementTime = 0.0f;  // seconds until it has arrived
  float toastTimer = 0.0f;    // seconds for which it has shown
  float secondsOfFreeTable = 0.0f;
};

}  // namespace ZOR
