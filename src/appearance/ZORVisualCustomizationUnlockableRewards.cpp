#include "appearance/ZORVisualCustomizationUnlockableRewards.h"

#include <algorithm>

#include "appearance/customize/ZORCustomizePreviewController.h"
#include "cards/ZORCustomizationOptions.h"
#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Encoding.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORRestoreSalt.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr const char* UNLOCKABLE_REWARDS_KEY = "ZORVisualCustomizationUnlockableRewards";
constexpr const char* NEEDS_TO_BE_SEEN_REWARDS_KEY = "NeedsToBeSeenRewardsKey";
constexpr ZORRestoreSalt REWARDS_RESTORE_MD5_SALT{"UnlockableRewards", 15};
constexpr size_t LARGEST_RESTORE_TEXT = 65536;

// Saved key of a reward that isn't in the list of card backs: DYNAMICREWARD%1%42 is the background with the id 42.
constexpr std::string_view SAVE_PREFIX = "DYNAMICREWARD";
constexpr std::string_view SPLITTER = "%";

using RewardType = ZORVisualCustomizationRewardType;
using Look = engine::Ref<ZORResourceDefinition>;

std::string KeyOf(RewardType type, int32_t resourceId) {
  return std::string(SAVE_PREFIX) + "%" + std::to_string(static_cast<int32_t>(type)) + "%" + std::to_string(resourceId);
}

Look LookOfKey(const std::string& key) {
  const std::vector<std::string> parts = engine::Split(key, SPLITTER);
  int32_t type = 0, id = 0;
  if (parts.size() != 3 || !engine::ParseWhole(parts[1], type) || !engine::ParseWhole(parts[2], id)) {
    ZORLogger::LogErrorFormat("{0} names no look", key);
    return nullptr;
  }
  return ZORVisualCustomizationUnlockableRewards::FindLook(static_cast<RewardType>(type), id);
}

}  // namespace

ENGINE_DEFINITION(ZORCardBackRewards)

ZORVisualCustomizationUnlockableRewards::ZORVisualCustomizationUnlockableRewards()
    : rewardDefinitions(engine::Assets::Load<ZORCardBackRewards>("cards/Rewards")) {}

Look ZORVisualCustomizationUnlockableRewards::FindLook(RewardType type, int32_t resourceId) {
  const ZORCustomizationOptions& options = *ZORGameLogic::instance()->playCustomizationOptions;
  switch (type) {
    case RewardType::CardBack:
      return options.GetCardBackForId(resourceId);
    case RewardType::Background:
      return options.GetBackgroundForId(resourceId);
    case RewardType::CardFace:
      return options.GetCardFaceForId(resourceId);
    case RewardType::None:
      break;
  }
  return nullptr;
}

// --- Unlocking ---

const ZORCardBackReward* ZORVisualCustomizationUnlockableRewards::GetRewardDefinition(
    std::string_view rewardKey) const {
  const auto found = std::ranges::find(rewardDefinitions->rewards, rewardKey, &ZORCardBackReward::rewardKey);
  return found == rewardDefinitions->rewards.end() ? nullptr : &*found;
}

bool ZORVisualCustomizationUnlockableRewards::IsRewardUnlocked(std::string_view rewardKey) const {
  const bool* isUnlocked = unlockableRewards.Find(std::string(rewardKey));
  return isUnlocked && *isUnlocked;
}

void ZORVisualCustomizationUnlockableRewards::UnlockReward(const std::string& rewardKey, const Look& look) {
  unlockableRewards[rewardKey] = true;
  if (!look) return;
  UpdateRewardNeedsToBeSeenStatus(*look, true);
  look->IsActive(true);
}

void ZORVisualCustomizationUnlockableRewards::UnlockReward(const ZORCardBackReward& reward) {
  UnlockReward(reward.rewardKey, FindLook(RewardType::CardBack, reward.cardBackId));
}

bool ZORVisualCustomizationUnlockableRewards::AttemptToUnlockCardBackReward(std::string_view argRewardName,
                                                                            bool argShowPopup) {
  const ZORCardBackReward* reward = GetRewardDefinition(argRewardName);
  if (!reward || IsRewardUnlocked(argRewardName)) return false;
  if (argShowPopup) ShowCardBackRewardMessagebox(*reward);
  UnlockReward(*reward);
  return true;
}

void ZORVisualCustomizationUnlockableRewards::AttemptToUnlockDynamicReward(RewardType type, int32_t resourceId) {
  UnlockReward(KeyOf(type, resourceId), FindLook(type, resourceId));
}

void ZORVisualCustomizationUnlockableRewards::ShowCardBackRewardMessagebox(const ZORCardBackReward& reward) const {
  const Look back = FindLook(RewardType::CardBack, reward.cardBackId);
  if (!back) return;
  const auto ui = ZAVUIManager::instance();
  const std::string image =
      reward.messageBoxImageName.empty() ? "" : "Message Box Images/" + reward.messageBoxImageName;
  const ZORPrompt prompt{.title = reward.titleString,
                         .text = reward.mainTextString,
                         .image = image,
                         .button1 = {LocKey::ZOR::CLOSE},
                         .button2 = {LocKey::ZOR::PREVIEW}};
  const auto box = ui->CreatePrompt(prompt, nullptr, {ui, [ui, back] {
                                                        ZORLooks looks = ZORGameLogic::instance()->looks();
                                                        looks.cardBack = back.As<ZORCardBackDefinition>();
                                                        ui->ShowCustomizePreviewer(ZORCustomizePreviewType::CardBack,
                                                                                   looks, nullptr, nullptr);
                                                      }});
  if (image.empty()) box->SetImage(back->LoadDefaultAsset()).ChangeImageSizeUsingImageAspectRatio(1.2f, 1.0f);
  ui->ShowMessageBox(box);
}

