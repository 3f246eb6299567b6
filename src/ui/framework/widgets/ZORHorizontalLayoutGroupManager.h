#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace ZOR {

class ZORHorizontalLayoutElement;

// Shares its width equally among those of its first children that are active.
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

// Tells the manager when its object comes or goes. The manager adds it.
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
