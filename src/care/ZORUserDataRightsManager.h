#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "foundation/ZORStringBackedAsset.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

class ZORPlatformStrings;

// What the maker's privacy service is asked for.
enum class GDPRRequestType : int32_t { Consent = 0, Portability = 1, PortabilityStatus = 2, Delete = 3, Revoke = 4 };

// Carries out what players may demand about their data: a copy of it, its deletion, an end of their consent, and in
// California that nobody sells it. It also tells the maker's privacy service what they have consented to. Without that
// service nothing is known of anybody, and the manager is gone as soon as it wakes.
class ZORUserDataRightsManager : public ZORSingletonManagerBehaviour<ZORUserDataRightsManager> {
 public:
  static bool HasServer();

  // From the settings. Each asks the player first, and shows how it went.
  void StartPortabilityRequestFlow();
  void StartDeleteMyDataFlow();
  void StartRevocationFlow();
  void ShowCaliforniaRightsPopup();

  // The player has changed the choice, which is stored already.
  void OnCaliforniaRightsSettingChanged();
  void GoToPortabilityResultsWebSite();
  // The last screen after everything was deleted: the player can only leave. It also works without a privacy service,
  // since other servers delete data, too.
  static void ShowDeleteMyDataFinal();
  bool CanRequestEmail() const;
  // From here on it is known who plays. Before that nothing can be asked of the service.
  void UserAuthenticatedFromSocialManager(bool argSuccess);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

  // By what the service finds the player's data: a value and its type each.
  struct UserDataIdentifier {
    std::string value;
    std::string type;
  };
  virtual std::vector<UserDataIdentifier> GetAllUserDataIdentifiers(GDPRRequestType argType) const;

 private:
  using Response = ZAVRESTResponse;

  // A call of the service. Each has its own way to go on, so that several can be under way.
  struct Request {
    GDPRRequestType type;
    engine::Callback<const Response&> onSuccess;
    bool playerWaits = true;  // shows a waiting screen, and a message after a failure
  };
  // A deletion and the end of the consent only differ in this.
  struct Farewell;
  static const Farewell kDeletion;
  static const Farewell kRevocation;

  void StartGDPRServiceFlow(engine::Callback<> flow);
  void Send(const Request& request);
  void GiveGDPRConsent(engine::Callback<> onGiven, bool playerWaits);
  std::vector<ZAVRESTParameter> GetParameters(GDPRRequestType type,
                                              const std::vector<UserDataIdentifier>& identifiers) const;

  bool HasValidPortabilityRequest() const;
  void ShowPortabilityPrompt();
  void RequestPortability();
  void ShowPortabilityStatus(const Response& response);

  void ShowFarewellPrompt(const Farewell& farewell);
  void ShowFarewellConfirmation(const Farewell& farewell);
  static void ShowFarewellFinal(const Farewell& farewell);

  // Set in the scene.
  engine::Ref<ZORPlatformStrings> GDPRBaseURL;
  engine::Ref<ZORPlatformStrings> consentURL;
  engine::Ref<ZORPlatformStrings> portabilityStatusURL;
  engine::Ref<ZORPlatformStrings> portabilityURL;
  engine::Ref<ZORPlatformStrings> publicPortabilityStatusURL;
  engine::Ref<ZORPlatformStrings> revokeURL;  // for deletions, too
  engine::Ref<ZORPlatformStrings> versionURL;
  ZORStringBackedAsset userDataRightsConfirmationPrefab;
  ZORStringBackedAsset userDataRightsRequestStatusPrefab;
  ZORStringBackedAsset userDataRightsOptOutPrefab;
  bool userEmailCollectionEnabled = false;

  bool canCollectUserIdentifiers = false;
  uint32_t latestConsentCall = 0;
  std::string portabilityRequestClaimCode;  // empty: no copy was asked for
  engine::DateTime portabilityRequestDateTime;
};

}  // namespace ZOR
