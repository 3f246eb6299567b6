#include "events/royalgarden/ZORRoyalGardenEventInstance.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {
namespace {

constexpr std::string_view GARDEN_INDEX_KEY = "GardenIndex";
constexpr std::string_view CURRENT_TIER_INDEX_KEY = "RoyalGardenCurrentTierIndex";
constexpr std::string_view GAME_DATA_PREFIX = "RoyalGardenGameData.";
constexpr std::string_view COMPLETED_GAME_DATA_PREFIX = "RoyalGardenCompletedGameData{0}.";
constexpr std::string_view EXTRA_CANS_KEY = "ShouldReceiveExtraWateringCansAfterReset";
constexpr std::string_view CANS_AWARDED_KEY = "RoyalGardenCansAwarded_default";
constexpr int32_t MOST_CANS_A_WIN = 100;  // a larger number in a save is damage

}  // namespace

const ZORRoyalGardenEventInstance::CanNumber ZORRoyalGardenEventInstance::CAN_NUMBERS[] = {
    {"UnusedWateringCans", &Cans::unused},
    {"RoyalGardenCansUsedCurrentTier", &Cans::usedInTier},
    {"RoyalGardenTotalCansUsedCurrentEvent", &Cans::usedInEvent},
    {"RoyalGardenTotalCansEarnedCurrentEvent", &Cans::earnedInEvent},
    {"RoyalGardenLatestWateringCansSeenCollected", &Cans::latestSeenCollected},
};

const ZORRoyalGardenEventDefinition& ZORRoyalGardenEventInstance::gardenDefinition() const {
  return static_cast<const ZORRoyalGardenEventDefinition&>(*eventDefinition());
}

int32_t ZORRoyalGardenEventInstance::GetNumberOfLevelsInEvent() const {
  return static_cast<int32_t>(ZORRoyalGardenEventsManager::instance()->royalGardenDefinition().tierDatas().size());
}

// --- Cans ---

void ZORRoyalGardenEventInstance::AwardWateringCans(int32_t argCans) {
  cans.unused += argCans;
  cans.earnedInEvent += argCans;
}

bool ZORRoyalGardenEventInstance::SpendWateringCan() {
  if (cans.unused < 1) return false;
  cans.latestSeenCollected = --cans.unused;
  engine::CountUp(cans.usedInTier);
  engine::CountUp(cans.usedInEvent);
  MarkEventAttempted();
  return true;
}

// --- Gardens ---

const ZORRoyalGardenEventInstance::Garden* ZORRoyalGardenEventInstance::GetGardenDataForIndex(int32_t argIndex) const {
  if (argIndex == _currentTierIndex) return &_gardenGameData;
  const bool isThere = argIndex >= 0 && argIndex < std::ssize(completedGardensGameData);
  return isThere ? &completedGardensGameData[argIndex] : nullptr;
}

void ZORRoyalGardenEventInstance::CompleteGarden() {
  if (completedAllTiers()) return;
  _gardenGameData.rewardCollected = true;
  completedGardensGameData.push_back(_gardenGameData);
  _currentTierIndex++;
  cans.usedInTier = 0;
  rewardsStatus()->SetCurrentRewardStatusValue(_currentTierIndex);
  rewardsStatus()->SetNewlyEarned(true);
  rewardsStatus()->SetRewardEarnedDateTime(ZORDateTime::Now());
}

void ZORRoyalGardenEventInstance::CompleteAllGardens() {
  _currentTierIndex = GetNumberOfLevelsInEvent();
  rewardsStatus()->SetCurrentRewardStatusValue(_currentTierIndex);
}

// --- Overrides of functions that all events have ---

void ZORRoyalGardenEventInstance::HandleEventStarted(int32_t argStartingCans, int32_t argCansPerDeal) {
  cans = {};
  _defaultWateringCansAwarded = argCansPerDeal;
  shouldReceiveExtraWateringCansAfterReset = false;
  SetBadgeNumberOffset(0);
  _currentTierIndex = 0;
  _gardenGameData = {};
  completedGardensGameData.clear();
  AwardWateringCans(argStartingCans);
}

void ZORRoyalGardenEventInstance::ResetEventProgress() {
  HandleEventStarted(ZORRoyalGardenEventsManager::instance()->startingWateringCans(), _defaultWateringCansAwarded);
  ZORSupplyEventInstance::ResetEventProgress();
}

