#include "foundation/ZORPlatformStrings.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ENGINE_DEFINITION(ZORPlatformSchemeStrings)
ENGINE_DEFINITION(ZORPlatformStrings)

namespace {

template <class Flags>
bool Serves(Flags served, Flags asked) {
  return (static_cast<int32_t>(served) & static_cast<int32_t>(asked)) == static_cast<int32_t>(asked);
}

// The first row that fits. If none does, the last row; null without rows.
template <class Row, class Fits>
const Row* FirstOrLast(const std::vector<Row>& rows, Fits fits) {
  const auto found = std::find_if(rows.begin(), rows.end(), fits);
  if (found != rows.end()) return &*found;
  return rows.empty() ? nullptr : &rows.back();
}

}  // namespace

bool ZORPlatformSchemeString::IsMatch(ZORPlatform argPlatform, ZORPlatformTypeiOS argTypeiOS,
                                      ZORPlatformTypeAndroid argTypeAndroid, ZOREnvironmentType argEnvironment) const {
  if (argPlatform == ZORPlatform::Android && !Serves(platformTypeAndroid, argTypeAndroid)) return false;
  if (argPlatform == ZORPlatform::iOS && !Serves(platformTypeiOS, argTypeiOS)) return false;
  return Serves(environmentType, argEnvironment);
}

void ZORPlatformSchemeString::Fields(engine::FieldVisitor& fields) {
  fields("value", value);
  fields("platformTypeiOS", platformTypeiOS);
  fields("platformTypeAndroid", platformTypeAndroid);
  fields("environmentType", environmentType);
}

std::string ZORPlatformSchemeStrings::GetValue(ZORPlatformTypeiOS argTypeiOS, ZORPlatformTypeAndroid argTypeAndroid,
                                               ZOREnvironmentType argEnvironment) const {
  const ZORPlatformSchemeString* row = FirstOrLast(platformSchemeStrings, [&](const ZORPlatformSchemeString& one) {
    return one.IsMatch(ZORUtil::GetCompiledPlatform(), argTypeiOS, argTypeAndroid, argEnvironment);
  });
  return row ? row->value : "";
}

std::string ZORPlatformSchemeStrings::value() const {
  return GetValue(ZORPlatformTypeiOS::Free, ZORPlatformTypeAndroid::Google, ZOREnvironmentType::Prod);
}

void ZORPlatformSchemeStrings::Fields(engine::FieldVisitor& fields) {
  fields("platformSchemeStrings", platformSchemeStrings);
}

void ZOREnvironmentStrings::Fields(engine::FieldVisitor& fields) {
  fields("platform", platform);
  fields("productionValue", productionValue);
}

std::string ZORPlatformStrings::platformValue() const {
  const ZOREnvironmentStrings* entry = FirstOrLast(
      values, [](const ZOREnvironmentStrings& one) { return one.platform == ZORUtil::GetCompiledPlatform(); });
  return entry ? entry->productionValue : "";
}

std::string ZORPlatformStrings::ValueOf(const std::string& settingsFile) {
  return ValueOf(engine::Assets::Load<ZORPlatformStrings>("settings/" + settingsFile).get());
}

std::string ZORPlatformStrings::ValueOf(const engine::Ref<ZORPlatformStrings>& strings) {
  return strings ? strings->platformValue() : "";
}

void ZORPlatformStrings::Fields(engine::FieldVisitor& fields) {
  fields("values", values);
}

}  // namespace ZOR
