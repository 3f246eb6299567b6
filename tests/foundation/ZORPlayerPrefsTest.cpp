#include "foundation/ZORPlayerPrefs.h"

#include <limits>
#include <map>

#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/core/Log.h"
#include "foundation/ZORDataMergeReader.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

class ZORPlayerPrefsTest : public FreshGame {
 protected:
  // Returns the text in its compressed form, as the cloud may send it.
  static std::string Packed(const std::string& text) { return engine::ToBase64(engine::Gzip(text)); }

  ZORPlayerPrefs prefs{root};
  ZORPlayerPrefs other{root};
};

TEST_F(ZORPlayerPrefsTest, EveryValueComesBackFromBothForms) {
  const std::string texts[] = {"",   " ",   ";",   ":",      "\\",     " ; ",    " : ",        " ;",
                               ": ", "\\;", "a\\", "\\\\;:", " both ", "grün 🂡", "line\nbreak"};
  for (const std::string& text : texts) {
    prefs.SetString("text" + text, text);
    prefs.SetString(text, text);
  }
  prefs.SetInt("int", std::numeric_limits<int32_t>::min());
  prefs.SetUInt("uint", std::numeric_limits<uint32_t>::max());
  prefs.SetLong("long", std::numeric_limits<int64_t>::min());
  prefs.SetULong("ulong", std::numeric_limits<uint64_t>::max());
  prefs.SetBool("yes", true);
  prefs.SetBool("no", false);
  const float floats[] = {0.1f, -1e-30f, 3.4e38f, 1e-45f, std::numeric_limits<float>::infinity()};
  for (const float number : floats) prefs.SetFloat("float" + std::to_string(number), number);
  const engine::DateTime date(2026, 2, 3, 4, 5, 6, 7, engine::DateTimeKind::Utc);
  prefs.SetDateTime("date", date);

  const std::string blob = prefs.SerializeAndEncrypt();
  EXPECT_EQ(blob.find("text"), std::string::npos);
  ASSERT_TRUE(other.DecryptAndDeserialize(blob));
  EXPECT_EQ(other.GetDictionary(), prefs.GetDictionary());
  ASSERT_TRUE(other.DecompressAndDeserialize(prefs.SerializeAndCompress()));
  EXPECT_EQ(other.GetDictionary(), prefs.GetDictionary());
  EXPECT_EQ(other.GetDateTime("date", {}), date);
}

TEST_F(ZORPlayerPrefsTest, TheTextIsThatOfEarlierVersions) {
  prefs.SetString("na;me", "a:b\\");
  prefs.SetBool("on", true);
  prefs.SetInt("n", -5);
  std::string gzip, text;
  ASSERT_TRUE(engine::FromBase64(prefs.SerializeAndCompress(), gzip));
  ASSERT_TRUE(engine::Gunzip(gzip, 1000, text));
  EXPECT_EQ(text, "na\\;me : a\\:b\\\\ : System.String ; on : True : System.Boolean ; n : -5 : System.Int32");
}

// A save enciphers only the values that have changed.
TEST_F(ZORPlayerPrefsTest, SavesThatFollowEachOtherHoldWhatWasWrittenLast) {
  ZORPlayerPrefs prefs(root);
  for (int save = 0; save < 40; ++save) {
    std::map<std::string, int32_t> written;
    for (int i = 0; i < 60; ++i) {
      if ((i + save) % 17 == 0) continue;  // some keys are missing in each save
      written["Key" + std::to_string(i)] = i % 5 == 0 ? save * i : i;
    }
    if (save % 9 == 8) written.erase(written.begin(), std::next(written.begin(), 30));
    prefs.Rewrite([&written](ZAVIStorageWriter& writer) {
      for (const auto& [key, value] : written) writer.SetInt(key, value);
    });
    ZORPlayerPrefs read(root);
    ASSERT_TRUE(read.DecryptAndDeserialize(prefs.SerializeAndEncrypt()));
    ASSERT_EQ(read.GetDictionary().size(), written.size());
    for (const auto& [key, value] : written) EXPECT_EQ(read.GetInt(key, -1), value) << key;
    // As if the game had been started again.
    if (save % 10 == 9) prefs.DecryptAndDeserialize(read.SerializeAndEncrypt());
  }
}