bool ZORVisualCustomizationUnlockableRewards::DoesDefinitionNeedToBeSeen(
    const ZORResourceDefinition& definition) const {
  const bool* needsToBeSeen = rewardsWhichNeedToBeSeen.Find(std::to_string(definition.UniqueId()));
  return needsToBeSeen && *needsToBeSeen;
}

void ZORVisualCustomizationUnlockableRewards::UpdateRewardNeedsToBeSeenStatus(const ZORResourceDefinition& definition,
                                                                              bool needsToBeSeen) {
  rewardsWhichNeedToBeSeen[std::to_string(definition.UniqueId())] = needsToBeSeen;
}

// --- Customer support ---

void ZORVisualCustomizationUnlockableRewards::AttemptRewardRestoreAFromUrl(const std::string& argRestoreCode,
                                                                           const std::string& argRestoreHash) {
  // The code was decoded when the link was read. Codes of older links were encoded twice and must be decoded again.
  std::string code = argRestoreCode;
  if (!REWARDS_RESTORE_MD5_SALT.IsHashRight(code, argRestoreHash)) code = engine::FormDecode(argRestoreCode);
  if (!REWARDS_RESTORE_MD5_SALT.Accepts(code, argRestoreHash,
                                        "Rewards restore hash code does not match. Rewards restore code = {0}.")) {
    return;
  }
  std::string zipped, text;
  if (!engine::FromBase64(code, zipped) || !engine::Gunzip(zipped, LARGEST_RESTORE_TEXT, text) ||
      engine::Trim(text).empty()) {
    ZORLogger::LogErrorFormat("Rewards restore string can't be read. Rewards restore code = {0}", code);
    return;
  }
  for (const std::string& key : engine::Split(text, "|", engine::EmptyParts::Drop)) {
    if (const ZORCardBackReward* reward = GetRewardDefinition(key)) {
      UnlockReward(*reward);
    } else {
      ZORLogger::LogErrorFormat("Rewards restore: could not find reward for key \"{0}\". Skipping...", key);
    }
  }
}

// --- Saving: "KEY=1,KEY=0" ---

void ZORVisualCustomizationUnlockableRewards::ParseRewards(std::string_view text, Flags& into) {
  for (const std::string& entry : engine::Split(std::string(text), ",", engine::EmptyParts::Drop)) {
    const size_t sign = entry.find('=');
    if (sign == std::string::npos || sign == 0) continue;
    const std::string key = entry.substr(0, sign);
    if (!into.Find(key)) into[key] = entry.substr(sign + 1) == "1";
  }
}

std::string ZORVisualCustomizationUnlockableRewards::Print(const Flags& flags) {
  std::string text;
  for (const auto& [key, isSet] : flags) text += (text.empty() ? "" : ",") + key + (isSet ? "=1" : "=0");
  return text;
}

void ZORVisualCustomizationUnlockableRewards::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetString(UNLOCKABLE_REWARDS_KEY, Print(unlockableRewards));
  argWriter.SetString(NEEDS_TO_BE_SEEN_REWARDS_KEY, Print(rewardsWhichNeedToBeSeen));
}

void ZORVisualCustomizationUnlockableRewards::LoadMyData(ZAVIStorageReader& argReader) {
  ParseRewards(argReader.GetString(UNLOCKABLE_REWARDS_KEY, ""), unlockableRewards);
  ParseRewards(argReader.GetString(NEEDS_TO_BE_SEEN_REWARDS_KEY, ""), rewardsWhichNeedToBeSeen);
  for (const ZORCardBackReward& reward : rewardDefinitions->rewards) {
    const Look back = FindLook(RewardType::CardBack, reward.cardBackId);
    if (back) back->IsActive(IsRewardUnlocked(reward.rewardKey));
  }
  for (const auto& [key, isUnlocked] : unlockableRewards) {
    const Look look = key.starts_with(SAVE_PREFIX) ? LookOfKey(key) : nullptr;
    if (look) look->IsActive(isUnlocked);
  }
}

void ZORVisualCustomizationUnlockableRewards::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                                                    ZAVIStorageReader*) {
  Flags fromCloud;
  ParseRewards(newDataFromCloud.GetString(UNLOCKABLE_REWARDS_KEY, ""), fromCloud);
  for (const auto& [key, isUnlocked] : fromCloud) {
    const ZORCardBackReward* reward = isUnlocked && !IsRewardUnlocked(key) ? GetRewardDefinition(key) : nullptr;
    if (reward) UnlockReward(*reward);
  }
}

void ZORCardBackReward::Fields(engine::FieldVisitor& fields) {
  fields("rewardKey", rewardKey);
  fields("cardBackId", cardBackId);
  fields("titleString", titleString);
  fields("mainTextString", mainTextString);
  fields("messageBoxImageName", messageBoxImageName);
}

void ZORCardBackRewards::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("rewards", rewards);
}

}  // namespace ZOR
