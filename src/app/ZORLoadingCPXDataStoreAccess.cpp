#include "app/ZORLoadingCPXDataStoreAccess.h"

#include "engine/scene/RecordJson.h"
#include "engine/storage/Preferences.h"

namespace ZOR {

namespace {

using Access = ZORLoadingCPXDataStoreAccess;

constexpr const char* LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT = "REVUZEZ_LoadingScreenCPXIsAllowed";
constexpr const char* LOADING_CPX_BURST_DATA_LIST = "REVUZEZ_LoadingScreenCPXCurrentBurstList";

engine::DateTime DateOf(int64_t binary) {
  engine::DateTime date;
  engine::DateTime::FromBinary(binary, date);
  return date;
}

}  // namespace

engine::DateTime Access::BurstData::dateStart() const {
  return DateOf(rawStart);
}
engine::DateTime Access::BurstData::dateEnd() const {
  return DateOf(rawEnd);
}

void Access::BurstData::Fields(engine::FieldVisitor& fields) {
  fields("burstAppTitle", burstAppTitle);
  fields("rawEnd", rawEnd);
  fields("rawStart", rawStart);
  fields("iconPath", iconPath);
  fields("iOsAppUrl", iOsAppUrl);
  fields("androidBundleId", androidBundleId);
}

void Access::BurstContainer::Fields(engine::FieldVisitor& fields) {
  fields("hostAppTitle", hostAppTitle);
  fields("rawFreshInstall", rawFreshInstall);
  fields("currentBursts", currentBursts);
}

bool Access::GetIsAllowed() {
  return engine::Preferences::GetInt(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT) == 1;
}

void Access::SetIsAllowed(bool isAllowed) {
  if (isAllowed) {
    engine::Preferences::SetInt(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT, 1);
  } else {
    engine::Preferences::DeleteKey(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT);
  }
}

Access::BurstContainer Access::GetCurrentBursts() {
  BurstContainer container;
  engine::Json json;
  const std::string text = engine::Preferences::GetString(LOADING_CPX_BURST_DATA_LIST);
  if (engine::Json::Parse(text, json) && engine::RecordFromJson(json, container)) return container;
  return {};
}

void Access::SetCurrentBursts(BurstContainer container) {
  engine::Preferences::SetString(LOADING_CPX_BURST_DATA_LIST, engine::RecordToJson(container).ToText());
}

}  // namespace ZOR
