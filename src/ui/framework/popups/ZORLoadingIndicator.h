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

// Blocks touches while the player has to wait for something, and shows a spinner after a short delay. Several
// operations can run at once. The UI manager starts and stops them.
class ZORLoadingIndicator final : public engine::Component, public virtual ZAVIPresentableUIView {
 public:
  using OnLoadingCancelled = engine::Callback<>;

  static constexpr float DEFAULT_DISPLAY_DELAY = 0.5f;
  static constexpr uint32_t OPERATION_ID_START_INDEX = 1;

  // Called with true to put the spinner onto the view stack, with false to take it off.
  engine::Callback<bool> setVisibilityDelegate;

  // Returns the operation's id for StopLoading. The id is never 0. The callback runs when the operation ends, whether
  // it was stopped or cancelled.
  uint32_t StartLoading(OnLoadingCancelled onLoadingCancelled, float showDelay, bool cancelable, bool isAdPlacement);
  // False when the player has cancelled the operation before.
  bool StopLoading(uint32_t operationId);
  // Cancels all operations. Does nothing when one of them can't be cancelled.
  void CancelLoading();
  // The app keeps its full frame rate while an operation runs.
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

  std::vector<Operation> operations;
  uint32_t operationId = OPERATION_ID_START_INDEX;
  engine::Ref<ZORTimerBase> showDelayTimer;
};

}  // namespace ZOR
