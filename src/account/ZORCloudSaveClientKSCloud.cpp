#include "account/ZORCloudSaveClientKSCloud.h"

#include <algorithm>

#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveManager.h"
#include "account/screens/ZAVKSCloudSaveLoadingController.h"
#include "app/ZORGameManagerBase.h"
#include "engine/core/Format.h"
#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatistics.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using engine::Json;

constexpr const char* LOAD_ADDRESS = "accounts/Load";
constexpr const char* SAVE_ADDRESS = "accounts/Save";
constexpr double HOURS_BETWEEN_SAVES = 24.0;

constexpr const char* CHUNK_VERSION_KEY = "KSCloudSaveLatestChunkVersion";
constexpr const char* READ_TIME_KEY = "KSCloudSaveLastTimeDataReadSuccessfully";
constexpr const char* NEW_DATA_TIME_KEY = "KSCloudSaveLastTimeNewDataLoaded";
constexpr const char* SAVE_TIME_KEY = "KSCloudSaveLastTimeDataSaved";
constexpr const char* NEW_FEATURE_POPUP_KEY = "KSCloudSaveShouldShowNewFeaturePopup";
constexpr const char* AFTER_GAME_POPUP_KEY = "KSCloudSaveShouldShowAfterGamePopup";
constexpr const char* GAMES_WON_KEY = "KSCloudSaveAfterGamePopupGamesWon";
constexpr const char* LOADING_SHOWN_KEY = "KSCloudSaveHasEverDisplayedNewUserLoadingScreen";
constexpr const char* SENT_HASHES_KEY = "KSCloudSaveLastSentDataHashes";  // in the preferences, not in the saved game
constexpr float SECONDS_OF_LOADING = 5.0f;

ZORAuthenticationManager& Account() {
  return *ZORAuthenticationManager::instance();
}

// The values with which every request begins.
Json Request() {
  return Json::Object({{"AppId", ZORAuthenticationManager::kestrineServerAppId()},
                       {"GamePlayerId", Account().currGamePlayerID()},
                       {"SessionToken", Account().currSessionToken()}});
}

int32_t VersionOf(const Json& chunk) {
  const Json& version = chunk["ChunkVersion"];
  int32_t number = 0;
  if (version.kind() == Json::Kind::Text) {
    engine::ParseWhole(version.AsText(), number);
  } else if (std::in_range<int32_t>(version.AsWhole())) {
    number = static_cast<int32_t>(version.AsWhole());
  }
  return number;
}

std::string StatusOf(const ZAVRESTResponse& response) {
  return engine::Format("{0} {1}", engine::NameOf(response.statusCode), engine::NameOf(response.responseStatus));
}

int32_t NonEventGamesWon() {
  return ZORGameLogic::instance()->statisticsBase()->GetNonEventGamesEverWon();
}

}  // namespace

ENGINE_COMPONENT(ZORCloudSaveClientKSCloud)

engine::Ref<ZORCloudSaveClientKSCloud> ZORCloudSaveClientKSCloud::instance() {
  const auto manager = ZORCloudSaveManager::instance();
  return manager ? manager->GetClient<ZORCloudSaveClientKSCloud>() : nullptr;
}

// --- Reading ---

void ZORCloudSaveClientKSCloud::ReadDataFromCloudServer(OnRead onRead) {
  parsedChunkVersion = 0;
  if (!Account().HasValidSessionToken()) {
    return onRead(CloudCopy{CloudLoadResult::NotLoggedIn, "",
                            "Can't load cloud data because KS authentication is not logged in"});
  }
  Json body = Request();
  body.Set("Verifiers", Json::List({Json::Object({{"ChunkId", 0}, {"ChunkVersion", latestChunkVersion}})}));
  request = Account().Post(LOAD_ADDRESS, body,
                           {this, [this, onRead](const ZAVRESTResponse& response) { onRead(ReadAnswer(response)); }});
}

bool ZORCloudSaveClientKSCloud::IsRefused(const ZAVRESTResponse& response, const Json& answer) {
  if (response.isOk()) return false;
  const bool isSessionOver =
      response.statusCode == ZORHttpStatusCode::Forbidden &&
      ZORAuthenticationManager::DoesRESTResponseErrorCodeSayInvalidSessionToken(answer["errorCode"].AsText());
  if (isSessionOver) Account().ClearSessionToken();
  return true;
}

