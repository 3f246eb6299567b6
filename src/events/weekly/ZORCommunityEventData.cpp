#include "events/weekly/ZORCommunityEventData.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr std::string_view EVENT_HAS_COMPLETED = "HasCompletedEvent";
constexpr std::string_view EVENT_VARIANT_SELECTED = "HasShownVariantPopup";
constexpr std::string_view EVENT_PLAYER_WINS = "PlayerWins";
constexpr std::string_view EVENT_HELPER_PERCENTAGE_MAX = "MaxHelperPercentage";
constexpr std::string_view EVENT_SERVER_LAST_RECORDED = "ServerLastRecorded";
constexpr std::string_view EVENT_SERVER_LAST_SEEN = "ServerLastSeen";
constexpr std::string_view EVENT_SERVER_LAST_REQUEST_TIME = "ServerLastRequestTime";

struct Flag {
  std::string_view key;
  bool ZORCommunityEventData::*field;
};
constexpr Flag FLAGS[] = {
    {"HasShownEventStartPopup", &ZORCommunityEventData::hasShownEventStartPopup},
    {"HasShownEventEndPopup", &ZORCommunityEventData::hasShownEventEndPopup},
    {"HasShownStartingSoon", &ZORCommunityEventData::hasShownEventStartingSoonPopup},
    {"HasShownPlayfieldMessage-Intro", &ZORCommunityEventData::hasShownPlayfieldMessage_Intro},
    {"HasShownPlayfieldMessage-Expiring", &ZORCommunityEventData::hasShownPlayfieldMessage_Expiring}};

struct TierFlags {
  std::string_view key;
  std::vector<bool> ZORCommunityEventData::*field;
};
const TierFlags TIER_FLAGS[] = {
    {"HasShownUnlockedTier-Array", &ZORCommunityEventData::hasShownUnlockedPopupForTier},
    {"HasShownPlayfieldMessage-TierUnlockedArray", &ZORCommunityEventData::hasShownPlayfieldMessage_TierUnlocked}};

constexpr float SMALLEST_PROGRESS_OF_HELPERS = 0.001f;
constexpr int32_t RANKING_WITHOUT_TIERS = 500'000;

void Unlock(const ZORCommunityEventTierRewards& tier) {
  const auto& looks = ZORGameManagerBase::instance()->unlockableRewards();
  if (!looks) return;
  for (const auto& reward : tier.tierRewards) looks->AttemptToUnlockDynamicReward(reward.type, reward.rewardID);
}

}  // namespace

void ZORCommunityEventData::SetTimedEventDefinition(ZORCommunityEventDefinition definition) {
  _eventDefinition = std::move(definition);
  ExtendTierFlags();
}

void ZORCommunityEventData::ExtendTierFlags() {
  for (const TierFlags& flags : TIER_FLAGS) {
    std::vector<bool>& shown = this->*flags.field;
    shown.resize(std::max(shown.size(), _eventDefinition.tierRequirements.size()), false);
  }
}

void ZORCommunityEventData::HandleAdParamsReady() {
  if (ShouldIgnoreEvent()) return;
  using Definition = ZORCommunityEventDefinition;
  auto updated =
      _eventDefinition.AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::Config, Definition::Source::Server);
  if (updated) SetTimedEventDefinition(std::move(*updated));
}

bool ZORCommunityEventData::ShouldIgnoreEvent() const {
  return hasCompletedEvent || (!isActiveEvent && currentEventStatus() == Status::Elapsed);
}

// requiredBucket isn't checked, since this game has no test groups of players for community events.
bool ZORCommunityEventData::IsEligible() const {
  return _eventDefinition.minimumVersionCode <= currentVersionCode;
}

bool ZORCommunityEventData::ShouldShowEndPopup() const {
  return hasParticipatedInEvent && !hasShownEventEndPopup &&
         (GetNumberOfTiersCompleted() == GetMaximumNumberOfTiers() || currentEventStatus() >= Status::AfterPlayable);
}

