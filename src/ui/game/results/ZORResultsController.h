#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutScreen.h"
#include "ui/game/results/ZORDeckThemeResultsFlow.h"
#include "ui/game/results/ZORResultsElements.h"

namespace engine {
class Image;
}

namespace ZOR {

class ZAVUIGraphicColorTweener;
class ZORResultsController;

// A part of the results screen that belongs to a feature. The screen tells the part when it opens and closes.
class ZAVIResultsModularContent {
 public:
  virtual ~ZAVIResultsModularContent() = default;
  virtual void Init(ZORResultsController& results) = 0;
  virtual void ContainerWasShown(ZORResultsController& results) = 0;
  virtual void ContainerWillBeDismissed(ZORResultsController& results) = 0;
  virtual void ContainerWasDismissed(ZORResultsController& results) = 0;
  virtual void DoUpdate(ZORTimeVals timeVals) = 0;
};

// The results screen after a win. The UI manager makes a new screen for each win, and the game logic fills in the
// results.
class ZORResultsController final : public ZORMultiLayoutScreen<ZORResultsElements> {
 public:
  using IModularContent = ZAVIResultsModularContent;
  using ModularContentSection = ZORResultsElements::ModularContentSection;
  using ModularContentPlacement = ZORResultsElements::ModularContentPlacement;

  // --- What it says: all of it goes to every layout ---

  void SetPerformNewRecordAnimations(bool performs);
  void SetHeaderText(const std::string& text);
  void SetSubHeaderText(const std::string& text, bool isNewHighScore);
  void SetInfoText(const std::string& text);
  void SetInfoDescriptionText(const std::string& text);
  void InsertTableEntries(const ZORResultsData& data);
  void SetResultIcon(ZORResultIcons icon);
  // These captions are used only beside a deck theme. There is room for only one text there, so the first caption that
  // isn't empty is shown.
  void SetCardProgressionLeaderboardText(const std::string& text);
  void SetCardProgressionPersonalBestText(const std::string& text);
  void SetCardProgressionInfoText(const std::string& text);

  // --- Buttons. Those that nobody sets up don't show ---

  // The back key runs the same action.
  void SetupButtonOne(const std::string& label, engine::Callback<> onPressed);
  // Button two leads to the next deal.
  void SetupButtonTwo(const std::string& label, engine::Callback<> onPressed);
  void SetupLeaderboardButton(int32_t numCompletedLeaderboards, engine::Callback<> onPressed, LeaderboardImages image);
  // Makes a button's action wait until deck themes that were earned have been shown. Features use this for buttons that
  // they add.
  engine::Callback<> WrapButtonCallbackWithUnlockDrain(const engine::Callback<>& onPressed);
  // The button doesn't flash while the jigsaw puzzle's button is flashing.
  void SetNextDealButtonFlashing(bool isFlashing);

  // --- Features ---

  // Shows how many wins the next deck theme needs. Call this after the other functions, since it hides the icon and
  // some texts.
  void ConfigureDeckThemeResults(const ZORDeckThemeResultsFlow& flow);
  void SetupPuzzlePieceButton(engine::Callback<> onPressed);
  void SetPuzzlePieceTimerEnabled(bool isEnabled);
  void SetupForBrainTraining(engine::Callback<> onPressed);
  void ConfigureJigsawEventResults(std::shared_ptr<engine::Sprite> pieceImage, engine::Callback<> onPressed,
                                   int32_t pieceCount, bool isDailyChallenge);
  void ConfigureRoyalGardenEventResults(std::shared_ptr<engine::Sprite> badge, engine::Callback<> onPressed,
                                        int32_t wateringCanCount, bool isDailyChallenge);
  void SetCrossPromoTrayAutoScrolling(bool isScrolling);
  // Returns the largest size at which a layout for this kind of device shows the picture of an advertised game.
  glm::vec2 GetResultsPromoImageSize(ZORLayoutDevices device) const;

  // Adds something of a feature, such as an event's progress, to every layout of the screen. Each layout gets a copy of
  // the template that fits it, and the callback runs for each copy.
  template <class Content>
  void AttachCustomContent(ModularContentSection section, ModularContentPlacement placement,
                           const std::vector<engine::Ref<ZAVIMultiLayoutElement>>& templates,
                           const engine::Callback<engine::Ref<engine::SceneObject>>& onAttached = nullptr) {
    ForEachLayout([&](ZORResultsElements& view) {
      const auto object = AttachContentToView(view, section, placement, templates);
      if (const auto content = object ? object->template GetComponent<Content>() : nullptr) {
        AddContent(content, object, onAttached);
      }
    });
  }

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void Leave() override { HandleButtonPressedWithDeckThemeDrain(delOnButtonOnePressed); }

 private:
  engine::Ref<engine::SceneObject> AttachContentToView(
      ZORResultsElements& view, ModularContentSection section, ModularContentPlacement placement,
      const std::vector<engine::Ref<ZAVIMultiLayoutElement>>& templates) const;
  void AddContent(engine::Ref<IModularContent> content, const engine::Ref<engine::SceneObject>& object,
                  const engine::Callback<engine::Ref<engine::SceneObject>>& onAttached);
  template <class Work>
  void ForEachContent(Work work) const;

  void HandleButtonPressedWithDeckThemeDrain(const engine::Callback<>& onPressed);
  void TweenBackground(const engine::Color& from, const engine::Color& to);
  void StepAsideForPopups();
  bool ResultsFrameRateBlocker() const { return true; }
  bool ShouldShowPuzzlePieceTimer() const;
  void UpdateTimeLeft(float seconds);

  void UseLayoutsWithRoomForTray();
  bool CurrentLayoutSupportsCrossPromoTray() const;
  void MakeRoomForTray() const;
  bool ShouldShowCrossPromoAd() const;

  engine::Ref<engine::Image> background;
  std::vector<engine::Ref<ZORResultsElements>> alternatePrefabsForCrossPromoTraySupport;

  engine::Color backgroundColor;
  std::shared_ptr<ZAVUIGraphicColorTweener> backgroundTweener;
  engine::Callback<> delOnButtonOnePressed;
  engine::Callback<> delOnButtonTwoPressed;
  ZORDeckThemeResultsFlow deckThemeFlow;
  bool isProcessingDeckThemeDrain = false;
  std::vector<engine::Ref<IModularContent>> _modularContents;
  bool usingAlternatePrefabs = false;
  std::optional<bool> isAside;  // no value before the first frame

  // The timer until midnight, when the next puzzle piece can be won. The clock is read every few seconds, not in every
  // frame.
  bool isCountingToMidnight = false;
  float secondsToMidnight = 0.0f;
  float secondsUntilClockIsRead = 0.0f;
  int32_t prevTimeLeftSeconds = -1;
};

}  // namespace ZOR
