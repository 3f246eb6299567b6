#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/framework/widgets/LeaderboardImages.h"
#include "ui/game/results/ZORResultIcons.h"
#include "ui/game/results/ZORResultsData.h"

namespace engine {
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORResultsEventDisplay;
class ZAVTMPButton;
class ZORCrossPromoButton;
class ZORDailyStreakUITracker;
class ZORDeckThemeResultsScreenElement;
class ZORHotSwapImage;
class ZORImageFlasher;
class ZORJigsawResultsDisplay;
class ZORResultsElementsRow;
class ZORRoyalGardenResultsDisplay;
enum class ButtonImages : int32_t;
enum class ZORDailyChallengeStatus : int32_t;

// The places on the results screen where features can add a part.
enum class ZORResultsElementsModularContentSection : int32_t { Top = 0, Header = 1, Stats = 2, Bottom = 3 };
enum class ZORResultsElementsModularContentPlacement : int32_t { Before = 0, Replacement = 1, After = 2 };

// The caption that is shown beside a deck theme.
enum class ZORResultsElementsCardProgressionCaptionState : int32_t {
  None = 0,
  Leaderboard = 1,
  PersonalBest = 2,
  Info = 3,
};

// The parts of the results screen in one layout. A feature's parts are null in layouts that don't show the feature.
class ZORResultsElements : public ZORPresentedElement {
 public:
  using ModularContentSection = ZORResultsElementsModularContentSection;
  using ModularContentPlacement = ZORResultsElementsModularContentPlacement;
  using CardProgressionCaptionState = ZORResultsElementsCardProgressionCaptionState;

  // --- Texts and figures ---

  void Init();
  void SetHeaderText(const std::string& text);  // an empty text hides the header
  // Tells about a new record or a place on a leaderboard.
  virtual void SetSubHeaderText(const std::string& text, bool isNewHighScore);
  void SetInfoText(const std::string& text);
  void SetSubInfoText(const std::string& text);
  void InsertTableEntries(const ZORResultsData& data);
  void CountUpAgain();
  void SetPerformNewRecordAnimations(bool performs) { performNewRecordAnimations = performs; }
  void StartStarRotation();
  void StopStarRotation();

  void SetResultIcon(ZORResultIcons icon);
  static ZORResultIcons DailyChallengeStatusToIcon(ZORDailyChallengeStatus status);

  // --- Buttons ---

  engine::Ref<ZAVTMPButton> buttonOne;
  engine::Ref<ZAVTMPButton> buttonTwo;  // leads to the next deal

  void SetButtonOneText(const std::string& text);
  void SetButtonTwoText(const std::string& text);
  void SetNextDealButtonFlashing(bool isFlashing);
  void SetNextDealButtonImage(ButtonImages image);
  // If the won game has a place on at least one leaderboard, the button gets a badge.
  void SetupLeaderboardButton(int32_t numCompletedLeaderboards, const engine::Callback<>& onPressed,
                              LeaderboardImages image);
  void ClearLeaderboardButtonBadge();
  void PositionLeaderboardButton();

  // --- Features ---

  engine::Ref<ZORDeckThemeResultsScreenElement> deckThemeResultsDisplay;

  // Features show their progress in place of the icon and the headers. A caption then shows the most important header.
  void SetDeckThemeProgressDisplayVisible(bool isVisible);
  void SetCardProgressionDisplayVisible(bool isVisible);
  void SetCardProgressionCaption(CardProgressionCaptionState which, const std::string& text);
  void SetupPuzzlePieceButton(const engine::Callback<>& onPressed);
  void SetPuzzlePieceTimerEnabled(bool isEnabled);
  void SetTimeLeft(const std::string& text);
  void SetupForBrainTraining(const engine::Callback<>& onPressed);
  virtual void ConfigureJigsawEventResults(const std::shared_ptr<engine::Sprite>& pieceImage,
                                           const engine::Callback<>& onPressed, int32_t pieceCount,
                                           bool isDailyChallenge);
  virtual void ConfigureRoyalGardenEventResults(const std::shared_ptr<engine::Sprite>& badge,
                                                const engine::Callback<>& onPressed, int32_t wateringCanCount,
                                                bool isDailyChallenge);
  bool IsJigsawResultsButtonFlashing() const;
  void SetJigsawResultsPieceCount(int32_t count);
  void SetJigsawResultsButtonFlashing(bool isFlashing);
  void ShowDailyStreakUITracker(bool isShowing);

