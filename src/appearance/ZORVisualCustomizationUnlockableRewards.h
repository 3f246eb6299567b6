#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZORResourceDefinition;

enum class ZORVisualCustomizationRewardType : int32_t { None = -1, CardBack = 0, Background = 1, CardFace = 2 };
constexpr auto NamesOf(ZORVisualCustomizationRewardType) {
  using E = ZORVisualCustomizationRewardType;
  return engine::Names<E>(
      {{"None", E::None}, {"CardBack", E::CardBack}, {"Background", E::Background}, {"CardFace", E::CardFace}});
}

// A card back that players can earn. A message tells them about it.
struct ZORCardBackReward {
  std::string rewardKey;
  int32_t cardBackId = 0;
  LocString titleString;
  LocString mainTextString;
  std::string messageBoxImageName;  // if empty, the message shows the card back

  void Fields(engine::FieldVisitor& fields);
};

class ZORCardBackRewards final : public engine::Definition {
 public:
  std::vector<ZORCardBackReward> rewards;

  void Fields(engine::FieldVisitor& fields) override;
};

// Looks that players have earned. The card backs in ZORCardBackRewards can't be chosen before they are earned. Any
// other look can also become a reward, by its type and id.
class ZORVisualCustomizationUnlockableRewards : public engine::Object,
                                                public virtual ZAVISaveable,
                                                public virtual ZAVICloudSaveable {
 public:
  using RewardType = ZORVisualCustomizationRewardType;

  ZORVisualCustomizationUnlockableRewards();

  // Returns false when there is no such reward, or when the player has it already.
  bool AttemptToUnlockCardBackReward(std::string_view argRewardName, bool argShowPopup);
  void AttemptToUnlockDynamicReward(RewardType type, int32_t resourceId);
  bool IsRewardUnlocked(std::string_view rewardKey) const;
  // Null when there is no look with this id.
  static engine::Ref<ZORResourceDefinition> FindLook(RewardType type, int32_t resourceId);

  // Whether the player has earned this card back or other look, but hasn't seen it yet.
  bool DoesDefinitionNeedToBeSeen(const ZORResourceDefinition& definition) const;
  void UpdateRewardNeedsToBeSeenStatus(const ZORResourceDefinition& definition, bool needsToBeSeen);

  // Restores rewards with a link from customer support.
  virtual void AttemptRewardRestoreAFromUrl(const std::string& argRestoreCode, const std::string& argRestoreHash);

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;

 private:
  using Flags = engine::Dictionary<std::string, bool>;

  const ZORCardBackReward* GetRewardDefinition(std::string_view rewardKey) const;
  void UnlockReward(const std::string& rewardKey, const engine::Ref<ZORResourceDefinition>& look);
  void UnlockReward(const ZORCardBackReward& reward);
  void ShowCardBackRewardMessagebox(const ZORCardBackReward& reward) const;
  static void ParseRewards(std::string_view text, Flags& into);
  static std::string Print(const Flags& flags);

  std::shared_ptr<ZORCardBackRewards> rewardDefinitions;
  Flags unlockableRewards;         // by reward key
  Flags rewardsWhichNeedToBeSeen;  // by the UniqueId of the card back or other reward
};

}  // namespace ZOR
