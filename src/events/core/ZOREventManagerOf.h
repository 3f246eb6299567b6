#pragma once

#include <memory>
#include <utility>

#include "events/core/ZOREventManagerBase.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The manager of a kind whose events are all of one class. It makes them, and returns the active one as that class.
//
//   class ZORJigsawEventsManager : public ZOREventManagerOf<ZORJigsawEventsManager, ZORJigsawEventInstance>
template <class Manager, class Instance, class Base = ZOREventManagerBase>
class ZOREventManagerOf : public ZORSingletonManagerBehaviour<Manager, Base> {
 public:
  using Event = ZOREventManagerBase::Event;

  static bool IsFeatureAvailable() { return Manager::instance() && Manager::instance()->IsFeatureEnabled(); }

  // Missing without an active event.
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
