#include "ui/game/results/ZORResultsElements.h"

#include <algorithm>

#include "daily/ZORDailyChallengeStatus.h"
#include "daily/streak/ZORDailyStreakUITracker.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawResultsDisplay.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenResultsDisplay.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORCrossPromoButton.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "ui/framework/widgets/ButtonImages.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/framework/widgets/ZORImageFlasher.h"
#include "ui/game/results/ZORDeckThemeResultsScreenElement.h"
#include "ui/game/results/ZORResultsElementsRow.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {
namespace {

using Section = ZORResultsElementsModularContentSection;
using Placement = ZORResultsElementsModularContentPlacement;

constexpr int32_t NO_RANK = -1;

void Show(const engine::Ref<engine::SceneObject>& part, bool visible) {
  if (part) part->SetActive(visible);
}
void Show(const engine::Ref<engine::Component>& part, bool visible) {
  if (part) part->object()->SetActive(visible);
}
void ShowText(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (!label) return;
  label->text(text);
  label->object()->SetActive(true);
}

}  // namespace

ENGINE_COMPONENT(ZORResultsElements)

// --- Texts and figures ---

void ZORResultsElements::Init() {
  if (!nextDealFlasher) nextDealFlasher = buttonTwo->object()->GetComponent<ZORImageFlasher>();
  Show(leaderboardContainer, false);
  Show(subHeaderLabel, false);
  Show(subHeaderDescriptionLabel, false);
  Show(leaderboardSubheaderLabel, false);
  Show(subHeaderParentObject, false);
}

void ZORResultsElements::SetHeaderText(const std::string& text) {
  headerLabel->text(text);
  Show(headerLabel, !text.empty());
}

void ZORResultsElements::SetSubHeaderText(const std::string& text, bool isNewHighScore) {
  Show(subHeaderParentObject, isNewHighScore);
  Show(leaderboardSubheaderLabel, !isNewHighScore);
  if (isNewHighScore) {
    for (const engine::Ref<engine::Label>& label : subHeaderLabelsBlue) label->text(text);
  } else {
    ShowText(leaderboardSubheaderLabel, text);
  }
  SetCardProgressionCaption(
      isNewHighScore ? CardProgressionCaptionState::PersonalBest : CardProgressionCaptionState::Leaderboard, text);
  for (ZORResultsEventDisplay* display : EventDisplays()) display->SetSubheaderText(text);
}

void ZORResultsElements::SetInfoText(const std::string& text) {
  ShowText(subHeaderLabel, text);
  // There is room for only one large text. When the screen shows a new best result or a rank, the info text becomes as
  // small as the header.
  if (subHeaderParentObject->isActive() || leaderboardSubheaderLabel->object()->isActive()) {
    subHeaderLabel->font(headerLabel->font());
    subHeaderLabel->maxFontSize(headerLabel->fontSize());
  }
  SetCardProgressionCaption(CardProgressionCaptionState::Info, text);
  for (ZORResultsEventDisplay* display : EventDisplays()) display->SetDailyChallengeSubheaderText(text);
}

void ZORResultsElements::SetSubInfoText(const std::string& text) {
  ShowText(subHeaderDescriptionLabel, text);
}

// Only the displayed layout plays the counting sound.
void ZORResultsElements::InsertTableEntries(const ZORResultsData& data) {
  resultsData = data;
  if (leftColumnTitle) leftColumnTitle->text(data.leftColumnTitle);
  if (rightColumnTitle) rightColumnTitle->text(data.rightColumnTitle);
  for (size_t i = 0; i < resultRows.size(); ++i) {
    const bool hasRow = i < data.resultRows.size();
    resultRows[i]->SetVisible(hasRow);
    if (hasRow) resultRows[i]->Configure(data.resultRows[i], i == 0 && object()->isActive());
  }
  Show(rightColumnBackground,
       std::any_of(resultRows.begin(), resultRows.end(), [](const auto& row) { return row->ShowsRival(); }));
}

void ZORResultsElements::CountUpAgain() {
  StopStarRotation();
  InsertTableEntries(resultsData);
  StartStarRotation();
}

void ZORResultsElements::StartStarRotation() {
  if (!performNewRecordAnimations) return;
  for (size_t i = 0; i < std::min(resultRows.size(), resultsData.resultRows.size()); ++i) {
    const ZORResultDataRow& row = resultsData.resultRows[i];
    if (row.newPersonalRecord && row.leaderboardRank == NO_RANK) {
      resultRows[i]->StartStarRotation(objectRotationDuration);
    }
  }
}

void ZORResultsElements::StopStarRotation() {
  for (const engine::Ref<ZORResultsElementsRow>& row : resultRows) {
    if (row) row->StopStarRotation();
  }
}

