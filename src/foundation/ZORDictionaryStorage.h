#pragma once

#include <string>
#include <string_view>
#include <variant>

#include "engine/core/Dictionary.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Saved values in memory. ZORPlayerPrefs adds writing them to the device.
class ZORDictionaryStorage : public virtual ZAVIStorageReader, public virtual ZAVIStorageWriter {
 public:
  // std::monostate stands for an entry that was read but not understood.
  using Value = std::variant<std::monostate, std::string, int32_t, uint32_t, bool, float, int64_t, uint64_t>;

  bool GetBool(std::string_view key, bool defaultValue) override;
  float GetFloat(std::string_view key, float defaultValue) override;
  int32_t GetInt(std::string_view key, int32_t defaultValue) override;
  uint32_t GetUInt(std::string_view key, uint32_t defaultValue) override;
  int64_t GetLong(std::string_view key, int64_t defaultValue) override;
  uint64_t GetULong(std::string_view key, uint64_t defaultValue) override;
  std::string GetString(std::string_view key, std::string_view defaultValue) override;
  engine::DateTime GetDateTime(std::string_view key, engine::DateTime defaultValue) override;
  bool HasKey(std::string_view key) override;

  void SetBool(std::string_view key, bool value) override { SetValue(key, value); }
  void SetFloat(std::string_view key, float value) override { SetValue(key, value); }
  void SetInt(std::string_view key, int32_t value) override { SetValue(key, value); }
  void SetUInt(std::string_view key, uint32_t value) override { SetValue(key, value); }
  void SetLong(std::string_view key, int64_t value) override { SetValue(key, value); }
  void SetULong(std::string_view key, uint64_t value) override { SetValue(key, value); }
  void SetString(std::string_view key, std::string_view value) override { SetValue(key, std::string(value)); }
  void SetDateTime(std::string_view key, engine::DateTime value) override { SetValue(key, value.ToBinary()); }
  virtual void SetValue(std::string_view key, Value value);

  void LoadMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) override;
  void SaveMyDataWithPrefix(ZAVISaveable& argSaveable, std::string_view argPrefix) override;
  void AddKeyPrefix(std::string_view argPrefix) override { _currKeyPrefix += argPrefix; }
  void RemoveKeyPrefix(std::string_view argPrefix) override;

  // Runs the work with a prefix before every key. The prefix from before is restored even if the work throws: otherwise
  // no key would be found any more, and the next save would overwrite the game.
  template <class Work>
  void ExecuteWithPrefix(std::string_view argPrefix, Work&& argWork) {
    const PrefixBefore before(_currKeyPrefix);
    AddKeyPrefix(argPrefix);
    argWork();
  }

  // The key is taken as it stands, without the current prefix.
  virtual void DeleteKey(std::string_view key);
  virtual void DeleteAll();

  const engine::Dictionary<std::string, Value>& GetDictionary() const { return _dictionary; }
  // The full key of the value that was set last. Error messages name this key.
  const std::string& lastKeyWrittenTo() const { return _lastKeyWrittenTo; }

 protected:
  engine::Dictionary<std::string, Value> _dictionary;

 private:
  struct PrefixBefore {
    explicit PrefixBefore(std::string& prefix) : current(prefix), before(prefix) {}
    ~PrefixBefore() { current.swap(before); }
    std::string& current;
    std::string before;
  };

  template <class T>
  T GetValue(std::string_view key, T defaultValue);
  std::string_view FullKey(std::string_view key);

  std::string _currKeyPrefix;
  std::string _fullKey;
  std::string _lastKeyWrittenTo;
};

}  // namespace ZOR
