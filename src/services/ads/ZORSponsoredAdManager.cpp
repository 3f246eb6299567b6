#include "services/ads/ZORSponsoredAdManager.h"

#include <algorithm>

#include "app/ZORInternalAdsConfigs.h"
#include "appearance/customize/ZORCustomizePreviewType.h"
#include "cards/ZORLooks.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/playfield/ZORBackgroundDefinition.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORResourceDefinition.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORHouseAdController.h"
#include "services/ads/ZORSponsoredAdCampaignDefinition.h"
#include "services/ads/ZORSponsoredAdController.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using Reward = ZORSponsoredAdCampaignDefinition::RewardDefinition;

const ZOREventParameters SPONSORED_AD_PARAMETERS{
    {"parameter_tier", "Internal"}, {"parameter_source", "Sponsor"}, {"parameter_network", "Amazon"}};

engine::Ref<ZORResourceDefinition> LookOf(const Reward& reward) {
  return ZORVisualCustomizationUnlockableRewards::FindLook(reward.type, reward.resourceId);
}

}  // namespace

ENGINE_COMPONENT(ZORSponsoredAdManager)

// --- Campaigns ---

void ZORSponsoredAdManager::DoFirstUpdate() {
  EvaluateCampaignActivity();
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORSponsoredAdManager::HandleAdParamsReady});
}

void ZORSponsoredAdManager::HandleAdParamsReady() {
  houseAdMaxRotationCount =
      std::clamp(ZORAdManager::GetAdParamInt("HouseAdMaxRotationCount2", -1), -1, GetHouseAdCount());
  _sponsoredAdsEnabled = ZORAdManager::GetAdParamBool("SponsoredAdsEnabled2", GetActiveCampaign() != nullptr);
  _sponsoredHouseAdsEnabled = ZORAdManager::GetAdParamBool("SponsoredHouseAdsEnabled2", false);
}

void ZORSponsoredAdManager::EvaluateCampaignActivity() {
  const engine::DateTime now = ZORDateTime::Now();
  const std::string country = engine::ToUpper(ZORUtil::GetCountryCode(true));
  for (Campaign& campaign : campaigns) {
    const bool isItsTime = campaign.isInitialized && campaign.startDate <= now && now <= campaign.endDate &&
                           campaign.definition->eligibleCountriesCsv.find(country) != std::string::npos;
    if (isItsTime != campaign.isActive) SetActive(campaign, isItsTime);
  }
}

void ZORSponsoredAdManager::SetActive(Campaign& campaign, bool isActive) {
  campaign.isActive = isActive;
  for (const Reward& reward : campaign.definition->rewardDefinitions) {
    if (const auto look = LookOf(reward)) look->IsActive(isActive);
  }
  if (!isActive && IsUsingCampaignReward()) {
    ZORGameLogic::instance()->RestoreCachedCustomizationOptions();
  }
}

ZORSponsoredAdManager::Campaign* ZORSponsoredAdManager::GetActiveCampaign() {
  const auto found =
      std::find_if(campaigns.begin(), campaigns.end(), [](const Campaign& each) { return each.isActive; });
  return found == campaigns.end() ? nullptr : &*found;
}

bool ZORSponsoredAdManager::IsUsingCampaignReward() const {
  const auto logic = ZORGameLogic::instance();
  const engine::Ref<ZORResourceDefinition> used[] = {logic->currentBackground(), logic->currentCardFace(),
                                                     logic->currentCardBack()};
  return std::any_of(campaigns.begin(), campaigns.end(), [&used](const Campaign& campaign) {
    const auto& rewards = campaign.definition->rewardDefinitions;
    return std::any_of(rewards.begin(), rewards.end(), [&used](const Reward& reward) {
      const auto look = LookOf(reward);
      return look && std::find(std::begin(used), std::end(used), look) != std::end(used);
    });
  });
}

void ZORSponsoredAdManager::SetActiveCampaignRewardStatusSeen() {
  Campaign* campaign = GetActiveCampaign();
  if (!campaign) return;
  campaign->hasSeenDynamicReward = true;
  OnSetActiveCampaignRewardStatusSeen.Trigger(campaign->definition);
}

// --- Showing ---

int32_t ZORSponsoredAdManager::GetHouseAdCount() const {
  return androidInternalAdsConfig ? static_cast<int32_t>(androidInternalAdsConfig->ads.size()) : 0;
}

void ZORSponsoredAdManager::ShowSponsoredAd(engine::Callback<> argOnAdDismissed) {
  Campaign* campaign = GetActiveCampaign();
  const bool hasSponsor = _sponsoredAdsEnabled && campaign && !IsUsingCampaignReward();
  // If there are no other ads, every turn is the sponsor's.
  const bool isSponsorsTurn = hasSponsor && (shouldShowSponsoredAd || !_sponsoredHouseAdsEnabled);
  const int32_t most = houseAdMaxRotationCount == -1 ? GetHouseAdCount() : houseAdMaxRotationCount;
  shouldShowSponsoredAd = false;
  if (isSponsorsTurn && ShowAdOf(*campaign, argOnAdDismissed)) {
    shouldShowSponsoredAd = currentHouseAdIndex >= most;
    return;
  }
  if (!_sponsoredHouseAdsEnabled || !ShowHouseAd(argOnAdDismissed)) return argOnAdDismissed();
  if (++currentHouseAdIndex < most) return;
  shouldShowSponsoredAd = true;
  currentHouseAdIndex = 0;
}

