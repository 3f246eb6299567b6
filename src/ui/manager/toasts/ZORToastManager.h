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

// Shows toasts one after another, whenever no view covers the table. Features add toasts by EnqueueToast of the UI
// manager. A toast about a won deal waits until the next deal, because the celebration would cover the toast.
class ZORToastManager : public engine::Component, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  using ToastType = ZORToastManagerToastType;

  struct ToastDisplayInfo {
    ToastType type;
    std::shared_ptr<ZORToastConfig> config;
    bool isOfWonDeal = false;
  };

  // False when the toast is ignored, for instance because the same toast is on the screen.
  bool EnqueueToast(ToastType type, std::shared_ptr<ZORToastConfig> config);
  // Looks only at waiting toasts, not at the one on the screen.
  bool IsToastOfTypeInToastQueue(ToastType type) const;
  const std::deque<ToastDisplayInfo>& waitingToasts() const { return toastQueue; }
  void DequeueNextToast();
  void DequeueAllPendingToasts();  // keeps toasts about a won deal
  // Ends the toast on the screen if canBeDismissedEarly is set and the toast has slid in. With forceEarlyDismissal, the
  // toast ends in any case.
  void DismissCurrentToast(bool forceEarlyDismissal);
  // Removes waiting toasts of this type, and ends the one on the screen if that is allowed.
  void DismissToastsOfType(ToastType type);

  // Null for types that this game never shows.
  engine::Ref<ZORToastController> GetToastPrefab(ToastType type) const {
    return toastPrefabs[static_cast<size_t>(type)];
  }
  bool IsToastOfTypeShowing(ToastType type) const { return currentToastInstance && _currentToastInfo.type == type; }
  // The toast on the screen. Already set while its view is being filled.
  const ToastDisplayInfo& currentToastInfo() const { return _currentToastInfo; }
  // True when a touch at this point belongs to the toast and not to a card below.
  bool BlocksScreenPoint(glm::vec2 screenPoint) const;
  // Shows the toast again after its config has changed.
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
  // In the order of ToastType. Null for types that are never shown.
  std::array<engine::Ref<ZORToastController>, kNumTypes> toastPrefabs;
  std::array<engine::Ref<ZORToastController>, kNumTypes> toastInstances;
  std::deque<ToastDisplayInfo> toastQueue;
  ToastDisplayInfo _currentToastInfo{};  // has no config while no toast is shown
  engine::Ref<ZORToastController> currentToastInstance;
  std::shared_ptr<ZORTweenerBase> currentToastTweener;
  Movement movement = Movement::None;
  float movementTime = 0.0f;  // seconds until the slide in or out has ended
  float toastTimer = 0.0f;    // seconds since the toast has slid in
  float secondsOfFreeTable = 0.0f;
};

}  // namespace ZOR
