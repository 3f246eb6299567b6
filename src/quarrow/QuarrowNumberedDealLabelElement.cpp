#include "quarrow/QuarrowNumberedDealLabelElement.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "ui/game/toolbar/ZORToolbarController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowNumberedDealLabelElement)

namespace {

// In a landscape window with a smaller ratio of width to height, the toolbar fills the whole width.
constexpr float LANDSCAPE_TOOLBAR_OVERLAP_RATIO = 1.3f;

}  // namespace

void QuarrowNumberedDealLabelElement::UpdateLayout() {
  const auto ui = ZAVUIManager::instance();
  const bool isOverToolbar = ui->toolBar && ui->toolBar->IsToolbarShowing() && ShouldMatchToolbarHeight();
  groupContainer->anchoredPosition({0.0f, GetTargetHeightWithToolbar(isOverToolbar)});

  const auto app = ZORGameManagerBase::instance();
  const bool isRight = app && app->IsRightHandMode();
  const glm::vec2 side{isRight ? 1.0f : 0.0f, 0.5f};
  engine::RectTransform& place = *label->rectTransform();
  place.anchorMin(side);
  place.anchorMax(side);
  place.pivot(side);
  place.anchoredPosition({});
  label->alignment(isRight ? engine::Alignment::Right : engine::Alignment::Left);
}

bool QuarrowNumberedDealLabelElement::ShouldMatchToolbarHeight() const {
  if (layoutType().orientation != ZORLayoutOrientations::Landscape) return true;
  const glm::vec2 screen = engine::Screen::size();
  return !ZAVUIManager::isTablet() && screen.x / screen.y < LANDSCAPE_TOOLBAR_OVERLAP_RATIO;
}

float QuarrowNumberedDealLabelElement::GetTargetHeightWithToolbar(bool shouldMatch) const {
  const auto ui = ZAVUIManager::instance();
  if (!shouldMatch) return ui->GetMiniBottomBarHeight();
  return ui->toolBar->GetHeightForLayout(layoutType()) - ZAVUIManager::safeAreaBottomOffset();
}

void QuarrowNumberedDealLabelElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("label", label);
  fields.Needs("groupContainer", groupContainer);
}

}  // namespace ZOR
