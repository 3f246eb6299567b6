#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace ZOR {

class ZAVIPresentableUIView;
class ZORAudioHook;
class ZORCountupTimer;
enum class ZORAdManagerBannerAdPosition : int32_t;

// A small game that takes the place of the cards for a while: its clock, its first move and what analytics hear of it.
// Its event owns it and gives it to ZORMiniGameManager while it is played. It may be left and entered again at any
// moment; what is under way stays and is saved with its event, below a prefix of the event's own.
//
// What players see of it is a covering view of the UI manager (GetScreen), so the back key, prompts and the clock of
// the deal below behave as under any other screen. Let that view deactivate the game when it goes: others dismiss it,
// too.
class ZORMiniGameBase : public engine::Object, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  static constexpr const char* MINI_GAME_FIRST_MOVE_KEY = "MiniGameFirstMove";
  static constexpr const char* MINI_GAMEPLAY_TIMER_KEY = "MiniGameplayTimer";

  ZORMiniGameBase();

  bool IsActive() const { return isActive; }

  // Through the manager only. The game calls back each time that the player has completed it.
  virtual void Activate(engine::Callback<> argOnGameComplete);
  virtual void Deactivate();

  // --- What a game answers ---

  virtual bool HasGameInProgress() const = 0;
  virtual std::string GetMiniGameTypeName() const;  // for analytics: "Memory"
  // Missing while it isn't shown. Touches reach the game only while nothing lies over it.
  virtual engine::Ref<ZAVIPresentableUIView> GetScreen() const { return nullptr; }
  virtual engine::Ref<engine::Camera> GetMainCamera() const { return nullptr; }
  virtual engine::Ref<engine::Canvas> GetUICanvas() const { return nullptr; }
  virtual bool ShouldShowBannerAd() const { return false; }
  virtual ZORAdManagerBannerAdPosition GetBannerAdPosition() const;
  virtual bool ShouldHideGameplayFolder() const { return true; }  // the cards below it
  virtual bool HasCollectedAllMiniGamePoints() const { return false; }
  virtual int32_t GetMaxPointsPerMiniGame() const { return 0; }
  // The sound of the next point: each call answers another one. Null for none.
  virtual const ZORAudioHook* GetBrainPointAnimationEndedSound() { return nullptr; }

  // --- What it hears ---

  virtual void OnTouchStarted(glm::vec3 touchWorldCoord) {}
  virtual void OnTouchEnded(glm::vec3 touchWorldCoord) {}
  virtual void HandleScreenSizeChanged() {}
  virtual void UpdateCanvasScalers() {}

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // A game runs it when the player has completed it.
  engine::Callback<> onGameCompleteCallback;

  // --- The course of a game ---

  virtual void HandleMiniGameDealt(ZOREventParameters argParameters = {});
  virtual void HandleMiniGameFirstMove(ZOREventParameters argParameters = {});
  virtual void HandleMiniGameWon(ZOREventParameters argParameters = {});
  // Nothing is lost before the first move.
  virtual void HandleMiniGameLost(ZOREventParameters argParameters = {});
  virtual ZOREventParameters GetMiniGameBaseRelatedAnalytics(ZOREventParameters argParameters) const;
  virtual ZOREventParameters GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const;

  // --- The clock ---

  float miniGameplaySeconds() const;
  virtual void StartMiniGameplayTimerIfNeeded();
  virtual void PauseMiniGameplayTimerIfNeeded();
  virtual void StopGameplayTimer();
  void ResetMiniGameplayTimer() { SetMiniGameplayTimer(0.0f); }

  // The player has moved in the game that is under way.
  bool miniGameFirstMove = false;

 private:
  void SetMiniGameplayTimer(float seconds);

  bool isActive = false;
  std::shared_ptr<ZORCountupTimer> miniGameplayTimer;
};

}  // namespace ZOR
