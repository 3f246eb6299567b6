#include "foundation/AndroidAppSetIdProvider.h"

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "foundation/AndroidGMSTasks.h"
#include "foundation/AndroidGMSUtils.h"

namespace ZOR {

using engine::JavaObject;

namespace {

struct Known {
  std::string id;
  std::string scope;
  bool isAvailable = false;
};
engine::PerGame<Known> known;

void OnSuccess(const JavaObject& info) {
  const int32_t scope = info.Call<int32_t>("getScope");
  known->id = info.Call<std::string>("getId");
  known->scope = scope == 1 ? "SCOPE_APP" : scope == 2 ? "SCOPE_DEVELOPER" : "UNKNOWN";
  known->isAvailable = true;
}

void OnFailure(const JavaObject&) {
  known->id.clear();
  known->isAvailable = false;
}

}  // namespace

void AndroidAppSetIdProvider::Initialize() {
  if (IsAvailable() || !AndroidGMSUtils::IsAvailable()) return;
  engine::Guard("AndroidAppSetIdProvider", [] {
    const JavaObject client = engine::JavaClass("com.google.android.gms.appset.AppSet")
                                  .Call<JavaObject>("getClient", engine::CurrentActivity());
    AndroidGMSTasks::Attach(client.Call<JavaObject>("getAppSetIdInfo"), AndroidGMSTasks::Answer(OnSuccess),
                            AndroidGMSTasks::Answer(OnFailure));
  });
}

bool AndroidAppSetIdProvider::IsAvailable() {
  return known->isAvailable;
}

const std::string& AndroidAppSetIdProvider::AppSetId() {
  return known->id;
}

const std::string& AndroidAppSetIdProvider::Scope() {
  return known->scope;
}

}  // namespace ZOR
