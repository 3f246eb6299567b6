#include "care/ZORUserDataRightsManager.h"

#include "account/ZORAuthenticationManager.h"
#include "app/ZORGameManagerBase.h"
#include "care/ZORUserDataRightsConfirmationController.h"
#include "care/ZORUserDataRightsConsentHandler.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsOptOutController.h"
#include "care/ZORUserDataRightsRequestStatusController.h"
#include "care/ZORUserDataRightsRevokedController.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

using Designation = UserDataRightsDesignation;
using Flags = ZORUserDataRightsFlags;
using Keys = ZORAnalyticsKeys;
using Key = LocKey::ZOR;
using Type = GDPRRequestType;

ENGINE_COMPONENT(ZORUserDataRightsManager)

namespace {

constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE = "PortabilityRequestClaimCode";
constexpr const char* PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME = "PortabilityRequestDateTime";
constexpr const char* REVOKED_SCREEN = "Resources/screens/privacy/Revoked";
constexpr int32_t PORTABILITY_REQUEST_VALID_DAYS = 365;

Designation Region() {
  return Flags::currentUserDataRightsDesignation();
}

// Chooses the text for the player's region.
const char* ByRegion(const char* gdpr, const char* ccpa, const char* others) {
  if (Region() == Designation::GDPR) return gdpr;
  return Region() == Designation::CCPA ? ccpa : others;
}

std::string AddressWith(const ZORPlatformStrings& format, const std::string& claimCode) {
  return engine::Format(format.platformValue(), ZORNetworkingManager::UrlEncode(claimCode));
}

LocString GetRequestStatusString(const std::string& status) {
  if (status == "Completed") return Key::GDPR_PORTABILITY_STATUS_READY;
  const bool isInProgress = status == "In Progress" || status == "Opened";
  return isInProgress ? Key::GDPR_PORTABILITY_STATUS_IN_PROGRESS : Key::GDPR_PORTABILITY_STATUS_RECEIVED;
}

void ShowProcessError() {
  static const ZORPrompt kError{.title = Key::GDPR_ERROR_HEADER, .text = Key::GDPR_ERROR_BODY, .button1 = {Key::OK}};
  ZAVUIManagerBase::instance()->ShowPrompt(kError);
}

template <class Screen>
engine::Ref<Screen> Create(const ZORStringBackedAsset& prefab) {
  return ZAVUIManagerBase::instance()->InstantiateMultiLayoutUI(prefab.LoadFromResources<Screen>());
}

}  // namespace

bool ZORUserDataRightsManager::HasServer() {
  return !ZORPlatformStrings::ValueOf("privacy/Server").empty();
}

void ZORUserDataRightsManager::OnWake() {
  if (!HasServer()) return object()->Destroy();
  ZORSingletonManagerBehaviour::OnWake();
}

// --- The service ---

void ZORUserDataRightsManager::StartGDPRServiceFlow(engine::Callback<> flow) {
  if (!ZORUtil::IsInternetAvailable()) return ShowProcessError();
  const auto ui = ZAVUIManagerBase::instance();
  const uint32_t loading = ui->StartLoading(nullptr, 0.0f, false);
  ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::GET, GDPRBaseURL->platformValue(), versionURL->platformValue(),
      {ui, [ui, loading, flow](const Response& response) {
         engine::Guard("A right on data", [&] { response.isOk() ? flow() : ShowProcessError(); });
         ui->StopLoading(loading);
       }});
}

void ZORUserDataRightsManager::Send(const Request& request) {
  const auto ui = ZAVUIManagerBase::instance();
  const uint32_t loading = request.playerWaits ? ui->StartLoading(nullptr, 0.0f, false) : 0;
  // The loading sign disappears only after onSuccess, which may start another request. Otherwise the game would be
  // visible in between.
  const ZORNetworkingManager::RESTResponseHandler onAnswer(this, [ui, loading, request](const Response& response) {
    engine::Guard("An answer of the privacy service", [&] {
      if (response.isOk()) {
        request.onSuccess(response);
      } else if (request.playerWaits) {
        ShowProcessError();
      }
    });
    if (loading != 0) ui->StopLoading(loading);
  });

  const std::vector<UserDataIdentifier> identifiers = GetAllUserDataIdentifiers(request.type);
  if (identifiers.empty()) return onAnswer(Response("Nobody knows who plays"));
  const auto path = [this, &request]() -> std::string {
    switch (request.type) {
      case Type::Consent:
        return consentURL->platformValue();
      case Type::Portability:
        return portabilityURL->platformValue();
      case Type::PortabilityStatus:
        return AddressWith(*portabilityStatusURL, portabilityRequestClaimCode);
      default:
        return revokeURL->platformValue();
    }
  };
  ZORNetworkingManager::ExecuteAsyncKestrineRESTRequest(
      request.type == Type::PortabilityStatus ? ZAVRESTMethod::GET : ZAVRESTMethod::POST, GDPRBaseURL->platformValue(),
      path(), onAnswer, GetParameters(request.type, identifiers));
}