void ZORResultsElements::SetResultIcon(ZORResultIcons icon) {
  for (size_t i = 0; i < resultIcons.size(); ++i) Show(resultIcons[i], i == static_cast<size_t>(icon));
}

ZORResultIcons ZORResultsElements::DailyChallengeStatusToIcon(ZORDailyChallengeStatus status) {
  switch (status) {
    case ZORDailyChallengeStatus::CompletedLate:
      return ZORResultIcons::Crown;
    case ZORDailyChallengeStatus::CompletedOnTime:
      return ZORResultIcons::JeweledCrown;
    case ZORDailyChallengeStatus::CompletedLatePerfect:
      return ZORResultIcons::CrownPerfectLate;
    case ZORDailyChallengeStatus::CompletedOnTimePerfect:
      return ZORResultIcons::CrownPerfectOnTime;
    default:
      return ZORResultIcons::Stars;
  }
}

// --- Buttons ---

void ZORResultsElements::SetButtonOneText(const std::string& text) {
  buttonOne->label->text(text);
  Show(buttonOne, true);
}

void ZORResultsElements::SetButtonTwoText(const std::string& text) {
  buttonTwo->label->text(text);
  Show(buttonTwo, true);
}

void ZORResultsElements::SetNextDealButtonFlashing(bool isFlashing) {
  if (nextDealFlasher) nextDealFlasher->SetFlashing(isFlashing, {.fullIntensityValue = 0.8f});
}

void ZORResultsElements::SetNextDealButtonImage(ButtonImages image) {
  if (newDealButtonSwapImage) newDealButtonSwapImage->SwapTo(static_cast<int32_t>(image));
}

void ZORResultsElements::SetupLeaderboardButton(int32_t numCompletedLeaderboards, const engine::Callback<>& onPressed,
                                                LeaderboardImages image) {
  if (!leaderboardButton) return;
  Show(leaderboardContainer, true);
  if (leaderboardButtonView) leaderboardButtonView->SwapTo(static_cast<int32_t>(image));
  leaderboardButton->onClick += onPressed;
  if (numCompletedLeaderboards > 0) ZORBadge::Attach(leaderboardButton->transform());
}

void ZORResultsElements::ClearLeaderboardButtonBadge() {
  if (leaderboardButton) ZORBadge::Remove(leaderboardButton->transform());
}

void ZORResultsElements::PositionLeaderboardButton() {
  if (!leaderboardContainer || !contentsContainer) return;
  engine::Layout::ForceRebuild(rectTransform());
  leaderboardContainer->transform()->SetParent(contentsContainer);
}

// --- Features ---

void ZORResultsElements::SetDeckThemeProgressDisplayVisible(bool isVisible) {
  if (!deckThemeResultsDisplay) return;
  Show(deckThemeResultsDisplay, isVisible);
  if (!isVisible) return;
  for (const Object& icon : resultIcons) Show(icon, false);
  for (const Object& header : embeddedContentHeaders) Show(header, false);
  EnableCrossPromoButton(false);
}

void ZORResultsElements::SetCardProgressionDisplayVisible(bool isVisible) {
  Show(cardProgressionCaptionContainer, isVisible);
}

void ZORResultsElements::SetCardProgressionCaption(CardProgressionCaptionState which, const std::string& text) {
  if (cardProgressionCaptions.empty()) return;
  using enum CardProgressionCaptionState;
  CardProgressionCaptionState& shown = cardProgressionCaptionState;
  cardProgressionCaptions[static_cast<size_t>(which) - 1]->text(text);
  if (text.empty()) {
    if (shown == which) shown = None;
  } else if (shown == None || which < shown) {
    shown = which;
  }
  for (size_t i = 0; i < cardProgressionCaptions.size(); ++i) {
    Show(cardProgressionCaptions[i], i + 1 == static_cast<size_t>(shown));
  }
}

void ZORResultsElements::SetupPuzzlePieceButton(const engine::Callback<>& onPressed) {
  if (puzzlePieceButton) puzzlePieceButton->onClick += onPressed;
}

void ZORResultsElements::SetPuzzlePieceTimerEnabled(bool isEnabled) {
  Show(puzzlePieceTimerContainer, isEnabled);
}

void ZORResultsElements::SetTimeLeft(const std::string& text) {
  if (textCountdownTimer) textCountdownTimer->text(text);
}

void ZORResultsElements::SetupForBrainTraining(const engine::Callback<>& onPressed) {
  SetResultIcon(ZORResultIcons::BrainTraining);
  Show(brainTrainingButton, true);
  if (brainTrainingButton) brainTrainingButton->onClick += onPressed;
}

