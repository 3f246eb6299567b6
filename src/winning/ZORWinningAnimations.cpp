#include "winning/ZORWinningAnimations.h"

#include <algorithm>

#include "engine/core/EnumNames.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/PerGame.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "winning/kinds/ZORWinningAnimationPath.h"

namespace ZOR {
namespace {

constexpr const char* UNLOCKED_WINNING_ANIMATIONS_DELIMITER = ",";
constexpr const char* UNLOCKED_WINNING_ANIMATIONS = "UNLOCKED_WINNING_ANIMATIONS";
constexpr const char* NUM_WINS_SINCE_LAST_WINNING_ANIMATION_UNLOCK = "NUM_WINS_SINCE_LAST_WINNING_ANIMATION_UNLOCK";
constexpr const char* HAS_SHOWN_WINNING_ANIMATION_COLLECTION_NEW_FEATURE_PROMPT =
    "HAS_SHOWN_WINNING_ANIMATION_COLLECTION_NEW_FEATURE_PROMPT";
constexpr const char* HAS_SHOWN_WINNING_ANIMATION_COLLECTION_POPUP = "HAS_SHOWN_WINNING_ANIMATION_COLLECTION_POPUP";
constexpr int32_t ALWAYS_NEW = -1;  // with this value as the count of wins, the next animation is always a new one

engine::PerGame<std::string> lastDescription;

}  // namespace

void ZORWinningAnimations::Initialize(engine::Ref<ZORWinningAnimationsList> argWinningAnimationsList) {
  winningAnimationsList = argWinningAnimationsList;
  if (!winningAnimationsList) return;
  _weightedWinningAnimations = ZORWeightedList<Definition>(winningAnimationsList->winningAnimationObjects);
}

const std::vector<ZORWinningAnimationPack>& ZORWinningAnimations::winningAnimationPacks() const {
  static const std::vector<ZORWinningAnimationPack> kNone;
  return winningAnimationsList ? winningAnimationsList->winningAnimationPacks : kNone;
}

bool ZORWinningAnimations::IsCollecting() {
  return ZORGameLogic::instance()->IsCollectingWinningAnimations();
}

// --- The next one ---

void ZORWinningAnimations::CacheWinningAnimation(const Foundations& foundations, engine::Ref<ZORDeck> deck,
                                                 const Rects& rects) {
  if (cacheWinningAnimation && !_cachedAnimation) _cachedAnimation = CreateRandomAnimation(foundations, deck, rects);
}

void ZORWinningAnimations::ClearCachedAnimation() {
  _cachedAnimation = nullptr;
  _cachedAnimationName.clear();
}

ZORWinningAnimations::Animation ZORWinningAnimations::CreateRandomAnimation(const Foundations& foundations,
                                                                            engine::Ref<ZORDeck> deck,
                                                                            const Rects& rects) {
  if (_weightedWinningAnimations.empty()) return engine::Make<ZORWinningAnimationPathShape>(3, 1, deck, rects);
  if (!hasAdjustedWeightsForGame && foundations.empty()) LeaveOutThoseWithFoundations();
  hasAdjustedWeightsForGame = true;

  Definition definition = IsCollecting() ? ChooseForCollection() : nullptr;
  if (!definition) definition = _weightedWinningAnimations.GetRandomItem();
  _cachedAnimationName = definition->animationName();
  Animation animation = definition->GetWinningAnimation(foundations, deck, rects);
  animation->sortCardsAceToKing = sortCardsAceToKing;
  *lastDescription = engine::Format("{0}({1}){2}", _cachedAnimationName, engine::NameOf(definition->animType),
                                    animation->GetAdditionalDescription());
  return animation;
}

const std::string& ZORWinningAnimations::lastAnimationPlayedDescription() {
  return *lastDescription;
}

void ZORWinningAnimations::LeaveOutThoseWithFoundations() {
  for (const Definition& definition : _weightedWinningAnimations) {
    if (definition->requiresFoundationStack) definition->weight(0);
  }
}

// Chooses from all packs of animations up to the current pack. When a new animation is due, chooses only from the
// animations of the current pack that the player hasn't collected.
ZORWinningAnimations::Definition ZORWinningAnimations::ChooseForCollection() const {
  const int32_t currentPack = GetCurrentWinningAnimationPackIndex();
  std::vector<Definition> candidates = GetUncollectedWinningAnimationsForPackIndex(currentPack);
  if (candidates.empty()) return nullptr;
  const int32_t numWins = numWinsSinceLastWinningAnimationUnlock;
  const int32_t guaranteed = numWinsToGuaranteeNewWinningAnimationUnlock();
  if (numWins != ALWAYS_NEW && (guaranteed < 0 || numWins < guaranteed)) {
    candidates.clear();
    for (size_t i = 0; i <= static_cast<size_t>(currentPack); ++i) {
      const auto& pack = winningAnimationPacks()[i].winningAnimations;
      std::copy_if(pack.begin(), pack.end(), std::back_inserter(candidates), [](const auto& each) { return !!each; });
    }
  }
  return candidates[static_cast<size_t>(engine::Random::General().Next(0, static_cast<int32_t>(candidates.size())))];
}

// --- The collection ---

bool ZORWinningAnimations::HandleWinningAnimationPlayed(const std::string& argWinningAnimationName) {
  if (!unlockedWinningAnimations.Add(argWinningAnimationName)) {
    engine::CountUp(numWinsSinceLastWinningAnimationUnlock);
    return false;
  }
  numWinsSinceLastWinningAnimationUnlock = 0;
  const int32_t total = unlockedWinningAnimations.Count();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::REWARD_RECEIVED,
                                {{"reward", argWinningAnimationName}, {"total", std::to_string(total)}});
  const auto& packs = winningAnimationPacks();
  const auto packSize = packs.empty() ? 0 : static_cast<int32_t>(packs.front().winningAnimations.size());
  if (packSize > 0 && total % packSize == 0) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::STEP_COMPLETED,
                                  {{"stepcompleted", engine::Format("animationpack_{0}", total / packSize)}});
  }
  return true;
}