std::vector<ZAVRESTParameter> ZORUserDataRightsManager::GetParameters(
    Type type, const std::vector<UserDataIdentifier>& identifiers) const {
  engine::Json list = engine::Json::List();
  for (const UserDataIdentifier& one : identifiers) {
    list.Add(engine::Json::Object({{"value", one.value}, {"type", one.type}}));
  }
  std::vector<ZAVRESTParameter> parameters{
      {"application/json", engine::Json::Object({{"identifiers", list}}).ToText(), ZORParameterType::UploadData}};
  const auto ask = [&parameters](const char* name, std::string value) {
    parameters.push_back({name, std::move(value), ZORParameterType::QueryString});
  };
  ask("c", ZORUtil::GetCountryCode(true));
  ask("r", ByRegion("GDPR", "CCPA", "ROW"));
  if (type == Type::Consent && Region() == Designation::CCPA) {
    ask("optOut", Flags::CCPA_HasUserOptedOut() ? "true" : "false");
  }
  const auto account = Available<ZORAuthenticationManager>();
  if (account && Region() == Designation::GDPR && (type == Type::Delete || type == Type::Revoke)) {
    ask("PrivacyId", account->currGamePlayerID());
    ask("gameShortName", account->kestrineServerAppId());
  }
  return parameters;
}

std::vector<ZORUserDataRightsManager::UserDataIdentifier> ZORUserDataRightsManager::GetAllUserDataIdentifiers(
    Type argType) const {
  const auto analytics = ZORAnalyticsManager::instance();
  if (!canCollectUserIdentifiers) return {};
  std::vector<UserDataIdentifier> identifiers;
  const auto add = [&identifiers](const char* type, const std::string& value) {
    if (!value.empty()) identifiers.push_back({value, type});
  };
  // When the player doesn't allow tracking, the id consists of zeros.
  const bool isAdvertisingIdOwn = analytics->advertisingID().find_first_not_of("0-") != std::string::npos;
  if (isAdvertisingIdOwn) add("GAID", analytics->advertisingID());
  if (argType != Type::Consent && argType != Type::PortabilityStatus) add("GID", ZORUtil::GetAndroidID());
  const auto app = ZORGameManagerBase::instance();
  if (app->PlayerHasValidAlias()) add("GNN", app->GetPlayerAlias());
  add("TDUUID", analytics->GetTreasureDataUUID());
  add("GFBAppInstanceID", analytics->GetFirebaseAnalyticsID());
  add("AppsFlyerId", analytics->GetAppsFlyerId());
  add("ks_global_id", ZORAdManager::instance()->GetKSXID());
  if (const auto account = Available<ZORAuthenticationManager>()) {
    add("GamePlayerId", account->currGamePlayerID());
    if (argType == Type::Portability && Region() == Designation::CCPA) add("EmailAddress", account->userEmail());
  }
  return identifiers;
}

// --- Consent ---

void ZORUserDataRightsManager::GiveGDPRConsent(engine::Callback<> onGiven, bool playerWaits) {
  Send({.type = Type::Consent,
        .onSuccess = {this,
                      [this, onGiven, call = ++latestConsentCall] {
                        if (!Flags::HasUserConsentBeenAcknowledged()) {
                          ZOREventParameters parameters;
                          if (Region() == Designation::GDPR) {
                            const bool hasDeclined = ZORUserDataRightsConsentHandler::didShowInitialRevokePopup();
                            parameters.Add("gdpr_declinefirst", hasDeclined ? "yes" : "no");
                          }
                          ZORAnalyticsManager::LogEvent(
                              AnalyticsServices::FlurryAndTD,
                              ByRegion(Keys::GDPR_CONFIRM_EVENT, Keys::CCPAConfirm, Keys::PRIVACY_CONFIRM), parameters);
                        }
                        // The answer to an earlier call doesn't count, since the player's choice has changed after that
                        // call.
                        if (call == latestConsentCall) Flags::UserConsentAcknowledged();
                        onGiven();
                      }},
        .playerWaits = playerWaits});
}

void ZORUserDataRightsManager::UserAuthenticatedFromSocialManager(bool) {
  canCollectUserIdentifiers = true;
  if (Flags::HasUserConsented() && !Flags::HasUserConsentBeenAcknowledged()) GiveGDPRConsent(nullptr, false);
}

// --- A copy of the player's data ---

bool ZORUserDataRightsManager::HasValidPortabilityRequest() const {
  return !portabilityRequestClaimCode.empty() &&
         (ZORDateTime::Now() - portabilityRequestDateTime).days() <= PORTABILITY_REQUEST_VALID_DAYS;
}

