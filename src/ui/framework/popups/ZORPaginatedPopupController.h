#pragma once

#include "ui/framework/popups/ZORPaginatedPopupElements.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
}

namespace ZOR {

class ZORAudioHook;

// A popup with several pages, such as a tutorial. The popup doesn't close by itself: its close button, the back key and
// a click beside it run the action given to SetOnCloseButtonPressed.
class ZORPaginatedPopupController : public ZORMultiLayoutScreen<ZORPaginatedPopupElements>, public virtual ZAVIPopup {
 public:
  void SetHeader(const std::string& text);
  // Adds an action to those that already run.
  virtual void SetOnCloseButtonPressed(engine::Callback<> action) { onCloseButtonPressed += std::move(action); }
  // The action runs when the page has begun to turn.
  void SetOnPreviousButtonPressed(engine::Callback<> action) { onPrevButtonPressed = std::move(action); }
  void SetOnNextButtonPressed(engine::Callback<> action) { onNextButtonPressed = std::move(action); }

  // False while the close button is switched off.
  bool CanBeDismissed() const;
  virtual void SetCloseButtonInteractable(bool interactable);

  void ShowPage(int32_t index);
  void SetPageRangesToShow(int32_t first, int32_t last);
  int32_t GetCurrentPageIndex() const { return currentlyDisplayedElement()->GetCurrentPageIndex(); }
  int32_t GetPageCount() const { return static_cast<int32_t>(currentlyDisplayedElement()->GetPages().size()); }
  engine::Ref<engine::CanvasGroup> GetCanvasGroupRoot() const { return rootGroup; }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  bool clickingDimmerDismissesView() const override { return CanBeDismissed(); }
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void OnCloseButtonPressed();
  virtual void OnNextButtonPressed();
  virtual void OnPreviousButtonPressed();
  virtual const ZORAudioHook* GetArrowButtonPressedAudio() const;  // null for silence
  void Leave() override { OnCloseButtonPressed(); }

 private:
  void Turn(void (ZORPaginatedPopupElements::*showPage)(), const engine::Callback<>& action);

  engine::CallbackList<> onCloseButtonPressed;
  engine::Callback<> onPrevButtonPressed;
  engine::Callback<> onNextButtonPressed;
  engine::Ref<engine::CanvasGroup> rootGroup;
};

}  // namespace ZOR
