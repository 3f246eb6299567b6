#pragma once

#include <memory>
#include <string>

#include "daily/multiplayer/ZORMultiplayerPlayerBar.h"
#include "ui/framework/views/ZORMultiLayoutUI.h"

namespace engine {
class ClipPlayer;
}

namespace ZOR {

class ZOREngineAnimationTweener;
class ZORNativeTextAtlas;
class ZORTweenerBase;

// The score of one player in a match, and how the score's bar looks.
struct ZORMultiplayerScore {
  int32_t score = 0;
  float fill = 0.0f;
  engine::Color color;
};

// The parts of the bar in one layout, such as the one for upright phones.
class ZORMultiplayerBarElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<ZORMultiplayerPlayerBar> leftPlayerBar;   // the player
  engine::Ref<ZORMultiplayerPlayerBar> rightPlayerBar;  // the opponent

  void UpdateScores(const ZORMultiplayerScore& left, const ZORMultiplayerScore& right, bool animateFill);
  void FireCenterParticles();
  void StopParticles();
  float GetHeight() const;
  float offsetFromTopOfToolbar() const { return _offsetFromTopOfToolbar; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void MoveMeter(const engine::Ref<ZORMultiplayerPlayerBar>& bar, int32_t y) const;

  engine::Ref<engine::RectTransform> barContainer;
  engine::Ref<engine::RectTransform> heightReference;
  float _offsetFromTopOfToolbar = 0.0f;
  int32_t winningPlayerMeterYOffset = 30;
  int32_t losingPlayerMeterYOffset = -30;
  float leadChangeAnimationDuration = 0.25f;
  engine::Ref<engine::ClipPlayer> centerParticleAnim;
  std::shared_ptr<ZOREngineAnimationTweener> centerAnimTween;
};

// A bar above the toolbar that shows who leads in a match. The bar moves down when the toolbar hides.
class ZORMultiplayerBarController final : public ZORMultiLayoutUI<ZORMultiplayerBarElements> {
 public:
  // The phone draws the names, since its fonts have more letters than those of the game.
  void UpdatePlayerNames(const std::string& argFirstPlayerName, const std::string& argSecondPlayerName);
  void UpdatePlayerNameLabels(const std::string& argFirstPlayerName, const std::string& argSecondPlayerName);
  void UpdatePlayerScores(const ZORMultiplayerScore& first, const ZORMultiplayerScore& second, bool animateFill);
  void UpdatePlayerAvatars(const std::shared_ptr<engine::Texture>& first,
                           const std::shared_ptr<engine::Texture>& second);
  void FireParticles(bool argFireLeft, bool argFireRight);
  void FireCenterParticles();
  void StopParticles() { ForEachLayout(&ZORMultiplayerBarElements::StopParticles); }
  void CleanupBar();

  float GetHeight() const { return currentlyDisplayedElement()->GetHeight(); }
  float GetToolbarOffset() const { return currentlyDisplayedElement()->offsetFromTopOfToolbar(); }
  bool isToolbarShowing() const { return _isToolbarShowing; }
  // While the bar moves, ToggleMultiplayerBar does nothing and doesn't run its callback.
  bool CanToggleMultiplayerBar() const { return !toggleAnimation; }
  void ToggleMultiplayerBar(bool argToolbarShowing, engine::Callback<> onCompletion = nullptr);
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void ShowNames(std::shared_ptr<ZORNativeTextAtlas> atlas, const std::string& first, const std::string& second);
  float HeightForToolbar() const { return _isToolbarShowing ? 0.0f : -toggleTravelDistance; }

  std::shared_ptr<ZORNativeTextAtlas> nameAtlas;
  std::shared_ptr<ZORTweenerBase> toggleAnimation;
  bool _isToolbarShowing = true;
  float toggleTravelDistance = 0.0f;
};

}  // namespace ZOR