// If two components save the same key, one of them finds the other's value later. A save within a save writes all keys
// again, which is no error.
TEST_F(ZORPlayerPrefsTest, SavingAKeyTwiceIsAnError) {
  int numErrors = 0;
  engine::LogLines() += engine::Callback<engine::LogLevel, const std::string&>(
      [&numErrors](engine::LogLevel level, const std::string& line) {
        numErrors += level == engine::LogLevel::Error && line.find("NumCakes is saved twice") != std::string::npos;
      });
  const auto save = [](ZAVIStorageWriter& writer) { writer.SetInt("NumCakes", 1); };
  for (int i = 0; i < 2; ++i) prefs.Rewrite(save);
  prefs.SetInt("NumCakes", 2);
  prefs.Rewrite([&](ZAVIStorageWriter& writer) {
    save(writer);
    prefs.Rewrite(save);
    save(writer);
  });
  EXPECT_EQ(numErrors, 0);
  prefs.Rewrite([&save](ZAVIStorageWriter& writer) {
    save(writer);
    save(writer);
  });
  EXPECT_EQ(numErrors, 1);
}

TEST_F(ZORPlayerPrefsTest, DamagedTextsAreRejectedWholeOrSkippedByPiece) {
  EXPECT_FALSE(prefs.DecryptAndDeserialize(""));
  EXPECT_FALSE(prefs.DecompressAndDeserialize(""));

  ASSERT_TRUE(prefs.DecompressAndDeserialize(
      Packed("a : 1 : System.Int32 ; lost : System.Int32 ; x : y : z : System.String ; b : tRUE : System.Boolean ; "
             "c : 5 : System.Decimal")));
  EXPECT_EQ(prefs.GetInt("a", 0), 1);
  EXPECT_TRUE(prefs.GetBool("b", false));
  EXPECT_EQ(prefs.GetString("c", "default"), "");
  EXPECT_EQ(prefs.GetDictionary().size(), 3u);

  for (const char* text : {"a : 1 : System.Int32 ; a : 2 : System.Int32", "a : 12a : System.Int32",
                           "a : 2147483648 : System.Int32", "a : -1 : System.UInt32", "a : yes : System.Boolean"}) {
    EXPECT_ANY_THROW(prefs.DecompressAndDeserialize(Packed(text))) << text;
  }
  EXPECT_ANY_THROW(prefs.DecompressAndDeserialize("no gzip"));
  EXPECT_EQ(prefs.GetInt("a", 0), 1);
}

TEST_F(ZORPlayerPrefsTest, EveryWrongLetterIsNoticed) {
  prefs.SetInt("Wins", 4711);
  prefs.SetString("Deals", std::string(100, '7'));  // so long that some damaged texts can still be read
  prefs.SetBool("On", true);
  const std::string blob = prefs.SerializeAndEncrypt();
  for (size_t place = 0; place < blob.size(); ++place) {
    for (const char letter : std::string_view("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/")) {
      std::string damaged = blob;
      if (std::exchange(damaged[place], letter) == letter) continue;
      try {
        if (!other.DecryptAndDeserialize(damaged) || other.brokenEntries() > 0) continue;
      } catch (const std::exception&) {
        continue;
      }
      for (const auto& [key, value] : prefs.GetDictionary()) {
        const auto* const read = other.GetDictionary().Find(key);
        EXPECT_TRUE(read && *read == value) << key << place << letter;
      }
    }
  }
}

// Control characters may separate the items of a saved list. They must not count as damage.
TEST_F(ZORPlayerPrefsTest, TextsWithControlCharactersAreSavedWhole) {
  prefs.SetString("List", "a\x02 b\x01 c\x7F");
  ASSERT_TRUE(other.DecryptAndDeserialize(prefs.SerializeAndEncrypt()));
  EXPECT_EQ(other.brokenEntries(), 0);
  ASSERT_TRUE(other.DecompressAndDeserialize(prefs.SerializeAndCompress()));
  EXPECT_EQ(other.brokenEntries(), 0);
}

