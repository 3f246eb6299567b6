#pragma once

#include <string>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Ref.h"
#include "events/weekly/ZORCommunityEventDefinition.h"

namespace ZOR {

// All community events that the game knows. Some come with the game, and others are announced by the server. The last
// announcement is saved for starts without a connection.
class ZORCommunityEventDefinitionLibrary {
 public:
  using Definition = ZORCommunityEventDefinition;

  const engine::Dictionary<std::string, Definition>& eventDefinitions() const { return _eventDefinitions; }
  void SetEventDefinition(const Definition& definition) { _eventDefinitions[definition.eventId] = definition; }
  // Reads the server's announcement. Returns the events that are new.
  std::vector<Definition> HandleAdParamsAndReturnNewEvents();

  // joinedEvent is the event that the player takes part in, or empty. This event is saved even if it isn't announced
  // any more.
  void SaveMyData(ZAVIStorageWriter& writer, const std::string& joinedEvent) const;
  void LoadMyData(ZAVIStorageReader& reader);
  void Fields(engine::FieldVisitor& fields);

 private:
  std::vector<engine::Ref<ZORCommunityEventDefinitionSO>> definitionAssets;  // set in the scene

  engine::Dictionary<std::string, Definition> _eventDefinitions;
  std::string lastAdParamsDynamicKeys;
};

}  // namespace ZOR
