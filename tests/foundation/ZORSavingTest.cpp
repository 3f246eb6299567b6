#include <chrono>
#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "foundation/ZORFileSaveLoad.h"
#include "foundation/ZORStorageManager.h"
#include "harness/Crash.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

// The progress after a number of games. That number is saved first and last, so a mixture of two saves can be found.
struct Progress : ZAVISaveable {
  void SaveMyData(ZAVIStorageWriter& argWriter) override {
    argWriter.SetInt("Games", games);
    for (int i = 0; i < 50; ++i) argWriter.SetString("Deal_" + std::to_string(i), std::to_string(games * i));
    if (throwsInside) throw std::runtime_error("save");
    argWriter.SetInt("Check", games);
  }
  void LoadMyData(ZAVIStorageReader& argReader) override {
    games = argReader.GetInt("Games", -1);
    if (throwsInside) throw std::runtime_error("load");
    for (int i = 0; i < 50; ++i) {
      if (argReader.GetString("Deal_" + std::to_string(i), "") != std::to_string(games * i)) games = -2;
    }
    if (argReader.GetInt("Check", -1) != games) games = -3;
  }
  int games = 0;
  bool throwsInside = false;
};

class ZORSavingTest : public FreshGame {
 protected:
  void SetUp() override { Add<ZORStorageManager>(); }

  void Save(int games, bool isInBackground = false) {
    Progress progress;
    progress.games = games;
    Save(progress, isInBackground);
  }
  void Save(Progress& progress, bool isInBackground = false) {
    const auto storage = ZORStorageManager::instance();
    storage->RewriteStorage(engine::Folders::Data(),
                            [&](ZAVIStorageWriter& writer) { writer.SaveMyDataWithPrefix(progress, "Player."); });
    isInBackground ? storage->WriteStorageValuesInBackground(engine::Folders::Data())
                   : storage->WriteStorageValues(engine::Folders::Data());
    storage->AwaitWriting();
  }
  int LoadInNewGame() {
    Restart();
    engine::Folders::MoveTo(home);
    Add<ZORStorageManager>();
    Progress progress;
    ZORStorageManager::instance()
        ->GetAndReloadStorageReader(engine::Folders::Data())
        .LoadMyDataWithPrefix(progress, "Player.");
    return progress.games;
  }
  std::string LastFile() { return ZORFileSaveLoad::GetLastFileSavedPath(); }

  std::string home = root;
};

TEST_F(ZORSavingTest, TwoFilesTakeTurns) {
  Save(1);
  const std::string first = LastFile();
  Save(2);
  const std::string second = LastFile();
  EXPECT_EQ(first, ZORFileSaveLoad::GetFilePathA(engine::Folders::Data()));
  EXPECT_EQ(second, ZORFileSaveLoad::GetFilePathB(engine::Folders::Data()));
  Save(3);
  EXPECT_EQ(LastFile(), first);
  EXPECT_EQ(LoadInNewGame(), 3);
}

TEST_F(ZORSavingTest, KilledAtAnyMomentLeavesAWholeGame) {
  Save(1);
  int last = 1;
  for (int round = 0; round < 25; ++round) {
    int told[2];
    ASSERT_EQ(pipe(told), 0);
    CrashingProcess game([&] {
      for (int games = last + 1;; ++games) {
        Save(games);
        if (write(told[1], &games, sizeof games) < 0) return;
      }
    });
    close(told[1]);
    ASSERT_EQ(read(told[0], &last, sizeof last), ssize_t{sizeof last});
    usleep(static_cast<useconds_t>(round * 331));
    game.Kill();
    for (int games; read(told[0], &games, sizeof games) == sizeof games;) last = games;
    close(told[0]);
    const int loaded = LoadInNewGame();
    ASSERT_GE(loaded, last);
    ASSERT_LE(loaded, last + 1);
    last = loaded;
  }
}

TEST_F(ZORSavingTest, FullDiskKeepsTheLastGameAndTheNextSaveTriesAgain) {
  Save(1);
  Save(2);
  CrashingProcess([this] {
    const FullDisk full;
    Save(3);
    Save(4);
  }).WaitForEnd();
  EXPECT_EQ(LoadInNewGame(), 2);

  {
    const FullDisk full;
    Save(3);
  }
  ZORStorageManager::instance()->WriteStorageValues(engine::Folders::Data());
  EXPECT_EQ(LoadInNewGame(), 3);
}

TEST_F(ZORSavingTest, DamagedNewestFileGivesWayToTheOneBefore) {
  const std::string damages[] = {"", "no base64 at all!", "AAAA", "QUFBQUFBQUE="};
  Save(1);
  for (const std::string& damage : damages) {
    Save(2);
    Save(3);
    engine::ReplaceFile(LastFile(), damage);
    EXPECT_EQ(LoadInNewGame(), 2) << damage;
  }
  Save(2);
  Save(3);
  std::string half;
  ASSERT_TRUE(engine::ReadFile(LastFile(), half));
  engine::ReplaceFile(LastFile(), half.substr(0, half.size() / 2 / 4 * 4));
  EXPECT_EQ(LoadInNewGame(), 2);
}

// A file with a wrong letter can still be read, but one of its values is lost or changed.
TEST_F(ZORSavingTest, OneWrongLetterInTheNewestFileLosesNothing) {
  for (int place = 0; place < 40; ++place) {
    Save(2);
    Save(3);
    std::string blob;
    ASSERT_TRUE(engine::ReadFile(LastFile(), blob));
    char& letter = blob[blob.size() * static_cast<size_t>(place) / 40];
    letter = letter == 'A' ? 'B' : 'A';
    engine::ReplaceFile(LastFile(), blob);
    EXPECT_EQ(LoadInNewGame(), 2) << place;
  }
  // If both files are damaged, the readable part of the newest one counts.
  ZORPlayerPrefs prefs(engine::Folders::Data());
  for (const int games : {1, 2}) {
    prefs.SetInt("Games", games);
    prefs.SetString("Broken", "\xFF");
    prefs.SavePrefs();
  }
  prefs.LoadPrefs();
  EXPECT_EQ(prefs.GetInt("Games", 0), 2);
}

