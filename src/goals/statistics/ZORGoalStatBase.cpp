#include "goals/statistics/ZORGoalStatBase.h"

#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

void ZORGoalStatBase::Fields(engine::FieldVisitor& fields) {
  fields("isProgressive", _isProgressive);
  fields("useStatProgress", _useStatProgress);
  fields("statValueToUse", _statValueToUse);
  fields("saveGoalStatData", saveGoalStatData);
}

void ZORGoalStatBase::SaveMyData(ZAVIStorageWriter&) {
  ZORLogger::LogWarning(
      "ZORStatBase.SaveMyData() - empty base class implementation called. The stat should override the ZAVISaveable "
      "interface and not call the base class");
}

void ZORGoalStatBase::LoadMyData(ZAVIStorageReader&) {
  ZORLogger::LogWarning(
      "ZORStatBase.LoadMyData() - empty base class implementation called. The stat should override the ZAVISaveable "
      "interface and not call the base class");
}

}  // namespace ZOR
