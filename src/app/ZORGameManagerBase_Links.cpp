// Handles links that open the app, tapped notifications, and links by which customer support gives back what a player
// has lost.

#include <algorithm>
#include <iterator>

#include "account/ZORAuthenticationManager.h"
#include "app/ZAVABTestManager.h"
#include "app/ZORAndroidInstallReferrer.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "care/ZORSmartNotificationScheduler.h"
#include "daily/ZORDailyChallengesCrownRestore.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Java.h"
#include "engine/scene/Messages.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

constexpr const char* TEST_KEY = "abtest";
constexpr const char* TEST_GROUP_KEY = "abbucket";
constexpr const char* NOTIFICATION_ID_KEY = ZORAnalyticsKeys::NOTIFICATION_ID_PARAM_KEY;
constexpr const char* NOTIFICATION_INTERVAL_KEY = ZORAnalyticsKeys::NOTIFICATION_TIME_INTERVAL_PARAM_KEY;

// The parameters of launch links that don't restore anything.
constexpr std::string_view LAUNCH_KEYS[] = {ZORLinkManager::LINK_SOURCE_KEY, ZORLinkManager::UA_SOURCE_KEY,
                                            ZORLinkManager::UA_SOURCE_KEY_ANDROID, TEST_KEY, TEST_GROUP_KEY};
// The parameters of the link that brings the player back from signing in on the web. They give access to the player's
// account.
constexpr std::string_view SIGN_IN_KEYS[] = {"access_token", "refresh_token", "identity_token",
                                             "code",         "state",         "email"};

template <size_t kCount>
bool Contains(const std::string_view (&keys)[kCount], std::string_view key) {
  return std::any_of(std::begin(keys), std::end(keys),
                     [key](std::string_view one) { return engine::EqualsIgnoringCase(one, key); });
}

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}

bool IsLetterOrDigit(char c) {
  return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

bool IsWordCharacter(char c) {
  return IsLetterOrDigit(c) || c == '_' || static_cast<uint8_t>(c) >= 0x80;
}

// Reads each "name:12" in a text, whatever stands between them. When a name comes twice, its first number counts.
engine::Dictionary<std::string, std::string> ReadNumbers(std::string_view text) {
  engine::Dictionary<std::string, std::string> numbers;
  size_t rest = 0;
  for (size_t colon = text.find(':'); colon != std::string_view::npos; colon = text.find(':', colon + 1)) {
    size_t start = colon;
    while (start > rest && IsWordCharacter(text[start - 1])) --start;
    size_t end = colon + 1;
    while (end < text.size() && IsDigit(text[end])) ++end;
    if (start == colon || end == colon + 1) continue;
    rest = end;
    const std::string name(text.substr(start, colon - start));
    if (!numbers.Add(name, std::string(text.substr(colon + 1, end - colon - 1)))) {
      ZORLogger::LogErrorFormat("Multi restore link contained multiple parameters with key {0}", name);
    }
  }
  return numbers;
}

}  // namespace

ENGINE_MESSAGE(ZORGameManagerBase, LaunchSource)

// --- Links ---

// A kind of link that restores something. `code` and `hash` are the names of its two parameters.
struct ZORGameManagerBase::RestoreLink {
  const char* code;
  const char* hash;
  // A link that arrives earlier is kept until this function returns true.
  bool (*isReady)(const ZORGameManagerBase& app);
  void (*restore)(ZORGameManagerBase& app, const std::string& code, const std::string& hash);
  // If this function returns false, a link that had to wait for the start of the game is dropped. Without this
  // function, no link is dropped.
  bool (*outlastsStart)(const ZORGameManagerBase& app) = nullptr;
};