TEST_F(ZORSavingTest, TheNewestFileIsFoundWithoutThePreferences) {
  const std::string preferences = engine::Folders::Config() + "/preferences.json";
  const auto seconds = [](int number) { return std::filesystem::file_time_type() + std::chrono::seconds(number); };
  for (int games = 1; games <= 3; ++games) {
    Save(games);
    std::filesystem::last_write_time(LastFile(), seconds(games));
    const std::string text = games == 2 ? "{" : "[]";
    engine::ReplaceFile(preferences, text);
    EXPECT_EQ(LoadInNewGame(), games);
  }

  // The folder of the preferences is missing, too, and can't be created again.
  std::filesystem::remove_all(engine::Folders::Config());
  const std::filesystem::path folder = std::filesystem::path(engine::Folders::Config()).parent_path();
  std::filesystem::remove_all(folder);
  engine::ReplaceFile(folder, "a file where the folder was");
  for (int games = 4; games <= 5; ++games) Save(games);
  EXPECT_EQ(LoadInNewGame(), 5);
}

TEST_F(ZORSavingTest, AThrowingComponentLeavesTheSavedGameAndTheKeysOfOthers) {
  Save(5);
  Progress broken;
  broken.games = 6;
  broken.throwsInside = true;
  EXPECT_THROW(Save(broken), std::runtime_error);
  ZORStorageManager::instance()->WriteStorageValues(engine::Folders::Data());
  EXPECT_EQ(LoadInNewGame(), 5);

  // A component that throws while it loads must not leave its prefix behind, or no later key would be found.
  ZAVIStorageReader& reader = ZORStorageManager::instance()->GetStorageReader(engine::Folders::Data());
  EXPECT_THROW(reader.LoadMyDataWithPrefix(broken, "Player."), std::runtime_error);
  EXPECT_TRUE(reader.HasKey("Player.Games"));
}

TEST_F(ZORSavingTest, WhenNoFileCanBeWrittenThePreferencesHoldTheGame) {
  Save(1);
  const std::filesystem::path parent = std::filesystem::path(engine::Folders::Data()).parent_path();
  const std::filesystem::path aside = root + "/aside";
  std::filesystem::rename(parent, aside);
  engine::ReplaceFile(parent, "a file where the folder was");
  Save(2);
  EXPECT_EQ(LoadInNewGame(), 2);

  // The old files are back, but the preferences hold a newer game. This game counts until a file is written again.
  std::filesystem::remove(parent);
  std::filesystem::rename(aside, parent);
  EXPECT_EQ(LoadInNewGame(), 2);
  Save(3);
  EXPECT_EQ(LoadInNewGame(), 3);
}

// The preferences are moved or copied, too, and still name the old folder.
TEST_F(ZORSavingTest, AMovedOrCopiedHomeFolderHasItsOwnSavedGame) {
  namespace fs = std::filesystem;
  const std::string first = root + "/first", second = root + "/second";
  for (const bool isCopied : {false, true}) {
    for (const bool isInBackground : {false, true}) {
      fs::remove_all(first);
      fs::remove_all(second);
      home = first;
      LoadInNewGame();
      Save(1);
      Save(2);
      isCopied ? fs::copy(first, second, fs::copy_options::recursive) : fs::rename(first, second);
      home = second;
      EXPECT_EQ(LoadInNewGame(), 2);
      Save(3, isInBackground);
      EXPECT_EQ(LoadInNewGame(), 3) << isCopied << isInBackground;
      if (!isCopied) continue;
      home = first;
      EXPECT_EQ(LoadInNewGame(), 2) << "that of somebody else";
    }
  }
}

// Neither file can be read, for example because the disk fails. A new game begins, but the unreadable files stay, so
// that they can be rescued.
TEST_F(ZORSavingTest, AGameThatCannotBeReadIsKeptUntilAllIsDeleted) {
  const auto countKept = [] {
    int kept = 0;
    for (const auto& file : std::filesystem::directory_iterator(engine::Folders::Data())) {
      std::string text;
      kept += engine::ReadFile(file.path(), text) && text == "unreadable";
    }
    return kept;
  };
  Save(1);
  Save(2);
  for (const char* name : {ZORFileSaveLoad::FILENAME_A, ZORFileSaveLoad::FILENAME_B}) {
    engine::ReplaceFile(engine::Folders::Data() + "/" + name, "unreadable");
  }
  EXPECT_LT(LoadInNewGame(), 0);
  for (int games = 3; games < 6; ++games) Save(games);
  EXPECT_EQ(LoadInNewGame(), 5);
  EXPECT_EQ(countKept(), 2);
  ZORFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories();
  EXPECT_EQ(countKept(), 0);
}

TEST_F(ZORSavingTest, AFirstRunIsSilentAndEmpty) {
  int lines = 0;
  engine::LogLines() += {ZORStorageManager::instance(), [&lines] { ++lines; }};
  ZORPlayerPrefs prefs(engine::Folders::Data());
  prefs.LoadPrefs();
  EXPECT_TRUE(prefs.GetDictionary().empty());
  EXPECT_EQ(lines, 0);
}

}  // namespace
}  // namespace ZOR