  void AdjustResultsScreenPositionForCrossPromoTray(float y);
  void EnableCrossPromoButton(bool isEnabled);
  bool IsCrossPromoAdReady() const;
  void TriggerCrossPromoImpression() const;
  void ReloadCrossPromoAd() const;
  glm::vec2 GetCrossPromoResultsImageSize() const;

  // Returns the new object. When the layout has no container for the object, logs an error and returns null.
  engine::Ref<engine::SceneObject> AttachCustomContent(ModularContentSection section, ModularContentPlacement placement,
                                                       const engine::Ref<engine::SceneObject>& contentTemplate);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void ConfigureEventDisplay(ZORResultsEventDisplay* display, const std::shared_ptr<engine::Sprite>& picture,
                             const engine::Callback<>& onPressed, int32_t count, bool isDailyChallenge);
  // The parts of the results that belong to the jigsaw and to the garden, if these events are switched on.
  std::vector<ZORResultsEventDisplay*> EventDisplays() const;
  bool IsShowingCrossPromoButton() const;
  Object GetContainer(ModularContentSection section, ModularContentPlacement placement) const;
  int GetSiblingIndex(ModularContentSection section, ModularContentPlacement placement, const Object& container) const;
  const std::vector<Object>& EmbeddedObjects(ModularContentSection section) const;

  float objectRotationDuration = 60.0f;  // seconds for one turn of the star beside a new record
  engine::Ref<engine::Label> headerLabel;
  engine::Ref<engine::RectTransform> contentsContainer;
  Object leaderboardContainer;
  engine::Ref<engine::Button> leaderboardButton;
  engine::Ref<ZORHotSwapImage> leaderboardButtonView;
  engine::Ref<engine::Label> leaderboardSubheaderLabel;
  engine::Ref<engine::Label> subHeaderLabel;
  engine::Ref<engine::Label> subHeaderDescriptionLabel;
  Object subHeaderParentObject;
  std::vector<engine::Ref<engine::Label>> subHeaderLabelsBlue;
  engine::Ref<engine::Label> leftColumnTitle;
  engine::Ref<engine::Label> rightColumnTitle;
  Object rightColumnBackground;
  std::vector<engine::Ref<ZORResultsElementsRow>> resultRows;
  engine::Ref<ZORHotSwapImage> newDealButtonSwapImage;
  engine::Ref<ZORImageFlasher> nextDealFlasher;
  std::vector<Object> resultIcons;  // in the order of ZORResultIcons
  engine::Ref<engine::Button> puzzlePieceButton;
  engine::Ref<engine::Label> textCountdownTimer;
  Object puzzlePieceTimerContainer;
  Object crossPromoButtonContainer;
  engine::Ref<ZORCrossPromoButton> crossPromoButton;
  engine::Ref<engine::Button> brainTrainingButton;
  engine::Ref<ZORJigsawResultsDisplay> jigsawBuildPuzzleDisplay;
  engine::Ref<ZORRoyalGardenResultsDisplay> royalGardenEventDisplay;
  engine::Ref<ZORDailyStreakUITracker> dailyStreakContainer;
  Object contentTopContainer;
  Object contentHeadersContainer;
  Object contentStatsContainer;
  Object contentBottomContainer;
  std::vector<Object> embeddedContentHeaders;  // hidden when a feature replaces them
  std::vector<Object> embeddedContentStats;

  Object cardProgressionCaptionContainer;  // contains the captions and the panel behind them
  // In the order of CardProgressionCaptionState, without None.
  std::vector<engine::Ref<engine::Label>> cardProgressionCaptions;

  CardProgressionCaptionState cardProgressionCaptionState = CardProgressionCaptionState::None;
  bool performNewRecordAnimations = true;
  ZORResultsData resultsData;
};

}  // namespace ZOR
