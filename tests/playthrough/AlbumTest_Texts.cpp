#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>

#include "account/AccountServer.h"
#include "care/PrivacyService.h"
#include "care/ZORLegalMenus.h"
#include "care/ZORUserDataRightsFlags.h"
#include "engine/device/Device.h"
#include "events/weekly/CommunityGame.h"
#include "playthrough/AlbumTest.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/manager/ZORCloudSavePrompts.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

// Message boxes are rows of data in the sources of whoever shows them. Many come once a year or when something fails,
// so the album takes them from there. Values are left out: {0} stands for one.
class Boxes {
 public:
  Boxes() {
    std::vector<std::filesystem::path> files;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
      if (file.path().extension() == ".cpp") files.push_back(file.path());
    }
    std::ranges::sort(files);
    for (const auto& file : files) {
      std::ifstream stream(file);
      Read(std::string(std::istreambuf_iterator<char>(stream), {}));
    }
  }
  std::vector<ZORPrompt> found;

 private:
  void Read(const std::string& source) {
    static const std::regex kBox(R"(ZORPrompt \w+\s*\{|= \w+(->|\.)CreateMessageBox\(\))");
    for (std::sregex_iterator box(source.begin(), source.end(), kBox), end; box != end; ++box) {
      const auto next = std::next(box);
      const size_t start = box->position(), stop = next == end ? source.size() : next->position();
      const std::string part = source.substr(start, std::min<size_t>(stop - start, 1800));
      ZORPrompt prompt{.title = KeyAfter(part, {".title = ", "SetTitle("}),
                       .text = KeyAfter(part, {".text = ", "SetMainText("}),
                       .image = TextAfter(part, {".image = ", "SetImage("}),
                       .button1 = {KeyAfter(part, {".button1 = ", "SetButton1("})},
                       .button2 = {KeyAfter(part, {".button2 = ", "SetButton2("}), ZORMessageBoxButtonColor::Grey}};
      if (prompt.text.IsValid() || prompt.title.IsValid()) found.push_back(prompt);
    }
  }
  static std::string After(const std::string& part, std::initializer_list<std::string_view> marks) {
    for (const std::string_view mark : marks) {
      if (const size_t at = part.find(mark); at != std::string::npos) {
        return part.substr(at + mark.size(), 160);
      }
    }
    return {};
  }
  static LocString KeyAfter(const std::string& part, std::initializer_list<std::string_view> marks) {
    static const std::regex kKey(R"((Game::)?\b([A-Z][A-Z0-9_]+)\b)");
    const std::string text = After(part, marks);
    for (std::sregex_iterator word(text.begin(), text.end(), kKey), end; word != end; ++word) {
      const std::string name = ((*word)[1].matched ? "Game." : "") + (*word)[2].str();
      LocString key;
      if (name != "ZOR" && engine::FieldText<LocString>::Parse(name, key) && key.IsValid()) return key;
    }
    return {};
  }
  static std::string TextAfter(const std::string& part, std::initializer_list<std::string_view> marks) {
    const std::string text = After(part, marks);
    return text.starts_with('"') ? text.substr(1, text.find('"', 1) - 1) : "";
  }
};

}  // namespace

TEST_F(AlbumTest, DISABLED_MessageBoxes) {
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  const Boxes boxes;
  EXPECT_GT(boxes.found.size(), 60u) << "are they written in another way now?";
  for (const ZORPrompt& prompt : boxes.found) {
    const LocString& name = prompt.text.IsValid() ? prompt.text : prompt.title;
    ShowBox(engine::FieldText<LocString>::Print(name), [&] { Ui().ShowPrompt(prompt); });
  }
}

TEST_F(AlbumTest, DISABLED_Notifications) {
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  std::string texts;
  int count = 0, page = 0;
  const auto show = [&] {
    ShowAlone(engine::Format("notifications {0}", ++page), [&] {
      Ui().ShowTextBlockMenu("", std::exchange(texts, {}), ZORStringBackedAsset("Resources/screens/TextBlockMenu"));
    });
    count = 0;
  };
  for (const int32_t id : LocString::GetZOREnumVals()) {
    const LocString key = LocString::FromId(id);
    const std::string name = engine::FieldText<LocString>::Print(key);
    if (name.find("NOTIFICATION") == std::string::npos || key.Get() == name) continue;
    texts += "• " + key.Get() + "\n";
    if (++count == 16) show();
  }
  if (count > 0) show();
}

TEST_F(AlbumTest, DISABLED_Accounts) {
  AccountServer server;
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen, [&] { server.SetAddresses(); });
  engine::Http::Settle();
  ShowAlone("sign in", [] { ZORCloudSavePrompts::ShowCloudSavePopup("Test"); });
  ShowAlone("play menu with sign in", [] { Ui().ShowPlayMenu(); });
  game.reset();
}

TEST_F(AlbumTest, DISABLED_Privacy) {
  PrivacyService service;
  for (const char* country : {"DE", "US", "AU"}) {
    Open<Game>("scenes/Start", screen, [&] {
      service.BecomeTheOneThatIsAsked();
      engine::Device::facts().country = country;
    });
    LookAfter(0.8, std::string("consent ") + country);
    if (country == std::string("DE")) Show("consent declined", [&] { game->Tap("Button2"); });
    game.reset();
    Restart();
  }
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen, [&] {
    service.BecomeTheOneThatIsAsked();
    ZORUserDataRightsFlags::SetUserDataRightsDesignationBasedOnLocale();
    ZORUserDataRightsFlags::UserConsentApproved();
  });
  ShowAll("data rights", [] { ZORLegalMenus::ShowUserDataRightsSettings(); });
  game.reset();
}

}  // namespace ZOR
