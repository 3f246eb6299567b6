#pragma once

#include <cstdint>

#include "events/core/ZOREventDealObjective.h"

namespace ZOR {

// The objective of a holiday's level. Also says whether the level is a challenge, and whether the objective was made
// easier.
class ZORHolidayEventDealObjective final : public ZOREventDealObjective {
 public:
  // These values can be combined: a challenge that was made easier is still a challenge.
  enum HolidayEventObjectiveInfo : int32_t { Unknown = 0, Normal = 2, Eased = 4, Challenge = 8 };

  ZORHolidayEventDealObjective() = default;
  ZORHolidayEventDealObjective(const ZOREventDealObjective& objective, int32_t info)
      : ZOREventDealObjective(objective), _objectiveInfo(info) {}

  int32_t objectiveInfo() const { return _objectiveInfo; }
  void objectiveInfo(int32_t info) { _objectiveInfo = info; }
  bool IsChallenge() const { return (_objectiveInfo & Challenge) != 0; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void SaveOwnValues(ZAVIStorageWriter& writer) const override;
  void LoadOwnValues(ZAVIStorageReader& reader) override;

 private:
  int32_t _objectiveInfo = Unknown;
};

}  // namespace ZOR
