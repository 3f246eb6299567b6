#include "app/ConsentManagementHandler.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/core/WorkQueue.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr float CONSENT_CHECK_TIMEOUT = 5.0f;

engine::PerGame<engine::WorkQueue> ExecutionQueue;

}  // namespace

void ConsentManagementConfig::Fields(engine::FieldVisitor& fields) {
  fields("isSingleConsentScreen", isSingleConsentScreen);
}

ENGINE_DEFINITION(ConsentManagementConfig)

void ConsentManagementHandler::ExecuteOnMainThread(engine::Callback<> action) {
  ExecutionQueue->Add(std::move(action));
}

bool ConsentManagementHandler::IsSingleConsentScreen() {
  const auto config = GetConfig();
  return config && config->IsSingleConsentScreen();
}

void ConsentManagementHandler::CheckConsentManagement(OnConsentGiven argOnComplete) {
  const auto config = GetConfig();
  if (!config) return argOnComplete(ConsentCheckResult::FailedNoConfiguration);
  if (!ZORUtil::IsInternetAvailable()) return argOnComplete(ConsentCheckResult::FailedNoInternet);

  onConsentCheckComplete = std::move(argOnComplete);
  timeSinceConsentCheckStarted = 0.0f;
  checkForTimeout = true;
  _timedOut = false;
  const engine::Callback<> initialized(this, [this] { checkForTimeout = false; });
  const OnConsentGiven given(this, [this](ConsentCheckResult result) {
    checkForTimeout = false;
    Dispatch(result);
  });
  Initialize(config, engine::Callback<>([initialized] { ExecuteOnMainThread(initialized); }),
             OnConsentGiven([given](ConsentCheckResult result) {
               ExecuteOnMainThread(engine::Callback<>([given, result] { given(result); }));
             }));
}

void ConsentManagementHandler::Dispatch(ConsentCheckResult result) {
  std::exchange(onConsentCheckComplete, nullptr)(result);
}

void ConsentManagementHandler::OnFrame() {
  bool isEmpty = false;
  while (!isEmpty) {
    try {
      isEmpty = !ExecutionQueue->RunNext();
    } catch (...) {
      ZORLogger::LogException("ConsentManagementHandler", "Work of the consent step failed");
    }
  }

  if (!checkForTimeout) return;
  if (timeSinceConsentCheckStarted < CONSENT_CHECK_TIMEOUT) {
    timeSinceConsentCheckStarted += engine::Clock::deltaTime();
  } else {
    checkForTimeout = false;
    _timedOut = true;
    Dispatch(ConsentCheckResult::FailedTimeout);
  }
}

}  // namespace ZOR
