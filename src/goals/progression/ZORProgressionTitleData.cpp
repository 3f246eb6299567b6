#include "goals/progression/ZORProgressionTitleData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/assets/DefinitionType.h"
#include "engine/core/Format.h"
#include "engine/scene/Fields.h"

namespace ZOR {

namespace {

LocString GameText(std::string_view name) {
  LocString text;
  if (!engine::FieldText<LocString>::Parse(engine::Format("Game.{0}", name), text)) {
    throw std::invalid_argument(engine::Format("No text of the game is called {0}", name));
  }
  return text;
}

}  // namespace

ENGINE_DEFINITION(ZORProgressionTitleData)

void ZORTitleData::Fields(engine::FieldVisitor& fields) {
  fields("titleID", titleID);
  fields("levelEarned", levelEarned);
  fields("maleTitleID", maleTitleID);
  fields("femaleTitleID", femaleTitleID);
}

void ZORProgressionTitleData::Fields(engine::FieldVisitor& fields) {
  fields("titles", titles);
}

void ZORProgressionTitleData::AddNewTitle(int32_t argTitleID, uint32_t argLevel, std::string_view argFemaleName,
                                          std::string_view argMaleName) {
  titles.push_back({argTitleID, argLevel, GameText(argMaleName), GameText(argFemaleName)});
}

const ZORTitleData* ZORProgressionTitleData::LastUpTo(uint32_t level) const {
  const auto next = std::ranges::upper_bound(titles, level, {}, &ZORTitleData::levelEarned);
  return next == titles.begin() ? nullptr : &*std::prev(next);
}

const ZORTitleData* ZORProgressionTitleData::GetTitleForLevel(uint32_t argLevel, bool argIncludeLooping) const {
  const ZORTitleData* title = LastUpTo(argLevel);
  if (title && title->levelEarned == argLevel) return title;
  const uint32_t round = LoopLength();
  if (!argIncludeLooping || round == 0 || round >= argLevel) return nullptr;
  const uint32_t levelInRound = argLevel % round;
  return GetTitleForLevel(levelInRound == 0 ? round : levelInRound, false);
}

std::vector<const ZORTitleData*> ZORProgressionTitleData::GetTitlesAvailableForLevel(uint32_t argLevel) const {
  std::vector<const ZORTitleData*> available;
  for (const ZORTitleData& title : titles) {
    if (title.levelEarned <= argLevel && LastUpTo(title.levelEarned) == &title) available.push_back(&title);
  }
  return available;
}

const ZORTitleData* ZORProgressionTitleData::GetTitleForIDOrDefault(int32_t argTitleID) const {
  if (titles.empty()) return nullptr;
  const auto found = std::ranges::find(titles, argTitleID, &ZORTitleData::titleID);
  return found == titles.end() ? &titles.front() : &*found;
}

const ZORTitleData* ZORProgressionTitleData::GetNewestTitleForLevel(uint32_t argPlayerLevel) const {
  if (LoopLength() >= argPlayerLevel) {
    const ZORTitleData* title = LastUpTo(argPlayerLevel);
    return title && title->levelEarned > 0 ? title : nullptr;
  }
  // After the last title, players earn all titles again, from the first one on. So the newest title is the last one in
  // the list among those that were earned most often.
  const ZORTitleData* newest = nullptr;
  uint32_t most = 0;
  for (const ZORTitleData& title : titles) {
    const uint32_t level = LevelOf(title, argPlayerLevel);
    if (level < most) continue;
    most = level;
    newest = &title;
  }
  return newest;
}

uint32_t ZORProgressionTitleData::GetLevelForTitle(int32_t argTitleID, uint32_t argPlayerLevel) const {
  const ZORTitleData* title = GetTitleForIDOrDefault(argTitleID);
  return title ? LevelOf(*title, argPlayerLevel) : 1;
}

uint32_t ZORProgressionTitleData::LevelOf(const ZORTitleData& title, uint32_t playerLevel) const {
  const uint32_t round = LoopLength();
  if (round >= playerLevel || round == 0) return 1;
  return playerLevel / round + (playerLevel % round >= title.levelEarned ? 1 : 0);
}

}  // namespace ZOR
