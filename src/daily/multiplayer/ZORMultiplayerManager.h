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

// Loads recorded games against which the player can compete, and reports the player's wins to the server. Players need
// a nickname and a player id, and are asked for these first. Each game with such matches has a derived class.
// This game doesn't use the class.
class ZORMultiplayerManager : public ZORSingletonManagerBehaviour<ZORMultiplayerManager> {
 public:
  using OnMultiplayerMatchRequestComplete = engine::Callback<std::shared_ptr<ZORMultiplayerGhostMatches>>;
  using Parameters = ZORNetworkingManager::Query;

  // The callback gets null if the request fails. If the player doesn't want a nickname, the callback never runs.
  virtual void RequestMultiplayerMatch(OnMultiplayerMatchRequestComplete argOnRequestComplete);
  const std::shared_ptr<ZORMultiplayerGhostMatches>& multiplayerMatches() const { return _multiplayerMatches; }
  void ClearCachedMatches() { _multiplayerMatches = nullptr; }
  // The matches that were in play when the app was closed.
  const std::shared_ptr<ZORMultiplayerGhostMatches>& unfinishedMPMatch() const { return _unfinishedMPMatch; }

  void ReportMultiplayerResults(ZORMultiplayerGhostMatch& argMatch);

  void HandleMultiplayerMatchDealt() { shouldShowNextInterstitialAd = true; }
  bool shouldShowNextInterstitialAd = false;

  // False if the player has chosen reduced animations.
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
  // Derived classes call RequestMultiplayerMatch with the parameters of their game.
  virtual void DoRequestMultiplayerMatch() = 0;
  void RequestMultiplayerMatch(const Parameters& argParamsDict);

  virtual void OnAdParamsReady();

  // --- What players need before a match, in the order of the steps ---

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