bool ZORWinningAnimations::HasWinningAnimationBeenCollected(const std::string& argWinningAnimationName) const {
  return unlockedWinningAnimations.Contains(argWinningAnimationName);
}

int32_t ZORWinningAnimations::GetCurrentWinningAnimationPackIndex() const {
  const auto numPacks = static_cast<int32_t>(winningAnimationPacks().size());
  for (int32_t i = 0; i < numPacks; ++i) {
    if (!GetUncollectedWinningAnimationsForPackIndex(i).empty()) return i;
  }
  return numPacks - 1;
}

std::vector<ZORWinningAnimations::Definition> ZORWinningAnimations::GetUncollectedWinningAnimationsForPackIndex(
    int32_t argPackIndex) const {
  const auto& packs = winningAnimationPacks();
  if (argPackIndex < 0 || argPackIndex >= static_cast<int32_t>(packs.size())) return {};
  auto uncollected = packs[static_cast<size_t>(argPackIndex)].winningAnimations;
  std::erase_if(uncollected, [this](const Definition& definition) {
    return !definition || HasWinningAnimationBeenCollected(definition->animationName());
  });
  return uncollected;
}

int32_t ZORWinningAnimations::GetWinningAnimationPackIndexWithAnimation(const std::string& argAnimationName) const {
  const auto& packs = winningAnimationPacks();
  const auto found = std::find_if(packs.begin(), packs.end(), [&argAnimationName](const auto& pack) {
    return std::any_of(pack.winningAnimations.begin(), pack.winningAnimations.end(),
                       [&](const Definition& each) { return each && each->animationName() == argAnimationName; });
  });
  return found == packs.end() ? -1 : static_cast<int32_t>(found - packs.begin());
}

