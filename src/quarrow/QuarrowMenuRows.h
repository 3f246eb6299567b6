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

// Creates rows for the settings and the statistics. Each row takes one line of code, for example:
//
//   {Section("Goals", LocKey::ZOR::GOALS, &QuarrowUserSettings::goalsHeaderCollapsed),
//    Switch("Sounds", LocKey::ZOR::SOUNDS, {}, &QuarrowUserSettings::isAudioEnabled)}
namespace QuarrowMenuRows {

using Row = std::shared_ptr<ZORListViewEntryModelBase>;
using Setting = bool QuarrowUserSettings::*;

// The title of the rows below. isCollapsed names the setting that remembers whether the player has hidden these rows.
Row Section(std::string id, LocString title, Setting isCollapsed = nullptr);
std::shared_ptr<ZORListViewEntryModelLink> Link(std::string id, LocString name, engine::Callback<> onSelected,
                                                std::optional<SettingsIconType> icon = {});
// A switch for a setting. If there is a callback, the callback must also save the new value.
Row Switch(std::string id, LocString name, LocString description, Setting setting,
           engine::Callback<bool> set = nullptr);
Row Switch(std::string id, LocString name, LocString description, engine::Function<bool()> get,
           engine::Callback<bool> set);
// A choice between several options. The callbacks use the index of an option.
Row Choice(std::string id, LocString name, std::vector<LocString> options, engine::Function<int32_t()> get,
           engine::Callback<int32_t> set);
// A value that players can only read.
Row Figure(std::string id, LocString name, engine::Function<std::string()> read);
template <class Manager, class Whole, class Counting>
Row Figure(std::string id, LocString name, engine::Ref<Manager> manager, Whole (Counting::*count)() const) {
  return Figure(std::move(id), name, {manager, [manager, count] {
                                        return LocalizationExtensions::ToDelimitedString(((*manager).*count)());
                                      }});
}

// Adds a feature's section below the other statistics. Features call this function when they start. "reset" runs when
// the player resets all statistics.
void AddToStatistics(const std::vector<Row>& section, const engine::Callback<>& reset);
const std::vector<Row>& AddedStatistics();
void ResetAddedStatistics();

}  // namespace QuarrowMenuRows
}  // namespace ZOR
