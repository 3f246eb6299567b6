#include "events/core/ZORTimedEventLibraryManager.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "events/core/ZORTimedEventManagerBase.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORTimedEventLibraryManager)

void ZORTimedEventLibraryManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  eventManagers = GetComponents<ZORTimedEventManagerBase>(engine::Scope::Children);
}

// --- The active event ---

ZORTimedEventLibraryManager::Manager ZORTimedEventLibraryManager::GetActiveManager() const {
  const auto active =
      std::ranges::find_if(eventManagers, [](const Manager& manager) { return manager->GetActiveEvent() != nullptr; });
  return active == eventManagers.end() ? nullptr : *active;
}

std::shared_ptr<ZORTimedEventData> ZORTimedEventLibraryManager::GetActiveEvent() const {
  const Manager manager = GetActiveManager();
  return manager ? manager->GetActiveEvent() : nullptr;
}

void ZORTimedEventLibraryManager::UpdateActiveEventStatusIfNeeded() {
  ChooseActiveEvent();
  const auto ui = ZAVUIManager::instance();
  if (ShouldShowToolbar()) ui->SetupTimedEventToolbar(GetActiveManager()->GetToolbarAsset());
  if (ui->timedEventToolbar) ui->timedEventToolbar->SetButtonVisible(true);
}

void ZORTimedEventLibraryManager::ChooseActiveEvent() {
  for (const Manager& manager : eventManagers) manager->AttemptToDeactivateEvent();
  if (GetActiveManager()) return;
  for (const Manager& manager : eventManagers) {
    if (manager->AttemptToActivateEvent()) return;
  }
}

void ZORTimedEventLibraryManager::OnGameWon() {
  if (const Manager manager = GetActiveManager()) manager->OnGameWon();
}
void ZORTimedEventLibraryManager::ConfigureResultsScreen(const ZORGameWonResult& argResult,
                                                         ZORResultsController& argResults) {
  if (const Manager manager = GetActiveManager()) manager->ConfigureResultsScreen(argResult, argResults);
}
bool ZORTimedEventLibraryManager::ShouldShowToolbar() const {
  const Manager manager = GetActiveManager();
  return manager && manager->ShouldShowToolbar();
}
void ZORTimedEventLibraryManager::HandleToolbarButtonClicked() {
  UpdateActiveEventStatusIfNeeded();  // the event may have ended at midnight
  if (const Manager manager = GetActiveManager()) manager->HandleToolbarButtonClicked();
}
std::string ZORTimedEventLibraryManager::GetToolbarMessageText() {
  const Manager manager = GetActiveManager();
  return manager ? manager->GetToolbarMessageText() : "";
}
bool ZORTimedEventLibraryManager::ShowStartupPrompts() {
  const Manager manager = GetActiveManager();
  return manager && manager->ShowStartupPrompts();
}
bool ZORTimedEventLibraryManager::ShowPromptForDeal() {
  const Manager manager = GetActiveManager();
  return manager && manager->ShowPromptForDeal();
}
bool ZORTimedEventLibraryManager::ShowAfterGamePrompts() {
  const Manager manager = GetActiveManager();
  return manager && manager->ShowAfterGamePrompts();
}

void ZORTimedEventLibraryManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  for (const Manager& manager : eventManagers) manager->PopulatePlayerData(argParameters);
}

std::string ZORTimedEventLibraryManager::GetTimeLeftText(std::string prefix, double secondsLeft) {
  constexpr int32_t SECONDS_IN_DAY = 86400;
  const int32_t seconds = engine::TruncateToInt(secondsLeft);
  if (seconds <= SECONDS_IN_DAY) {
    ZORLocalization::AppendTimeStringHours(std::max(seconds, 0), prefix);
    return prefix;
  }
  const int32_t days = (seconds + SECONDS_IN_DAY - 1) / SECONDS_IN_DAY;
  return prefix + ZORLocalization::Get(LocKey::ZOR::SPECIAL_EVENTS_TIME_DAYS_LEFT, days);
}

// --- Starting, updating and saving ---

void ZORTimedEventLibraryManager::DoFirstUpdate() {
  for (const Manager& manager : eventManagers) manager->DoFirstUpdate();
  UpdateActiveEventStatusIfNeeded();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORTimedEventLibraryManager::HandleAdParamsReady});
}

void ZORTimedEventLibraryManager::HandleAdParamsReady() {
  for (const Manager& manager : eventManagers) manager->HandleAdParamsReady();
  UpdateActiveEventStatusIfNeeded();
}

void ZORTimedEventLibraryManager::DoUpdate(ZORTimeVals argTimeVals) {
  for (const Manager& manager : eventManagers) manager->DoUpdate(argTimeVals);
}

void ZORTimedEventLibraryManager::SaveMyData(ZAVIStorageWriter& writer) {
  for (const Manager& manager : eventManagers) manager->SaveMyData(writer);
}

void ZORTimedEventLibraryManager::LoadMyData(ZAVIStorageReader& reader) {
  for (const Manager& manager : eventManagers) manager->LoadMyData(reader);
}

}  // namespace ZOR
