#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "daily/multiplayer/ZORMultiplayerGhostMatch.h"
#include "engine/core/Callback.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

class ZORPlatformStrings;

// Fetches recorded games to race against, and reports those that the player has won. Both need a nickname and a player
// id, for which the player is asked first. A game that has such matches derives from it and says what it asks for.
class ZORMultiplayerManager : public ZORSingletonManagerBehaviour<ZORMultiplayerManager> {
 public:
  using OnMultiplayerMatchRequestComplete = engine::Callback<std::shared_ptr<ZORMultiplayerGhostMatches>>;
  using Parameters = ZORNetworkingManager::Query;

  // The callback gets null after a failure. It never runs when the player doesn't want a nickname.
  virtual void RequestMultiplayerMatch(OnMultiplayerMatchRequestComplete argOnRequestComplete);
  const std::shared_ptr<ZORMultiplayerGhostMatches>& multiplayerMatches() const { return _multiplayerMatches; }
  void ClearCachedMatches() { _multiplayerMatches = nullptr; }
  // The matches that were in play when the app was closed.
  const std::shared_ptr<ZORMultiplayerGhostMatches>& unfinishedMPMatch() const { return _unfinishedMPMatch; }

  void ReportMultiplayerResults(ZORMultiplayerGhostMatch& argMatch);

  void HandleMultiplayerMatchDealt() { shouldShowNextInterstitialAd = true; }
  bool shouldShowNextInterstitialAd = false;

  // Not for players who want fewer of them.
  virtual bool ShowAllAnimations() const;
  virtual bool CanEasilyPlayMultiplayer() const { return true; }

  bool handlingMultiplayerPrerequisites() const { return _handlingMultiplayerPrerequisites; }
  virtual bool AreMultiplayerPrerequisitesMet() const { return HasValidMultiplayerNickname() && HasValidPlayerID(); }
  virtual bool HasValidMultiplayerNickname() const;
  virtual bool HasValidPlayerID() const;

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Calls the next one with what this game wants to play.
  virtual void DoRequestMultiplayerMatch() = 0;
  void RequestMultiplayerMatch(const Parameters& argParamsDict);

  virtual void OnAdParamsReady();

  // --- What has to be there first, in the order of the steps ---

  virtual void HandleMultiplayerPrerequisites();
  virtual void PromptForMultiplayerNickname(engine::Callback<> argOnNicknameSet);
  virtual void OnMultiplayerNicknameSet();
  virtual void FetchPlayerID();
  virtual void OnPlayerIDSet(bool argSuccess);
  virtual void OnMultiplayerPrerequisitesMet();
  void OnMultiplayerPrerequisitesFailed() { _handlingMultiplayerPrerequisites = false; }

  virtual Parameters GetParamsDictForMatchToSubmit(ZORMultiplayerGhostMatch& argMatch) const;
  virtual void OnReportMultiplayerResultsResponse(const ZAVRESTResponse&) {}

 private:
  void OnMultiplayerMatchRequestCompleted(const ZAVRESTResponse& response);

  // Set in the scene.
  engine::Ref<ZORPlatformStrings> baseURL;
  engine::Ref<ZORPlatformStrings> multiplayerRequestURL;
  engine::Ref<ZORPlatformStrings> multiplayerReportURL;

  std::shared_ptr<ZORMultiplayerGhostMatches> _multiplayerMatches;
  std::shared_ptr<ZORMultiplayerGhostMatches> _unfinishedMPMatch;
  OnMultiplayerMatchRequestComplete onRequestCompleted;
  bool _handlingMultiplayerPrerequisites = false;
  uint32_t loadingScreenRequestID = 0;
  bool shouldSubmitMPMatches = true;
};

}  // namespace ZOR
