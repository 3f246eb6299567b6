#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

// A title that players wear once they have reached its level.
struct ZORTitleData {
  int32_t titleID = 0;
  uint32_t levelEarned = 0;
  LocString maleTitleID;
  LocString femaleTitleID;

  void Fields(engine::FieldVisitor& fields);
};

// All titles, in the order in which players earn them. After the last title the list begins again. The level of a title
// says how often the player has earned it. Functions that look for a title return null when there is none.
class ZORProgressionTitleData final : public engine::Definition {
 public:
  const std::vector<ZORTitleData>& GetAllTitles() const { return titles; }
  // The title that players earn at exactly this level. With argIncludeLooping, this includes titles that are earned
  // again.
  const ZORTitleData* GetTitleForLevel(uint32_t argLevel, bool argIncludeLooping) const;
  // All titles that a player of this level has earned.
  std::vector<const ZORTitleData*> GetTitlesAvailableForLevel(uint32_t argLevel) const;
  // The title with this id, or the first title when none has the id.
  const ZORTitleData* GetTitleForIDOrDefault(int32_t argTitleID) const;
  // The title that a player of this level has earned last.
  const ZORTitleData* GetNewestTitleForLevel(uint32_t argPlayerLevel) const;
  // How often a player of this level has earned the title.
  uint32_t GetLevelForTitle(int32_t argTitleID, uint32_t argPlayerLevel) const;

  // The names are keys of the game's texts.
  void AddNewTitle(int32_t argTitleID, uint32_t argLevel, std::string_view argFemaleName, std::string_view argMaleName);
  void ClearTitleData() { titles.clear(); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  uint32_t LoopLength() const { return titles.empty() ? 0 : titles.back().levelEarned; }
  uint32_t LevelOf(const ZORTitleData& title, uint32_t playerLevel) const;
  // The last title that is earned at this level or before, or null.
  const ZORTitleData* LastUpTo(uint32_t level) const;

  std::vector<ZORTitleData> titles;
};

}  // namespace ZOR
