#include "events/weekly/ZORCommunityEventDefinition.h"

#include <algorithm>
#include <stdexcept>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/core/Json.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {
namespace {

using engine::Json;
using Kind = engine::Json::Kind;

constexpr const char* DATE_FORMAT = "M/d/yyyy";
constexpr const char* COMMUNITY_EVENT_PREFIX = "CommunityEvent_{0}_";
constexpr const char* AD_PARAMS_CONFIG = "CommunityEvent_{0}_Config";
constexpr const char* AD_PARAMS_VARIANT = "CommunityEvent_{0}_Variants";
constexpr const char* AD_PARAMS_CONFIG_STRING_SAVE_KEY = "LastAdParamsConfigString";
constexpr const char* AD_PARAMS_VARIANTS_ARRAY_SAVE_KEY = "LastAdParamsVariantsString";

// --- Reading a text from the server; missing or wrong values throw ---

const Json& Required(const Json& object, std::string_view name, Kind kind) {
  const Json& value = object[name];
  if (value.kind() != kind) throw std::runtime_error(engine::Format("'{0}' is missing or of the wrong type", name));
  return value;
}

// The old value stays when the new one is missing or isn't a number.
void Read(const Json& object, std::string_view name, int32_t& value) {
  value = static_cast<int32_t>(object[name].AsWhole(value));
}

std::vector<int32_t> Numbers(const Json& list) {
  std::vector<int32_t> numbers;
  for (const Json& item : list.items()) {
    if (item.kind() != Kind::Whole) throw std::runtime_error("a list has something else than whole numbers");
    numbers.push_back(static_cast<int32_t>(item.AsWhole()));
  }
  return numbers;
}

engine::DateTime Date(const Json& object, std::string_view name) {
  const std::string& text = Required(object, name, Kind::Text).AsText();
  engine::DateTime date;
  if (!engine::DateTime::Parse(text, DATE_FORMAT, date)) throw std::runtime_error("'" + text + "' is no date");
  return date;
}

ZORCommunityEventTierRewards Tier(const std::string& variant, const Json& tier) {
  if (tier.size() == 0) throw std::runtime_error("Variant '" + variant + "' has a tier without rewards");
  std::vector<ZORCommunityEventTierReward> rewards;
  for (const Json& reward : tier.items()) {
    if (reward.kind() != Kind::Object) {
      throw std::runtime_error("Variant '" + variant + "' has non-dictionaries in one of its rewards lists");
    }
    rewards.push_back(
        {.rewardID = static_cast<int32_t>(Required(reward, "resourceID", Kind::Whole).AsWhole()),
         .type = static_cast<ZORVisualCustomizationRewardType>(Required(reward, "resourceType", Kind::Whole).AsWhole()),
         .optionalResourcesPathName = reward["resourcePath"].AsText()});
  }
  return {rewards};
}

bool IsRising(const std::vector<int32_t>& numbers) {
  return std::ranges::adjacent_find(numbers, std::greater_equal()) == numbers.end() && numbers.front() >= 1;
}

// Parses the text and calls work. If anything goes wrong, logs the error with the text and returns false.
template <class Work>
bool Attempt(const char* what, const std::string& eventId, const std::string& text, Work work) {
  if (text.empty()) return false;
  try {
    Json json;
    std::string error;
    if (!Json::Parse(text, json, &error)) throw std::runtime_error(error);
    if (json.kind() != Kind::Object) throw std::runtime_error("it is no object");
    work(json);
    return true;
  } catch (const std::exception& error) {
    ZORLogger::LogErrorFormat(
        "Couldn't parse adparam {0} dictionary for {1}. \n Error: {2} \n\n Dictionary String: {3}", what, eventId,
        error.what(), text);
    return false;
  }
}

}  // namespace

// --- Saving ---

std::string ZORCommunityEventDefinition::GetSaveLoadPrefix() const {
  return engine::Format(COMMUNITY_EVENT_PREFIX, eventId);
}