ZORCloudSaveClientKSCloud::CloudCopy ZORCloudSaveClientKSCloud::ReadAnswer(const ZAVRESTResponse& response) {
  using enum CloudLoadResult;
  Json answer;
  if (!response.content.empty() && !Json::Parse(response.content, answer)) {
    return {DataNotFoundOrInvalid, "", "Load response deserializing data exception"};
  }
  if (answer.kind() != Json::Kind::Object) {
    return {DataNotFoundOrInvalid, "", "Load response content dict invalid, response status: " + StatusOf(response)};
  }
  if (IsRefused(response, answer)) {
    return {RestRequestFailed, "",
            "Load response invalid: " + StatusOf(response) + ", errorCode = " + answer["errorCode"].AsText()};
  }
  const Json& chunks = answer["GameData"];
  if (chunks.kind() != Json::Kind::List) return {DataNotFoundOrInvalid, "", "Load response game data missing"};
  if (chunks.items().empty()) return {ContainerDoesNotExist, "", "Load response data does not exist on cloud"};
  const Json& chunk = chunks[0];
  const int32_t version = VersionOf(chunk);
  if (chunk.kind() != Json::Kind::Object || version <= 0) {
    return {DataNotFoundOrInvalid, "", "Load response chunk dict invalid"};
  }
  if (!chunk.Has("DeviceVersions")) {
    return {DataNotFoundOrInvalid, "", "Load response chunk dict missing device history"};
  }
  if (!deviceHistory.LoadDeviceVersionsList(chunk["DeviceVersions"])) {
    return {DataNotFoundOrInvalid, "", "Load response device history is invalid"};
  }
  const std::string& data = chunk["ChunkData"].AsText();
  // The data is compared, too, since a server that was restored from a backup can use a version number twice.
  if (version == latestChunkVersion && (data.empty() || ZORUtil::CalcMD5(data) == lastCloudDataMergedHash)) {
    return {DataLoadedAndIsStale, "", "Loaded data but chunk version is the same"};
  }
  if (!chunk.Has("ChunkData")) return {DataNotFoundOrInvalid, "", "Load response chunk data missing"};
  if (data.empty()) {
    return {DataNotFoundOrInvalid, "", "Load response chunk data invalid [" + chunks.ToText() + "]"};
  }
  parsedChunkVersion = version;
  return {DataLoadedSuccessfully, data, ""};
}

// A merge needs the last copy that the device and the cloud had in common. That is the last confirmed copy or, if the
// last write has arrived but its answer was lost, the copy that was sent.
ZORCloudSaveClientKSCloud::MergeDecision ZORCloudSaveClientKSCloud::DetermineWhetherNeedsToMergeData(
    ZAVIStorageReader&, const std::string& hash) {
  // The server's version number is lower when the server was restored from a backup.
  latestChunkVersion = std::min(latestChunkVersion, parsedChunkVersion);
  const int64_t submitted = deviceHistory.GetSubmittedChunkVersion();
  if (HasSubmittedData() && deviceHistory.RetrieveLastSuccessfulChunkVersionOnCloudForThisDevice() == submitted) {
    return {.previousCopy = submittedDataSentToCloud,
            .isNewToDevice = submitted != parsedChunkVersion,
            .hasDelayedSuccessfulSave = true};
  }
  const bool isOwn = std::ranges::find(migratedLastSentDataHashes, hash) != migratedLastSentDataHashes.end();
  if (hash == lastCloudDataMergedHash || isOwn) return {};
  return {.previousCopy = lastConfirmedRemoteOnCloud, .isNewToDevice = true};
}

// --- Writing ---

void ZORCloudSaveClientKSCloud::WriteDataToCloudServer(const std::string& data, OnWritten onWritten) {
  parsedChunkVersion = 0;
  Json body = Request();
  body.Set("DeviceId", deviceHistory.GetUniqueDeviceId());
  body.Set("GameData",
           Json::List({Json::Object({{"ChunkId", 0}, {"ChunkVersion", latestChunkVersion}, {"ChunkData", data}})}));
  request = Account().Post(SAVE_ADDRESS, body, {this, [this, onWritten](const ZAVRESTResponse& response) {
                                                  const std::string error = ReadWriteAnswer(response);
                                                  onWritten(error.empty(), error);
                                                }});
}

