#include "services/ads/ZORAdParamsProvider.h"

#include "engine/assets/Assets.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"
#include "services/ads/AdControl.h"

namespace ZOR {

namespace {

// The texts of a JSON list. Empty when one of the items is no text.
std::vector<std::string> TextsOf(const engine::Json& list) {
  std::vector<std::string> texts;
  for (const engine::Json& item : list.items()) {
    if (item.kind() != engine::Json::Kind::Text) return {};
    texts.push_back(item.AsText());
  }
  return texts;
}

}  // namespace

void ZORAdParamsProvider::SetOnAdParamsReadyCB(engine::Callback<> argCallback) {
  if (_adParamsReceived) return argCallback();
  onAdParamsReady.Unsubscribe(argCallback);
  onAdParamsReady.Subscribe(std::move(argCallback));
}

void ZORAdParamsProvider::OnAdParamsReady() {
  _adParamsReceived = true;
  onAdParamsReady.Trigger();
}

std::vector<std::string> ZORAdParamsProvider::AdParamArrayWrapperStringToArray(const std::string& text) {
  engine::Json wrapper;
  std::string error;
  if (!text.empty() && !engine::Json::Parse(text, wrapper, &error)) {
    ZORLogger::LogException("AdParamArrayWrapperStringToArray", "A list of remote parameters is no JSON", error);
  }
  return TextsOf(wrapper["arraydata"]);
}

ZAVAC2AdParams::ZAVAC2AdParams(std::shared_ptr<AdControl> argAdController) : adController(std::move(argAdController)) {
  adController->adParamsReady += {this, &ZAVAC2AdParams::OnAdParamsReady};
}

std::string ZAVAC2AdParams::GetString(const std::string& key, const std::string& defaultValue) {
  return adController->getAdparamString(key, defaultValue);
}

int32_t ZAVAC2AdParams::GetInt(const std::string& key, int32_t defaultValue) {
  return adController->getAdparamInt(key, defaultValue);
}

bool ZAVAC2AdParams::GetBool(const std::string& key, bool defaultValue) {
  return adController->getAdparamBool(key, defaultValue);
}

std::vector<std::string> ZAVAC2AdParams::GetArray(const std::string& key) {
  return AdParamArrayWrapperStringToArray(adController->getAdparamArray(key, ""));
}

ZORBuiltInAdParams::ZORBuiltInAdParams(const std::string& name) {
  const std::string path = "BuiltInAdparams/" + name;
  std::string text;
  engine::Json file;
  if (!engine::Assets::ReadFile(path + ".json", text)) {
    ZORLogger::LogErrorFormat("Could not find adparams at path: \"{0}\"", path);
  } else if (!engine::Json::Parse(text, file) || file["Params"].kind() != engine::Json::Kind::Object) {
    ZORLogger::LogErrorFormat("Unable to parse ad params from URL: \"{0}\"", path);
  } else {
    parameters = file["Params"];
  }
  engine::Frame::OnMainThread({this, &ZORBuiltInAdParams::OnAdParamsReady});
}

std::string ZORBuiltInAdParams::GetString(const std::string& key, const std::string& defaultValue) {
  return parameters[key].AsText(defaultValue);
}

int32_t ZORBuiltInAdParams::GetInt(const std::string& key, int32_t defaultValue) {
  const engine::Json& value = parameters[key];
  int32_t number = defaultValue;
  if (value.kind() == engine::Json::Kind::Text) {
    engine::ParseWhole(value.AsText(), number);
  } else if (!value.isNull()) {
    number = engine::RoundToInt(value.AsNumber(defaultValue));
  }
  return number;
}

bool ZORBuiltInAdParams::GetBool(const std::string& key, bool defaultValue) {
  return parameters[key].AsFlag(defaultValue);
}

std::vector<std::string> ZORBuiltInAdParams::GetArray(const std::string& key) {
  return TextsOf(parameters[key]);
}

void ZORDummyAdParams::SetOnAdParamsReadyCB(engine::Callback<> argCallback) {
  ZORAdParamsProvider::SetOnAdParamsReadyCB(std::move(argCallback));
  OnAdParamsReady();
}

}  // namespace ZOR