void ZORCommunityEventDefinition::SaveAdParamsCache(ZAVIStorageWriter& writer) const {
  const auto save = [&](const char* key, const std::string& text) {
    if (!text.empty()) writer.SetString(GetSaveLoadPrefix() + key, text);
  };
  save(AD_PARAMS_CONFIG_STRING_SAVE_KEY, lastAdParamsConfigString);
  save(AD_PARAMS_VARIANTS_ARRAY_SAVE_KEY, lastAdParamsVariantsString);
}

void ZORCommunityEventDefinition::LoadAdParamsCache(ZAVIStorageReader& reader) {
  lastAdParamsConfigString = reader.GetString(GetSaveLoadPrefix() + AD_PARAMS_CONFIG_STRING_SAVE_KEY, "");
  lastAdParamsVariantsString = reader.GetString(GetSaveLoadPrefix() + AD_PARAMS_VARIANTS_ARRAY_SAVE_KEY, "");
}

void ZORCommunityEventDefinition::ClearAdParamsCache() {
  lastAdParamsConfigString.clear();
  lastAdParamsVariantsString.clear();
}

// --- Updates from the server ---

bool ZORCommunityEventDefinition::AttemptUpdateConfig(const std::string& argConfig) {
  const bool isUpdated = Attempt("config", eventId, argConfig, [this](const Json& config) {
    Read(config, "minVersion", minimumVersionCode);
    requiredBucket = config["bucket"].AsText(requiredBucket);
    Read(config, "serverID", serverEventId);
    usesSharedPlatform = config["usesSharedPlatform"].AsFlag(usesSharedPlatform);
    Read(config, "beforePlayableDayCount", eventBeforePlayableDayCount);
    // goalType isn't read, since there is only one goal.
    Read(config, "afterPlayableDayCount", eventAfterPlayableDayCount);
    if (config["helperThresholds"].kind() == Kind::List) helperThresholdPerDay = Numbers(config["helperThresholds"]);
    if (config["helperTiers"].kind() == Kind::List) helperRankingTiers = Numbers(config["helperTiers"]);
    startDate = Date(config, "startDate");
    endDate = Date(config, "endDate");
    if (endDate <= startDate) throw std::runtime_error("End date is before start date");
    tierRequirements = Numbers(Required(config, "tierRequirements", Kind::List));
    if (tierRequirements.empty()) throw std::runtime_error("there are no tiers");
  });
  if (isUpdated) lastAdParamsConfigString = argConfig;
  return isUpdated;
}

bool ZORCommunityEventDefinition::AttemptUpdateVariants(const std::string& argVariants) {
  const bool isUpdated = Attempt("variants", eventId, argVariants, [this](const Json& all) {
    variants.clear();
    for (const auto& [name, variant] : all.members()) {
      ZORCommunityEventVariant& made = variants.emplace_back();
      made.variantId = Required(variant, "ID", Kind::Text).AsText();
      made.displayName = Required(variant, "name", Kind::Text).AsText();
      for (const Json& tier : Required(variant, "rewards", Kind::List).items()) {
        made.tierRewards.push_back(Tier(made.variantId, tier));
      }
    }
  });
  if (isUpdated) lastAdParamsVariantsString = argVariants;
  return isUpdated;
}

std::optional<ZORCommunityEventDefinition> ZORCommunityEventDefinition::AttemptToGetAdParamsUpdatedDefinition(
    Parts parts, Source source) const {
  const auto text = [&](const char* parameter, const std::string& last) {
    if (source == Source::Cache) return last;
    const std::string sent = ZORAdManager::GetAdParamString(engine::Format(parameter, eventId), "");
    return sent.empty() ? last : sent;
  };
  ZORCommunityEventDefinition copy = *this;
  // Clears the dates, since an update must contain them again.
  static_cast<ZORTimedEventDefinition&>(copy) = {.eventId = eventId};
  const bool hasVariants =
      parts == Parts::Config || copy.AttemptUpdateVariants(text(AD_PARAMS_VARIANT, lastAdParamsVariantsString));
  if (!hasVariants || !copy.AttemptUpdateConfig(text(AD_PARAMS_CONFIG, lastAdParamsConfigString))) return std::nullopt;
  return copy.IsValid() ? std::optional(std::move(copy)) : std::nullopt;
}

