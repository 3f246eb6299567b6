#include "app/ZORFeatures.h"

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORFeature.h"
#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

std::string NameOf(const ZORIFeature& manager) {
  return engine::TypeNameOf(manager.singletonType());
}

}  // namespace

void ZORFeatures::Find() {
  features.clear();
  for (const auto& manager : engine::Scenes::FindComponents<ZORIFeature>()) features.push_back({manager});
}

void ZORFeatures::DoFirstUpdate() {
  for (Feature& feature : features) {
    if (!feature.manager) continue;
    feature.isRunning = engine::Guard(NameOf(*feature.manager), [&feature] { feature.manager->DoFirstUpdate(); });
  }
}

void ZORFeatures::DoUpdate(ZORTimeVals timeVals) {
  for (Feature& feature : features) {
    if (!feature.isRunning || !feature.manager) continue;
    try {
      feature.manager->DoUpdate(timeVals);
      feature.isFailing = false;
    } catch (...) {
      if (!feature.isFailing) ZORLogger::LogException("a feature fails", NameOf(*feature.manager));
      feature.isFailing = true;
    }
  }
}

void ZORFeatures::SaveMyData(ZAVIStorageWriter& writer) const {
  for (const Feature& feature : features) {
    if (feature.manager) feature.manager->SaveMyData(writer);
  }
}

void ZORFeatures::LoadMyData(ZAVIStorageReader& reader) const {
  for (const Feature& feature : features) {
    if (feature.manager) feature.manager->LoadMyData(reader);
  }
}

void ZORFeatures::ResetPlayerAccountData() const {
  for (const Feature& feature : features) {
    const auto account = feature.manager.As<ZAVICloudSaveableAccountResettable>();
    if (account) engine::Guard(NameOf(*feature.manager), [&account] { account->ResetPlayerAccountData(); });
  }
}

}  // namespace ZOR
