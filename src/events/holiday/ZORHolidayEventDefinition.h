#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "events/core/ZOREventDefinition.h"

namespace ZOR {

class ZORSagaMapLook;

// A holiday: a name, and a map of its own. All of its pictures lie with that map, in the folder of its motif.
class ZORHolidayEventDefinition : public ZOREventDefinitionSO {
 public:
  // The Sundays of a feast, as 20261220, since feasts wander through the weeks. Other holidays return in the same week
  // each year. They list only the Sundays of a neighbour's week, which they take after a feast took theirs.
  const std::vector<int32_t>& sundays() const { return _sundays; }
  // A feast as it is in one year: saved games know it by its Sunday.
  std::shared_ptr<ZORHolidayEventDefinition> OnSunday(int32_t sunday) const;

  virtual engine::Ref<ZORSagaMapLook> GetMapLook() const;
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;
  ZOREventBadgeLook GetBadgeLook(const ZOREventRewardsStatus& status) const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "maps/" + motif(); }

 private:
  std::vector<int32_t> _sundays;
};

// The holidays of a year, in the order of its weeks, and the feasts that take the place of some.
class ZORHolidayEventDefinitionCollectionSO final : public ZOREventDefinitionCollectionSO {
 public:
  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 private:
  std::vector<engine::Ref<ZORHolidayEventDefinition>> feasts;
  std::vector<std::shared_ptr<ZORHolidayEventDefinition>> feastsBySunday;
};

}  // namespace ZOR
