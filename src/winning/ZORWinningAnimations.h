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

// Chooses how the cards celebrate a win, one win ahead, and keeps the player's collection of the animations seen so
// far. Whether a game collects them is for its logic to say; without that they are chosen by weight alone.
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
  bool cacheWinningAnimation = true;  // else each is made when the deal is won
  bool hasShownWinningAnimationCollectionNewFeaturePrompt = false;
  bool hasShownWinningAnimationCollectionPopup = false;

  // Without a list, every win gets a triangle.
  void Initialize(engine::Ref<ZORWinningAnimationsList> argWinningAnimationsList);
  const ZORWeightedList<Definition>& weightedWinningAnimations() const { return _weightedWinningAnimations; }
  const std::vector<ZORWinningAnimationPack>& winningAnimationPacks() const;

  // --- The next one ---

  // Nothing happens when one is prepared already.
  void CacheWinningAnimation(const Foundations& foundations, engine::Ref<ZORDeck> deck, const Rects& rects);
  const Animation& cachedAnimation() const { return _cachedAnimation; }
  const std::string& cachedAnimationName() const { return _cachedAnimationName; }
  void ClearCachedAnimation();
  Animation CreateRandomAnimation(const Foundations& foundations, engine::Ref<ZORDeck> deck, const Rects& rects);
  // Of the last one that was made, for customer support.
  static const std::string& lastAnimationPlayedDescription();

  // --- The collection ---

  // After a win. Answers whether the player has a new one.
  bool HandleWinningAnimationPlayed(const std::string& argWinningAnimationName);
  bool HasWinningAnimationBeenCollected(const std::string& argWinningAnimationName) const;
  // The first pack that isn't complete, or the last one.
  int32_t GetCurrentWinningAnimationPackIndex() const;
  std::vector<Definition> GetUncollectedWinningAnimationsForPackIndex(int32_t argPackIndex) const;
  // -1 when there is none.
  int32_t GetWinningAnimationPackIndexWithAnimation(const std::string& argAnimationName) const;
  int32_t GetPackIndexForPackName(const std::string& argPackName) const;
  std::string GetAnimationPacksCollectedDescription() const;     // "2/5"
  std::string GetWinningAnimationsCollectedDescription() const;  // "7/30"
  // Gives the player back all that lies before a pack.
  void RestoreAllAnimsUpToPack(int32_t argPackToUnlock);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;

 protected:
  // After so many wins without a new one, the next one is new for certain. Never, when negative.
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
