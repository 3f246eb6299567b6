#include "account/ZORCloudSaveManager.h"

#include <algorithm>

#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveClientAppleFreeContainer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"

namespace ZOR {
namespace {

// After a resume the app needs a moment until it has a network again.
constexpr int32_t FRAMES_BEFORE_READ = 2;

}  // namespace

ENGINE_COMPONENT(ZORCloudSaveManager)

void ZORCloudSaveManager::OnWake() {
  if (!ZORAuthenticationManager::accountsFeatureEnabled()) return object()->Destroy();
  std::erase_if(clients, [](const engine::Ref<ZORCloudSaveClientBase>& client) {
    if (client && client->CheckIfShouldBeDestroyed()) client->object()->Destroy();
    return !client || client->CheckIfShouldBeDestroyed();
  });
  ZORSingletonManagerBehaviour::OnWake();
}

engine::Ref<ZORCloudSaveClientBase> ZORCloudSaveManager::GetCurrentlyMergingClient() const {
  const auto merging = std::ranges::find_if(clients, [](const auto& client) { return client->isPerformingMerge(); });
  return merging == clients.end() ? nullptr : *merging;
}

bool ZORCloudSaveManager::IsPerformingFreeTransferMerge() const {
  const auto client = GetCurrentlyMergingClient();
  return client && client.As<ZORCloudSaveClientAppleFreeContainer>();
}

bool ZORCloudSaveManager::IsGameIncomplete() const {
  const auto account = Available<ZORAuthenticationManager>();
  return GetCurrentlyMergingClient() || (account && account->isChangingPlayer());
}

void ZORCloudSaveManager::DoFirstUpdate() {
  for (const auto& client : clients) client->DoFirstUpdate();
  for (const auto& client : clients) client->LoadLatestCloud();
}

void ZORCloudSaveManager::OnAppResume() {
  for (const auto& client : clients) {
    client->ClearAnyThisSessionCloudLoadWasSuccessful();
    if (client->usesFrameDelayOnAppResume()) {
      ZORTimerManager::instance()->StartFrameTimer(FRAMES_BEFORE_READ,
                                                   {client, [client] { client->LoadLatestCloud(); }});
    } else {
      client->LoadLatestCloud();
    }
  }
}

void ZORCloudSaveManager::LoadFilesFromDisk() {
  for (const auto& client : clients) client->LoadFilesFromDisk();
}
void ZORCloudSaveManager::LoadLatestAndSaveToCloud(CloudSaveType argType) {
  for (const auto& client : clients) client->LoadLatestAndSaveToCloud(argType);
}
void ZORCloudSaveManager::DeleteAllCachedAndSubmittedDataOnDisk() {
  for (const auto& client : clients) client->DeleteAllCachedAndSubmittedDataOnDisk();
}
void ZORCloudSaveManager::ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>& onReset) {
  for (const auto& client : clients) client->ApplyGivenResetOnCachedFiles(onReset);
}
void ZORCloudSaveManager::SaveMyData(ZAVIStorageWriter& writer) {
  for (const auto& client : clients) client->SaveMyData(writer);
}
void ZORCloudSaveManager::LoadMyData(ZAVIStorageReader& reader) {
  for (const auto& client : clients) client->LoadMyData(reader);
}

void ZORCloudSaveManager::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("clients", clients);
}

}  // namespace ZOR