std::vector<ZORResultsEventDisplay*> ZORResultsElements::EventDisplays() const {
  std::vector<ZORResultsEventDisplay*> displays;
  if (jigsawBuildPuzzleDisplay && Available<ZORJigsawEventsManager>()) {
    displays.push_back(jigsawBuildPuzzleDisplay.get());
  }
  if (royalGardenEventDisplay && Available<ZORRoyalGardenEventsManager>()) {
    displays.push_back(royalGardenEventDisplay.get());
  }
  return displays;
}

void ZORResultsElements::ConfigureEventDisplay(ZORResultsEventDisplay* display,
                                               const std::shared_ptr<engine::Sprite>& picture,
                                               const engine::Callback<>& onPressed, int32_t count,
                                               bool isDailyChallenge) {
  for (const Object& icon : resultIcons) Show(icon, false);
  for (const Object& header : embeddedContentHeaders) Show(header, false);
  if (display) display->Configure(picture, onPressed, count, isDailyChallenge);
  EnableCrossPromoButton(false);
}

void ZORResultsElements::ConfigureJigsawEventResults(const std::shared_ptr<engine::Sprite>& pieceImage,
                                                     const engine::Callback<>& onPressed, int32_t pieceCount,
                                                     bool isDailyChallenge) {
  ConfigureEventDisplay(jigsawBuildPuzzleDisplay.get(), pieceImage, onPressed, pieceCount, isDailyChallenge);
}

void ZORResultsElements::ConfigureRoyalGardenEventResults(const std::shared_ptr<engine::Sprite>& badge,
                                                          const engine::Callback<>& onPressed, int32_t wateringCanCount,
                                                          bool isDailyChallenge) {
  ConfigureEventDisplay(royalGardenEventDisplay.get(), badge, onPressed, wateringCanCount, isDailyChallenge);
}

bool ZORResultsElements::IsJigsawResultsButtonFlashing() const {
  return jigsawBuildPuzzleDisplay && jigsawBuildPuzzleDisplay->IsButtonFlashing();
}

void ZORResultsElements::SetJigsawResultsPieceCount(int32_t count) {
  if (jigsawBuildPuzzleDisplay) jigsawBuildPuzzleDisplay->SetPieceCount(count);
}

void ZORResultsElements::SetJigsawResultsButtonFlashing(bool isFlashing) {
  if (jigsawBuildPuzzleDisplay) jigsawBuildPuzzleDisplay->SetButtonFlashing(isFlashing);
}

void ZORResultsElements::ShowDailyStreakUITracker(bool isShowing) {
  Show(dailyStreakContainer, isShowing);
  if (dailyStreakContainer && isShowing) dailyStreakContainer->ConfigureUITracker(false);
}

// --- Other games ---

void ZORResultsElements::AdjustResultsScreenPositionForCrossPromoTray(float y) {
  contentsContainer->anchoredPosition({contentsContainer->anchoredPosition().x, y});
}

void ZORResultsElements::EnableCrossPromoButton(bool isEnabled) {
  Show(crossPromoButtonContainer, isEnabled && crossPromoButton);
  if (!isEnabled || !crossPromoButton) return;
  Show(crossPromoButton, true);
  crossPromoButton->Init();
}

bool ZORResultsElements::IsShowingCrossPromoButton() const {
  return object()->isActiveInTree() && crossPromoButton;
}

bool ZORResultsElements::IsCrossPromoAdReady() const {
  return IsShowingCrossPromoButton() && crossPromoButton->IsCrossPromoButtonReady();
}

void ZORResultsElements::TriggerCrossPromoImpression() const {
  if (IsShowingCrossPromoButton()) crossPromoButton->ImpressionAction();
}

void ZORResultsElements::ReloadCrossPromoAd() const {
  if (!IsShowingCrossPromoButton()) return;
  if (const auto promotions = ZORCrossPromoManager::instance()) {
    promotions->ReloadCrossPromoAd(crossPromoButton->crossPromoTag());
  }
}

glm::vec2 ZORResultsElements::GetCrossPromoResultsImageSize() const {
  return crossPromoButton ? crossPromoButton->GetCrossPromoImageSize() : glm::vec2(0.0f);
}

// --- What features add ---

engine::Ref<engine::SceneObject> ZORResultsElements::AttachCustomContent(ModularContentSection section,
                                                                         ModularContentPlacement placement,
                                                                         const Object& contentTemplate) {
  const Object container = GetContainer(section, placement);
  if (!container) {
    ZORLogger::LogError("Results Screen modular system is not setup properly. Missing specified container.");
    return nullptr;
  }
  const int index = GetSiblingIndex(section, placement, container);
  const Object content = engine::Instantiate(contentTemplate, container->transform());
  if (placement == Placement::Replacement) {
    for (const Object& embedded : EmbeddedObjects(section)) Show(embedded, false);
  }
  content->transform()->SetSiblingIndex(index);
  content->SetActive(true);
  return content;
}