std::string ZORCloudSaveClientKSCloud::ReadWriteAnswer(const ZAVRESTResponse& response) {
  Json answer;
  if (!Json::Parse(response.content, answer) || answer.kind() != Json::Kind::Object) {
    return "Save response content dict invalid, response status: " + StatusOf(response);
  }
  if (IsRefused(response, answer)) {
    return engine::Format("Save response invalid: {0} | {1} | {2} | {3}", engine::NameOf(response.statusCode),
                          response.errorMessage, engine::NameOf(response.responseStatus), answer["errorCode"].AsText());
  }
  const Json& chunks = answer["GameData"];
  if (!answer.Has("GameData")) return "Save response game data missing";
  if (chunks.kind() != Json::Kind::List || chunks.items().empty()) return "Save response chunk list invalid";
  const Json& chunk = chunks[0];
  if (chunk.kind() != Json::Kind::Object) return "Save response chunk dict invalid";
  parsedChunkVersion = VersionOf(chunk);
  return {};
}

void ZORCloudSaveClientKSCloud::PrepareSubmittedData() {
  deviceHistory.SetSubmittedChunkVersion(latestChunkVersion + 1);
}

bool ZORCloudSaveClientKSCloud::HasSubmittedData() const {
  return ZORCloudSaveClientBase::HasSubmittedData() && deviceHistory.HasSubmittedChunkVersion();
}

void ZORCloudSaveClientKSCloud::ForgetSubmittedData() {
  ZORCloudSaveClientBase::ForgetSubmittedData();
  deviceHistory.ClearSubmittedData();
  deviceHistory.ClearTemporaryLoadData();
}

void ZORCloudSaveClientKSCloud::SetLastConfirmedCloudData(const std::string& data, const std::string& hash) {
  ZORCloudSaveClientBase::SetLastConfirmedCloudData(data, hash);
  latestChunkVersion = std::max(latestChunkVersion, parsedChunkVersion);
  ForgetMigratedHashes();
}

void ZORCloudSaveClientKSCloud::ForgetMigratedHashes() {
  if (migratedLastSentDataHashes.empty()) return;
  migratedLastSentDataHashes.clear();
  engine::Preferences::DeleteKey(SENT_HASHES_KEY);
  engine::Preferences::Save();
}

void ZORCloudSaveClientKSCloud::DeleteAllCachedAndSubmittedDataOnDisk() {
  // The answer to a running request would bring in another player's game.
  if (const auto last = std::exchange(request, nullptr)) last->Cancel();
  latestChunkVersion = parsedChunkVersion = 0;
  ZORCloudSaveClientBase::DeleteAllCachedAndSubmittedDataOnDisk();
}

std::string ZORCloudSaveClientKSCloud::GetReasonToWait() const {
  const auto account = Available<ZORAuthenticationManager>();
  if (!account) return "There is no account";
  return account->IsAccountSwitchPending() ? "Attempted Load during pending Account Switch" : "";
}

bool ZORCloudSaveClientKSCloud::CanWrite() const {
  return Account().HasValidSessionToken();
}

// The game is sent after each win if the player uses several devices, and once a day otherwise.
bool ZORCloudSaveClientKSCloud::ShouldSaveCloudDataWithRules() const {
  return HoursSince(lastTimeDataLoadedThatIsNewToDevice) < HOURS_BETWEEN_SAVES ||
         HoursSince(lastTimeDataSavedToCloudFromThisDevice) >= HOURS_BETWEEN_SAVES;
}

// --- Invitations ---

void ZORCloudSaveClientKSCloud::DoFirstUpdate() {
  if (ZORGameManagerBase::instance()->isFreshInstall()) shouldShowNewFeaturePopup = false;
  if (numGamesWonForAfterGamePopup < 1) {
    numGamesWonForAfterGamePopup = NonEventGamesWon() + GAMES_WON_FOR_AFTER_GAME_POPUP;
  }
}

bool ZORCloudSaveClientKSCloud::MayInvitePlayer() {
  const auto account = Available<ZORAuthenticationManager>();
  return IsFeatureAvailable() && account && !account->HasEverLoggedIn();
}

bool ZORCloudSaveClientKSCloud::AttemptToShowCloudSaveNewFeaturePopup() {
  if (!MayInvitePlayer() || !shouldShowNewFeaturePopup) return false;
  shouldShowNewFeaturePopup = false;
  ZORCloudSavePrompts::ShowCloudSaveReminderPopup("Message Box Images/img_messagebox_cloudsave",
                                                  LocKey::ZOR::CLOUD_SAVE_REMINDER_BODY_TEXT,
                                                  ZORAnalyticsKeys::CLOUD_SAVE_ENTRY_POINT_NEW_FEATURE_POPUP);
  return true;
}