TEST_F(ZORPlayerPrefsTest, ASaveCanBeLoadedAfterAMailProgramHasWrappedItsLines) {
  for (int i = 0; i < 20; ++i) prefs.SetInt("Value" + std::to_string(i), i);
  std::string wrapped = prefs.SerializeAndEncrypt();
  for (size_t place = 76; place < wrapped.size(); place += 78) wrapped.insert(place, "\r\n");
  ASSERT_TRUE(other.DecryptAndDeserialize(wrapped));
  other.SetInt("Value19", 100);
  ASSERT_TRUE(prefs.DecryptAndDeserialize(other.SerializeAndEncrypt()));
  EXPECT_EQ(prefs.GetInt("Value0", -1), 0);
  EXPECT_EQ(prefs.GetInt("Value19", -1), 100);
}

TEST_F(ZORPlayerPrefsTest, ReportsNeverQuoteWhatIsStored) {
  std::string said;
  engine::LogLines() += engine::CallbackList<engine::LogLevel, const std::string&>::Listener(
      [&said](engine::LogLevel, const std::string& line) { said += line; });
  const std::string secret = "player@example.com";
  prefs.DecompressAndDeserialize(Packed("Email : " + secret));
  prefs.DecompressAndDeserialize(Packed("Email : " + secret + " : " + secret));
  EXPECT_ANY_THROW(prefs.DecompressAndDeserialize(Packed("Email : " + secret + " : System.Int32")));
  prefs.DecryptAndDeserialize(secret);
  EXPECT_NE(said, "");
  EXPECT_EQ(said.find(secret), std::string::npos) << said;
}

TEST_F(ZORPlayerPrefsTest, PrefixesAndTypes) {
  prefs.AddKeyPrefix("A.");
  prefs.SetInt("x", 3);
  EXPECT_TRUE(prefs.HasKey("x"));
  EXPECT_EQ(prefs.GetLong("x", 9), 9);  // numbers aren't converted to another type
  prefs.DeleteKey("x");
  EXPECT_TRUE(prefs.HasKey("x"));
  prefs.RemoveKeyPrefix("B.");
  EXPECT_TRUE(prefs.HasKey("x"));
  prefs.RemoveKeyPrefix("A.");
  EXPECT_EQ(prefs.GetInt("A.x", 0), 3);
  EXPECT_EQ(prefs.GetDateTime("A.x", engine::DateTime(2000, 1, 1)), engine::DateTime::MinValue);
  prefs.SetString("A.x", "now a text");
  EXPECT_EQ(prefs.GetString("A.x", ""), "now a text");
  prefs.DeleteKey("A.x");
  EXPECT_FALSE(prefs.HasKey("A.x"));
}

TEST_F(ZORPlayerPrefsTest, MergesWithTheCloud) {
  prefs.SetInt("wins", 15);
  prefs.SetBool("left", true);
  other.SetInt("wins", 12);
  const ZORDataMergeReader merge(&prefs, &other);
  const ZORDataMergeReader first(&prefs, nullptr);
  EXPECT_EQ(merge.GetMergedInt(MergeStrategy::Delta, 10, "wins", 0), 13);
  EXPECT_EQ(first.GetMergedInt(MergeStrategy::Delta, 10, "wins", 0), 25);
  EXPECT_EQ(merge.GetMergedInt(MergeStrategy::Delta, 10, "absent", 5), 10);
  EXPECT_EQ(merge.GetMergedInt(MergeStrategy::Selection, 10, "wins", 0), 15);
  EXPECT_EQ(merge.GetMergedInt(MergeStrategy::Custom, 10, "wins", 0), 10);
  EXPECT_TRUE(merge.GetMergedBool(false, "left", false));
  EXPECT_FALSE(merge.GetMergedBool(false, "left", true));
  prefs.SetInt("wins", std::numeric_limits<int32_t>::max());
  EXPECT_EQ(merge.GetMergedInt(MergeStrategy::Delta, 13, "wins", 0), std::numeric_limits<int32_t>::min());
}

}  // namespace
}  // namespace ZOR