int32_t ZORWinningAnimations::GetPackIndexForPackName(const std::string& argPackName) const {
  const auto& packs = winningAnimationPacks();
  const auto found = std::find_if(packs.begin(), packs.end(),
                                  [&argPackName](const auto& pack) { return pack.packName == argPackName; });
  return found == packs.end() ? -1 : static_cast<int32_t>(found - packs.begin());
}

std::string ZORWinningAnimations::GetAnimationPacksCollectedDescription() const {
  return engine::Format("{0}/{1}", GetCurrentWinningAnimationPackIndex() + 1, winningAnimationPacks().size());
}

std::string ZORWinningAnimations::GetWinningAnimationsCollectedDescription() const {
  return engine::Format("{0}/{1}", unlockedWinningAnimations.Count(), _weightedWinningAnimations.size());
}

void ZORWinningAnimations::RestoreAllAnimsUpToPack(int32_t argPackToUnlock) {
  for (int32_t i = 0; i < argPackToUnlock; ++i) {
    for (const Definition& each : GetUncollectedWinningAnimationsForPackIndex(i)) {
      unlockedWinningAnimations.Add(each->animationName());
    }
  }
}

// --- Saving ---

std::string ZORWinningAnimations::CollectedNames() const {
  std::string names;
  for (const std::string& name : unlockedWinningAnimations) names += name + UNLOCKED_WINNING_ANIMATIONS_DELIMITER;
  return names;
}

void ZORWinningAnimations::Collect(const std::string& names) {
  for (const std::string& name :
       engine::Split(names, UNLOCKED_WINNING_ANIMATIONS_DELIMITER, engine::EmptyParts::Drop)) {
    unlockedWinningAnimations.Add(name);
  }
}

void ZORWinningAnimations::SaveMyData(ZAVIStorageWriter& argWriter) {
  if (!IsCollecting()) return;
  SaveFreeToOrvaneCloudData(argWriter);
  argWriter.SetInt(NUM_WINS_SINCE_LAST_WINNING_ANIMATION_UNLOCK, numWinsSinceLastWinningAnimationUnlock);
  argWriter.SetBool(HAS_SHOWN_WINNING_ANIMATION_COLLECTION_POPUP, hasShownWinningAnimationCollectionPopup);
}

void ZORWinningAnimations::LoadMyData(ZAVIStorageReader& argReader) {
  unlockedWinningAnimations.Clear();
  if (!IsCollecting()) return;
  Collect(argReader.GetString(UNLOCKED_WINNING_ANIMATIONS, ""));
  numWinsSinceLastWinningAnimationUnlock = argReader.GetInt(NUM_WINS_SINCE_LAST_WINNING_ANIMATION_UNLOCK, 0);
  hasShownWinningAnimationCollectionNewFeaturePrompt =
      argReader.GetBool(HAS_SHOWN_WINNING_ANIMATION_COLLECTION_NEW_FEATURE_PROMPT, false);
  hasShownWinningAnimationCollectionPopup = argReader.GetBool(HAS_SHOWN_WINNING_ANIMATION_COLLECTION_POPUP, false);
}

void ZORWinningAnimations::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  writer.SetString(UNLOCKED_WINNING_ANIMATIONS, CollectedNames());
  writer.SetBool(HAS_SHOWN_WINNING_ANIMATION_COLLECTION_NEW_FEATURE_PROMPT,
                 hasShownWinningAnimationCollectionNewFeaturePrompt);
}

// Adds the animations that were collected on other devices.
void ZORWinningAnimations::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  Collect(newDataFromCloud.GetString(UNLOCKED_WINNING_ANIMATIONS, ""));
  if (newDataFromCloud.GetBool(HAS_SHOWN_WINNING_ANIMATION_COLLECTION_NEW_FEATURE_PROMPT, false)) {
    hasShownWinningAnimationCollectionNewFeaturePrompt = true;
  }
}

void ZORWinningAnimations::ResetPlayerAccountData() {
  unlockedWinningAnimations.Clear();
  hasShownWinningAnimationCollectionNewFeaturePrompt = false;
}

}  // namespace ZOR
