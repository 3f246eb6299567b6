#include "engine/core/Encoding.h"

#include <gtest/gtest.h>

#include "engine/core/Digest.h"

namespace engine {
namespace {

TEST(Digest, MatchesPublishedExamples) {
  EXPECT_EQ(ToHex(Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(ToHex(Md5("message digest")), "f96b697d7cb7938d525a2f31aaf161d0");
  EXPECT_EQ(ToHex(HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(Digest, DesReadsBackWhatItWrote) {
  const std::string key = "Settings";
  // This published example has no padding, so only the first 24 bytes are compared.
  EXPECT_EQ(ToHex(EncryptDes("Now is the time for all ", "\x01\x23\x45\x67\x89\xab\xcd\xef",
                             "\x12\x34\x56\x78\x90\xab\xcd\xef"))
                .substr(0, 48),
            "e5c7cdde872bf27c43e934008c389c0f683788499a7c05f6");
  for (const size_t length : {0, 1, 7, 8, 9, 1000}) {
    const std::string text(length, '\x01');
    const std::string secret = EncryptDes(text, key, key);
    EXPECT_EQ(secret.size(), length / 8 * 8 + 8);
    std::string plain;
    ASSERT_TRUE(DecryptDes(secret, key, key, plain));
    EXPECT_EQ(plain, text);
  }
  std::string plain = "kept";
  EXPECT_FALSE(DecryptDes("1234567", key, key, plain));
  EXPECT_FALSE(DecryptDes(EncryptDes("text", key, key), "Another!", key, plain));
  EXPECT_EQ(plain, "kept");
}

TEST(Encoding, Base64) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"\xFB\xFF\xBF", "+/+/"}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    std::string read;
    ASSERT_TRUE(FromBase64(text, read));
    EXPECT_EQ(read, bytes);
  }
  std::string read;
  for (const char* bad : {"Zg", "Zg=", "Z*==", "Zm8=Zm8="}) EXPECT_FALSE(FromBase64(bad, read)) << bad;
}

TEST(Encoding, GzipStopsAtBrokenAndOverlongData) {
  const std::string text(1'000'000, 'x');
  const std::string packed = Gzip(text);
  EXPECT_LT(packed.size(), 5000u);
  std::string read;
  EXPECT_TRUE(Gunzip(packed, text.size(), read));
  EXPECT_EQ(read, text);
  EXPECT_FALSE(Gunzip(packed, text.size() - 1, read));
  EXPECT_FALSE(Gunzip(packed.substr(0, packed.size() / 2), text.size(), read));
  EXPECT_FALSE(Gunzip("no gzip", 100, read));
  EXPECT_TRUE(Gunzip(Gzip(""), 0, read));
  EXPECT_EQ(read, "");
}

TEST(Encoding, PercentSigns) {
  EXPECT_EQ(PercentEncode("a b&ü~"), "a%20b%26%C3%BC~");
  EXPECT_EQ(PercentDecode("a%20b%C3%bc+100%"), "a bü+100%");
  EXPECT_EQ(FormDecode("a+b%2B"), "a b+");
}

TEST(Encoding, GuidsAreNewEachTime) {
  const std::string guid = NewGuid();
  EXPECT_EQ(guid.size(), 36u);
  EXPECT_EQ(guid[8], '-');
  EXPECT_EQ(guid[23], '-');
  EXPECT_NE(guid, NewGuid());
}

}  // namespace
}  // namespace engine
