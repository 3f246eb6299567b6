#pragma once

#include <vector>

#include "account/CloudSaveType.h"
#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZORCloudSaveClientBase;
class ZORLayout;
class ZORPlayerPrefs;

// Saves the game in one or more clouds, with a client for each of them. If the game is built without a server for
// accounts, this manager destroys itself when it wakes.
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

  // The client that is merging its copy at the moment, or null.
  engine::Ref<ZORCloudSaveClientBase> GetCurrentlyMergingClient() const;
  // Whether a saved game of the free edition is being merged into this game. In such a merge, a count becomes the
  // larger of the two counts, not their sum.
  bool IsPerformingFreeTransferMerge() const;
  // True while another saved game is merged into this one, and while another player signs in. Saving at such a moment
  // would mix two games.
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