void ZORUserDataRightsManager::StartPortabilityRequestFlow() {
  StartGDPRServiceFlow(
      {this, [this] {
         if (!HasValidPortabilityRequest()) return ShowPortabilityPrompt();
         Send({.type = Type::PortabilityStatus, .onSuccess = {this, &ZORUserDataRightsManager::ShowPortabilityStatus}});
       }});
}

void ZORUserDataRightsManager::ShowPortabilityPrompt() {
  const auto screen = Create<ZORUserDataRightsConfirmationController>(userDataRightsConfirmationPrefab);
  screen->SetTitleText(LocString(Key::GDPR_SETTINGS_PORTABILITY).Get());
  screen->SetMainText(LocString(Key::GDPR_CONFIRMATION_PORTABILITY_BODY).Get());
  screen->SetConfirmationCode(LocString(Key::GDPR_CCPA_CONFIRMATION_PORTABILITY_CODE).Get());
  screen->SetCopyConfirmButton(
      {this, [this] {
         GiveGDPRConsent({this, &ZORUserDataRightsManager::RequestPortability}, true);
         ZORAnalyticsManager::LogEvent(
             AnalyticsServices::FlurryAndTD,
             ByRegion(Keys::GDPR_PORTABILITY_SUBMIT_EVENT, Keys::CCPADataRequest, Keys::PRIVACY_DATA_REQUEST));
       }});
  ZAVUIManagerBase::instance()->ShowView(screen);
}

void ZORUserDataRightsManager::RequestPortability() {
  Send({.type = Type::Portability, .onSuccess = {this, [this](const Response& response) {
                                                   engine::Json answer;
                                                   engine::Json::Parse(response.content, answer);
                                                   const std::string& claimCode = answer["claimCode"].AsText();
                                                   if (claimCode.empty()) return ShowProcessError();
                                                   portabilityRequestClaimCode = claimCode;
                                                   portabilityRequestDateTime = ZORDateTime::Now();
                                                   // Saves the code at once, since the player can't download the copy
                                                   // of the data without the code.
                                                   ZORGameManagerBase::instance()->SavePreferences({.force = true});
                                                   ShowPortabilityStatus(response);
                                                 }}});
}

void ZORUserDataRightsManager::ShowPortabilityStatus(const Response& response) {
  engine::Json answer;
  if (!engine::Json::Parse(response.content, answer)) return ShowProcessError();
  const auto screen = Create<ZORUserDataRightsRequestStatusController>(userDataRightsRequestStatusPrefab);
  screen->SetStatusText(GetRequestStatusString(answer["requestStatus"].AsText()).Get());
  screen->SetClaimCode(portabilityRequestClaimCode);
  ZAVUIManagerBase::instance()->ShowView(screen);
}

void ZORUserDataRightsManager::GoToPortabilityResultsWebSite() {
  const std::string address = AddressWith(*publicPortabilityStatusURL, portabilityRequestClaimCode);
  if (!portabilityRequestClaimCode.empty() && !address.empty()) engine::Device::OpenLink(address);
}

// --- Deleting the data, revoking consent ---

struct ZORUserDataRightsManager::Farewell {
  Type request;
  ZORPrompt warning;
  LocString title;
  LocString wordsToType;
  LocString finalText;
};

const ZORUserDataRightsManager::Farewell ZORUserDataRightsManager::kDeletion{
    .request = Type::Delete,
    .warning = {.title = Key::GDPR_RTBF_HEADER,
                .text = Key::GDPR_RTBF_BODY,
                .button1 = {Key::GDPR_RTBF_GO_BACK, ZORMessageBoxButtonColor::Grey},
                .button2 = {Key::GDPR_RTBF_CONTINUE}},
    .title = Key::GDPR_SETTINGS_RTBF,
    .wordsToType = Key::GDPR_CONFIRMATION_RTBF_CODE,
    .finalText = Key::GDPR_RTBF_FINAL_BODY};

const ZORUserDataRightsManager::Farewell ZORUserDataRightsManager::kRevocation{
    .request = Type::Revoke,
    .warning = {.title = Key::GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
                .text = Key::GDPR_REVOKE_WARNING_BODY,
                .button1 = {Key::GDPR_RTBF_GO_BACK, ZORMessageBoxButtonColor::Grey},
                .button2 = {Key::GDPR_RTBF_CONTINUE}},
    .title = Key::GDPR_SETTINGS_REVOKE_CONSENT_TITLE,
    .wordsToType = Key::GDPR_SETTINGS_REVOKE_CONSENT,
    .finalText = Key::GDPR_REVOKED_FINAL_BODY};

void ZORUserDataRightsManager::StartDeleteMyDataFlow() {
  StartGDPRServiceFlow({this, [this] { ShowFarewellPrompt(kDeletion); }});
}

