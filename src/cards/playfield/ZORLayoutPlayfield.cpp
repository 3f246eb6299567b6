#include "cards/playfield/ZORLayoutPlayfield.h"

#include "cards/playfield/ZORPlayfieldPositioner.h"
#include "engine/core/Log.h"

namespace ZOR {

void ZORLayoutPlayfield::DoFirstUpdate() {
  _currLayoutId = -1;
  layoutReader = CreateLayoutsReader();
}

void ZORLayoutPlayfield::ChangeLayout(int32_t layoutId) {
  if (layoutId == _currLayoutId) return;
  CreateStacksBasedOnLayout(layoutId);
  positioner()->InitializeLayout();
  LayoutCardStacks();
}

void ZORLayoutPlayfield::LayoutCardStacks() {
  positioner()->LayoutCardStacks();
}

void ZORLayoutPlayfield::CreateStacksBasedOnLayout(int32_t layoutId) {
  _currLayoutId = layoutId;
  const ZORLayoutsReader::Layout* layout = layoutReader ? layoutReader->GetLayout(layoutId) : nullptr;
  if (!layout && layoutReader && layoutReader->NumLayouts() > 0) {
    engine::LogError("ERROR : layout requested does not exist, id = " + std::to_string(layoutId));
    return;
  }
  CreateStacksBasedOnLayout(layout);
}

}  // namespace ZOR