// --- Events that come with the game ---

ENGINE_DEFINITION(ZORCommunityEventDefinitionSO)

ZORCommunityEventDefinition ZORCommunityEventDefinitionSO::GetDefinition() const {
  ZORCommunityEventDefinition dated = definition;
  for (const auto& [text, date] : {std::pair(&startDateString, &dated.startDate), {&endDateString, &dated.endDate}}) {
    if (!text->empty() && !engine::DateTime::Parse(*text, DATE_FORMAT, *date)) {
      ZORLogger::LogErrorFormat("The event '{0}' has a date that is none: {1}", dated.eventId, *text);
    }
  }
  return dated;
}

void ZORCommunityEventDefinitionSO::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("startDateString", startDateString);
  fields("endDateString", endDateString);
  fields("definition", definition);
}

void ZORCommunityEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZORTimedEventDefinition::Fields(fields);
  fields("serverEventId", serverEventId);
  fields("goalType", goalType);
  fields("usesSharedPlatform", usesSharedPlatform);
  fields("variants", variants);
  fields("tierRequirements", tierRequirements);
  fields("helperThresholdPerDay", helperThresholdPerDay);
  fields("helperRankingTiers", helperRankingTiers);
  fields("requiredBucket", requiredBucket);
  fields("minimumVersionCode", minimumVersionCode);
}

void ZORCommunityEventVariant::Fields(engine::FieldVisitor& fields) {
  fields("variantId", variantId);
  fields("displayName", displayName);
  fields("tierRewards", tierRewards);
}

void ZORCommunityEventTierRewards::Fields(engine::FieldVisitor& fields) {
  fields("tierRewards", tierRewards);
}

void ZORCommunityEventTierReward::Fields(engine::FieldVisitor& fields) {
  fields("rewardID", rewardID);
  fields("type", type);
  fields("optionalResourcesPathName", optionalResourcesPathName);
}

// --- Checking a definition ---

bool ZORCommunityEventDefinition::IsValid() const {
  const bool hasDates = startDate != engine::DateTime() && endDate != engine::DateTime();
  const bool hasEqualTiers = std::ranges::all_of(
      variants, [this](const auto& variant) { return variant.tierRewards.size() == tierRequirements.size(); });
  const std::pair<bool, const char*> rules[] = {
      {variants.empty(), "without variants"},
      {tierRequirements.empty(), "without tier requirements"},
      {helperThresholdPerDay.empty(), "without helper thresholds"},
      {helperRankingTiers.empty(), "without helper ranking tiers"},
      {serverEventId < 1, "with an invalid server ID"},
      {minimumVersionCode < 0, "with an invalid version number"},
      {eventBeforePlayableDayCount < 0, "with an invalid before playable day count"},
      {eventAfterPlayableDayCount < 0, "with an invalid after playable day count"},
      {hasDates && endDate <= startDate, "with invalid dates"},
      {!helperThresholdPerDay.empty() && !IsRising(helperThresholdPerDay), "with invalid helper thresholds"},
      {!tierRequirements.empty() && !IsRising(tierRequirements), "with invalid tier requirements"},
      {!hasEqualTiers, "with inconsistent tier counts"}};
  for (const auto& [isBroken, what] : rules) {
    if (!isBroken) continue;
    ZORLogger::LogErrorFormat("Trying to build event '{0}' {1}", eventId, what);
    return false;
  }
  return true;
}

}  // namespace ZOR
