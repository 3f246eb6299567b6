#include <fstream>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Font.h"
#include "engine/ui/Label.h"
#include "harness/FreshGame.h"
#include "harness/SetField.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

// Replaces the text tables of three languages by tables with a single text.
class LocalizationTest : public FreshGame {
 protected:
  LocalizationTest() : _folders(engine::Assets::Folders()) {
    std::filesystem::create_directories(root + "/assets/Localization");
    for (const std::string code : {"PT-BR", "ES-419", "ZH-HANS"}) AddTable(code, {{LocKey::ZOR::YES, "!"}});
    engine::Assets::Folders().insert(engine::Assets::Folders().begin(), root + "/assets");
  }
  ~LocalizationTest() override { engine::Assets::Folders() = _folders; }

  void AddTable(const std::string& code, const std::vector<std::pair<LocKey::ZOR, std::string>>& texts) {
    std::ofstream file(root + "/assets/Localization/" + code + ".txt");
    file << "\n";
    for (const auto& [key, text] : texts) file << static_cast<int32_t>(key) << " " << text << "\n";
  }

 private:
  const std::vector<std::string> _folders;
};

TEST_F(LocalizationTest, FollowsDeviceOrChoice) {
  using engine::SystemLanguage;
  struct Case {
    std::string stored;
    SystemLanguage device;
    std::string country, loaded, culture;
    bool isEnglishInstead = false;
  };
  const Case cases[] = {
      {"", SystemLanguage::Czech, "CZ", "EN", "en-US"},
      {"", SystemLanguage::German, "AT", "DE", "de-AT"},
      {"GIBBERISH", SystemLanguage::German, "DE", "DE", "de-DE"},
      {"", SystemLanguage::Chinese, "SG", "ZH-HANS", "zh-CN"},
      {"", SystemLanguage::Portuguese, "PT", "PT-BR", "pt-BR"},  // the game's code for Portuguese names Brazil
      {"ES-419", SystemLanguage::English, "MX", "ES-419", "es-419"},
      {"DE", SystemLanguage::English, "", "DE", "de-DE"},
      {"XX", SystemLanguage::English, "US", "EN", "en-GB", true},  // there is no text table for XX
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.stored + " " + one.culture);
    Restart();
    engine::Preferences::DeleteAll();
    if (!one.stored.empty()) engine::Preferences::SetString("LANG", one.stored);
    engine::Device::facts().language = one.device;
    engine::Device::facts().country = one.country;
    EXPECT_EQ(ZORLocalization::currentLoadedLanguage(), one.loaded);
    EXPECT_EQ(ZORLocalization::currentCulture().name(), one.culture);
    EXPECT_EQ(ZORLocalization::englishFallbackWasLoaded(), one.isEnglishInstead);
    const std::string mode = one.stored.empty() || one.stored == "GIBBERISH" ? "SYSTEM" : one.stored;
    EXPECT_EQ(ZORLocalization::currentLanguageMode(), mode);
    EXPECT_EQ(engine::Preferences::GetString("LANG"), mode);
  }
}

TEST_F(LocalizationTest, FallsBackToEnglishAndLogsWhatIsMissing) {
  const auto errors = std::make_shared<int>(0);
  engine::LogLines() += engine::CallbackList<engine::LogLevel, const std::string&>::Listener(
      [errors](engine::LogLevel level, const std::string&) { *errors += level == engine::LogLevel::Error; });
  ZORLocalization::SetLanguage("PT-BR", false);
  EXPECT_EQ(ZORLocalization::GetTranslatedValue(LocKey::ZOR::YES), "!");
  EXPECT_EQ(*errors, 0);
  EXPECT_EQ(ZORLocalization::GetTranslatedValue(LocKey::ZOR::NO), "No");
  EXPECT_EQ(*errors, 1);
  EXPECT_EQ(ZORLocalization::GetTranslatedValue(12345, LocKey::Type::Game), "");
  EXPECT_EQ(*errors, 3);
}

