#include "ui/framework/popups/ZORPaginatedPopupElements.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "foundation/ZORUtil.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPaginatedPopupElements)

namespace {

void SetActive(const engine::Ref<engine::Button>& button, bool active) {
  if (button) button->object()->SetActive(active);
}

void SetInteractable(const engine::Ref<engine::Button>& button, bool interactable) {
  if (button) button->interactable(interactable);
}

void Show(ZORPaginatedPopupPage& page, bool shown) {
  page.object()->SetActive(shown);
  page.group()->alpha(shown ? 1.0f : 0.0f);
}

}  // namespace

void ZORPaginatedPopupElements::Init(engine::Callback<> onClose, engine::Callback<> onNext,
                                     engine::Callback<> onPrevious) {
  SetPages(pages);
  SetOnCloseButtonPressed(onClose);
  for (const Page& page : pages) {
    if (page->pageButton()) page->pageButton()->onClick += onClose;
  }
  onNextAction = std::move(onNext);
  onPreviousAction = std::move(onPrevious);
  if (nextButton) nextButton->onClick += {this, &ZORPaginatedPopupElements::OnNextButtonPressed};
  if (prevButton) prevButton->onClick += {this, &ZORPaginatedPopupElements::OnPrevButtonPressed};
}

void ZORPaginatedPopupElements::SetPages(std::vector<Page> argPages) {
  EndTweens();
  pages = std::move(argPages);
  for (const auto& dot : pageDots) dot->object()->Destroy();
  pageDots.clear();
  if (pageDotGroup && pageDotPrefab) {
    for (size_t i = 0; i < pages.size(); ++i) {
      pageDots.push_back(engine::Instantiate(pageDotPrefab, pageDotGroup->transform()));
      pageDots.back()->object()->SetActive(true);
    }
  }
  ShowAlone(0);
}

void ZORPaginatedPopupElements::SetPageRangesToShow(int32_t first, int32_t last) {
  if (pages.empty()) return;
  first = std::clamp(first, 0, lastPageIndex());
  last = std::clamp(last, first - 1, lastPageIndex());
  for (const Page& page : pages) page->object()->SetActive(false);
  SetPages({pages.begin() + first, pages.begin() + last + 1});
}

void ZORPaginatedPopupElements::ShowNextPage() {
  if (!IsAnimatingNextPage() && currentPageIndex < lastPageIndex()) TurnTo(currentPageIndex + 1);
}

void ZORPaginatedPopupElements::ShowPreviousPage() {
  if (!IsAnimatingNextPage() && currentPageIndex > 0) TurnTo(currentPageIndex - 1);
}

void ZORPaginatedPopupElements::ShowPage(int32_t index) {
  if (index < 0 || index > lastPageIndex()) return;
  EndTweens();
  ShowAlone(index);
}

void ZORPaginatedPopupElements::ShowAlone(int32_t index) {
  currentPageIndex = index;
  for (int32_t i = 0; i <= lastPageIndex(); ++i) Show(*pages[static_cast<size_t>(i)], i == index);
  UpdateNavigation();
}

void ZORPaginatedPopupElements::TurnTo(int32_t index) {
  EndTweens();
  const Page out = GetDisplayedPage();
  currentPageIndex = index;
  const Page in = GetDisplayedPage();
  if (object()->isActiveInTree()) {
    const auto fade = [](const Page& page, float from, float to, engine::Callback<> onComplete) {
      page->object()->SetActive(true);
      const auto tween = ZORCanvasGroupAlphaTweener::GetPooledTween(from, to, page->group(),
                                                                    {.duration = PAGE_ANIMATION_DURATION,
                                                                     .easing = ZORTweenerBaseTweenEasing::IOSEaseInOut,
                                                                     .onComplete = std::move(onComplete)});
      tween->Start();
      return tween;
    };
    outTweener = fade(out, 1.0f, 0.0f, {this, [this, out] {
                                          if (out) out->object()->SetActive(false);
                                          outTweener = nullptr;
                                        }});
    inTweener = fade(in, 0.0f, 1.0f, {this, [this] { inTweener = nullptr; }});
  } else {
    Show(*out, false);
    Show(*in, true);
  }
  UpdateNavigation();
}

