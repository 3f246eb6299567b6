#include "services/network/ZORFirebaseHandler.h"

#include "engine/core/PerGame.h"
#include "engine/device/Java.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

engine::PerGame<bool> IsInitialized;
engine::PerGame<engine::CallbackList<>> Listeners;

class DependencyListener final : public engine::JavaProxy {
 public:
  DependencyListener() : JavaProxy("reporting.DependencyListener") { On("onChecked", &DependencyListener::onChecked); }

 private:
  void onChecked(std::string status) {
    engine::Frame::OnMainThread(engine::Callback<>([status] {
      if (status != "Available") return ZORLogger::LogErrorFormat("Crash reports aren't available: {0}", status);
      *IsInitialized = true;
      Listeners->Trigger();
    }));
  }
};

}  // namespace

void ZORFirebaseHandler::Initialize() {
  engine::JavaClass("reporting.ReportingApp").Call("checkAndFixDependencies", engine::Make<DependencyListener>());
}

bool ZORFirebaseHandler::isFirebaseInitialized() {
  return *IsInitialized;
}

void ZORFirebaseHandler::AddOnFirebaseInitializedListener(engine::Callback<> argListener) {
  Listeners->Subscribe(std::move(argListener));
}

void ZORFirebaseHandler::StopAnalytics() {
  const engine::JavaClass analytics("reporting.Analytics");
  analytics.Call("setCollectionEnabled", false);
  analytics.Call("setConsent", false);
  analytics.Call("resetData");
}

}  // namespace ZOR