TEST(TextsTest, NoLanguageLacksAText) {
  int languages = 0;
  for (const auto& list : std::filesystem::directory_iterator("build/made/untranslated")) {
    std::string keys;
    engine::ReadFile(list.path(), keys);
    EXPECT_EQ(keys, "") << "missing in assets/texts/" << list.path().filename();
    ++languages;
  }
  EXPECT_EQ(languages, 18);
}

TEST_F(LocalizationTest, TellsListenersOfAChange) {
  struct Listener : engine::Object {
    void Before() { log += "before " + ZORLocalization::currentLoadedLanguage() + ", "; }
    void After() { log += "after " + ZORLocalization::GetTranslatedValue(LocKey::ZOR::YES) + ", "; }
    std::string log;
  };
  const auto listener = engine::Make<Listener>();
  ZORLocalization::LanguageWillChange().Subscribe({listener, &Listener::Before});
  ZORLocalization::LanguageChanged().Subscribe({listener, &Listener::After});
  ZORLocalization::SetLanguage("DE", true);
  ZORLocalization::SetLanguage("DE", true);
  EXPECT_EQ(listener->log, "before EN, after Ja, ");
}

TEST_F(LocalizationTest, FillsTextsWithValuesAndOtherTexts) {
  ZORLocalization::SetLanguage("DE", false);
  EXPECT_EQ(ZORLocalization::Get(LocKey::ZOR::MOVE_X_OF_Y, 2, 5), "Möglicher Zug 2 von 5");
  EXPECT_EQ(ZORLocalization::Get(LocKey::ZOR::MOVE_X_OF_Y, 2), "Möglicher Zug {0} von {1}");
  EXPECT_EQ(ZORLocalization::Get(LocKey::ZOR::MOVE_X_OF_Y), "Möglicher Zug {0} von {1}");

  const std::vector<LocArgument> args = {LocKey::ZOR::YES, LocString(LocKey::Game::HARD_MODE), 3, "x"};
  const auto fill = [](const std::vector<engine::FormatArg>& values) {
    return engine::FormatStrictly(engine::Culture(), "{0} {1} {2} {3}", values);
  };
  EXPECT_EQ(fill(ZORLocalization::GetTranslatedValues(args)), "Ja Schwerer Modus 3 x");
  EXPECT_EQ(fill(ZORLocalization::GetEnglishStrings(args)), "Yes Hard mode 3 x");
}

TEST_F(LocalizationTest, WritesNumbersInTheReadersWay) {
  ZORLocalization::SetLanguage("EN", false);
  EXPECT_EQ(ZORLocalization::ToPercent(0.256f, 1), "25.6%");
  EXPECT_EQ(ZORLocalization::GetWrittenOutFormForInt(20, true), "twenty");
  EXPECT_EQ(ZORLocalization::GetWrittenOutFormForInt(21), "21");
  engine::Device::facts().country = "DE";
  ZORLocalization::SetLanguage("DE", false);
  EXPECT_EQ(ZORLocalization::ToPercent(0.256f, 1), "25,6%");
  EXPECT_EQ(LocalizationExtensions::ToDelimitedString(-1234567), "-1.234.567");
  EXPECT_EQ(ZORLocalization::GetMonthName(3), "März");
  EXPECT_THROW(ZORLocalization::GetMonthName(13), std::invalid_argument);

  std::string text = "old";
  for (const auto& [seconds, expected] :
       std::vector<std::pair<int, std::string>>{{9, "0:09"}, {75, "1:15"}, {3600, "60:00"}}) {
    ZORLocalization::ToTimeString(seconds, text);
    EXPECT_EQ(text, expected);
    EXPECT_EQ(ZORLocalization::ToTimeString(seconds), expected);
  }
  for (const auto& [seconds, expected] :
       std::vector<std::pair<int, std::string>>{{59, "in 00:00:59"}, {3725, "in 01:02:05"}, {36000, "in 10:00:00"}}) {
    text = "in ";
    ZORLocalization::AppendTimeStringHours(seconds, text);
    EXPECT_EQ(text, expected);
  }
}

TEST_F(LocalizationTest, BringsTheFontOfALanguage) {
  ZORLocalization::SetLanguage("JA", false);
  ASSERT_EQ(engine::Font::fallbacks().size(), 1u);
  EXPECT_EQ(engine::Font::fallbacks()[0]->family(), "Noto Sans CJK JP");
  ZORLocalization::SetLanguage("DE", false);
  EXPECT_TRUE(engine::Font::fallbacks().empty());
}