void ZORPaginatedPopupElements::EndTweens() {
  for (const std::shared_ptr<ZORTweenerBase>& tween : {outTweener, inTweener}) {
    if (tween) tween->Remove();
  }
}

void ZORPaginatedPopupElements::UpdateNavigation() {
  if (pageCount) {
    pageCount->text(ZORLocalization::Get(LocKey::ZOR::PAGE_COUNT, currentPageIndex + 1, lastPageIndex() + 1));
  }
  for (size_t i = 0; i < pageDots.size(); ++i) {
    pageDots[i]->color(static_cast<int32_t>(i) == currentPageIndex ? pageDotActiveColor : pageDotInactiveColor);
  }
  SetInteractable(prevButton, currentPageIndex > 0);
  SetInteractable(nextButton, currentPageIndex < lastPageIndex());
  SetNextButtonActive(isNextButtonActive);
}

engine::Ref<ZAVTMPButton> ZORPaginatedPopupElements::GetPageButton() const {
  return pages.empty() ? nullptr : GetDisplayedPage()->pageButton();
}

int32_t ZORPaginatedPopupElements::GetPageIndex(const Page& page) const {
  const auto found = std::find(pages.begin(), pages.end(), page);
  return found == pages.end() ? -1 : static_cast<int32_t>(found - pages.begin());
}

void ZORPaginatedPopupElements::SetHeaderText(const std::string& text) {
  header->text(text);
}

void ZORPaginatedPopupElements::SetOnCloseButtonPressed(const engine::Callback<>& action) {
  if (closeButton) closeButton->onClick += action;
}

void ZORPaginatedPopupElements::SetCloseButtonInteractable(bool interactable) {
  SetInteractable(closeButton, interactable);
}

void ZORPaginatedPopupElements::SetPrevButtonActive(bool active) {
  SetActive(prevButton, active);
}

void ZORPaginatedPopupElements::SetNextButtonActive(bool active) {
  isNextButtonActive = active;
  SetActive(nextButton, active && !GetPageButton());
}

void ZORPaginatedPopupElements::SetPageDotsActive(bool active) {
  for (const auto& dot : pageDots) dot->object()->SetActive(active);
}

void ZORPaginatedPopupElements::OnDrag(engine::PointerEvent& event) {
  if (IsAnimatingNextPage() || pageTurnedViaDrag || !shouldAllowPageTurning) return;
  const float scale = ZORUtil::GetScreenDPI() / 160.0f;
  const glm::vec2 step = glm::abs(event.delta);
  const bool isFlick = step.x >= pageTurnDragThreshold * scale;
  const float distance = std::abs(event.position.x - event.pressPosition.x);
  if (!isFlick && (distance <= pageTurnDragDistance * scale || step.x <= step.y)) return;
  pageTurnedViaDrag = true;
  (event.delta.x >= 0.0f ? onPreviousAction : onNextAction)();
}

void ZORPaginatedPopupElements::OnEndDrag(engine::PointerEvent&) {
  pageTurnedViaDrag = false;
}

void ZORPaginatedPopupElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields("rootGroup", rootGroup);
  fields.Needs("header", header);
  fields("closeButton", closeButton);
  fields("prevButton", prevButton);
  fields("nextButton", nextButton);
  fields("pageCount", pageCount);
  fields("pageDotPrefab", pageDotPrefab);
  fields("pageDotActiveColor", pageDotActiveColor);
  fields("pageDotInactiveColor", pageDotInactiveColor);
  fields("pageDotGroup", pageDotGroup);
  fields("pageTurnDragThreshold", pageTurnDragThreshold);
  fields("pageTurnDragDistance", pageTurnDragDistance);
  fields("pages", pages);
}

}  // namespace ZOR
