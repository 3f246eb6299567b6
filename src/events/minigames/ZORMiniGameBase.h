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

// A small game that takes the place of the cards for a while. This class has the game's clock and its analytics. The
// event that owns a game hands it to ZORMiniGameManager for as long as it is played. Players can leave at any moment
// and go on later. The event saves the game under a prefix of its own.
//
// The game's screen (GetScreen) is a view of the UI manager, like any other screen. When this view closes, it has to
// deactivate the game, since other classes can close the view, too.
class ZORMiniGameBase : public engine::Object, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  static constexpr const char* MINI_GAME_FIRST_MOVE_KEY = "MiniGameFirstMove";
  static constexpr const char* MINI_GAMEPLAY_TIMER_KEY = "MiniGameplayTimer";

  ZORMiniGameBase();

  bool IsActive() const { return isActive; }

  // Only ZORMiniGameManager calls these two. The callback runs each time that the player has completed the game.
  virtual void Activate(engine::Callback<> argOnGameComplete);
  virtual void Deactivate();

  // --- The state of the game ---

  virtual bool HasGameInProgress() const = 0;
  virtual std::string GetMiniGameTypeName() const;  // the name for analytics, such as "Memory"
  // Null while the game is closed. The game gets touches only while no other view covers this screen.
  virtual engine::Ref<ZAVIPresentableUIView> GetScreen() const { return nullptr; }
  virtual engine::Ref<engine::Camera> GetMainCamera() const { return nullptr; }
  virtual engine::Ref<engine::Canvas> GetUICanvas() const { return nullptr; }
  virtual bool ShouldShowBannerAd() const { return false; }  // never in this game
  virtual ZORAdManagerBannerAdPosition GetBannerAdPosition() const;
  // Whether the cards on the table are hidden while the mini game is open.
  virtual bool ShouldHideGameplayFolder() const { return true; }
  virtual bool HasCollectedAllMiniGamePoints() const { return false; }
  virtual int32_t GetMaxPointsPerMiniGame() const { return 0; }
  // The sound for a point that lands. Each call returns the next sound of a series, or null if there is none.
  virtual const ZORAudioHook* GetBrainPointAnimationEndedSound() { return nullptr; }

  // --- Touches and the screen ---

  virtual void OnTouchStarted(glm::vec3 touchWorldCoord) {}
  virtual void OnTouchEnded(glm::vec3 touchWorldCoord) {}
  virtual void HandleScreenSizeChanged() {}
  virtual void UpdateCanvasScalers() {}

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // The derived game calls this when the player has completed the game.
  engine::Callback<> onGameCompleteCallback;

  // --- The course of a game ---

  virtual void HandleMiniGameDealt(ZOREventParameters argParameters = {});
  virtual void HandleMiniGameFirstMove(ZOREventParameters argParameters = {});
  virtual void HandleMiniGameWon(ZOREventParameters argParameters = {});
  // Does nothing before the player's first move.
  virtual void HandleMiniGameLost(ZOREventParameters argParameters = {});
  virtual ZOREventParameters GetMiniGameBaseRelatedAnalytics(ZOREventParameters argParameters) const;
  virtual ZOREventParameters GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const;

  // --- The clock ---

  float miniGameplaySeconds() const;
  virtual void StartMiniGameplayTimerIfNeeded();
  virtual void PauseMiniGameplayTimerIfNeeded();
  virtual void StopGameplayTimer();
  void ResetMiniGameplayTimer() { SetMiniGameplayTimer(0.0f); }

  // Whether the player has made a move in the current game.
  bool miniGameFirstMove = false;

 private:
  void SetMiniGameplayTimer(float seconds);

  bool isActive = false;
  std::shared_ptr<ZORCountupTimer> miniGameplayTimer;
};

}  // namespace ZOR
