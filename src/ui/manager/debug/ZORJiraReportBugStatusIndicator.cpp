#include "ui/manager/debug/ZORJiraReportBugStatusIndicator.h"

#include <string>

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace ZOR {

ENGINE_COMPONENT(ZORJiraReportBugStatusIndicator)

void ZORJiraReportBugStatusIndicator::UpdateStatus(JiraReportBugStatus status) {
  const auto show = [status](const auto& objects, JiraReportBugStatus own) {
    for (const auto& one : objects) one->SetActive(status == own);
  };
  show(pendingObjects, JiraReportBugStatus::Pending);
  show(successObjects, JiraReportBugStatus::Success);
  show(failureObjects, JiraReportBugStatus::Failure);
}

void ZORJiraReportBugStatusIndicator::OnFrame() {
  timeElapsed += engine::Clock::deltaTime();
  if (timeElapsed < UPDATE_LOADING_TEXT_TIME) return;
  timeElapsed = 0.0f;
  dotCount = (dotCount + 1) % 4;
  statusText->text("Ticket Sending" + std::string(static_cast<size_t>(dotCount), '.'));
}

void ZORJiraReportBugStatusIndicator::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("pendingObjects", pendingObjects);
  fields("successObjects", successObjects);
  fields("failureObjects", failureObjects);
  fields.Needs("statusText", statusText);
}

}  // namespace ZOR
