#pragma once

#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Ref.h"
#include "events/weekly/ZORCommunityEventDefinition.h"

namespace ZOR {

// All community events that the game has heard of: those that come with it, and those that the maker's server
// announces. What it said last is kept for starts without a connection.
class ZORCommunityEventDefinitionLibrary {
 public:
  using Definition = ZORCommunityEventDefinition;

  const engine::Dictionary<std::string, Definition>& eventDefinitions() const { return _eventDefinitions; }
  void SetEventDefinition(const Definition& definition) { _eventDefinitions[definition.eventId] = definition; }
  // Reads the announcement. Answers the events that are new.
  std::vector<Definition> HandleAdParamsAndReturnNewEvents();

  // joinedEvent is the event that the player takes part in, or empty. It is kept after its announcement has gone.
  void SaveMyData(ZAVIStorageWriter& writer, const std::string& joinedEvent) const;
  void LoadMyData(ZAVIStorageReader& reader);
  void Fields(engine::FieldVisitor& fields);

 private:
  std::vector<engine::Ref<ZORCommunityEventDefinitionSO>> definitionAssets;  // set in the scene

  engine::Dictionary<std::string, Definition> _eventDefinitions;
  std::string lastAdParamsDynamicKeys;
};

}  // namespace ZOR
