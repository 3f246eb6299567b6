#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace ZOR {

class ZORHorizontalLayoutElement;

// Gives all active children the same width, so that together they fill the object. Children that are added later are
// ignored.
// This game doesn't use the class.
class ZORHorizontalLayoutGroupManager : public engine::Component {
 public:
  void UpdateUI();

 protected:
  void OnWake() override;
  void OnStart() override;
  void OnRectChanged() override;

 private:
  std::vector<engine::Ref<ZORHorizontalLayoutElement>> layoutElements;
};

// The manager adds this component to each of its children, to learn when the child is switched on or off.
class ZORHorizontalLayoutElement : public engine::Component {
 public:
  void SetLayoutManager(engine::Ref<ZORHorizontalLayoutGroupManager> manager);

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<ZORHorizontalLayoutGroupManager> layoutManager;
};

}  // namespace ZOR
