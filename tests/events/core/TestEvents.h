#pragma once

#include <string>

#include "events/core/ZOREventManagerBase.h"

namespace ZOR {

// Invented events, which need ten deals. There are two kinds of them.
class TestEventDefinition final : public ZOREventDefinitionSO {
 public:
  explicit TestEventDefinition(int32_t id) { _definitionId = id; }

 protected:
  std::string pictureFolder() const override { return "Test"; }
};

class TestEvent final : public ZOREventInstance {
 public:
  using ZOREventInstance::ZOREventInstance;
  int32_t GetNumberOfLevelsInEvent() const override { return 10; }
};

template <int kKind>
class TestEventsManager final : public ZORSingletonManagerBehaviour<TestEventsManager<kKind>, ZOREventManagerBase> {
 public:
  using Event = ZOREventManagerBase::Event;

  void ShowEventView(const std::string& argEntryPoint) override { shown += argEntryPoint; }
  bool IsEventViewDisplayed() const override { return false; }
  bool AttemptToShowStartupPrompt() override { return ++prompted > 0; }

  std::string shown;
  int prompted = 0;

 protected:
  std::string EVENTS_TYPE_PREFIX() const override { return "TestEvents" + std::to_string(kKind); }
  Event CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const override {
    return engine::Make<TestEvent>(definition);
  }
  Event CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const override {
    return engine::Make<TestEvent>(std::move(findDefinition));
  }
};

}  // namespace ZOR
