#include "engine/ui/Layout.h"

#include <algorithm>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

constexpr int kMostRounds = 16;

struct Marks {
  std::vector<Ref<RectTransform>> roots;
  std::vector<Ref<RectTransform>> inWork;
  // MarkForRebuild ignores everything below this rectangle, which is being arranged right now.
  const RectTransform* rebuilding = nullptr;
};
PerGame<Marks> TheMarks;

template <class T, class Visit>
void EachActive(const RectTransform& rectangle, Visit visit) {
  // Uses an index, since `visit` may add components.
  const std::vector<Component*>& components = rectangle.object()->components();
  for (size_t i = 0; i < components.size(); ++i) {
    Component* component = components[i];
    if (!component->isActiveAndEnabled()) continue;
    if (T* fitting = dynamic_cast<T*>(component)) visit(*fitting);
  }
}

template <class Visit>
void EachChild(const RectTransform& rectangle, Visit visit) {
  // Uses an index, since a new size may switch objects on or off.
  for (size_t i = 0; i < rectangle.children().size(); ++i) {
    Transform* child = rectangle.children()[i];
    if (!child->object()->isActive()) continue;
    if (auto* inner = dynamic_cast<RectTransform*>(child)) visit(*inner);
  }
}

bool HasArranger(const RectTransform& rectangle, bool ofItself) {
  bool has = false;
  EachActive<LayoutArranger>(rectangle,
                             [&](LayoutArranger& arranger) { has |= arranger.arrangesItself() == ofItself; });
  return has;
}

void MeasureTree(RectTransform& rectangle, Axis axis) {
  EachChild(rectangle, [axis](RectTransform& child) { MeasureTree(child, axis); });
  EachActive<LayoutItem>(rectangle, [&](LayoutItem& item) { Guard(rectangle.name(), [&] { item.Measure(axis); }); });
}

void ArrangeTree(RectTransform& rectangle, Axis axis) {
  for (const bool itself : {true, false}) {
    EachActive<LayoutArranger>(rectangle, [&](LayoutArranger& arranger) {
      if (arranger.arrangesItself() == itself) Guard(rectangle.name(), [&] { arranger.Arrange(axis); });
    });
  }
  EachChild(rectangle, [axis](RectTransform& child) { ArrangeTree(child, axis); });
}

void Rebuild(RectTransform& root) {
  const RectTransform* outer = std::exchange(TheMarks->rebuilding, &root);
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    MeasureTree(root, axis);
    ArrangeTree(root, axis);
  }
  TheMarks->rebuilding = outer;
}

}  // namespace

void Layout::MarkForRebuild(const RectTransform& rectangle) {
  if (!rectangle.object()->isActiveInTree()) return;
  if (TheMarks->rebuilding && rectangle.IsChildOf(const_cast<RectTransform*>(TheMarks->rebuilding))) return;
  const RectTransform* root = &rectangle;
  while (const auto* above = dynamic_cast<const RectTransform*>(root->parent().get())) {
    if (!HasArranger(*above, false)) break;
    root = above;
  }
  if (root == &rectangle && !HasArranger(*root, false) && !HasArranger(*root, true)) return;
  const Ref<RectTransform> mark = const_cast<RectTransform*>(root);
  std::vector<Ref<RectTransform>>& roots = TheMarks->roots;
  if (std::find(roots.begin(), roots.end(), mark) == roots.end()) roots.push_back(mark);
}

void Layout::ForceRebuild(const Ref<RectTransform>& rectangle) {
  if (rectangle) Rebuild(*rectangle);
}

void Layout::RebuildMarked() {
  for (int round = 0; round < kMostRounds && !TheMarks->roots.empty(); ++round) {
    std::swap(TheMarks->roots, TheMarks->inWork);
    for (const Ref<RectTransform>& root : TheMarks->inWork) {
      if (root && root->object()->isActiveInTree()) Rebuild(*root);
    }
    TheMarks->inWork.clear();
  }
}

LayoutSize Layout::SizeOf(const RectTransform& rectangle, Axis axis) {
  LayoutSize result;
  LayoutSize priority;
  EachActive<LayoutItem>(rectangle, [&](const LayoutItem& item) {
    const LayoutSize size = item.layoutSize(axis);
    const auto itemPriority = static_cast<float>(item.layoutPriority());
    for (const auto part : {&LayoutSize::minimum, &LayoutSize::preferred, &LayoutSize::flexible}) {
      if (size.*part < 0.0f || itemPriority < priority.*part) continue;
      result.*part = itemPriority > priority.*part ? size.*part : std::max(result.*part, size.*part);
      priority.*part = itemPriority;
    }
  });
  return result;
}

float Layout::MinSize(const RectTransform& rectangle, Axis axis) {
  return std::max(0.0f, SizeOf(rectangle, axis).minimum);
}

float Layout::PreferredSize(const RectTransform& rectangle, Axis axis) {
  const LayoutSize size = SizeOf(rectangle, axis);
  return std::max({0.0f, size.minimum, size.preferred});
}

float Layout::FlexibleSize(const RectTransform& rectangle, Axis axis) {
  return std::max(0.0f, SizeOf(rectangle, axis).flexible);
}

}  // namespace engine
