#include "events/braintraining/ZORBrainTrainingEventInstance.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {
namespace {

using Side = ZORBrainTrainingEventInstance::Side;
using Tier = ZORBrainTrainingEventInstance::Tier;

constexpr const char* CURRENT_TIER_KEY = "CurrentTier";
constexpr const char* TIER_POINTS_CONFIG_KEY = "eventTierPointsConfig";
constexpr const char* PENDING_BADGE_KEY = "HasPendingBadgeAnimation";
constexpr const char* MINI_GAMES_COMPLETED_KEY = "TotalMiniGamesCompleted";
constexpr const char* SEEN_PAGE_KEY = "HasSeenEventPage";

constexpr const char* TIER_CONFIG_DIVIDER = ";";
constexpr const char* TIER_GAMES_DIVIDER = ",";

struct Number {
  const char* cardGameKey;
  const char* miniGameKey;
  int32_t ZORBrainTrainingEventInstance::Points::*field;
};
constexpr Number NUMBERS[] = {
    {"CardGamePoints", "MiniGamePoints", &ZORBrainTrainingEventInstance::Points::earned},
    {"CardGamePendingInvalidPoints", "MiniGamePendingInvalidPoints",
     &ZORBrainTrainingEventInstance::Points::pendingInvalid},
    {"CardGameAnimationStartPoints", "MiniGameAnimationStartPoints", &ZORBrainTrainingEventInstance::Points::shown}};

int32_t Required(Side side, const ZORBrainTrainingEventInstance::TierConfig& tier) {
  return side == Side::CardGame ? tier.cardGamePointsRequired : tier.miniGamePointsRequired;
}

}  // namespace

const ZORBrainTrainingEventDefinition& ZORBrainTrainingEventInstance::brainTrainingDefinition() const {
  return static_cast<const ZORBrainTrainingEventDefinition&>(*eventDefinition());
}

ZORBrainTrainingEventRewardsStatus& ZORBrainTrainingEventInstance::brainTrainingRewards() const {
  return static_cast<ZORBrainTrainingEventRewardsStatus&>(*rewardsStatus());
}

// A damaged save may name a tier that doesn't exist.
bool ZORBrainTrainingEventInstance::IsValid() const {
  return ZOREventInstance::IsValid() && _currentTier >= Tier::First && _currentTier <= MAX_TIER;
}

// --- What badges cost ---

const ZORBrainTrainingEventInstance::Tiers& ZORBrainTrainingEventInstance::GetBrainTrainingTiers() const {
  const bool isWhole = std::ssize(brainTrainingTiers) == static_cast<int32_t>(MAX_TIER);
  return isWhole ? brainTrainingTiers : brainTrainingDefinition().theme().brainTrainingTiers;
}

const ZORBrainTrainingEventInstance::TierConfig* ZORBrainTrainingEventInstance::GetTierPointsConfig(Tier tier) const {
  const Tiers& tiers = GetBrainTrainingTiers();
  const auto found =
      std::find_if(tiers.begin(), tiers.end(), [tier](const TierConfig& one) { return one.badgeTierLevel == tier; });
  return found == tiers.end() ? brainTrainingDefinition().GetEventPointsConfigForTier(tier) : &*found;
}

int32_t ZORBrainTrainingEventInstance::GetPointsRequired(Side side, Tier tier) const {
  const TierConfig* config = GetTierPointsConfig(tier);
  return config ? Required(side, *config) : 1;
}

int32_t ZORBrainTrainingEventInstance::GetNumberOfLevelsInEvent() const {
  return GetPointsRequired(Side::CardGame) + GetPointsRequired(Side::MiniGame);
}

// --- Points ---

int32_t ZORBrainTrainingEventInstance::IncrementPoints(Side side, int32_t amount) {
  int32_t& earned = PointsOf(side).earned;
  const int32_t before = earned;
  earned = std::clamp(earned + amount, 0, GetPointsRequired(side));
  return earned - before;
}

