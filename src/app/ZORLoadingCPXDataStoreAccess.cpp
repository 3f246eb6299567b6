#include "app/ZORLoadingCPXDataStoreAccess.h"

#include "engine/scene/RecordJson.h"
#include "engine/storage/Preferences.h"

namespace ZOR {

namespace {

constexpr const char* LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT = "REVUZEZ_LoadingScreenCPXIsAllowed";
constexpr const char* LOADING_CPX_BURST_DATA_LIST = "REVUZEZ_LoadingScreenCPXCurrentBurstList";

engine::DateTime DateOf(int64_t binary) {
  engine::DateTime date;
  engine::DateTime::FromBinary(binary, date);
  return date;
}

}  // namespace

engine::DateTime ZORLoadingCPXDataStoreAccess::BurstData::dateStart() const {
  return DateOf(rawStart);
}
engine::DateTime ZORLoadingCPXDataStoreAccess::BurstData::dateEnd() const {
  return DateOf(rawEnd);
}

void ZORLoadingCPXDataStoreAccess::BurstData::Fields(engine::FieldVisitor& fields) {
  fields("burstAppTitle", burstAppTitle);
  fields("rawEnd", rawEnd);
  fields("rawStart", rawStart);
  fields("iconPath", iconPath);
  fields("iOsAppUrl", iOsAppUrl);
  fields("androidBundleId", androidBundleId);
}

void ZORLoadingCPXDataStoreAccess::BurstContainer::Fields(engine::FieldVisitor& fields) {
  fields("hostAppTitle", hostAppTitle);
  fields("rawFreshInstall", rawFreshInstall);
  fields("currentBursts", currentBursts);
}

bool ZORLoadingCPXDataStoreAccess::GetIsAllowed() {
  return engine::Preferences::GetInt(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT) == 1;
}

void ZORLoadingCPXDataStoreAccess::SetIsAllowed(bool isAllowed) {
  if (isAllowed) {
    engine::Preferences::SetInt(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT, 1);
  } else {
    engine::Preferences::DeleteKey(LOADING_CPX_IS_ALLOWED_FOR_THIS_CLIENT);
  }
}

ZORLoadingCPXDataStoreAccess::BurstContainer ZORLoadingCPXDataStoreAccess::GetCurrentBursts() {
  BurstContainer container;
  engine::Json json;
  const std::string text = engine::Preferences::GetString(LOADING_CPX_BURST_DATA_LIST);
  if (engine::Json::Parse(text, json) && engine::RecordFromJson(json, container)) return container;
  return {};
}

void ZORLoadingCPXDataStoreAccess::SetCurrentBursts(BurstContainer container) {
  engine::Preferences::SetString(LOADING_CPX_BURST_DATA_LIST, engine::RecordToJson(container).ToText());
}

}  // namespace ZOR
