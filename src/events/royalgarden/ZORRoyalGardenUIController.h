#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class Button;
class Image;
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenBoardPieceProgressView;
class ZORRoyalGardenFlowerComposition;
struct ZORRoyalGardenScreenLayoutValues;

class ZORRoyalGardenScreenHeaderElements final : public ZORMultiLayoutElementBase {
 public:
  engine::Ref<engine::RectTransform> headerContainer;
  engine::Ref<engine::RectTransform> footerContainer;
  std::vector<engine::Ref<engine::RectTransform>> sidePanels;  // of lying screens
  engine::Ref<engine::Button> exitButton;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<engine::Button> settingsButton;
  engine::Ref<engine::Button> badgeButton;
  engine::Ref<engine::Button> playButton;
  engine::Ref<engine::Button> playGoldButton;  // in its place, when it is the next step
  engine::Ref<engine::Label> playText;
  engine::Ref<engine::Label> playGoldText;
  engine::Ref<engine::Label> headerText;
  engine::Ref<engine::Label> timerText;
  engine::Ref<engine::Label> eventCompleteMessageText;
  engine::Ref<engine::SceneObject> progressViews;
  std::vector<engine::Ref<ZORRoyalGardenBoardPieceProgressView>> boardPieceProgressViews;
  std::vector<engine::Ref<ZORRoyalGardenFlowerComposition>> rewardFlowerPots;
  std::vector<engine::Ref<engine::Label>> rewardText;
  std::vector<engine::Ref<engine::Image>> tierTextBgImages;

  void Fields(engine::FieldVisitor& fields) override;
};

// All that stands round the garden. It shows how the event stands; the garden's screen says what its buttons do.
class ZORRoyalGardenUIController final : public ZORMultiLayoutScreen<ZORRoyalGardenScreenHeaderElements> {
 public:
  engine::Callback<> onExitButtonPressed;  // the back key means the same
  engine::Callback<> onPlayButtonPressed;
  engine::Callback<> onBadgeButtonPressed;
  engine::Callback<> onInfoButtonPressed;
  engine::Callback<> onSettingsButtonPressed;
  engine::Callback<int32_t> onFlowerPotButtonPressed;
  engine::Callback<> onSeedPacketPressed;

  // How the event stands now.
  void Refresh() { StateChanged(); }
  void SetViewedGarden(int32_t argTier) { Set(viewedGarden, argTier); }
  void SetPlayButtonEnabled(bool argIsEnabled) { Set(isPlayEnabled, argIsEnabled); }
  // In place of the time that is left; none brings that back.
  void SetEventCompleteMessage(std::string argText) { Set(message, std::move(argText)); }
  void GrowFlowerForGardenIndex(int32_t argTier);
  void PlayProgressViewFullyRevealedTween(int32_t argShapeIndex);
  void ApplyLayout(const ZORRoyalGardenScreenLayoutValues& layout);
  void UpdateTimeLeftLabel();
  glm::vec2 GetOffset() const;  // in the world, while it slides in or out

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void ViewWillBeShown() override;
  void ViewWasDismissed() override;

 protected:
  void ShowState(ZORRoyalGardenScreenHeaderElements& layout) override;
  void Leave() override { onExitButtonPressed(); }

 private:
  int32_t viewedGarden = 0;
  bool isPlayEnabled = true;
  std::string message;
  std::string timeLeft;
  int32_t prevTimeLeftSeconds = -1;
  glm::vec2 restingPlace{0.0f};
};

}  // namespace ZOR
