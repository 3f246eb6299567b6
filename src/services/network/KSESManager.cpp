#include "services/network/KSESManager.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"

namespace ZOR {

namespace {

constexpr const char* KSES_DATABASE = "database";
constexpr const char* KSES_TABLE = "engine_events";
constexpr const char* KSES_VERSION = "1.0.0.123";
constexpr const char* EVENT_SERVER = "settings/EventServer";

engine::PerGame<std::shared_ptr<KSESManager>> TheManager;

engine::JavaClass Library() {
  return engine::JavaClass("com.kestrine.kses.KSESController");
}

}  // namespace

class KSESManager::Listener final : public engine::JavaProxy {
 public:
  explicit Listener(engine::Ref<KSESManager> manager)
      : JavaProxy("com.kestrine.kses.kses.KSCallback"), _manager(manager) {
    On("onKSIDReceived", &Listener::onKSIDReceived);
    On("onSuccess", &Listener::onAnswer);
    On("onError", &Listener::onAnswer);
  }

 private:
  void onKSIDReceived(std::string id) {
    engine::Frame::OnMainThread({_manager, [manager = _manager, id] { manager->cachedKSID = id; }});
  }
  void onAnswer() {}

  const engine::Ref<KSESManager> _manager;
};

engine::Ref<KSESManager> KSESManager::instance() {
  if (!*TheManager) *TheManager = engine::Make<KSESManager>();
  return *TheManager;
}

bool KSESManager::isInitialized() {
  return *TheManager && (*TheManager)->_isInitialized;
}

std::string KSESManager::GetCountryISOCode() {
  return isInitialized() ? Library().Call<std::string>("getCountryISOCode", engine::CurrentActivity()) : "";
}

void KSESManager::Initialize(const std::string& applicationName, bool argAnalyticsEnabled) {
  if (_isInitialized) return;
  Library().Call("setKSESVersion", KSES_VERSION);
  Library().Call("setEndpoint", engine::Assets::Load<ZORPlatformStrings>(EVENT_SERVER)->platformValue());
  control = Library().Call<engine::JavaObject>("initKSES", engine::CurrentActivity(), KSES_DATABASE, KSES_TABLE,
                                               applicationName, engine::Make<Listener>(this));
  if (!control) ZORLogger::LogError("KSES: InitKSES() FAILED");
  analyticsEnabled = argAnalyticsEnabled;
  _isInitialized = true;
}

void KSESManager::AddEvent(const engine::Json& event) {
  if (!AnalyticsCurrentlyEnabled() || !control) return;
  Library().Call("addEventFromJson", event.ToText(), KSES_TABLE);
}

void KSESManager::UploadEvents() {
  if (AnalyticsCurrentlyEnabled() && control) control.Call("uploadEvents");
}

std::string KSESManager::GetKSID() const {
  return cachedKSID.empty() && control ? control.Call<std::string>("getKSID") : cachedKSID;
}

std::string KSESManager::GetKSESSessionID() const {
  return _isInitialized ? Library().Call<std::string>("getSessionID") : "";
}

}  // namespace ZOR
