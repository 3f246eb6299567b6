#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Json.h"

namespace ZOR {

class AdControl;

// Where remote parameters come from: settings by key that the maker changes without a new version of the game.
class ZORAdParamsProvider : public engine::Object {
 public:
  virtual std::string GetString(const std::string& key, const std::string& defaultValue = {}) = 0;
  virtual int32_t GetInt(const std::string& key, int32_t defaultValue = 0) = 0;
  virtual bool GetBool(const std::string& key, bool defaultValue = false) = 0;
  virtual std::vector<std::string> GetArray(const std::string& key) = 0;

  // Runs each time that parameters arrive; at once when they are here.
  virtual void SetOnAdParamsReadyCB(engine::Callback<> argCallback);
  bool adParamsReceived() const { return _adParamsReceived; }
  virtual void OnAdParamsReady();
  virtual void OnApplicationPaused(bool isPaused) {}

  // The list in {"arraydata": ["a", "b"]}. Empty, and logged, when the text is none.
  static std::vector<std::string> AdParamArrayWrapperStringToArray(const std::string& text);

 private:
  engine::CallbackList<> onAdParamsReady;
  bool _adParamsReceived = false;
};

// From the ad library.
class ZAVAC2AdParams final : public ZORAdParamsProvider {
 public:
  explicit ZAVAC2AdParams(std::shared_ptr<AdControl> argAdController);

  std::string GetString(const std::string& key, const std::string& defaultValue) override;
  int32_t GetInt(const std::string& key, int32_t defaultValue) override;
  bool GetBool(const std::string& key, bool defaultValue) override;
  std::vector<std::string> GetArray(const std::string& key) override;

 private:
  std::shared_ptr<AdControl> adController;
};

// From a JSON file among the assets, for a game without the library:
//   {"Params": {"Hints": "First tip{Second tip", "minAdTimeAfterRV": 60}}
class ZORBuiltInAdParams final : public ZORAdParamsProvider {
 public:
  // The file's name below assets/BuiltInAdparams. It is ready a frame later, in any case.
  explicit ZORBuiltInAdParams(const std::string& name);

  std::string GetString(const std::string& key, const std::string& defaultValue) override;
  int32_t GetInt(const std::string& key, int32_t defaultValue) override;
  bool GetBool(const std::string& key, bool defaultValue) override;
  std::vector<std::string> GetArray(const std::string& key) override;

 private:
  engine::Json parameters;
};

// Has none, and is ready at once.
class ZORDummyAdParams final : public ZORAdParamsProvider {
 public:
  std::string GetString(const std::string&, const std::string& defaultValue) override { return defaultValue; }
  int32_t GetInt(const std::string&, int32_t defaultValue) override { return defaultValue; }
  bool GetBool(const std::string&, bool defaultValue) override { return defaultValue; }
  std::vector<std::string> GetArray(const std::string&) override { return {}; }
  void SetOnAdParamsReadyCB(engine::Callback<> argCallback) override;
};

}  // namespace ZOR