void ZORBrainTrainingEventInstance::AttemptToProgressToNextTier() {
  if (!HasCollectedAllPoints(Side::CardGame) || !HasCollectedAllPoints(Side::MiniGame)) return;
  // The player already has the last badge.
  if (brainTrainingRewards().highestCompletedBadgeTier() >= _currentTier) return;
  rewardsStatus()->SetCurrentRewardStatusValue(static_cast<int32_t>(_currentTier));
  rewardsStatus()->SetNewlyEarned(true);
  rewardsStatus()->SetRewardEarnedDateTime(ZORDateTime::Now());
  hasPendingBadgeAnimation = true;
  if (const auto hub = Available<ZOREventsHubManager>()) hub->LogRewardEarnedAnalytics();
  if (_currentTier == MAX_TIER) return;
  _currentTier = Tier{static_cast<int32_t>(_currentTier) + 1};
  cardGame.earned = miniGame.earned = 0;
  if (const auto manager = ZORBrainTrainingEventsManager::instance()) manager->ResetPlayfieldButtonToastTimer();
}

void ZORBrainTrainingEventInstance::MarkPointsShown() {
  cardGame.shown = cardGame.earned;
  miniGame.shown = miniGame.earned;
}

int32_t ZORBrainTrainingEventInstance::GetTotalPointsEarned(Side side) const {
  int32_t total = points(side).earned;
  for (const TierConfig& tier : GetBrainTrainingTiers()) {
    if (tier.badgeTierLevel < _currentTier) total += Required(side, tier);
  }
  return total;
}

int32_t ZORBrainTrainingEventInstance::GetTotalPointsNeeded(Side side) const {
  int32_t total = 0;
  for (const TierConfig& tier : GetBrainTrainingTiers()) total += Required(side, tier);
  return total;
}

bool ZORBrainTrainingEventInstance::IsEventCompleted() const {
  return brainTrainingRewards().highestCompletedBadgeTier() == MAX_TIER && HasCollectedAllPoints(Side::CardGame) &&
         HasCollectedAllPoints(Side::MiniGame);
}

bool ZORBrainTrainingEventInstance::HasMadeProgressInEvent() const {
  return _currentTier > Tier::First || GetEventProgress() > 0;
}

void ZORBrainTrainingEventInstance::ResetEventProgress() {
  ZOREventInstance::ResetEventProgress();
  _currentTier = Tier::First;
  cardGame = miniGame = {};
  hasPendingBadgeAnimation = hasSeenEventPage = false;
}

void ZORBrainTrainingEventInstance::MergeFrom(const ZOREventInstance& cloud) {
  MergeFlagsFrom(cloud);
  const auto& other = static_cast<const ZORBrainTrainingEventInstance&>(cloud);
  hasSeenEventPage |= other.hasSeenEventPage;
  rewardsStatus()->MergeFrom(*other.rewardsStatus());
  if (other._currentTier > _currentTier) {
    _currentTier = other._currentTier;
    cardGame = other.cardGame;
    miniGame = other.miniGame;
  } else if (other._currentTier == _currentTier) {
    cardGame.earned = std::max(cardGame.earned, other.cardGame.earned);
    miniGame.earned = std::max(miniGame.earned, other.miniGame.earned);
    AttemptToProgressToNextTier();  // the points of both devices together may win a badge
  }
}

// --- In the hub ---

std::shared_ptr<engine::Sprite> ZORBrainTrainingEventInstance::GetEventHubIcon() const {
  return IsEventCompleted() ? brainTrainingDefinition().theme().eventHubIconCompleted
                            : ZOREventInstance::GetEventHubIcon();
}

std::shared_ptr<engine::Sprite> ZORBrainTrainingEventInstance::GetEventHubBarIcon(int32_t index) const {
  const auto tier = Tier{index + 1};
  const ZORBrainTrainingEventDefinition& definition = brainTrainingDefinition();
  const bool isWon = tier <= brainTrainingRewards().highestCompletedBadgeTier();
  return isWon ? definition.GetBadgeLookForTier(tier).border : definition.theme().emptyBadgeIcon;
}

LocString ZORBrainTrainingEventInstance::GetEventCardButtonText() const {
  return hasPendingBadgeAnimation ? LocKey::ZOR::BRAIN_TRAIN_EVENT_HUB_CLAIM_BADGE
                                  : ZOREventInstance::GetEventCardButtonText();
}

