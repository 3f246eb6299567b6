#pragma once

#include <memory>
#include <utility>

#include "events/core/ZOREventManagerBase.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The base of managers whose events are all of the class Instance.
//
//   class ZORJigsawEventsManager : public ZOREventManagerOf<ZORJigsawEventsManager, ZORJigsawEventInstance>
template <class Manager, class Instance, class Base = ZOREventManagerBase>
class ZOREventManagerOf : public ZORSingletonManagerBehaviour<Manager, Base> {
 public:
  using Event = ZOREventManagerBase::Event;

  static bool IsFeatureAvailable() { return Manager::instance() && Manager::instance()->IsFeatureEnabled(); }

  // Null when no event is active.
  engine::Ref<Instance> activeEvent() const { return static_cast<Instance*>(Base::activeEvent().get()); }

 protected:
  Event CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const override {
    return engine::Make<Instance>(definition);
  }
  Event CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const override {
    return engine::Make<Instance>(std::move(findDefinition));
  }
};

}  // namespace ZOR
