#include "quarrow/QuarrowPlayfieldPositioner.h"

#include "app/ZORGameManagerBase.h"
#include "cards/ZORCardStackBackground.h"
#include "engine/scene/SceneObject.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowPlayfieldParameters.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"

namespace ZOR {

namespace {

constexpr float kColumns = QuarrowBoard::kColumns;
constexpr float kRows = QuarrowBoard::kRows;

bool IsBannerAdInHeader() {
  const auto logic = ZORGameLogic::instance();
  return logic->IsPlayfieldBannerAdFeatureSupported() && ZAVUIManager::instance()->HeaderPlayfieldBannerAdEnabled();
}

}  // namespace

QuarrowPlayfieldPositioner::QuarrowPlayfieldPositioner(QuarrowPlayfield& argPlayfield,
                                                       const QuarrowPlayfieldParameters& argParameters)
    : ZORPlayfieldPositioner(argPlayfield), quarrowPlayfield(argPlayfield), _playfieldParams(argParameters) {}

glm::vec2 QuarrowPlayfieldPositioner::GetFloatingButtonOffset() const {
  const engine::Rect rect = GetPlayfieldRect();
  return {rect.x, rect.yMax()};
}

PivotPreset QuarrowPlayfieldPositioner::GetFloatingButtonPivot() const {
  return PivotPreset::TopLeft;
}

float QuarrowPlayfieldPositioner::CalculateCardWidth(const engine::Rect& argCameraRect) const {
  const float row = _playfieldParams.cardRowWidth.GetValue(argCameraRect);
  const float spacing = _playfieldParams.rowHorizSpacing.GetValue(argCameraRect);
  return (row - (kColumns - 1.0f) * spacing) * GetCameraScaleFactor(argCameraRect) / kColumns;
}

void QuarrowPlayfieldPositioner::LayoutCardStacks() {
  SizeCards();
  LayoutForOrientation(GetPlayfieldRect());
  PlaceMiniShuffleButton();
  for (const engine::Ref<QuarrowTableauCardStack>& cell : quarrowPlayfield.tableaus()) {
    const float column = static_cast<float>(cell->column()), row = static_cast<float>(cell->row());
    cell->transform()->position(GetPixelAlignedVector(
        {_layoutValues.tableauXStart + _layoutValues.tableauXSpread * column,
         _layoutValues.tableauYStart - _layoutValues.tableauYSpread * row, TABLEAU_CARDS_Z_START}));
    cell->transform()->localScale({cardRect().height, cardRect().height, 1.0f});
    cell->background()->transform()->localPosition({0.0f, 0.0f, TABLEAU_BACKGROUND_Z});
    cell->gapImage()->transform()->localPosition({0.0f, 0.0f, TABLEAU_GAP_ARROW_Z});
  }
}

void QuarrowPlayfieldPositioner::LayoutForOrientation(const engine::Rect& playfieldRect) {
  const float factor = GetCameraScaleFactor();
  const float columnSpacing = _playfieldParams.rowHorizSpacing.GetValue(cameraRect()) * factor;
  const float rowSpacing = _playfieldParams.rowVertSpacing.GetValue(cameraRect()) * factor;
  const float below = _playfieldParams.bottomYOffset.GetValue(cameraRect()) * factor;
  const glm::vec2 card = cardRect().size();

  _layoutValues.tableauXSpread = card.x + columnSpacing;
  _layoutValues.tableauYSpread = card.y + rowSpacing;
  _layoutValues.tableauXStart = playfieldRect.center().x - (kColumns - 1.0f) * 0.5f * _layoutValues.tableauXSpread;
  _layoutValues.tableauYStart = playfieldRect.y + below + card.y * 0.5f + (kRows - 1.0f) * _layoutValues.tableauYSpread;

  const float overflow = _layoutValues.tableauYStart + card.y * 0.5f - playfieldRect.yMax();
  if (IsBannerAdInHeader() && overflow > 0.0f) _layoutValues.tableauYStart -= overflow + rowSpacing;
}

void QuarrowPlayfieldPositioner::PlaceMiniShuffleButton() {
  const auto ui = QuarrowUIManager::gameInstance();
  if (!ui->miniShuffleButtonController) return;
  const float width = _playfieldParams.shuffleButtonWidth.GetValue(cameraRect());
  const float height = _playfieldParams.shuffleButtonHeight.GetValue(cameraRect());
  float x = _playfieldParams.shuffleButtonXOffset.GetValue(cameraRect());
  float y = _playfieldParams.shuffleButtonYOffset.GetValue(cameraRect());
  if (IsBannerAdInHeader() && y < ui->GetBottomBarHeight()) {
    y = ui->GetBottomBarHeight() + 50.0f * GetCameraScaleFactor();
  }
  AnchorPreset anchor = AnchorPreset::BottomCenter;
  PivotPreset pivot = PivotPreset::BottomCenter;
  if (!IsPortrait()) {
    const bool isRightHanded = ZORGameManagerBase::instance()->IsRightHandMode();
    anchor = isRightHanded ? AnchorPreset::MiddleRight : AnchorPreset::MiddleLeft;
    pivot = isRightHanded ? PivotPreset::MiddleRight : PivotPreset::MiddleLeft;
    if (!isRightHanded) x = -x;
  }
  ui->miniShuffleButtonController->SetMiniShuffleButtonPositionAndSize(anchor, pivot, width, height, x, y);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->SetPlayfieldButtonHeight(IsPortrait() ? y : -1.0f);
  for (const auto& button : {ui->timedEventToolbar, ui->weeklyEventsPlayfieldButton}) {
    if (button) button->SetHeightOnTable(IsPortrait() ? y : -1.0f);
  }
}

}  // namespace ZOR
