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

// A source of remote parameters. These are settings that the maker can change without a new version of the game.
class ZORAdParamsProvider : public engine::Object {
 public:
  virtual std::string GetString(const std::string& key, const std::string& defaultValue = {}) = 0;
  virtual int32_t GetInt(const std::string& key, int32_t defaultValue = 0) = 0;
  virtual bool GetBool(const std::string& key, bool defaultValue = false) = 0;
  virtual std::vector<std::string> GetArray(const std::string& key) = 0;

  // The callback runs each time parameters arrive, and at once if they are here already.
  virtual void SetOnAdParamsReadyCB(engine::Callback<> argCallback);
  bool adParamsReceived() const { return _adParamsReceived; }
  virtual void OnAdParamsReady();
  virtual void OnApplicationPaused(bool isPaused) {}

  // Reads the list in a text such as {"arraydata": ["a", "b"]}. An invalid text is logged and gives an empty list.
  static std::vector<std::string> AdParamArrayWrapperStringToArray(const std::string& text);

 private:
  engine::CallbackList<> onAdParamsReady;
  bool _adParamsReceived = false;
};

// Gets the parameters from the ad library.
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

// Reads the parameters from a JSON file in the assets, for a game without the ad library:
//
//   {"Params": {"Hints": "First tip{Second tip", "minAdTimeAfterRV": 60}}
class ZORBuiltInAdParams final : public ZORAdParamsProvider {
 public:
  // `name` is a file in assets/BuiltInAdparams. The parameters are ready in the next frame, even if the file is
  // missing.
  explicit ZORBuiltInAdParams(const std::string& name);

  std::string GetString(const std::string& key, const std::string& defaultValue) override;
  int32_t GetInt(const std::string& key, int32_t defaultValue) override;
  bool GetBool(const std::string& key, bool defaultValue) override;
  std::vector<std::string> GetArray(const std::string& key) override;

 private:
  engine::Json parameters;
};

// Has no parameters and is ready at once.
class ZORDummyAdParams final : public ZORAdParamsProvider {
 public:
  std::string GetString(const std::string&, const std::string& defaultValue) override { return defaultValue; }
  int32_t GetInt(const std::string&, int32_t defaultValue) override { return defaultValue; }
  bool GetBool(const std::string&, bool defaultValue) override { return defaultValue; }
  std::vector<std::string> GetArray(const std::string&) override { return {}; }
  void SetOnAdParamsReadyCB(engine::Callback<> argCallback) override;
};

}  // namespace ZOR