std::span<const ZORGameManagerBase::RestoreLink> ZORGameManagerBase::RestoreLinks() {
  using App = ZORGameManagerBase;
  using Text = const std::string&;
  constexpr auto HAS_STARTED = [](const App& app) { return app._isInitialized; };
  static constexpr RestoreLink LINKS[] = {
      {"dccr", "dccrh", HAS_STARTED,
       [](App&, Text code, Text hash) {
         const auto challenges = ZORDailyChallengesManager::instance();
         if (challenges) ZORDailyChallengesCrownRestore::RestoreCrowns(challenges->archives(), code, hash);
       }},
      {"prgrst", "prgrsth", [](const App&) { return ZORProgressionManager::IsInitialized(); },
       [](App&, Text code, Text hash) {
         if (const auto levels = ZORProgressionManager::instance()) levels->AttemptRestoreFromUrl(code, hash);
       }},
      {"pzlr", "pzlrh", HAS_STARTED,
       [](App&, Text code, Text hash) {
         if (const auto puzzles = ZORPuzzleManager::instance()) puzzles->AttemptPuzzleRestoreFromUrl(code, hash);
       },
       [](const App& app) { return app.PuzzleFeaturesEnabled(); }},
      {"lrst", "lrsth", HAS_STARTED,
       [](App& app, Text code, Text hash) {
         const auto logic = app.gameLogicBase();
         if (logic->IsCollectingWinningAnimations()) logic->AttemptWinningAnimPackRestoreFromUrl(code, hash);
       }},
      {"mrst", "mrsth", HAS_STARTED,
       [](App& app, Text code, Text hash) { app.AttemptMultiRestoreFromUrl(code, hash); }},
      {"brst", "brsth", HAS_STARTED,
       [](App&, Text code, Text hash) {
         const auto weekly = Available<ZORWeeklyEventsManager>();
         if (weekly) weekly->AttemptBadgeCollectionRestoreFromUrl(code, hash);
       }},
      {"kert", "kerth", HAS_STARTED,
       [](App&, Text code, Text hash) {
         if (const auto streak = ZORDailyStreakManager::instance()) streak->AttemptRestoreStreakFromUrl(code, hash);
       }},
      {"urwd", "urwdh", HAS_STARTED,
       [](App& app, Text code, Text hash) {
         const auto rewards = app.visualCustomizationUnlockableRewards;
         if (rewards) rewards->AttemptRewardRestoreAFromUrl(code, hash);
       }},
  };
  return LINKS;
}

bool ZORGameManagerBase::IsRestoreKey(std::string_view key) {
  const auto links = RestoreLinks();
  return std::any_of(links.begin(), links.end(), [key](const RestoreLink& link) {
    return engine::EqualsIgnoringCase(link.code, key) || engine::EqualsIgnoringCase(link.hash, key);
  });
}

bool ZORGameManagerBase::IsLaunchUrlKey(std::string_view argKey) {
  return Contains(LAUNCH_KEYS, argKey) || IsRestoreKey(argKey);
}

bool ZORGameManagerBase::IsSecretKey(std::string_view key) {
  return Contains(SIGN_IN_KEYS, key) || IsRestoreKey(key);
}

std::string ZORGameManagerBase::WithoutSecrets(const std::string& argUrl) {
  const auto strip = [](std::string_view url) {
    std::string shown;
    while (!url.empty()) {
      const size_t length = std::min(url.find_first_of("?&#="), url.size() - 1) + 1;
      const std::string_view key = url.substr(0, length - 1);
      const bool hasValue = url[length - 1] == '=';
      shown += url.substr(0, length);
      url.remove_prefix(length);
      if (hasValue && IsSecretKey(key)) url.remove_prefix(std::min(url.find_first_of("&#"), url.size()));
    }
    return shown;
  };
  // When a link was encoded as a whole, its secrets can only be found in the decoded text.
  const std::string shown = strip(argUrl);
  const std::string decoded = engine::FormDecode(shown);
  const std::string shownDecoded = strip(decoded);
  return shownDecoded == decoded ? shown : shownDecoded;
}

bool ZORGameManagerBase::IsValidLaunchUrl(std::string_view argUrl) {
  const auto has = [argUrl](std::string_view place) { return argUrl.find(place, 1) != std::string_view::npos; };
  return !argUrl.empty() && IsLetterOrDigit(argUrl[0]) && (has("://launch") || has("://parameters"));
}

void ZORGameManagerBase::OnDeepLinkActivated(const std::string& link) {
  const std::string url = engine::FormDecode(link);
  if (!IsValidLaunchUrl(url)) return;
  engine::Guard("HandleAppleSignInUrl", [&] {
    if (const auto account = Available<ZORAuthenticationManager>()) account->HandleAppleSignInUrl(link);
  });
  LaunchUrl(url);
  if (const auto links = ZORLinkManager::instance()) {
    links->SetDeeplinkOpenType(DeeplinkOpenType::Application);
    // Passes on the encoded link, so that an encoded "&" stays part of its value. Only a link without "?" was encoded
    // as a whole and must be decoded first.
    links->OnDeepLinkReceived(link.find('?') == std::string::npos ? url : link);
  }
}

