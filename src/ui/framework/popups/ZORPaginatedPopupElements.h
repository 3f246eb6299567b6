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

// The pages of a popup in one layout. Arrows and drags turn the pages, and dots show which page is open. A template may
// lack any of these. A page with a button of its own has no next arrow: its button closes the popup.
class ZORPaginatedPopupElements : public ZORMultiLayoutElementBase, public virtual engine::DragHandler {
 public:
  using Page = engine::Ref<ZORPaginatedPopupPage>;

  virtual void Init(engine::Callback<> onClose, engine::Callback<> onNext, engine::Callback<> onPrevious);
  // Replaces all pages and shows the first one.
  void SetPages(std::vector<Page> argPages);
  // Removes all pages before the first and after the last index.
  void SetPageRangesToShow(int32_t first, int32_t last);

  // Turn one page. Do nothing while another page turns.
  virtual void ShowNextPage();
  virtual void ShowPreviousPage();
  // Shows a page without an animation. Does nothing when there is no such page.
  virtual void ShowPage(int32_t index);

  const std::vector<Page>& GetPages() const { return pages; }
  int32_t GetPageIndex(const Page& page) const;  // -1 when the popup doesn't have this page
  Page GetDisplayedPage() const { return pages.at(static_cast<size_t>(currentPageIndex)); }
  engine::Ref<ZAVTMPButton> GetPageButton() const;  // the displayed page's own button, or null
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
  // Players can't turn pages by dragging any more. The arrows still work.
  void DisablePageTurning() { shouldAllowPageTurning = false; }
  engine::Ref<engine::CanvasGroup> GetRootGroup() const { return rootGroup; }

  void OnDrag(engine::PointerEvent& event) override;
  void OnEndDrag(engine::PointerEvent& event) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Makes the arrows, the dots and the page number fit the current page.
  virtual void UpdateNavigation();
  // Ends the animation of a page when this layout is hidden. Otherwise the page would stand between two places when the
  // layout shows again.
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
  // How far a finger must move to turn a page: within one frame, or since the touch began. On a screen with 160 dots an
  // inch, the unit is a pixel.
  float pageTurnDragThreshold = 10.0f;
  float pageTurnDragDistance = 75.0f;
  std::vector<Page> pages;

  std::vector<engine::Ref<engine::Image>> pageDots;
  int32_t currentPageIndex = 0;
  bool isNextButtonActive = true;  // even when true, pages with a button of their own have no arrow
  bool pageTurnedViaDrag = false;
  bool shouldAllowPageTurning = true;
  std::shared_ptr<ZORTweenerBase> outTweener;  // null while no page turns
  std::shared_ptr<ZORTweenerBase> inTweener;
  engine::Callback<> onNextAction;
  engine::Callback<> onPreviousAction;
};

}  // namespace ZOR
