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

// The requests to the maker's privacy service.
enum class GDPRRequestType : int32_t { Consent = 0, Portability = 1, PortabilityStatus = 2, Delete = 3, Revoke = 4 };

// Lets players use their rights on personal data: to get a copy of the data, to delete it, to withdraw consent, and in
// California to forbid its sale. The maker's privacy service handles these requests. Without an address for that
// service the manager destroys itself when it wakes.
class ZORUserDataRightsManager : public ZORSingletonManagerBehaviour<ZORUserDataRightsManager> {
 public:
  static bool HasServer();

  // Called from the settings. Each function asks the player first and shows the result.
  void StartPortabilityRequestFlow();
  void StartDeleteMyDataFlow();
  void StartRevocationFlow();
  void ShowCaliforniaRightsPopup();

  // Call this when the player's new choice was saved.
  void OnCaliforniaRightsSettingChanged();
  void GoToPortabilityResultsWebSite();
  // Shows the last screen after the player's data was deleted. It also works without a privacy service, since other
  // servers can delete data, too.
  static void ShowDeleteMyDataFinal();
  bool CanRequestEmail() const;
  // Call this when the player's identity is known, or can't be found out. Before that, no requests are sent to the
  // privacy service.
  void UserAuthenticatedFromSocialManager(bool argSuccess);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

  // An id by which the privacy service finds the player's data, and the type of that id.
  struct UserDataIdentifier {
    std::string value;
    std::string type;
  };
  virtual std::vector<UserDataIdentifier> GetAllUserDataIdentifiers(GDPRRequestType argType) const;

 private:
  using Response = ZAVRESTResponse;

  // A request to the privacy service. Several requests can run at the same time.
  struct Request {
    GDPRRequestType type;
    engine::Callback<const Response&> onSuccess;
    bool playerWaits = true;  // shows a loading sign, and a message after a failure
  };
  // Deleting the data and withdrawing consent take the same steps. A Farewell contains the request and the texts in
  // which they differ.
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
  engine::Ref<ZORPlatformStrings> revokeURL;  // also used for deleting data
  engine::Ref<ZORPlatformStrings> versionURL;
  ZORStringBackedAsset userDataRightsConfirmationPrefab;
  ZORStringBackedAsset userDataRightsRequestStatusPrefab;
  ZORStringBackedAsset userDataRightsOptOutPrefab;
  bool userEmailCollectionEnabled = false;

  bool canCollectUserIdentifiers = false;
  uint32_t latestConsentCall = 0;
  std::string portabilityRequestClaimCode;  // empty when the player hasn't asked for a copy
  engine::DateTime portabilityRequestDateTime;
};

}  // namespace ZOR
