#include "ui/framework/localisation/LocString.h"

#include <set>

#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr std::string_view kGamePrefix = "Game.";

template <class Key>
Key IdAsKey(int32_t id) {
  const Key key = static_cast<Key>(id);
  return engine::NameOf(key).empty() ? Key{} : key;
}

}  // namespace

LocString LocString::FromId(int32_t argId) {
  const LocKey::ZOR key = IdAsZORKey(argId);
  return key != LocKey::ZOR{} ? LocString(key) : LocString(IdAsGameKey(argId));
}

std::string LocString::Get() const {
  return zorLocKey != LocKey::ZOR{} ? ZORLocalization::GetTranslatedValue(zorLocKey)
                                    : ZORLocalization::GetTranslatedValue(gameLocKey);
}

std::string LocString::GetEnglish() const {
  return zorLocKey != LocKey::ZOR{} ? ZORLocalization::GetEnglishString(zorLocKey)
                                    : ZORLocalization::GetEnglishString(gameLocKey);
}

LocKey::ZOR LocString::IdAsZORKey(int32_t argId) {
  return IdAsKey<LocKey::ZOR>(argId);
}

LocKey::Game LocString::IdAsGameKey(int32_t argId) {
  return IdAsKey<LocKey::Game>(argId);
}

std::string LocString::GetKeyName(int32_t argId) {
  const auto framework = static_cast<LocKey::ZOR>(argId);
  const auto game = static_cast<LocKey::Game>(argId);
  if (!engine::NameOf(framework).empty()) return GetKeyName(framework);
  return engine::NameOf(game).empty() ? std::to_string(argId) : GetKeyName(game);
}

std::string LocString::GetKeyName(LocKey::ZOR argKey) {
  return "ZOR." + engine::FormatArg(argKey).ToText();
}

std::string LocString::GetKeyName(LocKey::Game argKey) {
  return "Game." + engine::FormatArg(argKey).ToText();
}

std::string LocString::GetKeyName(int32_t argId, LocKey::Type argType) {
  switch (argType) {
    case LocKey::Type::ZOR:
      return GetKeyName(static_cast<LocKey::ZOR>(argId));
    case LocKey::Type::Game:
      return GetKeyName(static_cast<LocKey::Game>(argId));
  }
  ZORLogger::LogErrorFormat("Error getting LocKey name for key {0} of type {1}", argId, argType);
  return "";
}

std::vector<int32_t> LocString::GetZOREnumVals() {
  std::vector<int32_t> values;
  for (const auto& entry : NamesOf(LocKey::ZOR{})) values.push_back(static_cast<int32_t>(entry.value));
  return values;
}

bool LocString::AreZOREnumsDifferent(const std::vector<int32_t>& argOlderVals) {
  const std::vector<int32_t> values = GetZOREnumVals();
  return std::set(values.begin(), values.end()) != std::set(argOlderVals.begin(), argOlderVals.end());
}

}  // namespace ZOR

bool engine::FieldText<ZOR::LocString>::Parse(std::string_view text, ZOR::LocString& value) {
  using namespace ZOR;
  if (text.empty()) {
    value = {};
  } else if (text.starts_with(kGamePrefix)) {
    const auto key = FromName<LocKey::Game>(text.substr(kGamePrefix.size()));
    if (!key) return false;
    value = *key;
  } else {
    const auto key = FromName<LocKey::ZOR>(text);
    if (!key) return false;
    value = *key;
  }
  return true;
}

std::string engine::FieldText<ZOR::LocString>::Print(const ZOR::LocString& value) {
  if (value.ZORKey() != ZOR::LocKey::ZOR{}) return std::string(NameOf(value.ZORKey()));
  return value.IsValid() ? ZOR::LocString::GetKeyName(value.GameKey()) : "";
}
