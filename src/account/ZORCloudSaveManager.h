#pragma once

#include <vector>

#include "account/CloudSaveType.h"
#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORCloudSaveClientBase;
class ZORLayout;
class ZORPlayerPrefs;

// Keeps the saved game in the cloud, by one client for each cloud. Without accounts it is gone as soon as it wakes, and
// nobody else notices.
class ZORCloudSaveManager final : public ZORSingletonManagerBehaviour<ZORCloudSaveManager> {
 public:
  using Clients = std::vector<engine::Ref<ZORCloudSaveClientBase>>;

  static bool IsFeatureAvailable() { return instance() && !instance()->clients.empty(); }
  const Clients& GetAllClients() const { return clients; }
  template <class Client>
  engine::Ref<Client> GetClient() const {
    for (const auto& client : clients) {
      if (const auto found = client.template As<Client>()) return found;
    }
    return nullptr;
  }

  // The client whose copy is being merged at this moment, else none.
  engine::Ref<ZORCloudSaveClientBase> GetCurrentlyMergingClient() const;
  // Whether a game of the free edition is being merged into that of the Orvane edition. The larger figure counts then.
  bool IsPerformingFreeTransferMerge() const;
  // In the middle of a merge, or of a change to another player: a game saved now would be half of each.
  bool IsGameIncomplete() const;

  void OnAppResume();
  void OnFreshInstall() { DeleteAllCachedAndSubmittedDataOnDisk(); }
  void PostFirstUpdateAfterUIManagers() {}
  void HandleScreenSizeChanged(const ZORLayout&) {}
  void LoadFilesFromDisk();
  void LoadLatestAndSaveToCloud(CloudSaveType argType);
  void DeleteAllCachedAndSubmittedDataOnDisk();
  void ApplyGivenResetOnCachedFiles(const engine::Callback<ZORPlayerPrefs&>& onReset);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals) override {}
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  Clients clients;
};

}  // namespace ZOR
