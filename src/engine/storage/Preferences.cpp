#include "engine/storage/Preferences.h"

#include <utility>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/storage/Files.h"

namespace engine {

namespace {

struct Store {
  Json values;
  std::string path;  // empty until the file is read
  bool changed = false;
  bool isUnsavable = false;  // the last attempt to save failed and was logged
};

PerGame<Store> Kept;

Store& Read() {
  Store& store = *Kept;
  if (!store.path.empty()) return store;
  store.path = Folders::Config() + "/preferences.json";
  std::string text, error = "no object";
  if (!ReadFile(store.path, text)) return store;
  Json read;
  if (Json::Parse(text, read, &error) && read.kind() == Json::Kind::Object) {
    store.values = std::move(read);
  } else {
    LogError("The preferences can't be read and start anew: " + error);
  }
  return store;
}

void Set(const std::string& key, Json value) {
  Store& store = Read();
  if (store.values.Has(key) && store.values[key] == value) return;
  store.changed = true;
  store.values.Set(key, std::move(value));
}

}  // namespace

bool Preferences::HasKey(const std::string& key) {
  return Read().values.Has(key);
}

std::string Preferences::GetString(const std::string& key, const std::string& otherwise) {
  return Read().values[key].AsText(otherwise);
}

int32_t Preferences::GetInt(const std::string& key, int32_t otherwise) {
  return static_cast<int32_t>(Read().values[key].AsWhole(otherwise));
}

float Preferences::GetFloat(const std::string& key, float otherwise) {
  const Json& value = Read().values[key];
  return value.kind() == Json::Kind::Fraction ? static_cast<float>(value.AsNumber()) : otherwise;
}

void Preferences::SetString(const std::string& key, const std::string& value) {
  Set(key, value);
}
void Preferences::SetInt(const std::string& key, int32_t value) {
  Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
  Set(key, value);
}

void Preferences::DeleteKey(const std::string& key) {
  Store& store = Read();
  if (store.values.Remove(key)) store.changed = true;
}

void Preferences::DeleteAll() {
  Store& store = Read();
  store.changed = true;
  store.values = nullptr;
}

std::error_code Preferences::Save() {
  Store& store = *Kept;
  if (!store.changed) return {};
  try {
    Folders::Config();  // creates the folder again if somebody removed it
    ReplaceFile(store.path, store.values.ToText(Json::Style::Indented));
    store.changed = store.isUnsavable = false;
    return {};
  } catch (const std::system_error& error) {
    if (!std::exchange(store.isUnsavable, true)) {
      LogError(std::string("Preferences can't be saved and last until the game ends: ") + error.what());
    }
    return error.code();
  }
}

}  // namespace engine
