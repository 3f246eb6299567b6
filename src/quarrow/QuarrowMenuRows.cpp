#include "quarrow/QuarrowMenuRows.h"

#include "engine/core/PerGame.h"
#include "quarrow/QuarrowGameManager.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"

namespace ZOR::QuarrowMenuRows {
namespace {

engine::PerGame<std::vector<Row>> addedStatistics;
engine::PerGame<std::vector<engine::Callback<>>> resetsOfStatistics;

bool& ValueOf(Setting setting) {
  return QuarrowGameManager::AsGM()->gameSettings().*setting;
}

template <class Model>
std::shared_ptr<Model> Make(std::string id, const LocString& name, const LocString& description = {}) {
  const auto row = engine::Make<Model>();
  row->ID = std::move(id);
  row->nameLocString = name;
  row->descriptionLocString = description;
  return row;
}

}  // namespace

Row Section(std::string id, LocString title, Setting isCollapsed) {
  const auto row = engine::Make<ZORListViewEntryModelHeader>();
  row->ID = std::move(id);
  row->headerLocString = title;
  if (!isCollapsed) return row;
  row->isCollapsed = ValueOf(isCollapsed);
  row->collapsibleStatusChanged = engine::Callback<bool>([isCollapsed](bool now) { ValueOf(isCollapsed) = now; });
  return row;
}

std::shared_ptr<ZORListViewEntryModelLink> Link(std::string id, LocString name, engine::Callback<> onSelected,
                                                std::optional<SettingsIconType> icon) {
  const auto row = Make<ZORListViewEntryModelLink>(std::move(id), name);
  row->onSelected += std::move(onSelected);
  if (icon) row->iconImageIndex = static_cast<int32_t>(*icon);
  return row;
}

Row Switch(std::string id, LocString name, LocString description, Setting setting, engine::Callback<bool> set) {
  if (!set) set = engine::Callback<bool>([setting](bool on) { ValueOf(setting) = on; });
  return Switch(std::move(id), name, description, engine::Function<bool()>([setting] { return ValueOf(setting); }),
                std::move(set));
}

Row Switch(std::string id, LocString name, LocString description, engine::Function<bool()> get,
           engine::Callback<bool> set) {
  const auto row = Make<ZORListViewEntryModelToggle>(std::move(id), name, description);
  row->getCheckBoxValue = std::move(get);
  row->setCheckBoxValue += std::move(set);
  return row;
}

Row Choice(std::string id, LocString name, std::vector<LocString> options, engine::Function<int32_t()> get,
           engine::Callback<int32_t> set) {
  const auto row = Make<ZORListViewEntryModelToggleGroup>(std::move(id), name);
  row->multiSelectionLocStringOptions = std::move(options);
  row->getSelection = std::move(get);
  row->setSelection += std::move(set);
  return row;
}

Row Figure(std::string id, LocString name, engine::Function<std::string()> read) {
  const auto row = Make<ZORListViewEntryModelStat>(std::move(id), name);
  row->stat = std::move(read);
  return row;
}

void AddToStatistics(const std::vector<Row>& section, const engine::Callback<>& reset) {
  addedStatistics->insert(addedStatistics->end(), section.begin(), section.end());
  resetsOfStatistics->push_back(reset);
}

const std::vector<Row>& AddedStatistics() {
  return *addedStatistics;
}

void ResetAddedStatistics() {
  for (const engine::Callback<>& reset : *resetsOfStatistics) reset();
}

}  // namespace ZOR::QuarrowMenuRows
