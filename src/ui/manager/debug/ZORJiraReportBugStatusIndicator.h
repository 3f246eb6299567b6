#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace ZOR {

enum class JiraReportBugStatus : int32_t { None = 0, Pending = 1, Success = 2, Failure = 3 };

// Shows whether a bug report is being sent, was sent, or failed.
// This game doesn't use the class.
class ZORJiraReportBugStatusIndicator final : public engine::Component {
 public:
  void UpdateStatus(JiraReportBugStatus status);
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnFrame() override;

 private:
  static constexpr float UPDATE_LOADING_TEXT_TIME = 0.5f;

  std::vector<engine::Ref<engine::SceneObject>> pendingObjects;
  std::vector<engine::Ref<engine::SceneObject>> successObjects;
  std::vector<engine::Ref<engine::SceneObject>> failureObjects;
  engine::Ref<engine::Label> statusText;
  float timeElapsed = 0.0f;
  int32_t dotCount = 0;
};

}  // namespace ZOR
