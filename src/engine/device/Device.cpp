#include "engine/device/Device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unicode/locid.h>
#include <unistd.h>

#include <thread>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/device/Programs.h"

namespace engine {

namespace {

struct State {
  DeviceFacts facts;
  std::string launchAddress;
  CallbackList<const std::string&> addressOpened;
  std::vector<std::string> openedLinks;

  Reachability lastReachability = Reachability::None;
  double reachabilityAskedAt = -1.0;
};

State& Current() {
  static PerGame<State> state;
  return *state;
}

using L = SystemLanguage;
constexpr std::pair<std::string_view, SystemLanguage> kLanguageCodes[] = {{"ar", L::Arabic},
                                                                          {"bg", L::Bulgarian},
                                                                          {"zh", L::ChineseSimplified},
                                                                          {"zh", L::Chinese},
                                                                          {"zh", L::ChineseTraditional},
                                                                          {"hr", L::Croatian},
                                                                          {"cs", L::Czech},
                                                                          {"da", L::Danish},
                                                                          {"nl", L::Dutch},
                                                                          {"en", L::English},
                                                                          {"et", L::Estonian},
                                                                          {"fi", L::Finnish},
                                                                          {"fr", L::French},
                                                                          {"de", L::German},
                                                                          {"el", L::Greek},
                                                                          {"he", L::Hebrew},
                                                                          {"hi", L::Hindi},
                                                                          {"hu", L::Hungarian},
                                                                          {"id", L::Indonesian},
                                                                          {"it", L::Italian},
                                                                          {"ja", L::Japanese},
                                                                          {"ko", L::Korean},
                                                                          {"nb", L::Norwegian},
                                                                          {"no", L::Norwegian},
                                                                          {"nn", L::Norwegian},
                                                                          {"pl", L::Polish},
                                                                          {"pt", L::Portuguese},
                                                                          {"ro", L::Romanian},
                                                                          {"ru", L::Russian},
                                                                          {"sk", L::Slovak},
                                                                          {"es", L::Spanish},
                                                                          {"sv", L::Swedish},
                                                                          {"th", L::Thai},
                                                                          {"tr", L::Turkish},
                                                                          {"uk", L::Ukrainian},
                                                                          {"vi", L::Vietnamese}};

SystemLanguage LanguageOf(icu::Locale locale) {
  UErrorCode status = U_ZERO_ERROR;
  locale.addLikelySubtags(status);
  if (std::string_view(locale.getScript()) == "Hant") return SystemLanguage::ChineseTraditional;
  for (const auto& [code, language] : kLanguageCodes) {
    if (code == locale.getLanguage()) return language;
  }
  return SystemLanguage::Unknown;
}

// Looks for a network card that has an address, apart from the machine's link to itself.
Reachability AskMachine() {
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return Reachability::None;
  Reachability found = Reachability::None;
  for (const ifaddrs* card = first; card; card = card->ifa_next) {
    const int family = card->ifa_addr ? card->ifa_addr->sa_family : AF_UNSPEC;
    const bool hasAddress = family == AF_INET || family == AF_INET6;
    const bool running = (card->ifa_flags & IFF_RUNNING) && !(card->ifa_flags & IFF_LOOPBACK);
    if (hasAddress && running) found = Reachability::LocalNetwork;
  }
  freeifaddrs(first);
  return found;
}

}  // namespace

std::string DeviceFacts::systemDescription() const {
  return "Android " + systemVersion + " (" + std::to_string(systemLevel) + ")";
}

DeviceFacts& Device::facts() {
  return Current().facts;
}

void Device::UseThisMachine() {
  DeviceFacts& facts = Current().facts;
  utsname machine{};
  if (uname(&machine) == 0) facts.processor = machine.machine;
  facts.memoryMegabytes = static_cast<int32_t>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) / (1 << 20));
  const icu::Locale& locale = icu::Locale::getDefault();
  facts.language = LanguageOf(locale);
  if (*locale.getCountry()) facts.country = locale.getCountry();
  facts.reachability.reset();
  facts.hasDesktop = true;
  facts.opensLinks = true;
  facts.showsNotifications = true;
}

std::string Device::languageCode() {
  for (const auto& [code, language] : kLanguageCodes) {
    if (language == facts().language) return std::string(code);
  }
  return "en";
}

Reachability Device::reachability() {
  State& state = Current();
  if (state.facts.reachability) return *state.facts.reachability;
  // An answer is used again for so many seconds, since some callers ask in every frame.
  constexpr double kStaysTrue = 1.0;
  const double now = Clock::realtimeSinceStartup();
  if (state.reachabilityAskedAt < 0 || now - state.reachabilityAskedAt > kStaysTrue) {
    state.lastReachability = AskMachine();
    state.reachabilityAskedAt = now;
  }
  return state.lastReachability;
}

std::string Device::launchAddress() {
  return Current().launchAddress;
}

CallbackList<const std::string&>& Device::addressOpened() {
  return Current().addressOpened;
}

void Device::ReceiveAddress(const std::string& address) {
  State& state = Current();
  state.launchAddress = address;
  if (Clock::frameCount() > 0) state.addressOpened.Trigger(address);
}

bool Device::OpenLink(const std::string& address) {
  static constexpr std::string_view kAllowed[] = {"https", "http", "mailto", "market"};
  const std::string scheme = ToLower(address.substr(0, address.find(':')));
  if (std::find(std::begin(kAllowed), std::end(kAllowed), scheme) == std::end(kAllowed)) {
    LogWarning("Links of this kind aren't opened: " + scheme);
    return false;
  }
  State& state = Current();
  state.openedLinks.push_back(address);
  if (state.facts.opensLinks) {
    std::thread([address] {
      if (!RunProgram({"xdg-open", address})) LogWarning("Can't open " + address);
    }).detach();
  }
  return true;
}

const std::vector<std::string>& Device::openedLinks() {
  return Current().openedLinks;
}

}  // namespace engine