// --- The total of all players ---

bool ZORCommunityEventData::SetCommunityValue(int32_t value) {
  if (value < cachedCommunityProgress) return false;
  cachedCommunityProgress = value;
  return true;
}

int32_t ZORCommunityEventData::GetNumberOfTiersCompleted(Total total) const {
  return static_cast<int32_t>(std::ranges::count_if(_eventDefinition.tierRequirements,
                                                    [value = ValueOf(total)](int32_t wins) { return wins <= value; }));
}

int32_t ZORCommunityEventData::GetTierForNextUnlockPopup() const {
  const auto reached = hasShownUnlockedPopupForTier.begin() + GetNumberOfTiersCompleted();
  const auto next = std::find(hasShownUnlockedPopupForTier.begin(), reached, false);
  return next == reached ? -1 : static_cast<int32_t>(next - hasShownUnlockedPopupForTier.begin());
}

int32_t ZORCommunityEventData::GetInProgressTierIndex(Total total) const {
  const std::vector<int32_t>& tiers = _eventDefinition.tierRequirements;
  const auto next = std::ranges::upper_bound(tiers, ValueOf(total));
  return static_cast<int32_t>(next - tiers.begin()) - (next == tiers.end() ? 1 : 0);
}

float ZORCommunityEventData::GetProgressTowardsNextTierPercentageValue(Total total) const {
  const std::vector<int32_t>& tiers = _eventDefinition.tierRequirements;
  const int32_t tier = GetInProgressTierIndex(total);
  if (tier < 0) return 1.0f;
  const int32_t before = tier == 0 ? 0 : tiers[static_cast<size_t>(tier) - 1];
  const float progress =
      static_cast<float>(ValueOf(total) - before) / static_cast<float>(tiers[static_cast<size_t>(tier)] - before);
  if (progress <= SMALLEST_PROGRESS_OF_HELPERS && playerWins > 0) return SMALLEST_PROGRESS_OF_HELPERS;
  return std::min(progress, 1.0f);
}

std::string ZORCommunityEventData::GetProgressTowardsNextTierPercentageText(Total total) const {
  return ZORLocalization::ToPercent(GetProgressTowardsNextTierPercentageValue(total), 2);
}

// --- Looks ---

const ZORCommunityEventVariant* ZORCommunityEventData::GetSelectedVariant() const {
  const auto found =
      std::ranges::find(_eventDefinition.variants, variantSelected, &ZORCommunityEventVariant::variantId);
  return found == _eventDefinition.variants.end() ? nullptr : &*found;
}

std::string ZORCommunityEventData::GetSelectedVariantName() const {
  const auto* variant = GetSelectedVariant();
  return variant ? variant->displayName : "";
}

void ZORCommunityEventData::UnlockRewardsIfNeeded() const {
  if (hasShownEventEndPopup) {
    for (const auto& variant : _eventDefinition.variants) std::ranges::for_each(variant.tierRewards, Unlock);
  } else if (const auto* variant = GetSelectedVariant()) {
    for (int32_t tier = 0; tier < GetNumberOfTiersCompleted(); tier++)
      Unlock(variant->tierRewards[static_cast<size_t>(tier)]);
  }
}

void ZORCommunityEventData::ForceAllRewardsUnlocked() {
  if (!_eventDefinition.tierRequirements.empty()) SetCommunityValue(_eventDefinition.tierRequirements.back());
  UnlockRewardsIfNeeded();
}

// --- How much the player helps ---

float ZORCommunityEventData::GetHelperPercentage(Helper which) {
  const std::vector<int32_t>& thresholds = _eventDefinition.helperThresholdPerDay;
  if (thresholds.empty()) return 1.0f;
  const engine::DateTime start = _eventDefinition.startDate;
  const int32_t lastDay =
      std::min((_eventDefinition.endDate - start).days(), static_cast<int32_t>(thresholds.size())) - 1;
  const int32_t today = std::max(std::min((ZORDateTime::Now().date() - start).days(), lastDay), 0);
  const float wanted = static_cast<float>(thresholds[static_cast<size_t>(today)]);
  const float share = std::clamp(static_cast<float>(playerWins) / wanted, 0.0f, 1.0f);
  maxHelperPercentage = std::max(maxHelperPercentage, share);
  return which == Helper::Best ? maxHelperPercentage : share;
}

