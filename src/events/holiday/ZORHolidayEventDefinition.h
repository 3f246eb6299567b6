#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "events/core/ZOREventDefinition.h"

namespace ZOR {

class ZORSagaMapLook;

// A holiday with its own map. All pictures of the holiday are in the folder of the map.
class ZORHolidayEventDefinition : public ZOREventDefinitionSO {
 public:
  // The Sundays on which the holiday begins, such as 20261220. Needed for feasts such as Easter, which fall in
  // different weeks, and for holidays that had to make room for a feast.
  const std::vector<int32_t>& sundays() const { return _sundays; }
  // Makes a copy of this holiday that begins on this Sunday. The Sunday's date is the copy's id in saved games.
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

// The holidays in the order of the weeks of a year. Feasts such as Easter fall in different weeks, and replace the
// usual holiday of their week.
class ZORHolidayEventDefinitionCollectionSO final : public ZOREventDefinitionCollectionSO {
 public:
  void Fields(engine::FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 private:
  std::vector<engine::Ref<ZORHolidayEventDefinition>> feasts;
  std::vector<std::shared_ptr<ZORHolidayEventDefinition>> feastsBySunday;
};

}  // namespace ZOR
