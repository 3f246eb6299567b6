#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "foundation/OrderedSet.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORWeightedList.h"
#include "winning/ZORWinningAnimationsList.h"

namespace ZOR {

// Chooses how the cards celebrate the next win, and stores which winning animations the player has collected. In games
// without a collection, animations are chosen by their weight alone.
class ZORWinningAnimations : public engine::Object,
                             public virtual ZAVISaveable,
                             public virtual ZAVICloudSaveable,
                             public virtual ZAVICloudSaveableAccountResettable {
 public:
  using Animation = std::shared_ptr<ZORWinningAnimationBase>;
  using Definition = engine::Ref<ZORWinningAnimationObject>;
  using Foundations = ZORWinningAnimationBase::Foundations;
  using Rects = ZORWinningAnimationRects;

  bool sortCardsAceToKing = false;
  bool cacheWinningAnimation = true;  // false: the animation is made only when the deal is won
  bool hasShownWinningAnimationCollectionNewFeaturePrompt = false;
  bool hasShownWinningAnimationCollectionPopup = false;

  // Without a list, the cards celebrate every win with a triangle.
  void Initialize(engine::Ref<ZORWinningAnimationsList> argWinningAnimationsList);
  const ZORWeightedList<Definition>& weightedWinningAnimations() const { return _weightedWinningAnimations; }
  const std::vector<ZORWinningAnimationPack>& winningAnimationPacks() const;

  // --- The next one ---

  // Chooses and prepares the next animation, unless one is prepared already.
  void CacheWinningAnimation(const Foundations& foundations, engine::Ref<ZORDeck> deck, const Rects& rects);
  const Animation& cachedAnimation() const { return _cachedAnimation; }
  const std::string& cachedAnimationName() const { return _cachedAnimationName; }
  void ClearCachedAnimation();
  Animation CreateRandomAnimation(const Foundations& foundations, engine::Ref<ZORDeck> deck, const Rects& rects);
  // Describes the last animation that was made, for customer support.
  static const std::string& lastAnimationPlayedDescription();

  // --- The collection ---

  // Called after a win. Returns whether the animation is new to the player's collection.
  bool HandleWinningAnimationPlayed(const std::string& argWinningAnimationName);
  bool HasWinningAnimationBeenCollected(const std::string& argWinningAnimationName) const;
  // The first pack of which the player lacks an animation, or else the last pack.
  int32_t GetCurrentWinningAnimationPackIndex() const;
  std::vector<Definition> GetUncollectedWinningAnimationsForPackIndex(int32_t argPackIndex) const;
  // -1 when no pack has the animation or the name.
  int32_t GetWinningAnimationPackIndexWithAnimation(const std::string& argAnimationName) const;
  int32_t GetPackIndexForPackName(const std::string& argPackName) const;
  std::string GetAnimationPacksCollectedDescription() const;     // "2/5"
  std::string GetWinningAnimationsCollectedDescription() const;  // "7/30"
  // Adds all animations of the packs before this one to the player's collection.
  void RestoreAllAnimsUpToPack(int32_t argPackToUnlock);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;

 protected:
  // After so many wins without a new animation, the next one is new for certain. A negative number means never.
  virtual int32_t numWinsToGuaranteeNewWinningAnimationUnlock() const { return 10; }

 private:
  static bool IsCollecting();
  void LeaveOutThoseWithFoundations();
  Definition ChooseForCollection() const;
  void Collect(const std::string& names);
  std::string CollectedNames() const;

  engine::Ref<ZORWinningAnimationsList> winningAnimationsList;
  ZORWeightedList<Definition> _weightedWinningAnimations;
  bool hasAdjustedWeightsForGame = false;
  Animation _cachedAnimation;
  std::string _cachedAnimationName;
  OrderedSet<std::string> unlockedWinningAnimations;
  int32_t numWinsSinceLastWinningAnimationUnlock = 0;
};

}  // namespace ZOR
