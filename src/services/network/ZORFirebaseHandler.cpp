#include "services/network/ZORFirebaseHandler.h"

#include "engine/core/PerGame.h"
#include "engine/device/Reports.h"
#include "engine/scene/Frame.h"

namespace ZOR {

namespace {

engine::PerGame<bool> IsInitialized;
engine::PerGame<engine::CallbackList<>> Listeners;

}  // namespace

void ZORFirebaseHandler::Initialize() {
  engine::Frame::OnMainThread(engine::Callback<>([] {
    *IsInitialized = true;
    Listeners->Trigger();
  }));
}

bool ZORFirebaseHandler::isFirebaseInitialized() {
  return *IsInitialized;
}

void ZORFirebaseHandler::AddOnFirebaseInitializedListener(engine::Callback<> argListener) {
  Listeners->Subscribe(std::move(argListener));
}

void ZORFirebaseHandler::StopAnalytics() {
  engine::Reports::Send("Firebase", "SetAnalyticsCollectionEnabled", false);
  engine::Reports::Send(
      "Firebase", "SetConsent",
      engine::Json::Object(
          {{"AdStorage", false}, {"AnalyticsStorage", false}, {"AdUserData", false}, {"AdPersonalization", false}}));
  engine::Reports::Send("Firebase", "ResetAnalyticsData");
}

}  // namespace ZOR
