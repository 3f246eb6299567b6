#include "ui/framework/lists/ZORListViewCollabsibleContainer.h"

#include <algorithm>

#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "foundation/RectTransformExtensions.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORLayoutElementTweener.h"
#include "tween/ZORRotationTweener.h"
#include "ui/framework/lists/ZORListViewElements.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewCollabsibleContainer)

void ZORListViewCollabsibleContainer::Init(engine::Ref<engine::RectTransform> headerArrow,
                                           engine::Ref<ZORListViewElements> list) {
  arrow = headerArrow;
  listView = list;
  layoutElement = object()->AddComponent<engine::LayoutElement>();
  layoutElement->preferredHeight(0.0f);
  canvasGroup = object()->AddComponent<engine::CanvasGroup>();
  const auto rows = object()->AddComponent<engine::VerticalLayout>();
  rows->expandsChildWidth(true);
  rows->shrinksChildren(false);  // while the section folds, the mask hides rows that don't fit
  object()->AddComponent<engine::RectMask>();
}

void ZORListViewCollabsibleContainer::Collapse(bool instant) {
  canvasGroup->interactable(false);
  if (instant) {
    Show(State::Collapsed);
  } else {
    MoveTo(State::Collapsed);
  }
}

void ZORListViewCollabsibleContainer::Expand(bool instant) {
  canvasGroup->interactable(true);
  if (instant) return Show(State::Expanded);
  SetContentPivot(FindFixedEdge());
  MoveTo(State::Expanded);
}

void ZORListViewCollabsibleContainer::Show(State state) {
  const bool isOpen = state == State::Expanded;
  canvasGroup->alpha(isOpen ? 1.0f : 0.0f);
  arrow->localEulerAngles(isOpen ? ARROW_EXPANDED : ARROW_COLLAPSED);
  layoutElement->minHeight(0.0f);
  layoutElement->enabled(!isOpen);
  SetContentPivot(1.0f);
  _isTweenInProgress = false;
}

void ZORListViewCollabsibleContainer::MoveTo(State state) {
  _isTweenInProgress = true;
  layoutElement->enabled(true);
  const bool opens = state == State::Expanded;
  const float height = GetContainerHeight();
  ZORTweenTiming timing{.duration = COLLAPSE_TWEEN_DURATION, .easing = ZORTweenerBase::TweenEasing::IOSEaseInOut};
  ZORCanvasGroupAlphaTweener::GetPooledTween(opens ? 0.0f : 1.0f, opens ? 1.0f : 0.0f, canvasGroup, timing)->Start();
  ZORRotationTweener::GetPooledTween(opens ? ARROW_COLLAPSED : ARROW_EXPANDED, opens ? ARROW_EXPANDED : ARROW_COLLAPSED,
                                     arrow, false, timing)
      ->Start();
  timing.onComplete = {this, [this, state] { Show(state); }};
  ZORLayoutElementTweener::GetPooledTween(opens ? 0.0f : height, opens ? height : 0.0f, layoutElement,
                                          ZORLayoutElementTweenerProperty::MinHeight, timing)
      ->Start();
}

// The height of the open section, even while the section is folded.
float ZORListViewCollabsibleContainer::GetContainerHeight() const {
  return GetComponent<engine::VerticalLayout>()->layoutSize(engine::Axis::Vertical).preferred;
}

// Does nothing while another section folds or unfolds. Otherwise the two sections would move the list in opposite
// directions.
void ZORListViewCollabsibleContainer::SetContentPivot(float y) {
  const auto content = listView->scrollRect()->content();
  const auto sections = content->GetComponents<ZORListViewCollabsibleContainer>(engine::Scope::Children);
  const auto isOtherMoving = [this](const auto& section) {
    return section.get() != this && section->_isTweenInProgress;
  };
  if (std::ranges::none_of(sections, isOtherMoving)) content->SetPivotInPlace({0.5f, y});
}

// The edge of the content that stays in place while this section unfolds: the upper edge for a section in the lower
// half of the view, the lower edge for a section in the upper half.
float ZORListViewCollabsibleContainer::FindFixedEdge() const {
  const engine::ScrollView& scroll = *listView->scrollRect();
  const engine::Rect content = RectTransformExtensions::GetWorldSpaceRect(*scroll.content());
  const engine::Rect view = RectTransformExtensions::GetWorldSpaceRect(*scroll.viewport());
  if (content.height <= view.height) return scroll.content()->pivot().y;
  const engine::Rect own = RectTransformExtensions::GetWorldSpaceRect(*rectTransform());
  return own.center().y > view.center().y ? 0.0f : 1.0f;
}

}  // namespace ZOR
