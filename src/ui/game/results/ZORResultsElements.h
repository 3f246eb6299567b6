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

// Places for what features add to the results.
enum class ZORResultsElementsModularContentSection : int32_t { Top = 0, Header = 1, Stats = 2, Bottom = 3 };
enum class ZORResultsElementsModularContentPlacement : int32_t { Before = 0, Replacement = 1, After = 2 };

// Which of three texts has the one place beside a deck theme.
enum class ZORResultsElementsCardProgressionCaptionState : int32_t {
  None = 0,
  Leaderboard = 1,
  PersonalBest = 2,
  Info = 3,
};

// The results as they look on one shape of screen. The controller writes the same into each of them. What a feature
// shows here is missing as long as the template lacks it.
class ZORResultsElements : public ZORPresentedElement {
 public:
  using ModularContentSection = ZORResultsElementsModularContentSection;
  using ModularContentPlacement = ZORResultsElementsModularContentPlacement;
  using CardProgressionCaptionState = ZORResultsElementsCardProgressionCaptionState;

  // --- Texts and figures ---

  void Init();
  void SetHeaderText(const std::string& text);  // none hides it
  // Great news: a new best, or a place on a leaderboard.
  virtual void SetSubHeaderText(const std::string& text, bool isNewHighScore);
  void SetInfoText(const std::string& text);
  void SetSubInfoText(const std::string& text);
  void InsertTableEntries(const ZORResultsData& data);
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
  // The button gets a badge when the win has a place on a leaderboard.
  void SetupLeaderboardButton(int32_t numCompletedLeaderboards, const engine::Callback<>& onPressed,
                              LeaderboardImages image);
  void ClearLeaderboardButtonBadge();
  void PositionLeaderboardButton();

  // --- Features ---

  engine::Ref<ZORDeckThemeResultsScreenElement> deckThemeResultsDisplay;

  // The theme's progress replaces the picture and the words over the figures. A caption says the most important of
  // them.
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

  // The new content. Missing, and an error, when there is no place for it.
  engine::Ref<engine::SceneObject> AttachCustomContent(ModularContentSection section, ModularContentPlacement placement,
                                                       const engine::Ref<engine::SceneObject>& contentTemplate);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void ConfigureEventDisplay(ZORResultsEventDisplay* display, const std::shared_ptr<engine::Sprite>& picture,
                             const engine::Callback<>& onPressed, int32_t count, bool isDailyChallenge);
  // Of the features that are on.
  std::vector<ZORResultsEventDisplay*> EventDisplays() const;
  bool IsShowingCrossPromoButton() const;
  Object GetContainer(ModularContentSection section, ModularContentPlacement placement) const;
  int GetSiblingIndex(ModularContentSection section, ModularContentPlacement placement, const Object& container) const;
  const std::vector<Object>& EmbeddedObjects(ModularContentSection section) const;

  // Set in the template.
  float objectRotationDuration = 60.0f;  // seconds in which a new best's star turns once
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
  std::vector<Object> resultIcons;  // by ZORResultIcons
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
  std::vector<Object> embeddedContentHeaders;  // replaced by a feature's own content
  std::vector<Object> embeddedContentStats;

  Object cardProgressionCaptionContainer;                           // with the panel behind captions and figures
  std::vector<engine::Ref<engine::Label>> cardProgressionCaptions;  // by their state, without None

  CardProgressionCaptionState cardProgressionCaptionState = CardProgressionCaptionState::None;
  bool performNewRecordAnimations = true;
  ZORResultsData resultsData;
};

}  // namespace ZOR