bool ZORCloudSaveClientKSCloud::AttemptToShowCloudSaveAfterGamePopup() {
  if (!MayInvitePlayer() || !shouldShowAfterGamePopup || NonEventGamesWon() < numGamesWonForAfterGamePopup)
    return false;
  shouldShowAfterGamePopup = false;
  ZORCloudSavePrompts::ShowCloudSavePopup(ZORAnalyticsKeys::CLOUD_SAVE_ENTRY_POINT_RESULTS_SCREEN);
  return true;
}

void ZORCloudSaveClientKSCloud::DisplayLoadingPopupWithAction(engine::Callback<> onWillTakeUserToNewExperienceAction) {
  const auto ui = ZAVUIManager::instance();
  if (hasEverDisplayedNewUserLoadingScreen) return;
  const auto screen =
      ui->InstantiateMultiLayoutUI<ZAVKSCloudSaveLoadingController>(ui->prefabDefs().ksCloudSaveLoadingNowPopupPath);
  if (!screen) return;
  hasEverDisplayedNewUserLoadingScreen = true;
  screen->onViewDismissed = std::move(onWillTakeUserToNewExperienceAction);
  ui->ShowView(screen);
  ZORAnalyticsManager::FirePopupShownEvent("SaveLoadLoadingNow");
  ZORTimerManager::instance()->StartCountdownTimer(SECONDS_OF_LOADING,
                                                   {screen, [ui, screen] { ui->DismissView(screen); }});
}

// --- Saving ---

void ZORCloudSaveClientKSCloud::SaveMyData(ZAVIStorageWriter& writer) {
  deviceHistory.SaveMyData(writer);
  ZORCloudSaveClientBase::SaveMyData(writer);
  writer.SetInt(CHUNK_VERSION_KEY, latestChunkVersion);
  writer.SetDateTime(READ_TIME_KEY, lastTimeDataReadSuccessfully);
  writer.SetDateTime(NEW_DATA_TIME_KEY, lastTimeDataLoadedThatIsNewToDevice);
  writer.SetDateTime(SAVE_TIME_KEY, lastTimeDataSavedToCloudFromThisDevice);
  writer.SetBool(NEW_FEATURE_POPUP_KEY, shouldShowNewFeaturePopup);
  writer.SetBool(AFTER_GAME_POPUP_KEY, shouldShowAfterGamePopup);
  writer.SetInt(GAMES_WON_KEY, numGamesWonForAfterGamePopup);
  writer.SetBool(LOADING_SHOWN_KEY, hasEverDisplayedNewUserLoadingScreen);
}

void ZORCloudSaveClientKSCloud::LoadMyData(ZAVIStorageReader& reader) {
  deviceHistory.LoadMyData(reader);
  ZORCloudSaveClientBase::LoadMyData(reader);
  latestChunkVersion = reader.GetInt(CHUNK_VERSION_KEY, latestChunkVersion);
  lastTimeDataReadSuccessfully = reader.GetDateTime(READ_TIME_KEY, lastTimeDataReadSuccessfully);
  lastTimeDataLoadedThatIsNewToDevice = reader.GetDateTime(NEW_DATA_TIME_KEY, lastTimeDataLoadedThatIsNewToDevice);
  lastTimeDataSavedToCloudFromThisDevice = reader.GetDateTime(SAVE_TIME_KEY, lastTimeDataSavedToCloudFromThisDevice);
  shouldShowNewFeaturePopup = reader.GetBool(NEW_FEATURE_POPUP_KEY, true);
  shouldShowAfterGamePopup = reader.GetBool(AFTER_GAME_POPUP_KEY, true);
  numGamesWonForAfterGamePopup = reader.GetInt(GAMES_WON_KEY, -1);
  hasEverDisplayedNewUserLoadingScreen = reader.GetBool(LOADING_SHOWN_KEY, false);
  migratedLastSentDataHashes = engine::Split(engine::Preferences::GetString(SENT_HASHES_KEY), ",");
  std::erase(migratedLastSentDataHashes, "");
}

}  // namespace ZOR
