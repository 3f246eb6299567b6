// Stands in for the phone's preferences: small files of keys and typed values, which native code also reads and writes.

#include <map>

#include "engine/core/Encoding.h"
#include "engine/core/PerGame.h"
#include "engine/device/Phone.h"

namespace engine {

namespace {

// The values are gone when the game ends, because nothing else on this machine reads them.
using Values = std::map<std::string, JavaValue>;
PerGame<std::map<std::string, Values>> PreferenceFiles;

struct SharedPreferences : JavaObject::Instance {
  SharedPreferences(const std::string& className, std::string f) : Instance(className), file(std::move(f)) {}
  Values& values() const { return (*PreferenceFiles)[file]; }
  std::string file;
};

JavaObject OpenPreferences(const std::string& file) {
  return JavaObject(std::make_shared<SharedPreferences>("android.content.SharedPreferences", file));
}

template <class T>
JavaValue GetValue(const JavaCall& call) {
  const Values& values = call.Own<SharedPreferences>().values();
  const auto found = values.find(call.Argument<std::string>(0));
  if (found == values.end()) return call.arguments.at(1);
  return found->second.As<T>();  // throws when the type is wrong, as a phone does
}

JavaValue PutValue(const JavaCall& call) {
  call.Own<SharedPreferences>().values()[call.Argument<std::string>(0)] = call.arguments.at(1);
  return call.self;
}

const bool kKnowsPreferences =
    Phone::Register("android.content.SharedPreferences",
                    {{"contains",
                      [](const JavaCall& call) {
                        return call.Own<SharedPreferences>().values().contains(call.Argument<std::string>(0));
                      }},
                     {"getBoolean", GetValue<bool>},
                     {"getFloat", GetValue<float>},
                     {"getInt", GetValue<int32_t>},
                     {"getLong", GetValue<int64_t>},
                     {"getString", GetValue<std::string>},
                     {"edit", [](const JavaCall& call) {
                        return JavaObject(std::make_shared<SharedPreferences>(
                            "android.content.SharedPreferences$Editor", call.Own<SharedPreferences>().file));
                      }}});
const bool kKnowsPreferencesEditor =
    Phone::Register("android.content.SharedPreferences$Editor",
                    {{"putBoolean", PutValue},
                     {"putFloat", PutValue},
                     {"putInt", PutValue},
                     {"putLong", PutValue},
                     {"putString", PutValue},
                     {"remove",
                      [](const JavaCall& call) {
                        call.Own<SharedPreferences>().values().erase(call.Argument<std::string>(0));
                        return call.self;
                      }},
                     {"clear",
                      [](const JavaCall& call) {
                        call.Own<SharedPreferences>().values().clear();
                        return call.self;
                      }},
                     {"apply", JavaValue()},
                     {"commit", true}});

const std::string kDefaultFile = "default";

JavaValue Clear(const std::string& file) {
  PreferenceFiles->erase(file);
  return {};
}

const bool kActivityOpensThem = Phone::Register(
    "android.app.Activity",
    {{"getSharedPreferences", [](const JavaCall& call) { return OpenPreferences(call.Argument<std::string>(0)); }}});

const bool kPluginReachesThem = Phone::Register(
    "com.kestrine.zavnativeandroidutils.ZORUtils",
    {{"GetSharedPreferences", [](const JavaCall& call) { return OpenPreferences(call.Argument<std::string>(0)); }},
     {"GetSharedPreferencesStringSanitized",
      [](const JavaCall& call) -> JavaValue {
        const Values& values = (*PreferenceFiles)[call.Argument<std::string>(0)];
        const auto found = values.find(call.Argument<std::string>(1));
        return found == values.end() ? JavaValue() : ToBase64(found->second.As<std::string>());
      }},
     {"ClearSharedPreferences", [](const JavaCall& call) { return Clear(call.Argument<std::string>(0)); }},
     {"ClearDefaultSharedPreferences", [](const JavaCall&) { return Clear(kDefaultFile); }},
     {"SetDefaultSharedPreferencesString", [](const JavaCall& call) -> JavaValue {
        (*PreferenceFiles)[kDefaultFile][call.Argument<std::string>(0)] = call.arguments.at(1);
        return {};
      }}});

}  // namespace

}  // namespace engine
