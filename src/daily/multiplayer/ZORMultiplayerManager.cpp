#include "daily/multiplayer/ZORMultiplayerManager.h"

#include <utility>

#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "account/ZORPlayerIDManager.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr std::string_view GAME_IN_PROGRESS_LAST_SESSION_KEY = "MPGameInProgressLastSession";
constexpr const char* MP_SUBMIT_VALUE_KEY = "submit_mp";
constexpr const char* NICKNAME_POPUP = "MultiPlayerUserName";
constexpr int32_t TIME_OUT_SECONDS = 60;

std::shared_ptr<ZORNickname> Nickname() {
  return ZORGameManagerBase::instance()->nicknameManager;
}

}  // namespace

void ZORMultiplayerManager::DoFirstUpdate() {
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORMultiplayerManager::OnAdParamsReady});
  shouldShowNextInterstitialAd = AreMultiplayerPrerequisitesMet();
}

void ZORMultiplayerManager::OnAdParamsReady() {
  shouldSubmitMPMatches = ZORAdManager::GetAdParamBool(MP_SUBMIT_VALUE_KEY, true);
}

bool ZORMultiplayerManager::ShowAllAnimations() const {
  return !ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled;
}

bool ZORMultiplayerManager::HasValidMultiplayerNickname() const {
  const auto nickname = Nickname();
  return nickname && nickname->HasValidNickname();
}

bool ZORMultiplayerManager::HasValidPlayerID() const {
  return ZORPlayerIDManager::instance()->playerIDSet();
}

// --- Asking for matches ---

void ZORMultiplayerManager::RequestMultiplayerMatch(OnMultiplayerMatchRequestComplete argOnRequestComplete) {
  ZAVUIManager::instance()->DismissAllSagaMaps();
  onRequestCompleted = std::move(argOnRequestComplete);
  _multiplayerMatches = nullptr;
  AreMultiplayerPrerequisitesMet() ? OnMultiplayerPrerequisitesMet() : HandleMultiplayerPrerequisites();
}

void ZORMultiplayerManager::HandleMultiplayerPrerequisites() {
  _handlingMultiplayerPrerequisites = true;
  shouldShowNextInterstitialAd = false;
  HasValidMultiplayerNickname()
      ? OnMultiplayerNicknameSet()
      : PromptForMultiplayerNickname({this, &ZORMultiplayerManager::OnMultiplayerNicknameSet});
}

void ZORMultiplayerManager::PromptForMultiplayerNickname(engine::Callback<> argOnNicknameSet) {
  const auto cancelled = [this] {
    OnMultiplayerPrerequisitesFailed();
    ZORAnalyticsManager::FirePopupClickedEvent(NICKNAME_POPUP, ZORLocalization::GetEnglish(LocKey::ZOR::CANCEL));
  };
  ZORNicknameConfig::Show(std::move(argOnNicknameSet), {this, cancelled},
                          LocKey::ZOR::NAME_PROMPT_MULTIPLAYER_DESCRIPTION);
  ZORAnalyticsManager::FirePopupShownEvent(NICKNAME_POPUP);
}

void ZORMultiplayerManager::OnMultiplayerNicknameSet() {
  HasValidPlayerID() ? OnPlayerIDSet(true) : FetchPlayerID();
  ZORAnalyticsManager::FirePopupClickedEvent(NICKNAME_POPUP, ZORLocalization::GetEnglish(LocKey::ZOR::OK));
}

void ZORMultiplayerManager::FetchPlayerID() {
  const auto ids = ZORPlayerIDManager::instance();
  const auto nickname = Nickname();
  if (!nickname) return OnPlayerIDSet(false);
  loadingScreenRequestID = ZAVUIManager::instance()->StartLoading(nullptr, 0.5f, /*cancellable=*/false);
  ids->GetPlayerIDForUsername(nickname->nickname(), {this, &ZORMultiplayerManager::OnPlayerIDSet});
}

void ZORMultiplayerManager::OnPlayerIDSet(bool argSuccess) {
  const auto ui = ZAVUIManager::instance();
  if (loadingScreenRequestID != 0) ui->StopLoading(std::exchange(loadingScreenRequestID, 0));
  if (argSuccess) return OnMultiplayerPrerequisitesMet();
  ui->ShowNetworkNotAvailableMessageBox();
  OnMultiplayerPrerequisitesFailed();
}