// Says to which group the player belongs, such as the top 10,000 players. The more the player helps, the smaller the
// group.
std::string ZORCommunityEventData::GetHelperRankingTopPlayersNumberText(Helper which) {
  std::vector<int32_t> ranking = _eventDefinition.helperRankingTiers;
  std::ranges::sort(ranking, std::greater());
  const float share = GetHelperPercentage(which);
  int32_t number = ranking.empty() ? RANKING_WITHOUT_TIERS : ranking.front();
  for (size_t i = 1; i < ranking.size(); i++) {
    if (share >= static_cast<float>(i) * (1.0f / static_cast<float>(ranking.size() - 1))) number = ranking[i];
  }
  return LocalizationExtensions::ToDelimitedString(number);
}

// --- Saving ---

void ZORCommunityEventData::SaveMyData(ZAVIStorageWriter& writer) {
  ZORTimedEventData::SaveMyData(writer);
  writer.SetBool(EVENT_HAS_COMPLETED, hasCompletedEvent);
  if (ShouldIgnoreEvent()) return;
  for (const Flag& flag : FLAGS) writer.SetBool(flag.key, this->*flag.field);
  writer.SetString(EVENT_VARIANT_SELECTED, variantSelected);
  writer.SetInt(EVENT_PLAYER_WINS, playerWins);
  writer.SetFloat(EVENT_HELPER_PERCENTAGE_MAX, maxHelperPercentage);
  for (const TierFlags& flags : TIER_FLAGS) {
    std::string text;
    for (const bool isShown : this->*flags.field) text += isShown ? '1' : '0';
    writer.SetString(flags.key, text);
  }
  writer.SetInt(EVENT_SERVER_LAST_RECORDED, cachedCommunityProgress);
  writer.SetInt(EVENT_SERVER_LAST_SEEN, lastViewedCommunityProgress);
  writer.SetDateTime(EVENT_SERVER_LAST_REQUEST_TIME, lastRequestTime);
}

void ZORCommunityEventData::LoadMyData(ZAVIStorageReader& reader) {
  ZORTimedEventData::LoadMyData(reader);
  hasCompletedEvent = reader.GetBool(EVENT_HAS_COMPLETED, false);
  UpdateTimedEventStatus();
  if (ShouldIgnoreEvent()) return;
  for (const Flag& flag : FLAGS) this->*flag.field = reader.GetBool(flag.key, false);
  variantSelected = reader.GetString(EVENT_VARIANT_SELECTED, "");
  playerWins = reader.GetInt(EVENT_PLAYER_WINS, 0);
  maxHelperPercentage = reader.GetFloat(EVENT_HELPER_PERCENTAGE_MAX, 0.0f);
  for (const TierFlags& flags : TIER_FLAGS) {
    (this->*flags.field).clear();
    for (const char flag : reader.GetString(flags.key, "")) (this->*flags.field).push_back(flag == '1');
  }
  ExtendTierFlags();
  cachedCommunityProgress = reader.GetInt(EVENT_SERVER_LAST_RECORDED, 0);
  lastViewedCommunityProgress = reader.GetInt(EVENT_SERVER_LAST_SEEN, 0);
  lastRequestTime = reader.GetDateTime(EVENT_SERVER_LAST_REQUEST_TIME, {});
  // The popup about the event's end also opens early, when all tiers are reached. Once the player has seen the popup,
  // the event is over.
  if (hasShownEventEndPopup) SetTimedEventStatus(std::max(currentEventStatus(), Status::AfterPlayable));
}

}  // namespace ZOR
