#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>

#include "account/AccountServer.h"
#include "care/PrivacyService.h"
#include "care/ZORLegalMenus.h"
#include "care/ZORUserDataRightsFlags.h"
#include "daily/streak/ZORDailyStreakPromptController.h"
#include "engine/device/Device.h"
#include "events/weekly/CommunityGame.h"
#include "harness/FakeNickname.h"
#include "playthrough/AlbumTest.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZORCloudSavePrompts.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using engine::DateTime;

// Many message boxes come once a year or only when something fails. So this test reads their texts from the source
// files that show them. Places for values, such as {0}, stay empty.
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
      const std::string title = After(part, ".title = ", "SetTitle("), text = After(part, ".text = ", "SetMainText("),
                        first = After(part, ".button1 = ", "SetButton1("),
                        second = After(part, ".button2 = ", "SetButton2("),
                        image = After(part, ".image = \"", "SetImage(\"");
      const ZORPrompt prompt{.title = KeyIn(title),
                             .text = KeyIn(text),
                             .image = image.substr(0, image.find('"')),
                             .button1 = {KeyIn(first), ColorIn(first)},
                             .button2 = {KeyIn(second), ColorIn(second)}};
      if (prompt.text.IsValid() || prompt.title.IsValid()) found.push_back(prompt);
    }
  }
  // Returns the source code that stands behind `field` or `setter`, up to the next field or setter.
  static std::string After(const std::string& part, std::string_view field, std::string_view setter) {
    static const std::regex kNext(R"(\.\w+ = |Set[A-Z]\w+\(|;)");
    for (const std::string_view mark : {field, setter}) {
      const size_t at = part.find(mark);
      if (at == std::string::npos) continue;
      const std::string rest = part.substr(at + mark.size());
      std::smatch next;
      return std::regex_search(rest, next, kNext) ? rest.substr(0, next.position()) : rest;
    }
    return {};
  }
  static LocString KeyIn(const std::string& code) {
    static const std::regex kKey(R"((Game::)?\b([A-Z][A-Z0-9_]+)\b)");
    for (std::sregex_iterator word(code.begin(), code.end(), kKey), end; word != end; ++word) {
      const std::string name = ((*word)[1].matched ? "Game." : "") + (*word)[2].str();
      LocString key;
      if (name != "ZOR" && engine::FieldText<LocString>::Parse(name, key) && key.IsValid()) return key;
    }
    return {};
  }
  static ZORMessageBoxButtonColor ColorIn(const std::string& code) {
    std::smatch color;
    const bool isSet = std::regex_search(code, color, std::regex(R"(Color::(\w+))"));
    return engine::FromName<ZORMessageBoxButtonColor>(isSet ? color[1].str() : "Blue").value();
  }
};

std::string InSmallLetters(std::string text) {
  std::ranges::transform(text, text.begin(), [](char c) { return c == '_' ? ' ' : std::tolower(c); });
  return text;
}

}  // namespace

