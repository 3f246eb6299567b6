#include "services/ads/ZORSponsorshipManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/device/Device.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORStatistics.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORSponsorshipPromptConfig.h"
#include "services/ads/ZORSponsorshipPromptController.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr int32_t MIN_WINS = 5;
constexpr const char* SPONSORSHIP_PROMPT_SHOWN_KEY_FORMAT = "SponsorshipPromptShown_{0}";

bool CanShowAnySponsorshipPrompt() {
  const auto logic = ZORGameLogic::instance();
  return !ZORGameManagerBase::instance()->isFreshInstall() && ZORUtil::IsInternetAvailable() &&
         ZORUtil::IsCountryUS(true, false) && logic->statisticsBase()->GetNumGamesEverWon() >= MIN_WINS;
}

// The start of a day. An invalid text is logged and gives the earliest possible date.
engine::DateTime ParseDay(const std::string& text) {
  engine::DateTime day;
  if (!engine::DateTime::Parse(text, "MM/dd/yyyy", day)) {
    ZORLogger::LogErrorFormat("The date string is not in the expected format: MM/DD/YYYY. dateString: {0}", text);
  }
  return day;
}

void Log(const char* event, const ZORSponsorshipPromptConfig& config, const std::string& button = {}) {
  ZOREventParameters parameters{{"parameter_sponsorship_id", config.ID},
                                {"parameter_sponsorship_name", config.sponsorshipName}};
  if (!button.empty()) parameters["parameter_sponsorship_click_option"] = button;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, event, parameters);
}

}  // namespace

ENGINE_COMPONENT(ZORSponsorshipManager)

bool ZORSponsorshipManager::AttemptToShowSponsorshipPrompt() {
  return CanShowAnySponsorshipPrompt() &&
         std::any_of(sponsorshipPromptConfigs.begin(), sponsorshipPromptConfigs.end(), [this](const Config& config) {
           return CanSponsorshipPromptBeShown(*config) && ShowSponsorshipPrompt(config);
         });
}

bool ZORSponsorshipManager::CanSponsorshipPromptBeShown(const ZORSponsorshipPromptConfig& config) const {
  const auto shown = sponsorshipPromptsShownStatus.Find(config.ID);
  if (shown && *shown) return false;
  const auto key = [&config](const char* format) { return engine::Format(format, config.ID); };
  if (!ZORAdManager::GetAdParamBool(key("SponsorshipPromptEnabled_{0}"), false)) return false;
  const std::string start = ZORAdManager::GetAdParamString(key("SponsorshipPromptStartDate_{0}"), "");
  const std::string end = ZORAdManager::GetAdParamString(key("SponsorshipPromptEndDate_{0}"), "");
  const engine::DateTime now = ZORDateTime::Now();
  if (start.empty() || end.empty() || now <= ParseDay(start) || now >= ParseDay(end)) return false;
  return ZORAdManager::GetAdParamInt(key("SponsorshipPromptChance_{0}"), 100) >= engine::Random::General().Next(1, 101);
}

bool ZORSponsorshipManager::ShowSponsorshipPrompt(const Config& config) {
  if (!config->promptTemplate) {
    ZORLogger::LogErrorFormat("The sponsorship prompt {0} has no template.", config->ID);
    return false;
  }
  const auto ui = ZAVUIManagerBase::instance();
  const auto prompt = ui->InstantiateMultiLayoutUI(config->promptTemplate);
  prompt->RegisterForCTAButtonPressed({prompt, [prompt, config] {
                                         ZAVUIManagerBase::instance()->DismissView(prompt);
                                         Log("SponsorshipPopupClicked", *config, config->CTAButtonName);
                                         if (!config->CTAButtonURL.empty())
                                           engine::Device::OpenLink(config->CTAButtonURL);
                                       }});
  prompt->RegisterForCloseButtonPressed({prompt, [prompt, config] {
                                           ZAVUIManagerBase::instance()->DismissView(prompt);
                                           Log("SponsorshipPopupClicked", *config, config->bottomCloseButtonName);
                                         }});
  ui->ShowView(prompt);
  sponsorshipPromptsShownStatus[config->ID] = true;
  Log("SponsorshipPopupShown", *config);
  return true;
}

void ZORSponsorshipManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  for (const auto& [id, wasShown] : sponsorshipPromptsShownStatus) {
    argWriter.SetBool(engine::Format(SPONSORSHIP_PROMPT_SHOWN_KEY_FORMAT, id), wasShown);
  }
}

void ZORSponsorshipManager::LoadMyData(ZAVIStorageReader& argReader) {
  sponsorshipPromptsShownStatus.Clear();
  for (const Config& config : sponsorshipPromptConfigs) {
    sponsorshipPromptsShownStatus[config->ID] =
        argReader.GetBool(engine::Format(SPONSORSHIP_PROMPT_SHOWN_KEY_FORMAT, config->ID), false);
  }
}

void ZORSponsorshipManager::Fields(engine::FieldVisitor& fields) {
  ZORSingletonManagerBehaviour::Fields(fields);
  fields("sponsorshipPromptConfigs", sponsorshipPromptConfigs);
}

}  // namespace ZOR
