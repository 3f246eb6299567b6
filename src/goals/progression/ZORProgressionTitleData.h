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

// All titles, in the order in which they are earned. After the last one the list begins anew, so a round is as long as
// the level of the last title. The level of a title is how often it has been earned. Functions that look for a title
// answer null when there is none.
class ZORProgressionTitleData final : public engine::Definition {
 public:
  const std::vector<ZORTitleData>& GetAllTitles() const { return titles; }
  // The one that this very level brings, in later rounds too if asked for.
  const ZORTitleData* GetTitleForLevel(uint32_t argLevel, bool argIncludeLooping) const;
  // All that have been earned.
  std::vector<const ZORTitleData*> GetTitlesAvailableForLevel(uint32_t argLevel) const;
  // The first title when there is none with that id.
  const ZORTitleData* GetTitleForIDOrDefault(int32_t argTitleID) const;
  // The one that was earned last.
  const ZORTitleData* GetNewestTitleForLevel(uint32_t argPlayerLevel) const;
  // How often it has been earned.
  uint32_t GetLevelForTitle(int32_t argTitleID, uint32_t argPlayerLevel) const;

  // The names are keys of the game's texts.
  void AddNewTitle(int32_t argTitleID, uint32_t argLevel, std::string_view argFemaleName, std::string_view argMaleName);
  void ClearTitleData() { titles.clear(); }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  uint32_t LoopLength() const { return titles.empty() ? 0 : titles.back().levelEarned; }
  uint32_t LevelOf(const ZORTitleData& title, uint32_t playerLevel) const;
  // The last one that is earned at this level or before.
  const ZORTitleData* LastUpTo(uint32_t level) const;

  std::vector<ZORTitleData> titles;
};

}  // namespace ZOR