TEST_F(AlbumTest, DISABLED_CommunityEvent) {
  CommunityServer server;
  server.total = 12'345;
  const CommunityEvent announced{
      .start = DateTime(2025, 6, 5), .end = DateTime(2025, 6, 8), .tiers = {10'000, 20'000, 50'000}};
  auto& event = Open<CommunityGame>(server, announced, DateTime(2025, 6, 4, 12), screen);
  const auto pass = [&](DateTime time) {
    engine::Clock::Hold(time);
    event.library()->UpdateActiveEventStatusIfNeeded();
    event.AwaitAnswers();
    Pass(1.5);
  };
  Show("community event, themes", [&] { event.library()->ShowStartupPrompts(); });
  Show("community event, soon", [&] {
    game->Tap("Theme1");
    game->Tap("Done");
  });
  Leave();
  pass(DateTime(2025, 6, 5, 9));
  LookAfter(0.0, "community event, button");
  ShowAlone("community event begins", [&] { event.library()->ShowStartupPrompts(); });
  ShowAlone("community event", [&] { event.manager()->ShowHub(); });
  Try("community event, a new look", [&] {
    event.WinToResults();
    Look("community event, a new look");
  });
  Leave();
  pass(DateTime(2025, 6, 9, 8));
  Leave();
  ShowAlone("community event ends", [&] { event.library()->ShowStartupPrompts(); });
  game.reset();
}

TEST_F(AlbumTest, DISABLED_Accounts) {
  AccountServer server;
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen, [&] { server.SetAddresses(); });
  engine::Http::Settle();
  ShowAlone("sign in", [] { ZORCloudSavePrompts::ShowCloudSavePopup("Test"); });
  ShowAlone("play menu with sign in", [] { Ui().ShowPlayMenu(); });
  QuarrowGameManager::AsGM()->nicknameManager = engine::Make<FakeNickname>("Bo");
  ShowAlone("nickname", [] { Ui().ShowNicknameUpdate(); });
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
  ZORLegalMenus::ListEntries rights;
  ZORLegalMenus::AddDataPrivacySettingsMenuEntries(rights);
  for (const auto& row : rights) {
    const auto link = std::dynamic_pointer_cast<ZORListViewEntryModelLink>(row);
    if (!link) continue;
    ShowAlone("data rights, " + row->ID, [&] {
      link->onSelected.Trigger();
      service.Await(*game);
    });
  }
  game.reset();
}

TEST_F(AlbumTest, DISABLED_MessageBoxes) {
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  const Boxes boxes;
  EXPECT_GT(boxes.found.size(), 60u) << "are they written in another way now?";
  for (const ZORPrompt& prompt : boxes.found) {
    const LocString& name = prompt.text.IsValid() ? prompt.text : prompt.title;
    ShowBox(engine::FieldText<LocString>::Print(name), [&] { Ui().ShowPrompt(prompt); });
  }
  using enum LocKey::ZOR;
  const std::pair<int32_t, LocKey::ZOR> reminders[] = {
      {3, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_THREE},       {7, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_SEVEN},
      {13, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_THIRTEEN},   {14, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_FOURTEEN},
      {29, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_TWENTYNINE}, {30, DAILY_STREAK_POP_UP_NOTIFICATION_STREAK_THIRTY}};
  for (const auto& [days, text] : reminders) {
    const auto prompt =
        Ui().InstantiateMultiLayoutUI<ZORDailyStreakPromptController>(Ui().prefabDefs().dailyStreakPopUpPromptPath);
    prompt->Configure(days, ZORLocalization::Get(text, days), false, nullptr, nullptr);
    ShowBox(engine::Format("reminders, {0} days", days), [&] { Ui().ShowView(prompt); });
  }
}

TEST_F(AlbumTest, DISABLED_Notifications) {
  Open<AlmostWonGame>(AlmostWonGame::Type::Random, screen);
  std::string texts;
  int count = 0, page = 0;
  const auto show = [&] {
    ShowAll(engine::Format("notifications {0}", ++page), [&] {
      Ui().ShowTextBlockMenu(ZORLocalization::Get(LocKey::ZOR::NOTIFICATIONS), std::exchange(texts, {}),
                             ZORStringBackedAsset("Resources/screens/TextBlockMenu"));
    });
    count = 0;
  };
  for (const int32_t id : LocString::GetZOREnumVals()) {
    const LocString key = LocString::FromId(id);
    const std::string name = engine::FieldText<LocString>::Print(key);
    // Skips keys without a text, which read like their own names.
    if (name.find("NOTIFICATION") == std::string::npos || InSmallLetters(key.GetEnglish()) == InSmallLetters(name))
      continue;
    texts += "• " + key.Get() + "\n";
    if (++count == 23) show();
  }
  if (count > 0) show();
}

}  // namespace ZOR