// When the event is completed, players can open its page once more to see their last badge.
bool ZORBrainTrainingEventInstance::IsEventCardInteractable() const {
  return IsEventInProgress() && (!IsEventCompleted() || hasPendingBadgeAnimation);
}

bool ZORBrainTrainingEventInstance::ShouldShowPlayfieldButtonDuringSuppression() const {
  const auto manager = Available<ZORBrainTrainingEventsManager>();
  return manager && manager->IsPlayingEventDeal();
}

// --- Saving ---

std::string ZORBrainTrainingEventInstance::CreateTierPointsConfigString() const {
  std::string text;
  for (const TierConfig& tier : brainTrainingTiers) {
    text += engine::Format("{0},{1},{2};", static_cast<int32_t>(tier.badgeTierLevel), tier.cardGamePointsRequired,
                           tier.miniGamePointsRequired);
  }
  return text;
}

// If the saved numbers of points are damaged, the numbers of the event's definition are used.
void ZORBrainTrainingEventInstance::LoadTierPointsConfig(const std::string& text) {
  brainTrainingTiers.clear();
  if (text.empty()) return;
  for (const std::string& part : engine::Split(text, TIER_CONFIG_DIVIDER)) {
    if (part.empty()) continue;
    std::vector<int32_t> values;
    for (const std::string& number : engine::Split(part, TIER_GAMES_DIVIDER)) {
      if (!engine::ParseWhole(number, values.emplace_back())) values.back() = 0;
    }
    if (values.size() != 3 || std::any_of(values.begin(), values.end(), [](int32_t value) { return value <= 0; })) {
      ZORLogger::LogErrorFormat("Unable to parse brain training point threshold - invalid tier points data: {0}", text);
      return brainTrainingTiers.clear();
    }
    brainTrainingTiers.push_back({Tier{values[0]}, values[1], values[2]});
  }
  if (std::ssize(brainTrainingTiers) == static_cast<int32_t>(MAX_TIER)) return;
  ZORLogger::LogErrorFormat(
      "Unable to parse brain training point threshold - data doesn't contain matching number of tiers {0}",
      engine::NameOf(MAX_TIER));
  brainTrainingTiers.clear();
}

void ZORBrainTrainingEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventInstance::SaveMyData(writer);
  writer.SetInt(CURRENT_TIER_KEY, static_cast<int32_t>(_currentTier));
  for (const Number& number : NUMBERS) {
    writer.SetInt(number.cardGameKey, cardGame.*number.field);
    writer.SetInt(number.miniGameKey, miniGame.*number.field);
  }
  writer.SetInt(MINI_GAMES_COMPLETED_KEY, brainTrainingRewards().miniGamesCompleted());
  writer.SetBool(PENDING_BADGE_KEY, hasPendingBadgeAnimation);
  writer.SetBool(SEEN_PAGE_KEY, hasSeenEventPage);
  writer.SetString(TIER_POINTS_CONFIG_KEY, CreateTierPointsConfigString());
}

void ZORBrainTrainingEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventInstance::LoadMyData(reader);
  _currentTier = Tier{reader.GetInt(CURRENT_TIER_KEY, static_cast<int32_t>(Tier::First))};
  for (const Number& number : NUMBERS) {
    cardGame.*number.field = std::max(reader.GetInt(number.cardGameKey, 0), 0);
    miniGame.*number.field = std::max(reader.GetInt(number.miniGameKey, 0), 0);
  }
  hasPendingBadgeAnimation = rewardsStatus()->IsRewardEarned() && reader.GetBool(PENDING_BADGE_KEY, false);
  hasSeenEventPage = reader.GetBool(SEEN_PAGE_KEY, false);
  ZORBrainTrainingEventRewardsStatus& rewards = brainTrainingRewards();
  rewards.miniGamesCompleted(reader.GetInt(MINI_GAMES_COMPLETED_KEY, rewards.miniGamesCompleted()));
  LoadTierPointsConfig(reader.GetString(TIER_POINTS_CONFIG_KEY, ""));
  if (!IsValid()) return;
  // Limits the saved points to what the badge needs.
  for (const Side side : {Side::CardGame, Side::MiniGame}) IncrementPoints(side, 0);
}

}  // namespace ZOR
