#include "app/ZORAndroidInstallReferrer.h"

#include <utility>

#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Java.h"
#include "engine/scene/Frame.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

namespace {

constexpr int32_t MAX_REQUEST_ATTEMPTS = 3;
constexpr double MAX_RETRY_SECONDS = 60.0;
constexpr const char* INSTALL_REFERRER_KEY = "InstallReferrer";
constexpr const char* INSTALL_REFERRER_CONSUMED_KEY = "InstallReferrerConsumed";
constexpr const char* ANDROID_INSTALL_REFERRER_CLASS_NAME = "com.kestrine.zavnativeandroidutils.ZORInstallReferrer";
constexpr const char* ANDROID_INSTALL_REFERRER_CALLBACK_CLASS_NAME =
    "com.kestrine.zavnativeandroidutils.ZORInstallReferrerCB";

// The answer codes of the store's service.
constexpr int32_t SUCCESS = 0;
constexpr int32_t SERVICE_UNAVAILABLE = 1;
constexpr int32_t SERVICE_DISCONNECTED = -1;

// Gets the referrer, a text that says what led the player to the store, or std::nullopt after a failure. The second
// value tells whether another request may succeed.
using Answer = engine::Callback<std::optional<std::string>, bool>;

// Receives the answer of the store's service, on one of that service's threads.
class ZORAndroidInstallReferrerCB final : public engine::JavaProxy {
 public:
  explicit ZORAndroidInstallReferrerCB(Answer onCompleted)
      : JavaProxy(ANDROID_INSTALL_REFERRER_CALLBACK_CLASS_NAME), referrerDataRecievedCB(std::move(onCompleted)) {
    On("OnInstallReferrerDataReceived", &ZORAndroidInstallReferrerCB::OnInstallReferrerDataReceived);
  }

 private:
  void OnInstallReferrerDataReceived(engine::JavaObject details, int32_t responseCode, std::string description) {
    engine::Frame::OnMainThread(
        engine::Callback<>([answer = referrerDataRecievedCB, details, responseCode, description] {
          if (responseCode == SUCCESS) return answer(ReferrerOf(details, description), false);
          engine::LogError(engine::Format("Install Referrer: Failed to retrieve referrer data: {0} ({1})", description,
                                          responseCode));
          const bool canRetry = responseCode == SERVICE_UNAVAILABLE || responseCode == SERVICE_DISCONNECTED;
          answer(canRetry ? std::nullopt : std::optional<std::string>(""), canRetry);
        }));
  }

  static std::optional<std::string> ReferrerOf(const engine::JavaObject& details, std::string description) {
    try {
      if (details) return details.Call<std::string>("getInstallReferrer");
    } catch (const engine::JavaError& error) {
      description = error.what();
    }
    engine::LogError(
        engine::Format("Install Referrer: Exception occurred in native code while processing referrer data: {0} ({1})",
                       description, SUCCESS));
    return std::nullopt;
  }

  const Answer referrerDataRecievedCB;
};

}  // namespace

void ZORAndroidInstallReferrer::DoFirstUpdate() {
  if (!HasReceivedReferrerData()) StartRequest();
}

void ZORAndroidInstallReferrer::StartRequest() {
  if (requestStartTime == engine::DateTime()) requestStartTime = ZORDateTime::UtcNow();
  ++requestAttempts;
  engine::LogInfo(
      engine::Format("Install Referrer: Requesting install referrer data (attempt {0})...", requestAttempts));
  const bool isAsked = engine::Guard("Install Referrer", [this] {
    engine::JavaClass(ANDROID_INSTALL_REFERRER_CLASS_NAME)
        .Call("getInstallReferrer", engine::CurrentActivity(),
              engine::Make<ZORAndroidInstallReferrerCB>(
                  Answer(this, &ZORAndroidInstallReferrer::OnInstallReferrerRequestCompleted)));
  });
  if (!isAsked) OnInstallReferrerRequestCompleted(std::nullopt, false);
}

void ZORAndroidInstallReferrer::OnInstallReferrerRequestCompleted(std::optional<std::string> referrer, bool canRetry) {
  const double seconds = (ZORDateTime::UtcNow() - requestStartTime).totalSeconds();
  if (!referrer && canRetry && requestAttempts < MAX_REQUEST_ATTEMPTS && seconds < MAX_RETRY_SECONDS) {
    return StartRequest();
  }
  requestStartTime = {};
  if (!referrer) {
    engine::LogError(
        engine::Format("Install Referrer: Failed to retrieve install referrer data after {0} attempts ({1}s)",
                       requestAttempts, seconds));
    return;
  }
  _installReferrerString = engine::ToLower(engine::FormDecode(*referrer));
  engine::LogInfo(engine::Format("Install Referrer: Received referrer data \"{0}\" in {1} attempts ({2}s)",
                                 *_installReferrerString, requestAttempts, seconds));
  DelegateExtensions::InvokeAndClear(onRequestCompleted, *_installReferrerString);
}

void ZORAndroidInstallReferrer::WaitForInstallReferrerData(InstallReferrerDataReceivedCB argCallback) {
  if (installReferrerConsumed) return;
  const engine::Callback<const std::string&> handOver(this, [this, argCallback](const std::string& referrer) {
    DelegateExtensions::InvokeNullCheck(argCallback, referrer);
    installReferrerConsumed = true;
  });
  if (_installReferrerString) {
    handOver(*_installReferrerString);
  } else {
    onRequestCompleted += handOver;
  }
}

void ZORAndroidInstallReferrer::SaveMyData(ZAVIStorageWriter& argWriter) {
  if (_installReferrerString) argWriter.SetString(INSTALL_REFERRER_KEY, *_installReferrerString);
  argWriter.SetBool(INSTALL_REFERRER_CONSUMED_KEY, installReferrerConsumed);
}

void ZORAndroidInstallReferrer::LoadMyData(ZAVIStorageReader& argReader) {
  _installReferrerString.reset();
  if (argReader.HasKey(INSTALL_REFERRER_KEY)) _installReferrerString = argReader.GetString(INSTALL_REFERRER_KEY, "");
  installReferrerConsumed = argReader.GetBool(INSTALL_REFERRER_CONSUMED_KEY, false);
}

}  // namespace ZOR