void ZORMultiplayerManager::OnMultiplayerPrerequisitesMet() {
  _handlingMultiplayerPrerequisites = false;
  const auto ui = ZAVUIManager::instance();
  if (ZORUtil::IsInternetAvailable()) {
    // Closes an earlier loading screen, since players can't close it themselves.
    if (loadingScreenRequestID != 0) ui->StopLoading(loadingScreenRequestID);
    loadingScreenRequestID = ui->StartLoading(nullptr, 0.25f, /*cancellable=*/false, /*isAdPlacement=*/true);
    DoRequestMultiplayerMatch();
    return;
  }
  ui->ShowNetworkNotAvailableMessageBox({ui, [ui] { ui->ShowPlayMenu(); }});
  ZORGameLogic::instance()->OnMultiplayerEnded();
}

void ZORMultiplayerManager::RequestMultiplayerMatch(const Parameters& argParamsDict) {
  ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::POST, ZORPlatformStrings::ValueOf(baseURL), ZORPlatformStrings::ValueOf(multiplayerRequestURL),
      {this, &ZORMultiplayerManager::OnMultiplayerMatchRequestCompleted}, argParamsDict, TIME_OUT_SECONDS);
}

void ZORMultiplayerManager::OnMultiplayerMatchRequestCompleted(const ZAVRESTResponse& response) {
  ZAVUIManager::instance()->StopLoading(std::exchange(loadingScreenRequestID, 0));
  if (response.statusCode == ZORHttpStatusCode::OK && !response.content.starts_with("ERROR")) {
    _multiplayerMatches = ZORMultiplayerGhostMatches::FromJson(response.content);
  }
  if (!_multiplayerMatches) {
    ZORLogger::LogErrorFormat("Error when parsing multiplayer match: {0}", response.content);
  }
  std::exchange(onRequestCompleted, nullptr)(_multiplayerMatches);
}

// --- Reporting a won match ---

void ZORMultiplayerManager::ReportMultiplayerResults(ZORMultiplayerGhostMatch& argMatch) {
  if (!shouldSubmitMPMatches || !AreMultiplayerPrerequisitesMet() || argMatch.matchId < 0) return;
  ZORNetworkingManager::ExecuteAsyncRESTRequest(ZAVRESTMethod::GET, ZORPlatformStrings::ValueOf(baseURL),
                                                ZORPlatformStrings::ValueOf(multiplayerReportURL),
                                                {this, &ZORMultiplayerManager::OnReportMultiplayerResultsResponse},
                                                GetParamsDictForMatchToSubmit(argMatch), TIME_OUT_SECONDS);
}

ZORMultiplayerManager::Parameters ZORMultiplayerManager::GetParamsDictForMatchToSubmit(
    ZORMultiplayerGhostMatch& argMatch) const {
  return {{"mi", std::to_string(argMatch.matchId)},
          {"d", argMatch.deckString},
          {"u", Nickname()->nickname()},
          {"m", ZORMiniMoveData::ConvertListToJson(argMatch.opponentMiniMoves)},
          {"pt", engine::Format("{0}", argMatch.playTime)},
          {"go", argMatch.gameOptions},
          {"f", "n"},
          {"s", argMatch.source},
          {"pi", std::to_string(ZORPlayerIDManager::instance()->playerID())},
          {"v", "0"}};
}

// --- Saving ---

void ZORMultiplayerManager::SaveMyData(ZAVIStorageWriter& writer) {
  if (_multiplayerMatches) writer.SetString(GAME_IN_PROGRESS_LAST_SESSION_KEY, _multiplayerMatches->ToJson());
}

void ZORMultiplayerManager::LoadMyData(ZAVIStorageReader& reader) {
  _unfinishedMPMatch = ZORMultiplayerGhostMatches::FromJson(reader.GetString(GAME_IN_PROGRESS_LAST_SESSION_KEY, ""));
}

void ZORMultiplayerManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("baseURL", baseURL);
  fields("multiplayerRequestURL", multiplayerRequestURL);
  fields("multiplayerReportURL", multiplayerReportURL);
}

}  // namespace ZOR
