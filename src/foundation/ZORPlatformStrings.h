#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/EnumNames.h"

namespace ZOR {

// The platform that a program is built for; see ZORUtil::GetCompiledPlatform.
enum class ZORPlatform : int32_t { iOS = 8, Android = 11 };

enum class ZORPlatformTypeiOS : int32_t { Any = 0x7FFFFFFF, None = 0, Free = 1, Paid = 2 };
enum class ZORPlatformTypeAndroid : int32_t { Any = 0x7FFFFFFF, None = 0, Google = 1, Amazon = 2 };
enum class ZOREnvironmentType : int32_t { Any = 0x7FFFFFFF, Local = 1, Dev = 2, Test = 4, Stage = 8, Prod = 16 };

constexpr auto NamesOf(ZORPlatform) {
  return engine::Names<ZORPlatform>({{"iOS", ZORPlatform::iOS}, {"Android", ZORPlatform::Android}});
}
constexpr auto NamesOf(ZORPlatformTypeiOS) {
  using E = ZORPlatformTypeiOS;
  return engine::Names<E>({{"Any", E::Any}, {"None", E::None}, {"Free", E::Free}, {"Paid", E::Paid}});
}
constexpr auto NamesOf(ZORPlatformTypeAndroid) {
  using E = ZORPlatformTypeAndroid;
  return engine::Names<E>({{"Any", E::Any}, {"None", E::None}, {"Google", E::Google}, {"Amazon", E::Amazon}});
}
constexpr auto NamesOf(ZOREnvironmentType) {
  using E = ZOREnvironmentType;
  return engine::Names<E>({{"Any", E::Any},
                           {"Local", E::Local},
                           {"Dev", E::Dev},
                           {"Test", E::Test},
                           {"Stage", E::Stage},
                           {"Prod", E::Prod}});
}

// A value, and the store editions and server environments for which it is valid. By default it is valid for all of
// them.
struct ZORPlatformSchemeString {
  std::string value;
  ZORPlatformTypeiOS platformTypeiOS = ZORPlatformTypeiOS::Any;
  ZORPlatformTypeAndroid platformTypeAndroid = ZORPlatformTypeAndroid::Any;
  ZOREnvironmentType environmentType = ZOREnvironmentType::Any;

  // argTypeiOS counts only on iOS, and argTypeAndroid only on Android.
  bool IsMatch(ZORPlatform argPlatform, ZORPlatformTypeiOS argTypeiOS, ZORPlatformTypeAndroid argTypeAndroid,
               ZOREnvironmentType argEnvironment) const;
  void Fields(engine::FieldVisitor& fields);
};

// A name or address that depends on the store edition and the server environment.
class ZORPlatformSchemeStrings final : public engine::Definition {
 public:
  std::vector<ZORPlatformSchemeString> platformSchemeStrings;

  // The value of the first row that matches. If none does, the value of the last row; empty without rows.
  std::string GetValue(ZORPlatformTypeiOS argTypeiOS, ZORPlatformTypeAndroid argTypeAndroid,
                       ZOREnvironmentType argEnvironment) const;
  // The value for the store edition and the server that players use.
  std::string value() const;

  void Fields(engine::FieldVisitor& fields) override;
};

struct ZOREnvironmentStrings {
  ZORPlatform platform = ZORPlatform::Android;
  std::string productionValue;

  void Fields(engine::FieldVisitor& fields);
};

// A text with another value for each platform, such as the address of a server.
class ZORPlatformStrings final : public engine::Definition {
 public:
  std::vector<ZOREnvironmentStrings> values;

  // The value for the platform that the program was built for. If there is none, the last value; empty without values.
  std::string platformValue() const;
  // The platform's value of `strings`; empty when `strings` is missing.
  static std::string ValueOf(const engine::Ref<ZORPlatformStrings>& strings);
  // Loads an address from a file in assets/settings.
  static std::string ValueOf(const std::string& settingsFile);

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