bool ZORSponsoredAdManager::ShowAdOf(Campaign& campaign, const engine::Callback<>& onAdDismissed) {
  const auto ui = ZAVUIManager::instance();
  const auto ad = ui->InstantiateMultiLayoutUI<ZORSponsoredAdController>(campaign.definition->viewTemplatePath);
  if (!ad) return false;
  ad->onClosed = onAdDismissed;
  ad->onActionTaken = {this, [this, onAdDismissed] {
                         if (Campaign* active = GetActiveCampaign()) {
                           PreviewRewardsOf(*active, onAdDismissed);
                         } else {
                           onAdDismissed();
                         }
                       }};
  ui->ShowView(ad);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "Ad", SPONSORED_AD_PARAMETERS);
  return true;
}

void ZORSponsoredAdManager::PreviewRewardsOf(Campaign& campaign, const engine::Callback<>& onAdDismissed) {
  const auto logic = ZORGameLogic::instance();
  ZORLooks looks{logic->currentBackground(), logic->currentCardFace(), logic->currentCardBack()};
  for (const Reward& reward : campaign.definition->rewardDefinitions) {
    const auto look = LookOf(reward);
    if (const auto background = look.As<ZORBackgroundDefinition>()) looks.background = background;
    if (const auto face = look.As<ZORCardFaceDefinition>()) looks.cardFace = face;
    if (const auto back = look.As<ZORCardBackDefinition>()) looks.cardBack = back;
  }
  const engine::Callback<> onSet(this, [onAdDismissed] {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "AmazonSet", SPONSORED_AD_PARAMETERS);
    onAdDismissed();
  });
  const auto preview = ZAVUIManager::instance()->ShowCustomizePreviewer(ZORCustomizePreviewType::SponsoredAd, looks,
                                                                        onSet, onAdDismissed);
  if (!preview) return onAdDismissed();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "AmazonPreview", SPONSORED_AD_PARAMETERS);
  campaign.hasSeenDynamicReward = true;
}

bool ZORSponsoredAdManager::ShowHouseAd(const engine::Callback<>& onAdDismissed) {
  if (GetHouseAdCount() == 0) return false;
  const auto& config = androidInternalAdsConfig->ads[static_cast<size_t>(currentHouseAdIndex % GetHouseAdCount())];
  const auto ui = ZAVUIManager::instance();
  const auto view = ui->InstantiateMultiLayoutUI<ZORHouseAdController>(houseAdTemplatePath);
  if (!view || !config.adBaseData) return false;
  view->SetAdImage(config.adBaseData);
  view->onAdButtonPressed = {this, [page = config.adBaseData->clickurl, link = config.kochavaurl] {
                               engine::Device::OpenLink(page);
                               ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(link);
                             }};
  view->onClosed = {this, [onAdDismissed](bool wasClicked) {
                      onAdDismissed();
                      ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "Ad",
                                                    {{"parameter_tier", "Internal"},
                                                     {"parameter_source", "Internal"},
                                                     {"parameter_network", "Internal"},
                                                     {"parameter_clicked", wasClicked ? "Y" : "N"}});
                    }};
  ui->ShowView(view);
  ZORCrossPromoManager::TryPopulateAndSendHardcodedKSXLink(config.impressionUrl);
  return true;
}

// --- Saving ---

void ZORSponsoredAdManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  for (const Campaign& campaign : campaigns) {
    const std::string prefix = std::to_string(campaign.definition->definitionId);
    argWriter.SetBool(prefix + "HasSeenDynamicReward", campaign.hasSeenDynamicReward);
    argWriter.SetBool(prefix + "IsActive", campaign.isActive);
  }
}

void ZORSponsoredAdManager::LoadMyData(ZAVIStorageReader& argReader) {
  campaigns.clear();
  for (const auto& definition : sponsoredAdCampaignDefinitions) {
    Campaign& campaign = campaigns.emplace_back();
    campaign.definition = definition;
    campaign.isInitialized = engine::DateTime::Parse(definition->startDateString, "yyyy-MM-dd", campaign.startDate) &&
                             engine::DateTime::Parse(definition->endDateString, "yyyy-MM-dd", campaign.endDate);
    if (!campaign.isInitialized) ZORLogger::LogError("Start date or end date format is invalid.");
    const std::string prefix = std::to_string(definition->definitionId);
    campaign.hasSeenDynamicReward = argReader.GetBool(prefix + "HasSeenDynamicReward", false);
    if (argReader.GetBool(prefix + "IsActive", false)) SetActive(campaign, true);
  }
}

void ZORSponsoredAdManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("sponsoredAdCampaignDefinitions", sponsoredAdCampaignDefinitions);
  fields("androidInternalAdsConfig", androidInternalAdsConfig);
  fields("houseAdTemplatePath", houseAdTemplatePath);
}

}  // namespace ZOR