void ZORUserDataRightsManager::StartRevocationFlow() {
  StartGDPRServiceFlow({this, [this] { ShowFarewellPrompt(kRevocation); }});
}

void ZORUserDataRightsManager::ShowFarewellPrompt(const Farewell& farewell) {
  ZAVUIManagerBase::instance()->ShowPrompt(farewell.warning, nullptr,
                                           {this, [this, &farewell] { ShowFarewellConfirmation(farewell); }});
}

void ZORUserDataRightsManager::ShowFarewellConfirmation(const Farewell& farewell) {
  const auto screen = Create<ZORUserDataRightsConfirmationController>(userDataRightsConfirmationPrefab);
  screen->SetTitleText(farewell.title.Get());
  screen->SetMainText(LocString(Key::GDPR_CONFIRMATION_RTBF_BODY).Get());
  screen->SetConfirmationCode(farewell.wordsToType.Get());
  const engine::Callback<> onDone(this, [&farewell] {
    ShowFarewellFinal(farewell);
    Flags::UserConsentRevoked();
  });
  const engine::Callback<> request(this, [this, &farewell, onDone] {
    Send({.type = farewell.request, .onSuccess = {this, [onDone] { onDone(); }}});
  });
  screen->SetDeleteConfirmButton(farewell.title.Get(), {this, [this, request] { GiveGDPRConsent(request, true); }});
  ZAVUIManagerBase::instance()->ShowView(screen);
}

void ZORUserDataRightsManager::ShowFarewellFinal(const Farewell& farewell) {
  const auto screen = Create<ZORUserDataRightsRevokedController>(ZORStringBackedAsset(REVOKED_SCREEN));
  screen->SetTitleText(farewell.title.Get());
  screen->SetMainText(farewell.finalText.Get());
  ZAVUIManagerBase::instance()->ShowView(screen);
}

void ZORUserDataRightsManager::ShowDeleteMyDataFinal() {
  ShowFarewellFinal(kDeletion);
}

// --- California ---

void ZORUserDataRightsManager::ShowCaliforniaRightsPopup() {
  ZAVUIManagerBase::instance()->ShowView(Create<ZORUserDataRightsOptOutController>(userDataRightsOptOutPrefab));
}

void ZORUserDataRightsManager::OnCaliforniaRightsSettingChanged() {
  static const ZORPrompt kNotice{.title = Key::CCPA_CALIFORNIA_RIGHTS_TITLE,
                                 .text = Key::CCPA_CALIFORNIA_NEXT_LAUNCH_BODY,
                                 .button1 = {Key::OK, ZORMessageBoxButtonColor::Grey}};
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, Keys::CCPAStatusChange,
                                {{"data_rights", Flags::CCPA_HasUserOptedOut() ? "CCPANoData" : "CCPAYesData"}});
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::CCPAStatusChange);
  Flags::CCPA_ResetServerConsentAcknowledgement();
  GiveGDPRConsent(nullptr, false);
  ZAVUIManagerBase::instance()->ShowPrompt(kNotice);
}

bool ZORUserDataRightsManager::CanRequestEmail() const {
  return Region() == Designation::CCPA && userEmailCollectionEnabled && !Flags::CCPA_HasUserOptedOut();
}

// --- Saving ---

void ZORUserDataRightsManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE, portabilityRequestClaimCode);
  argWriter.SetDateTime(PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME, portabilityRequestDateTime);
}

void ZORUserDataRightsManager::LoadMyData(ZAVIStorageReader& argReader) {
  portabilityRequestClaimCode = argReader.GetString(PREFS_KEY_PORTABILITY_REQUEST_CLAIM_CODE, "");
  portabilityRequestDateTime =
      ZORDateTime::UnlessFarAhead(argReader.GetDateTime(PREFS_KEY_PORTABILITY_REQUEST_DATE_TIME, {}));
}

void ZORUserDataRightsManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields.Needs("GDPRBaseURL", GDPRBaseURL);
  fields.Needs("consentURL", consentURL);
  fields.Needs("portabilityStatusURL", portabilityStatusURL);
  fields.Needs("portabilityURL", portabilityURL);
  fields.Needs("publicPortabilityStatusURL", publicPortabilityStatusURL);
  fields.Needs("revokeURL", revokeURL);
  fields.Needs("versionURL", versionURL);
  fields.Needs("userDataRightsConfirmationPrefab", userDataRightsConfirmationPrefab);
  fields.Needs("userDataRightsRequestStatusPrefab", userDataRightsRequestStatusPrefab);
  fields.Needs("userDataRightsOptOutPrefab", userDataRightsOptOutPrefab);
  fields("userEmailCollectionEnabled", userEmailCollectionEnabled);
}

}  // namespace ZOR
