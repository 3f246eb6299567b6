#include "engine/core/Encoding.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/render/Screen.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

using engine::Format;
using engine::JavaClass;
using engine::JavaObject;

std::string ZORUtil::GetGeneralCustomerSupportInfo() {
  const engine::DeviceFacts& device = engine::Device::facts();
  const JavaClass build("android.os.Build");
  const auto analytics = ZORAnalyticsManager::instance();
  std::string info = Format("{0} Free version {1}\n", device.appName, versionFull());
  info += Format("Android Version={0}\n", device.systemDescription());
  info += Format("Device Model={0}, Brand={1}, Device={2}\n", device.model, build.Get<std::string>("BRAND"),
                 build.Get<std::string>("DEVICE"));
  info += Format("Screen Width={0}, Height={1}, DPI={2:N2}, Inches={3:N2}\n", engine::Screen::width(),
                 engine::Screen::height(), GetScreenDPI(), GetScreenDiagonal());
  info += Format("Language={0}\n", device.language);
  info += Format("TD={0}\n", analytics && analytics->AreAnalyticsServicesEnabled({AnalyticsServices::TreasureData}));
  info += Format("TD UUID={0}\n", GetTreasureId());
  info += Format("TD Session={0}\n", analytics ? analytics->GetTreasureDataSessionID() : "");
  return info;
}

std::string ZORUtil::GetGeneralCustomerSupportEmailInfo() {
  return "My problem/comment is:\n\n\n\n" + GetGeneralCustomerSupportInfo();
}

std::string ZORUtil::EscapeStringForEmail(std::string_view text) {
  return engine::PercentEncode(text);
}

void ZORUtil::OpenEmail(const std::string& address, const std::string& subject, const std::string& body) {
  const JavaClass intents("android.content.Intent");
  const JavaObject mail = JavaObject::New("android.content.Intent", intents.Get<std::string>("ACTION_SENDTO"),
                                          JavaClass("android.net.Uri").Call<JavaObject>("parse", "mailto:"));
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_EMAIL"), std::vector<std::string>{address});
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_SUBJECT"), subject);
  mail.Call<JavaObject>("putExtra", intents.Get<std::string>("EXTRA_TEXT"), body);
  const JavaObject chooser = intents.Call<JavaObject>(
      "createChooser", mail, ZORLocalization::GetTranslatedValue(LocKey::ZOR::SEND_MAIL_CHOOSER_TITLE));
  engine::CurrentActivity().Call("startActivity", chooser);
}

void ZORUtil::ReplaceStringBuilderDataParameters(std::string& originalString) {
  const std::pair<std::string_view, std::string> places[] = {
      {"[appVersion]", versionFull()},
      {"[appLanguage]", ZORLocalization::currentLoadedLanguage()},
      {"[deviceRegion]", GetCountryCode()},
      {"[deviceOsVersion]", GetDeviceOSVersion()},
      {"[treasureDataId]", GetTreasureId()},
      {"[deviceId]", GetDeviceId()},
      {"[deviceModel]", GetAndroidDeviceModel()},
  };
  for (const auto& [place, value] : places) {
    originalString = engine::ReplaceAll(originalString, place, engine::PercentEncode(value));
  }
}

}  // namespace ZOR