// The container for the stats holds only one object. So objects that stand before or after the stats go into the
// container's parent.
engine::Ref<engine::SceneObject> ZORResultsElements::GetContainer(ModularContentSection section,
                                                                  ModularContentPlacement placement) const {
  switch (section) {
    case Section::Top:
      return contentTopContainer;
    case Section::Header:
      return contentHeadersContainer;
    case Section::Stats: {
      const auto parent = contentStatsContainer ? contentStatsContainer->transform()->parent() : nullptr;
      return placement != Placement::Replacement && parent ? parent->object() : contentStatsContainer;
    }
    case Section::Bottom:
      return contentBottomContainer;
  }
  return nullptr;
}

const std::vector<engine::Ref<engine::SceneObject>>& ZORResultsElements::EmbeddedObjects(
    ModularContentSection section) const {
  static const std::vector<Object> kNone;
  if (section == Section::Stats) return embeddedContentStats;
  if (section == Section::Header) return embeddedContentHeaders;
  ZORLogger::LogError("Attempting to find embedded objects for unsupported section.");
  return kNone;
}

int ZORResultsElements::GetSiblingIndex(ModularContentSection section, ModularContentPlacement placement,
                                        const Object& container) const {
  const bool isReplacement = placement == Placement::Replacement;
  if (!isReplacement && section == Section::Top) return 0;
  if (!isReplacement && section == Section::Bottom) return container->transform()->childCount();
  int index = 0;
  if (!isReplacement && section == Section::Stats) {
    index = contentStatsContainer->transform()->GetSiblingIndex();
  } else {
    index = INT32_MAX;
    for (const Object& embedded : EmbeddedObjects(section)) {
      if (embedded) index = std::min(index, embedded->transform()->GetSiblingIndex());
    }
    if (index == INT32_MAX) index = 0;
  }
  return placement == Placement::After ? index + 1 : index;
}

void ZORResultsElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("objectRotationDuration", objectRotationDuration);
  fields.Needs("headerLabel", headerLabel);
  fields.Needs("contentsContainer", contentsContainer);
  fields("leaderboardContainer", leaderboardContainer);
  fields("leaderboardButton", leaderboardButton);
  fields("leaderboardButtonView", leaderboardButtonView);
  fields.Needs("leaderboardSubheaderLabel", leaderboardSubheaderLabel);
  fields.Needs("subHeaderLabel", subHeaderLabel);
  fields("subHeaderDescriptionLabel", subHeaderDescriptionLabel);
  fields.Needs("subHeaderParentObject", subHeaderParentObject);
  fields("subHeaderLabelsBlue", subHeaderLabelsBlue);
  fields("leftColumnTitle", leftColumnTitle);
  fields("rightColumnTitle", rightColumnTitle);
  fields("rightColumnBackground", rightColumnBackground);
  fields.Needs("resultRows", resultRows);
  fields.Needs("buttonOne", buttonOne);
  fields.Needs("buttonTwo", buttonTwo);
  fields("newDealButtonSwapImage", newDealButtonSwapImage);
  fields("nextDealFlasher", nextDealFlasher);
  fields("resultIcons", resultIcons);
  fields("puzzlePieceButton", puzzlePieceButton);
  fields("textCountdownTimer", textCountdownTimer);
  fields("puzzlePieceTimerContainer", puzzlePieceTimerContainer);
  fields("crossPromoButtonContainer", crossPromoButtonContainer);
  fields("crossPromoButton", crossPromoButton);
  fields("brainTrainingButton", brainTrainingButton);
  fields("jigsawBuildPuzzleDisplay", jigsawBuildPuzzleDisplay);
  fields("royalGardenEventDisplay", royalGardenEventDisplay);
  fields("dailyStreakContainer", dailyStreakContainer);
  fields("deckThemeResultsDisplay", deckThemeResultsDisplay);
  fields("cardProgressionCaptionContainer", cardProgressionCaptionContainer);
  fields("cardProgressionCaptions", cardProgressionCaptions);
  fields.Needs("contentTopContainer", contentTopContainer);
  fields.Needs("contentHeadersContainer", contentHeadersContainer);
  fields.Needs("contentStatsContainer", contentStatsContainer);
  fields.Needs("contentBottomContainer", contentBottomContainer);
  fields("embeddedContentHeaders", embeddedContentHeaders);
  fields("embeddedContentStats", embeddedContentStats);
}

}  // namespace ZOR