// A link can carry several codes. When one of them fails, the others are still followed.
void ZORGameManagerBase::LaunchUrl(const std::string& launchUrl) {
  if (!IsValidLaunchUrl(launchUrl)) return;
  const auto read = [&launchUrl](const char* key) { return ZORUtil::GetUrlParamByName(key, launchUrl); };

  engine::Guard(TEST_KEY, [&] {
    const std::string test = read(TEST_KEY);
    const std::string group = read(TEST_GROUP_KEY);
    const auto tests = ZAVABTestManager::instance();
    if (tests && !test.empty() && !group.empty()) tests->HandleLaunchUrl(test, group);
  });
  for (const RestoreLink& link : RestoreLinks()) {
    const std::string code = read(link.code);
    const std::string hash = read(link.hash);
    if (code.empty() || hash.empty()) continue;
    if (link.isReady(*this)) {
      engine::Guard(link.code, [&] { link.restore(*this, code, hash); });
    } else {
      pendingRestores[link.code] = code;
      pendingRestores[link.hash] = hash;
    }
  }
}

void ZORGameManagerBase::AttemptPendingRestore() {
  const auto pending = std::exchange(pendingRestores, {});
  for (const RestoreLink& link : RestoreLinks()) {
    const std::string* code = pending.Find(link.code);
    const std::string* hash = pending.Find(link.hash);
    if (!code || !hash || !link.isReady(*this) || (link.outlastsStart && !link.outlastsStart(*this))) continue;
    engine::Guard(link.code, [&] { link.restore(*this, *code, *hash); });
  }
}

void ZORGameManagerBase::AttemptMultiRestoreFromUrl(const std::string& argRestoreParam,
                                                    const std::string& argRestoreHash) {
  const bool isEncoded =
      argRestoreParam.find('|') == std::string::npos && argRestoreParam.find("%7C") != std::string::npos;
  const std::string data = isEncoded ? engine::FormDecode(argRestoreParam) : argRestoreParam;
  if (!MULTI_RESTORE_DATA_MD5_SALT.Accepts(data, argRestoreHash,
                                           "Data restore hash code does not match. Restore data = {0}.")) {
    return;
  }
  AttemptMultiRestore(ReadNumbers(data));
}

bool ZORGameManagerBase::AttemptMultiRestore(const engine::Dictionary<std::string, std::string>& argParameters) {
  const auto hub = Available<ZOREventsHubManager>();
  return hub && hub->HandleMultiRestoreParameters(argParameters);
}

LinkStatus ZORGameManagerBase::AttemptHandleLink(PendingLink& pendingLink, HandlingContext) {
  return _isFreshInstall && pendingLink.handledKey() == ZORLinkManager::UA_CAMPAIGN_KEY ? LinkStatus::Handle
                                                                                        : LinkStatus::Wait;
}

void ZORGameManagerBase::OnInstallReferrerDataReceived(const std::string& argInstallReferrer) {
  const auto links = ZORLinkManager::instance();
  if (argInstallReferrer.empty()) return;
  links->SetDeeplinkOpenType(DeeplinkOpenType::InstallReferrer);
  links->OnDeepLinkReceived(argInstallReferrer);
}

void ZORGameManagerBase::LaunchSource(const std::string& launchSource) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::LAUNCH_SOURCE,
                                {{"Source", launchSource}});
}

// --- Notifications ---

void ZORGameManagerBase::HandleLaunchFromNotification() {
  // Removes the notification's data from the phone's intent, so that it isn't handled again at the next resume.
  const auto intent = engine::CurrentActivity().Call<engine::JavaObject>("getIntent");
  const auto data = intent.Call<std::string>("getStringExtra", "data");
  intent.Call("removeExtra", "data");
  engine::Json json;
  if (!engine::Json::Parse(data, json) || json.kind() != engine::Json::Kind::Object) return;

  ZORTypedEventParameters userInfo;
  for (const auto& [key, value] : json.members()) userInfo[key] = value;
  ZORLinkManager::instance()->OnNotificationReceived(userInfo);
  if (ZORSmartNotificationScheduler::Static_IsCapabilityEnabled()) {
    const auto scheduler = ZORSmartNotificationScheduler::instance();
    scheduler->IncrementHistoryForTimeslot(PriorityBoostType::OpenNotification, ZORDateTime::Now());
    scheduler->IncrementHistoryForNotificationData(userInfo);
  }
  if (userInfo.Contains(NOTIFICATION_ID_KEY)) FireLocalNotificationClicked(userInfo);
}

void ZORGameManagerBase::FireLocalNotificationClicked(const ZORTypedEventParameters& userInfo) {
  ZORTypedEventParameters parameters;
  for (const char* key : {NOTIFICATION_ID_KEY, NOTIFICATION_INTERVAL_KEY}) {
    if (const engine::Json* value = userInfo.Find(key)) parameters[key] = *value;
  }
  ZORAnalyticsManager::LogEventWithTypedParameters(AnalyticsServices::FlurryAndTD,
                                                   ZORAnalyticsKeys::NOTIFICATION_CLICKED, parameters);
}

}  // namespace ZOR
