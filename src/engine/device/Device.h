#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"

namespace engine {

enum class Reachability : int32_t { None, Carrier, LocalNetwork };

// The language that the player chose for the whole device.
enum class SystemLanguage : int32_t {
  Unknown,
  Arabic,
  Bulgarian,
  Chinese,
  ChineseSimplified,
  ChineseTraditional,
  Croatian,
  Czech,
  Danish,
  Dutch,
  English,
  Estonian,
  Finnish,
  French,
  German,
  Greek,
  Hebrew,
  Hindi,
  Hungarian,
  Indonesian,
  Italian,
  Japanese,
  Korean,
  Norwegian,
  Polish,
  Portuguese,
  Romanian,
  Russian,
  Slovak,
  Spanish,
  Swedish,
  Thai,
  Turkish,
  Ukrainian,
  Vietnamese,
};

constexpr auto NamesOf(SystemLanguage) {
  using L = SystemLanguage;
  return Names<L>({{"Unknown", L::Unknown},
                   {"Arabic", L::Arabic},
                   {"Bulgarian", L::Bulgarian},
                   {"Chinese", L::Chinese},
                   {"ChineseSimplified", L::ChineseSimplified},
                   {"ChineseTraditional", L::ChineseTraditional},
                   {"Croatian", L::Croatian},
                   {"Czech", L::Czech},
                   {"Danish", L::Danish},
                   {"Dutch", L::Dutch},
                   {"English", L::English},
                   {"Estonian", L::Estonian},
                   {"Finnish", L::Finnish},
                   {"French", L::French},
                   {"German", L::German},
                   {"Greek", L::Greek},
                   {"Hebrew", L::Hebrew},
                   {"Hindi", L::Hindi},
                   {"Hungarian", L::Hungarian},
                   {"Indonesian", L::Indonesian},
                   {"Italian", L::Italian},
                   {"Japanese", L::Japanese},
                   {"Korean", L::Korean},
                   {"Norwegian", L::Norwegian},
                   {"Polish", L::Polish},
                   {"Portuguese", L::Portuguese},
                   {"Romanian", L::Romanian},
                   {"Russian", L::Russian},
                   {"Slovak", L::Slovak},
                   {"Spanish", L::Spanish},
                   {"Swedish", L::Swedish},
                   {"Thai", L::Thai},
                   {"Turkish", L::Turkish},
                   {"Ukrainian", L::Ukrainian},
                   {"Vietnamese", L::Vietnamese}});
}

// What the app and its device are. Tests change them through Device::facts; the phone's own classes answer by them too.
struct DeviceFacts {
  std::string appName = "Quarrow Solitaire";
  std::string appVersion = "1.0.0";
  int32_t appVersionCode = 1;
  std::string packageName = "com.kestrine.quarrow";

  std::string brand = "Kestrine";
  std::string model = "Desktop";
  int32_t systemLevel = 34;          // the number of the phone system's interface
  std::string systemVersion = "14";  // what players call it
  std::string processor = "x86_64";
  int32_t memoryMegabytes = 8192;
  std::string graphics = "OpenGLES3";
  SystemLanguage language = SystemLanguage::English;
  std::string country = "US";

  std::optional<Reachability> reachability = Reachability::LocalNetwork;  // none: asks the machine
  bool hasDesktop = false;          // windows, a mouse, keys, and dialogs of its own
  bool opensLinks = false;          // else they are only recorded
  bool showsNotifications = false;  // the same

  // "Android 14 (34)"
  std::string systemDescription() const;
};

class Device {
 public:
  static DeviceFacts& facts();
  // The real game takes its facts from the machine that it runs on, and opens links and shows notifications there.
  static void UseThisMachine();
  // "de"; "zh" for all kinds of Chinese.
  static std::string languageCode();
  static Reachability reachability();

  // The address that launched the app; empty when it was started by hand.
  static std::string launchAddress();
  // Addresses that arrive while the app runs.
  static CallbackList<const std::string&>& addressOpened();
  // The main program hands addresses in: the one of the launch before the first frame, later ones at any time.
  static void ReceiveAddress(const std::string& address);

  // Shows a web page, a store page or a new mail in the program that the player uses for it. Other schemes are refused
  // with a logged warning.
  static bool OpenLink(const std::string& address);
  // The latest ones that were opened.
  static const std::vector<std::string>& openedLinks();
};

}  // namespace engine
