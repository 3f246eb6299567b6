#pragma once

#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "events/weekly/ZORCommunityEventDefinition.h"

namespace ZOR {

// All community events that the game has heard of. The game ships none: the maker's server announces them, and what it
// said last is kept for starts without a connection.
class ZORCommunityEventDefinitionLibrary {
 public:
  using Definition = ZORCommunityEventDefinition;

  const engine::Dictionary<std::string, Definition>& eventDefinitions() const { return _eventDefinitions; }
  void SetEventDefinition(const Definition& definition) { _eventDefinitions[definition.eventId] = definition; }
  // Reads the announcement. Answers the events that are new.
  std::vector<Definition> HandleAdParamsAndReturnNewEvents();

  // The event that the player is in outlasts its announcement. Empty without one.
  void SaveMyData(ZAVIStorageWriter& writer, const std::string& joinedEvent) const;
  void LoadMyData(ZAVIStorageReader& reader);

 private:
  engine::Dictionary<std::string, Definition> _eventDefinitions;
  std::string lastAdParamsDynamicKeys;
};

}  // namespace ZOR
