#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/ui/PointerEvent.h"
#include "ui/framework/popups/ZORPaginatedPopupPage.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class LayoutGroup;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORTweenerBase;

// The pages of a popup on one shape of screen, with what turns them: arrows, drags, and dots that show the place. A
// template may lack any of these. A page's own button takes the place of the next arrow and closes.
class ZORPaginatedPopupElements : public ZORMultiLayoutElementBase, public virtual engine::DragHandler {
 public:
  using Page = engine::Ref<ZORPaginatedPopupPage>;

  // What the close button and the arrows lead to.
  virtual void Init(engine::Callback<> onClose, engine::Callback<> onNext, engine::Callback<> onPrevious);
  // Starts anew on the first one.
  void SetPages(std::vector<Page> argPages);
  // Only those from the first to the last are left.
  void SetPageRangesToShow(int32_t first, int32_t last);

  // Nothing at the end, and while pages change.
  virtual void ShowNextPage();
  virtual void ShowPreviousPage();
  // At once. Nothing when there is no such page.
  virtual void ShowPage(int32_t index);

  const std::vector<Page>& GetPages() const { return pages; }
  int32_t GetPageIndex(const Page& page) const;  // -1 when it isn't among them
  Page GetDisplayedPage() const { return pages.at(static_cast<size_t>(currentPageIndex)); }
  engine::Ref<ZAVTMPButton> GetPageButton() const;  // of the displayed page
  int32_t GetCurrentPageIndex() const { return currentPageIndex; }
  bool IsAnimatingNextPage() const { return inTweener != nullptr; }

  void SetHeaderText(const std::string& text);
  engine::Ref<engine::Button> GetCloseButton() const { return closeButton; }
  void SetOnCloseButtonPressed(const engine::Callback<>& action);
  void SetOnNextButtonPressed(engine::Callback<> action) { onNextAction = std::move(action); }
  void SetOnPreviousButtonPressed(engine::Callback<> action) { onPreviousAction = std::move(action); }
  void SetCloseButtonInteractable(bool interactable);
  void SetPrevButtonActive(bool active);
  void SetNextButtonActive(bool active);
  void SetPageDotsActive(bool active);
  // By drags; the arrows go on working.
  void DisablePageTurning() { shouldAllowPageTurning = false; }
  engine::Ref<engine::CanvasGroup> GetRootGroup() const { return rootGroup; }

  void OnDrag(engine::PointerEvent& event) override;
  void OnEndDrag(engine::PointerEvent& event) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Arrows, dots and counter for the current page.
  virtual void UpdateNavigation();
  // The player may turn the device while a page turns. This layout must be ready when it shows again.
  void OnDisable() override { EndTweens(); }

 private:
  static constexpr float PAGE_ANIMATION_DURATION = 0.35f;

  void OnNextButtonPressed() { onNextAction(); }
  void OnPrevButtonPressed() { onPreviousAction(); }
  int32_t lastPageIndex() const { return static_cast<int32_t>(pages.size()) - 1; }
  void ShowAlone(int32_t index);
  void TurnTo(int32_t index);
  void EndTweens();

  engine::Ref<engine::CanvasGroup> rootGroup;
  engine::Ref<engine::Label> header;
  engine::Ref<engine::Button> closeButton;
  engine::Ref<engine::Button> prevButton;
  engine::Ref<engine::Button> nextButton;
  engine::Ref<engine::Label> pageCount;
  engine::Ref<engine::Image> pageDotPrefab;
  engine::Color pageDotActiveColor;
  engine::Color pageDotInactiveColor;
  engine::Ref<engine::LayoutGroup> pageDotGroup;
  // At 160 dots an inch: what a finger moves between two frames to turn a page by a flick, or in all.
  float pageTurnDragThreshold = 10.0f;
  float pageTurnDragDistance = 75.0f;
  std::vector<Page> pages;

  std::vector<engine::Ref<engine::Image>> pageDots;
  int32_t currentPageIndex = 0;
  bool isNextButtonActive = true;  // unless the page has a button in its place
  bool pageTurnedViaDrag = false;
  bool shouldAllowPageTurning = true;
  std::shared_ptr<ZORTweenerBase> outTweener;  // while pages change
  std::shared_ptr<ZORTweenerBase> inTweener;
  engine::Callback<> onNextAction;
  engine::Callback<> onPreviousAction;
};

}  // namespace ZOR
