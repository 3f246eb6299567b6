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

// Facts about the app and the device that it runs on. Tests can change them through Device::facts.
struct DeviceFacts {
  std::string appName = "Quarrow Solitaire";
  std::string appVersion = "1.0.0";
  int32_t appVersionCode = 1;
  std::string packageName = "com.kestrine.quarrow";

  std::string brand = "Kestrine";
  std::string model = "Desktop";
  int32_t systemLevel = 34;          // the number by which apps know the phone's system
  std::string systemVersion = "14";  // the number by which players know the phone's system
  std::string processor = "x86_64";
  int32_t memoryMegabytes = 8192;
  std::string graphics = "OpenGLES3";
  SystemLanguage language = SystemLanguage::English;
  std::string country = "US";

  std::optional<Reachability> reachability = Reachability::LocalNetwork;  // empty: Device asks the machine
  bool hasDesktop = false;          // has windows, a mouse, a keyboard and dialogs for files
  bool opensLinks = false;          // false: links are only recorded
  bool showsNotifications = false;  // false: notifications are only recorded

  // For example "Android 14 (34)".
  std::string systemDescription() const;
};

class Device {
 public:
  static DeviceFacts& facts();
  // Takes the facts from the machine that runs the game, and lets links open and notifications show there. Only the
  // real game calls this.
  static void UseThisMachine();
  // For example "de". All kinds of Chinese are "zh".
  static std::string languageCode();
  static Reachability reachability();

  // The address that launched the app; empty when it was started by hand.
  static std::string launchAddress();
  // Triggered with each address that arrives while the app runs.
  static CallbackList<const std::string&>& addressOpened();
  // The main program passes on addresses here: the address that launched the app before the first frame, others at any
  // time.
  static void ReceiveAddress(const std::string& address);

  // Shows a web page, a store page or a new mail in the program that the player uses for it. Other schemes are refused
  // with a logged warning.
  static bool OpenLink(const std::string& address);
  // The latest links that were opened.
  static const std::vector<std::string>& openedLinks();
};

}  // namespace engine
