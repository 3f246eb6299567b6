#include "ui/framework/lists/ZORListViewToggleGroupAutoSizer.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayout.h"
#include "ui/framework/widgets/ZORToggle.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewToggleGroupAutoSizer)

engine::Routine ZORListViewToggleGroupAutoSizer::RecalculateNextFrame() {
  co_await engine::NextFrame();
  Recalculate();
}

void ZORListViewToggleGroupAutoSizer::Recalculate() {
  const auto layout = GetComponent<engine::HorizontalLayout>();
  const engine::Ref<engine::RectTransform> row = rectTransform();
  if (!layout || !row) return;
  engine::Layout::ForceRebuild(row);

  struct Toggle {
    engine::Ref<engine::LayoutElement> element;
    float width, need;  // need: the extra width with which the text fits on one line
  };
  std::vector<Toggle> toggles;
  float sum = 0.0f, needs = 0.0f;
  for (const auto& toggle : GetComponents<ZORToggle>(engine::Scope::Children, engine::Among::Active)) {
    const auto element = toggle->GetComponent<engine::LayoutElement>();
    const auto label = toggle->GetComponentInChildren<engine::Label>();
    if (!element) continue;
    Toggle one{element, minWidth, 0.0f};
    if (label) {
      one.width = std::max(minWidth, label->textBounds().width + togglePadding);
      if (label->lineCount() > 1) one.need = std::max(0.0f, label->preferredWidth() + togglePadding - one.width);
    }
    sum += one.width;
    needs += one.need;
    toggles.push_back(one);
  }
  if (toggles.empty()) return;
  if (row->size().x <= 0.1f) {  // the layout hasn't given the row a width yet
    StartRoutine(RecalculateNextFrame());
    return;
  }

  const float gaps = layout->spacing() * static_cast<float>(row->childCount() - 1);
  const float available =
      std::max(0.0f, row->size().x - static_cast<float>(layout->padding().On(engine::Axis::Horizontal)) - gaps);
  const float spare = available - sum;
  const float share = needs > 0.0f ? std::min(1.0f, spare / needs) : 0.0f;
  for (const Toggle& one : toggles) {
    const bool isEqual = spare < 0.0f || forceExpand;
    one.element->preferredWidth(isEqual ? std::max(minWidth, available / static_cast<float>(toggles.size()))
                                        : one.width + one.need * share);
    one.element->flexibleWidth(0.0f);
  }
  engine::Layout::ForceRebuild(row);
}

void ZORListViewToggleGroupAutoSizer::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("togglePadding", togglePadding);
  fields("minWidth", minWidth);
  fields("forceExpand", forceExpand);
}

}  // namespace ZOR