void ZORRoyalGardenEventInstance::MergeFrom(const ZOREventInstance& cloud) {
  MergeFlagsFrom(cloud);
  const auto& other = static_cast<const ZORRoyalGardenEventInstance&>(cloud);
  const int32_t earned = std::max(cans.earnedInEvent, other.cans.earnedInEvent);
  const int32_t seen = std::max(cans.latestSeenCollected, other.cans.latestSeenCollected);
  const auto progress = [](const ZORRoyalGardenEventInstance& one) {
    return std::pair(one._currentTierIndex, one.cans.usedInEvent);
  };
  if (progress(other) > progress(*this)) {
    _currentTierIndex = other._currentTierIndex;
    _gardenGameData = other._gardenGameData;
    completedGardensGameData = other.completedGardensGameData;
    cans = other.cans;
  }
  cans.unused = std::max(earned - cans.usedInEvent, 0);
  cans.earnedInEvent = cans.usedInEvent + cans.unused;
  cans.latestSeenCollected = seen;
  rewardsStatus()->MergeFrom(*other.rewardsStatus());
  engagedWithEventStartedPrompt |= other.engagedWithEventStartedPrompt;
  shouldReceiveExtraWateringCansAfterReset |= other.shouldReceiveExtraWateringCansAfterReset;
}

bool ZORRoyalGardenEventInstance::ShouldShowPlayfieldButtonDuringSuppression() const {
  const auto manager = Available<ZORRoyalGardenEventsManager>();
  return manager && manager->IsPlayingEventDeal() && manager->hasViewedRoyalGardenScreen;
}

bool ZORRoyalGardenEventInstance::ShouldShowPlayfieldButtonForWinSequence() const {
  const auto manager = Available<ZORRoyalGardenEventsManager>();
  return manager && manager->IsRoyalGardenWateringCansEarnedSequencePlaying();
}

// --- Saving ---

void ZORRoyalGardenEventInstance::SaveMyData(ZAVIStorageWriter& writer) {
  ZORSupplyEventInstance::SaveMyData(writer);
  writer.SetInt(GARDEN_INDEX_KEY, _currentTierIndex);
  const auto save = [&writer](const Garden& garden, std::string_view prefix) {
    writer.AddKeyPrefix(prefix);
    garden.SaveMyData(writer);
    writer.RemoveKeyPrefix(prefix);
  };
  for (size_t i = 0; i < completedGardensGameData.size(); i++) {
    save(completedGardensGameData[i], engine::Format(COMPLETED_GAME_DATA_PREFIX, i));
  }
  save(_gardenGameData, GAME_DATA_PREFIX);
  writer.SetInt(CURRENT_TIER_INDEX_KEY, _currentTierIndex);
  for (const CanNumber& number : CAN_NUMBERS) writer.SetInt(number.key, cans.*number.field);
  writer.SetInt(CANS_AWARDED_KEY, _defaultWateringCansAwarded);
  writer.SetBool(EXTRA_CANS_KEY, shouldReceiveExtraWateringCansAfterReset);
}

// The save may be damaged or come from another version. So the number of gardens is limited, and a garden that can't be
// shown is emptied.
void ZORRoyalGardenEventInstance::LoadMyData(ZAVIStorageReader& reader) {
  ZORSupplyEventInstance::LoadMyData(reader);
  const int32_t tiers = GetNumberOfLevelsInEvent();
  const auto load = [&reader](Garden& garden, std::string_view prefix) {
    reader.AddKeyPrefix(prefix);
    garden.LoadMyData(reader);
    reader.RemoveKeyPrefix(prefix);
    if (!ZORRoyalGardenEventsManager::instance()->royalGardenDefinition().CanShow(garden)) garden.Clear();
  };
  completedGardensGameData.clear();
  const int32_t finished = std::clamp(reader.GetInt(GARDEN_INDEX_KEY, 0), 0, tiers);
  for (int32_t i = 0; i < finished; i++) {
    load(completedGardensGameData.emplace_back(), engine::Format(COMPLETED_GAME_DATA_PREFIX, i));
  }
  _gardenGameData = {};
  load(_gardenGameData, GAME_DATA_PREFIX);
  _currentTierIndex = std::clamp(reader.GetInt(CURRENT_TIER_INDEX_KEY, 0), 0, tiers);
  for (const CanNumber& number : CAN_NUMBERS) cans.*number.field = std::max(reader.GetInt(number.key, 0), 0);
  _defaultWateringCansAwarded =
      std::clamp(reader.GetInt(CANS_AWARDED_KEY, _defaultWateringCansAwarded), 0, MOST_CANS_A_WIN);
  shouldReceiveExtraWateringCansAfterReset = reader.GetBool(EXTRA_CANS_KEY, false);
}

}  // namespace ZOR
