#include "events/weekly/ZORCommunityEventDefinitionLibrary.h"

#include <algorithm>

#include "engine/core/Json.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {
namespace {

using Definition = ZORCommunityEventDefinition;

constexpr const char* EVENT_IDS_KEY = "CommunityEvent_DynamicKeys";

// Elements that aren't texts are left out.
std::vector<std::string> ReadIds(const std::string& text) {
  engine::Json list;
  std::string error;
  if (!text.empty() && !engine::Json::Parse(text, list, &error)) {
    ZORLogger::LogErrorFormat(
        "Failure to deserialize ID Array string to array, ad params has been set up incorrectly- Exception: {0} "
        "\nArray String: {1}",
        error, text);
  }
  std::vector<std::string> ids;
  for (const engine::Json& id : list.items()) {
    if (!id.AsText().empty()) ids.push_back(id.AsText());
  }
  return ids;
}

Definition Named(const std::string& id) {
  Definition definition;
  definition.eventId = id;
  return definition;
}

}  // namespace

std::vector<Definition> ZORCommunityEventDefinitionLibrary::HandleAdParamsAndReturnNewEvents() {
  const std::string announced = ZORAdManager::GetAdParamString(EVENT_IDS_KEY, "");
  std::vector<Definition> newEvents;
  const std::vector<std::string> ids = ReadIds(announced);
  for (const std::string& id : ids) {
    const auto definition = Named(id).AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::ConfigAndVariants,
                                                                            Definition::Source::Server);
    if (!definition) continue;
    if (!_eventDefinitions.Contains(id)) newEvents.push_back(*definition);
    SetEventDefinition(*definition);
  }
  if (!ids.empty()) lastAdParamsDynamicKeys = announced;
  return newEvents;
}

void ZORCommunityEventDefinitionLibrary::Fields(engine::FieldVisitor& fields) {
  fields("definitionAssets", definitionAssets);
}

void ZORCommunityEventDefinitionLibrary::SaveMyData(ZAVIStorageWriter& writer, const std::string& joinedEvent) const {
  std::string saved = lastAdParamsDynamicKeys;
  const std::vector<std::string> ids = ReadIds(saved);
  if (!joinedEvent.empty() && std::ranges::find(ids, joinedEvent) == ids.end()) {
    engine::Json list = engine::Json::List();
    for (const std::string& id : ids) list.Add(id);
    list.Add(joinedEvent);
    saved = list.ToText();
  }
  if (!saved.empty()) writer.SetString(EVENT_IDS_KEY, saved);
  for (const auto& [id, definition] : _eventDefinitions) definition.SaveAdParamsCache(writer);
}

void ZORCommunityEventDefinitionLibrary::LoadMyData(ZAVIStorageReader& reader) {
  lastAdParamsDynamicKeys = reader.GetString(EVENT_IDS_KEY, "");
  _eventDefinitions = {};
  for (const auto& asset : definitionAssets) {
    Definition shipped = asset->GetDefinition();
    shipped.LoadAdParamsCache(reader);
    if (!shipped.IsValid()) continue;
    SetEventDefinition(
        shipped.AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::Config, Definition::Source::Cache)
            .value_or(shipped));
  }
  for (const std::string& id : ReadIds(lastAdParamsDynamicKeys)) {
    Definition saved = Named(id);
    saved.LoadAdParamsCache(reader);
    const auto definition =
        saved.AttemptToGetAdParamsUpdatedDefinition(Definition::Parts::ConfigAndVariants, Definition::Source::Cache);
    if (definition) SetEventDefinition(*definition);
  }
}

}  // namespace ZOR