TEST_F(LocalizationTest, LabelsShowTheirOwnTextOrAnother) {
  const auto label = Add<engine::Label>();
  const auto text = label->object()->AddComponent<LocalizeText>();
  const auto enable = [&text] {
    text->enabled(false);
    text->enabled(true);
  };
  label->text("by code");
  SetField(*text, "key", "YES");
  SetField(*text, "isSetInCode", "true");
  enable();
  EXPECT_EQ(label->text(), "by code");
  SetField(*text, "isSetInCode", "false");
  SetField(*text, "stringMod", "ToUpper");
  enable();
  EXPECT_EQ(label->text(), "YES");

  text->SetOverrideId(LocKey::ZOR::MOVE_X_OF_Y, {7, LocKey::ZOR::NO});
  EXPECT_EQ(label->text(), "POSSIBLE MOVE 7 OF NO");
  EXPECT_THROW(text->SetOverrideId(LocKey::ZOR::MOVE_X_OF_Y, {7}), engine::FormatError);
  ZORLocalization::SetLanguage("DE", false);
  text->RevertOverride();
  EXPECT_EQ(label->text(), "JA");
  SetField(*text, "alwaysUseEnglish", "true");
  text->HandleLocalizationWillChange();
  EXPECT_EQ(label->text(), "");
  text->HandleLocalizationChanged();
  EXPECT_EQ(label->text(), "YES");
}

TEST_F(LocalizationTest, SizesOfALabelOutliveItsTranslations) {
  const struct {
    std::string label, translation, expected;
  } cases[] = {
      {"<size=80>a</size>", "<size=120%>b</size>", "<size=80>b</size>"},
      {"<SIZE=80>a</size> <size=5>c", "x <size=1>b <size=2>d <size=3>e", "x <SIZE=80>b <size=5>d <size=3>e"},
      {"plain", "<size=1>b", "<size=1>b"},
  };
  for (const auto& one : cases) {
    AddTable("ES", {{LocKey::ZOR::YES, one.translation}});
    ZORLocalization::SetLanguage("EN", false);
    ZORLocalization::SetLanguage("ES", false);
    const auto label = Add<engine::Label>();
    label->text(one.label);
    label->object()->AddComponent<LocalizeText>()->SetOverrideId(LocKey::ZOR::YES);
    EXPECT_EQ(label->text(), one.expected);
  }
}

TEST(LocStringTest, StandsInFilesByName) {
  const struct {
    std::string text;
    LocString value;
  } cases[] = {{"LETS_GO", LocKey::ZOR::LETS_GO}, {"Game.LETS_GO", LocKey::Game::LETS_GO}, {"", {}}};
  const engine::FieldType& type = engine::FieldTypeOf<LocString>();
  for (const auto& [text, value] : cases) {
    LocString read = LocKey::ZOR::YES;
    EXPECT_TRUE(type.parse(text, &read));
    EXPECT_EQ(read, value);
    EXPECT_EQ(type.print(&value), text);
  }
  LocString kept = LocKey::ZOR::YES;
  EXPECT_FALSE(type.parse("NO_SUCH_TEXT", &kept));
  EXPECT_EQ(LocString::GetKeyName(static_cast<int32_t>(LocKey::Game::LETS_GO)), "Game.LETS_GO");
  EXPECT_EQ(LocString::GetKeyName(12345), "12345");
  EXPECT_EQ(LocString::FromId(570883567), LocKey::ZOR::TIME_VALUE_MINUTES);
}

TEST_F(LocalizationTest, NoSpaceFollowsAJapaneseFullStop) {
  EXPECT_EQ(ZORLocalization::JoinSentences("Not yet.", "Try again!"), "Not yet. Try again!");
  EXPECT_EQ(ZORLocalization::JoinSentences("残念。", "もう一度"), "残念。もう一度");
  EXPECT_EQ(ZORLocalization::JoinSentences("Not yet.", ""), "Not yet.");
}

}  // namespace ZOR
