#include <gtest/gtest.h>

#include <filesystem>
#include <system_error>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "harness/Crash.h"

namespace engine {
namespace {

class StorageTest : public testing::Test {
 protected:
  void SetUp() override {
    root = testing::TempDir() + "storage" + std::to_string(getpid());
    std::filesystem::create_directories(root);
    Folders::MoveTo(root);
  }
  void TearDown() override {
    PerGameBase::ResetAll();
    std::filesystem::remove_all(root);
  }
  void Restart() {
    PerGameBase::ResetAll();
    Folders::MoveTo(root);
  }

  std::string root;
};

TEST_F(StorageTest, ReplacedFileIsWholeWheneverTheProgramEnds) {
  const std::string path = root + "/save";
  const std::string contents[] = {std::string(300'000, 'a'), std::string(200'000, 'b')};
  ReplaceFile(path, contents[0]);
  for (int round = 0; round < 40; ++round) {
    CrashingProcess writer([&] {
      for (int i = 0;; ++i) ReplaceFile(path, contents[i % 2]);
    });
    usleep(static_cast<useconds_t>(500 + round * 137));
    writer.Kill();
    std::string read;
    ASSERT_TRUE(ReadFile(path, read));
    ASSERT_TRUE(read == contents[0] || read == contents[1]) << read.size();
  }
}

TEST_F(StorageTest, FailedReplacementIsReportedAndChangesNothing) {
  const std::string path = root + "/save";
  ReplaceFile(path, "old");
  {
    const FullDisk full(1000);  // the disk is full after a part of the new content
    EXPECT_THROW(ReplaceFile(path, std::string(5000, 'x')), std::system_error);
  }

  std::string read;
  ASSERT_TRUE(ReadFile(path, read));
  EXPECT_EQ(read, "old");
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(root), {}), 1);
  EXPECT_THROW(ReplaceFile(root + "/gone/save", "x"), std::system_error);
  EXPECT_FALSE(ReadFile(root + "/gone/save", read));
  EXPECT_FALSE(ReadFile("/dev/null", read)) << "others never end";
}

TEST_F(StorageTest, WritersOfTheSameFileDoNotMixTheirContents) {
  const std::string path = Folders::Data() + "/save";
  const std::string contents[] = {std::string(300'000, 'a'), std::string(200'000, 'b')};
  ReplaceFile(path, contents[0]);
  const auto write = [&path](const std::string& content) {
    while (true) ReplaceFile(path, content);
  };
  CrashingProcess first([&] { write(contents[0]); }), second([&] { write(contents[1]); });
  for (int round = 0; round < 200; ++round) {
    std::string read;
    ASSERT_TRUE(ReadFile(path, read));
    ASSERT_TRUE(read == contents[0] || read == contents[1]) << read.size();
    usleep(1000);
  }
  first.Kill();
  second.Kill();
  Folders::RemoveUnfinished();
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folders::Data()), {}), 1);
}

TEST_F(StorageTest, PreferencesThatCantBeKeptLiveInMemory) {
  int errors = 0;
  LogLines() += Callback<LogLevel, const std::string&>([&errors](LogLevel, const std::string&) { ++errors; });
  {
    const FullDisk full(0);
    for (int value = 1; value <= 3; ++value) {
      Preferences::SetInt("int", value);
      EXPECT_TRUE(Preferences::Save());
    }
  }
  EXPECT_EQ(errors, 1);
  EXPECT_EQ(Preferences::GetInt("int"), 3);
  std::filesystem::remove_all(Folders::Config());
  EXPECT_FALSE(Preferences::Save());
  Restart();
  EXPECT_EQ(Preferences::GetInt("int"), 3);
}

TEST_F(StorageTest, PreferencesOfAnotherKindCountAsMissing) {
  for (const char* text : {"", "[]", "5", "\"text\"", "null", "{\"int\":"}) {
    ReplaceFile(Folders::Config() + "/preferences.json", text);
    EXPECT_FALSE(Preferences::HasKey("int")) << text;
    Preferences::SetInt("int", 1);
    EXPECT_FALSE(Preferences::Save()) << text;
    Restart();
    EXPECT_EQ(Preferences::GetInt("int"), 1) << text;
    Restart();
  }
}

TEST_F(StorageTest, PreferencesOutliveTheGameOnceTheyAreSaved) {
  Preferences::SetString("text", "a\"b\x1E é");
  Preferences::SetInt("int", -7);
  Preferences::SetFloat("float", 0.1f);
  Preferences::Save();
  Preferences::SetInt("int", 8);
  Restart();
  EXPECT_EQ(Preferences::GetString("text"), "a\"b\x1E é");
  EXPECT_EQ(Preferences::GetInt("int"), -7);
  EXPECT_EQ(Preferences::GetFloat("float"), 0.1f);
  EXPECT_EQ(Preferences::GetInt("text", 5), 5);
  EXPECT_EQ(Preferences::GetString("none", "x"), "x");

  Preferences::DeleteKey("int");
  Preferences::Save();
  Restart();
  EXPECT_FALSE(Preferences::HasKey("int"));
  EXPECT_TRUE(Preferences::HasKey("text"));
  Preferences::DeleteAll();
  Preferences::Save();
  Restart();
  EXPECT_FALSE(Preferences::HasKey("text"));
}

}  // namespace
}  // namespace engine
