#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/SettingsIconType.h"

namespace ZOR {

class QuarrowUserSettings;
class ZORListViewEntryModelBase;
class ZORListViewEntryModelLink;

// Makes the rows of the settings and of the statistics, one line each, so that a menu reads as the table that it is:
//
//   {Section("Goals", LocKey::ZOR::GOALS, &QuarrowUserSettings::goalsHeaderCollapsed),
//    Switch("Sounds", LocKey::ZOR::SOUNDS, {}, &QuarrowUserSettings::isAudioEnabled)}
namespace QuarrowMenuRows {

using Row = std::shared_ptr<ZORListViewEntryModelBase>;
using Setting = bool QuarrowUserSettings::*;

// The title of the rows up to the next one. A setting remembers whether the player has folded them up.
Row Section(std::string id, LocString title, Setting isCollapsed = nullptr);
std::shared_ptr<ZORListViewEntryModelLink> Link(std::string id, LocString name, engine::Callback<> onSelected,
                                                std::optional<SettingsIconType> icon = {});
// On or off. What a change does besides, or instead of keeping the setting, is up to the callback.
Row Switch(std::string id, LocString name, LocString description, Setting setting,
           engine::Callback<bool> set = nullptr);
Row Switch(std::string id, LocString name, LocString description, engine::Function<bool()> get,
           engine::Callback<bool> set);
// One of several, by index.
Row Choice(std::string id, LocString name, std::vector<LocString> options, engine::Function<int32_t()> get,
           engine::Callback<int32_t> set);
// Something to read.
Row Figure(std::string id, LocString name, engine::Function<std::string()> read);
// What a manager has counted.
template <class Manager, class Whole, class Counting>
Row Figure(std::string id, LocString name, engine::Ref<Manager> manager, Whole (Counting::*count)() const) {
  return Figure(std::move(id), name, {manager, [manager, count] {
                                        return LocalizationExtensions::ToDelimitedString(((*manager).*count)());
                                      }});
}

// Below the other statistics, in the order in which features add their sections. They do so when they start, and say
// how their figures begin anew when the player resets them all.
void AddToStatistics(const std::vector<Row>& section, const engine::Callback<>& reset);
const std::vector<Row>& AddedStatistics();
void ResetAddedStatistics();

}  // namespace QuarrowMenuRows
}  // namespace ZOR
