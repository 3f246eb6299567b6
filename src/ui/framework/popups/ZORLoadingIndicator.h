#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimerBase.h"
#include "ui/framework/views/ZAVIUIView.h"

namespace engine {
class Button;
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

// Shows that something goes on for which the player has to wait. Touches are blocked from the start, the spinner comes
// after a short delay. Several operations share it; the UI manager starts and stops them.
class ZORLoadingIndicator final : public engine::Component, public virtual ZAVIPresentableUIView {
 public:
  using OnLoadingCancelled = engine::Callback<>;

  static constexpr float DEFAULT_DISPLAY_DELAY = 0.5f;
  static constexpr uint32_t OPERATION_ID_START_INDEX = 1;

  // Puts it on the view stack or takes it off.
  engine::Callback<bool> setVisibilityDelegate;

  // The callback runs when the operation ends, stopped or cancelled. Answers what to give to StopLoading; never 0.
  uint32_t StartLoading(OnLoadingCancelled onLoadingCancelled, float showDelay, bool cancelable, bool isAdPlacement);
  // False for an operation that has ended: the player didn't want to wait.
  bool StopLoading(uint32_t operationId);
  // All of them, unless one may not be cancelled.
  void CancelLoading();
  // While something runs, the app keeps its full frame rate.
  bool LoadingFrameRateBlocker() const { return !operations.empty(); }

  void SetVisualsActive(bool active);
  void SetInputBlockerActive(bool active);

  void ViewWillBeShown() override;
  void ViewWasShown() override {}
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override;
  engine::Ref<ZORPresentationParams> GetPresentationParams() override { return presentationParams; }
  engine::Ref<engine::Transform> GetPresentationTarget() override { return presentationTarget; }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  struct Operation {
    uint32_t id;
    bool cancelable;
    OnLoadingCancelled onEnded;
  };

  bool IsCancelable() const;
  void ShowIfStillLoading();
  void HandleAllEnded();

  engine::Ref<engine::SceneObject> inputBlocker;
  engine::Ref<engine::SceneObject> visuals;
  engine::Ref<engine::Label> optionalTextLabel;
  engine::Ref<engine::RectTransform> safeAreaContainer;
  engine::Ref<engine::Button> cancelButton;
  engine::Ref<engine::Transform> presentationTarget;
  engine::Ref<ZORPresentationParams> presentationParams;

  std::vector<Operation> operations;  // that run
  uint32_t operationId = OPERATION_ID_START_INDEX;
  engine::Ref<ZORTimerBase> showDelayTimer;
};

}  // namespace ZOR
