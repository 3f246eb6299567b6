#include "foundation/ZORDictionaryStorage.h"

#include "foundation/ZORLogger.h"

namespace ZOR {

std::string_view ZORDictionaryStorage::FullKey(std::string_view key) {
  if (_currKeyPrefix.empty()) return key;
  _fullKey.assign(_currKeyPrefix).append(key);
  return _fullKey;
}

template <class T>
T ZORDictionaryStorage::GetValue(std::string_view key, T defaultValue) {
  const Value* value = _dictionary.Find(FullKey(key));
  if (!value) return defaultValue;
  if (const T* fitting = std::get_if<T>(value)) return *fitting;
  ZORLogger::LogErrorFormatAsException("Exception while getting key=[{0}]", key);
  return defaultValue;
}

bool ZORDictionaryStorage::GetBool(std::string_view key, bool defaultValue) {
  return GetValue(key, defaultValue);
}

float ZORDictionaryStorage::GetFloat(std::string_view key, float defaultValue) {
  return GetValue(key, defaultValue);
}

int32_t ZORDictionaryStorage::GetInt(std::string_view key, int32_t defaultValue) {
  return GetValue(key, defaultValue);
}

uint32_t ZORDictionaryStorage::GetUInt(std::string_view key, uint32_t defaultValue) {
  return GetValue(key, defaultValue);
}

int64_t ZORDictionaryStorage::GetLong(std::string_view key, int64_t defaultValue) {
  return GetValue(key, defaultValue);
}

uint64_t ZORDictionaryStorage::GetULong(std::string_view key, uint64_t defaultValue) {
  return GetValue(key, defaultValue);
}

std::string ZORDictionaryStorage::GetString(std::string_view key, std::string_view defaultValue) {
  const Value* value = _dictionary.Find(FullKey(key));
  if (value && std::holds_alternative<std::monostate>(*value)) return {};
  return GetValue(key, std::string(defaultValue));
}

engine::DateTime ZORDictionaryStorage::GetDateTime(std::string_view key, engine::DateTime defaultValue) {
  if (!HasKey(key)) return defaultValue;
  engine::DateTime date = defaultValue;
  engine::DateTime::FromBinary(GetLong(key, 0), date);
  return date;
}

bool ZORDictionaryStorage::HasKey(std::string_view key) {
  return _dictionary.Contains(FullKey(key));
}

void ZORDictionaryStorage::SetValue(std::string_view key, Value value) {
  const std::string_view fullKey = FullKey(key);
  _dictionary[fullKey] = std::move(value);
  _lastKeyWrittenTo = fullKey;
}

void ZORDictionaryStorage::LoadMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) {
  ExecuteWithPrefix(argPrefix, [&] { argSaveable.LoadMyData(*this); });
}

void ZORDictionaryStorage::SaveMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) {
  ExecuteWithPrefix(argPrefix, [&] { argSaveable.SaveMyData(*this); });
}

void ZORDictionaryStorage::RemoveKeyPrefix(std::string_view argPrefix) {
  if (_currKeyPrefix.ends_with(argPrefix)) _currKeyPrefix.resize(_currKeyPrefix.size() - argPrefix.size());
}

void ZORDictionaryStorage::DeleteKey(std::string_view key) {
  _dictionary.Remove(key);
}

void ZORDictionaryStorage::DeleteAll() {
  _dictionary.Clear();
}

}  // namespace ZOR
