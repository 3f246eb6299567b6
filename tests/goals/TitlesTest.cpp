#include <set>

#include "engine/assets/Assets.h"
#include "goals/progression/ZORProgressionTitleData.h"
#include "harness/FreshGame.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Titles = FreshGame;

// A title without a translation shows in English, and a copied title would show twice. So no text may occur twice.
TEST_F(Titles, HaveWordsOfTheirOwnInEachLanguage) {
  const auto titles = engine::Assets::Load<ZORProgressionTitleData>("progression/Titles");
  ASSERT_TRUE(titles);
  std::set<std::string> seen;
  for (const std::string language : {"EN", "DE", "JA"}) {
    ZORLocalization::SetLanguage(language, false);
    for (const ZORTitleData& title : titles->GetAllTitles()) {
      for (const std::string& text : std::set{title.femaleTitleID.Get(), title.maleTitleID.Get()}) {
        EXPECT_TRUE(seen.insert(text).second) << language << " " << title.titleID << ": " << text;
      }
    }
  }
}

}  // namespace
}  // namespace ZOR
